#pragma once

#include <span>
#include <vector>

// A keyframed value over time: cubic Hermite between keys, the first or last value outside them. An infinite slope
// makes a step.
class Curve {
public:
	struct Key {
		float time = 0, value = 0;
		float in = 0, out = 0; // slopes
	};

	explicit Curve(std::vector<Key> keys = {}); // keys in any order

	float Evaluate(float time) const; // 0 for no keys
	std::span<const Key> Keys() const { return keys_; }
	bool IsEmpty() const { return keys_.empty(); }

private:
	std::vector<Key> keys_;
};
