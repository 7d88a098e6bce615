// A hash table of indices into an array that the caller owns. It stores no items, so the caller supplies the equality
// test. Linear probing, at most half full.
#pragma once

#include <concepts>
#include <cstdint>
#include <string_view>
#include <vector>

// All string types hash alike, so that a map with string keys can be searched without allocating.
template<class K> uint32_t HashOf(const K& key) {
	uint64_t plain;
	if constexpr (std::convertible_to<const K&, std::string_view>)
		plain = std::hash<std::string_view>()(key);
	else if constexpr (requires { requires std::integral<decltype(key.x)>; })
		plain = uint64_t(uint32_t(key.x)) << 32 | uint32_t(key.y);
	else
		plain = std::hash<K>()(key);
	return uint32_t(plain * 0x9E3779B97F4A7C15ull >> 32);
}

class HashIndex {
public:
	static constexpr int NONE = -1;

	template<class IsMatch> int Find(uint32_t hash, IsMatch isMatch) const {
		if (used_ == 0) return NONE;
		for (size_t i = Home(hash); cells_[i].index != NONE; i = Next(i)) {
			if (cells_[i].hash == hash && isMatch(cells_[i].index)) return cells_[i].index;
		}
		return NONE;
	}

	// The item must not be present yet.
	void Add(uint32_t hash, int index) {
		if (size_t(used_ + 1) * 2 > cells_.size()) Grow();
		Put({hash, index});
		++used_;
	}

	void Remove(uint32_t hash, int index) {
		size_t hole = CellOf(hash, index);
		// Backward-shift deletion: an empty cell must not cut a probe sequence short.
		for (size_t i = Next(hole); cells_[i].index != NONE; i = Next(i)) {
			if (Steps(Home(cells_[i].hash), i) < Steps(hole, i)) continue;
			cells_[hole] = cells_[i];
			hole = i;
		}
		cells_[hole] = {};
		--used_;
	}

	void Move(uint32_t hash, int from, int to) { cells_[CellOf(hash, from)].index = to; }

	void Clear() {
		if (used_ > 0) cells_.assign(cells_.size(), {});
		used_ = 0;
	}

private:
	struct Cell {
		uint32_t hash = 0;
		int index = NONE;
	};

	size_t Home(uint32_t hash) const { return hash >> shift_; }
	size_t Next(size_t i) const { return (i + 1) & (cells_.size() - 1); }
	size_t Steps(size_t from, size_t to) const { return (to - from) & (cells_.size() - 1); }
	size_t CellOf(uint32_t hash, int index) const {
		size_t i = Home(hash);
		while (cells_[i].index != index) i = Next(i);
		return i;
	}
	void Put(Cell cell) {
		size_t i = Home(cell.hash);
		while (cells_[i].index != NONE) i = Next(i);
		cells_[i] = cell;
	}
	void Grow() {
		const std::vector<Cell> old = std::move(cells_);
		--shift_;
		cells_.assign(size_t(1) << (32 - shift_), {});
		for (const Cell& cell : old) {
			if (cell.index != NONE) Put(cell);
		}
	}

	std::vector<Cell> cells_;
	int shift_ = 29; // a hash's top bits select its home cell; the first table has 16 cells
	int used_ = 0;
};
