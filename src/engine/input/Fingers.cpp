#include "engine/input/Fingers.h"

#include <algorithm>

void Fingers::Press(int finger, Vec2 position) {
	if (std::ranges::find(down_, finger, &Touch::finger) != down_.end()) return;
	down_.push_back({finger, position, {}, Touch::Stationary});
	pending_.push_back({finger, position, {}, Touch::Began});
}

Vec2 Fingers::Move(int finger, Vec2 position) {
	const auto touch = std::ranges::find(down_, finger, &Touch::finger);
	if (touch == down_.end()) return {};
	const Vec2 moved = position - touch->position;
	touch->delta += moved;
	touch->position = position;
	touch->phase = Touch::Moved;
	return moved;
}

void Fingers::Lift(int finger, Touch::Phase phase) {
	const auto touch = std::ranges::find(down_, finger, &Touch::finger);
	if (touch == down_.end()) return;
	if (touch->phase == Touch::Moved) pending_.push_back(*touch); // or a drag would lose its last part
	pending_.push_back({finger, touch->position, {}, phase, touch->type});
	down_.erase(touch);
}

void Fingers::CancelAll() {
	while (!down_.empty()) Lift(down_.back().finger, Touch::Canceled);
}

void Fingers::BeginFrame() {
	frame_.clear();
	for (Touch& touch : down_) {
		const auto isItsPress = [&](const Touch& t) { return t.finger == touch.finger && t.phase == Touch::Began; };
		// A new finger is reported where it was pressed; its movement since then follows in the next frame.
		if (std::ranges::any_of(pending_, isItsPress)) continue;
		frame_.push_back(touch);
		touch.delta = {};
		touch.phase = Touch::Stationary;
	}
	frame_.insert(frame_.end(), pending_.begin(), pending_.end());
	pending_.clear();
}
