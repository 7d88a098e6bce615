#pragma once

#include <cstdint>

// A small multiply-with-carry generator. Levels are generated from its sequence, so that must never change.
class MotherState {
public:
	void initSeed(int seed) {
		oldest_ = 0;
		uint32_t word = uint32_t(seed);
		for (int i = 3; i >= 0; i--) history_[i] = word = word * 29943829 - 1;
		carry_ = word * 29943829 - 1;
		for (int i = 0; i < 19; i++) NextUInt32();
	}

	uint32_t NextUInt32() { // always 0 until seeded
		const auto ago = [this](uint32_t draws) -> uint64_t { return history_[(oldest_ - draws) % 4]; };
		const uint64_t t = 2111111111 * ago(4) + 1492 * ago(3) + 1776 * ago(2) + 5115 * ago(1) + carry_;
		carry_ = uint32_t(t >> 32);
		return history_[oldest_++ % 4] = uint32_t(t);
	}

private:
	uint32_t history_[4] = {}, carry_ = 0; // the last four results, in a ring
	uint32_t oldest_ = 0;
};
