// Where rewarded videos come from.
#pragma once

#include <functional>
#include <memory>
#include <string>

class VideoService {
public:
	enum class Result { Failed, Skipped, Finished };

	virtual ~VideoService() = default;
	virtual void Initialize(const std::string& gameID) = 0;
	virtual bool IsReady(const std::string& placement) = 0;
	// Calls `done` once when the video has ended, maybe already inside this call. Throws when it can't be shown.
	virtual void Show(const std::string& placement, std::function<void(Result)> done) = 0;

	// The one in use. Until one is set there are no videos, and nothing that depends on them is offered.
	static VideoService& Current();
	static void Set(std::unique_ptr<VideoService> service);
};
