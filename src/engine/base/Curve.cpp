#include "engine/base/Curve.h"

#include <algorithm>
#include <cmath>

Curve::Curve(std::vector<Key> keys) : keys_(std::move(keys)) {
	std::stable_sort(keys_.begin(), keys_.end(), [](const Key& a, const Key& b) { return a.time < b.time; });
}

float Curve::Evaluate(float time) const {
	if (keys_.empty()) return 0;
	if (!(time > keys_.front().time)) return keys_.front().value;
	if (time >= keys_.back().time) return keys_.back().value;
	const auto after =
		std::upper_bound(keys_.begin(), keys_.end(), time, [](float t, const Key& key) { return t < key.time; });
	const Key &a = after[-1], &b = *after;
	if (!std::isfinite(a.out) || !std::isfinite(b.in)) return a.value;
	const float width = b.time - a.time;
	const float t = (time - a.time) / width;
	const float tt = t * t;
	const float ttt = tt * t;
	return (2 * ttt - 3 * tt + 1) * a.value + (ttt - 2 * tt + t) * width * a.out + (3 * tt - 2 * ttt) * b.value +
		   (ttt - tt) * width * b.in;
}
