#pragma once

#include "persistence/services/VideoService.h"

#include <stdexcept>

// A video service that the test controls. A video plays until the test calls `end`.
class ScriptedVideos : public VideoService {
public:
	bool isReady = true, isBroken = false;
	int questions = 0;
	std::function<void(Result)> end;

	void Initialize(const std::string&) override {}
	bool IsReady(const std::string&) override {
		questions++;
		return isReady;
	}
	void Show(const std::string&, std::function<void(Result)> done) override {
		if (isBroken) throw std::runtime_error("no video");
		end = std::move(done);
	}
};
