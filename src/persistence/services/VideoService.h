// The interface to a provider of rewarded videos.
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
	// Calls `done` once when the video ends, possibly inside this call. Throws if it can't be shown.
	virtual void Show(const std::string& placement, std::function<void(Result)> done) = 0;

	// Until a service is set, no video is ever ready, so the game offers none.
	static VideoService& Current();
	static bool IsSet();
	static void Set(std::unique_ptr<VideoService> service); // null: none
};
