#pragma once

#include "engine/frame/Clock.h"
#include "engine/resources/Resources.h"

// Handle of an object template that is loading. Templates are small, so the load is only put off to the next frame.
class ResourceRequest {
public:
	explicit ResourceRequest(std::string path) : path_(std::move(path)), frame_(Clock::Frame()) {}

	bool IsDone() const { return Clock::Frame() != frame_; }
	// Null until it is done, and if there is no such template.
	Ref<SceneObject> Asset() const { return IsDone() ? Load<SceneObject>(path_) : nullptr; }

private:
	std::string path_;
	uint32_t frame_; // in which it was requested
};
