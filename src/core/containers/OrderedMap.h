// A map that iterates in insertion order. A removed entry leaves a gap, and the next new entry fills the newest gap:
// removing and re-adding a key keeps its position, and entries may be removed during iteration. Adding a key
// invalidates pointers and references to values.
#pragma once

#include "core/containers/HashIndex.h"

#include <initializer_list>
#include <stdexcept>
#include <utility>

template<class K, class V> class OrderedMap {
	struct Entry {
		K key{};
		V value{};
	};

	template<class Map, class E> class Iterator {
	public:
		Iterator(Map* map, size_t at) : map_(map), at_(at) { SkipGaps(); }
		E& operator*() const { return map_->entries_[at_]; }
		E* operator->() const { return &**this; }
		Iterator& operator++() {
			++at_;
			SkipGaps();
			return *this;
		}
		// Compares with the current size, since the map may grow during iteration.
		bool operator==(const Iterator&) const { return at_ >= map_->entries_.size(); }

	private:
		void SkipGaps() {
			while (at_ < map_->entries_.size() && map_->gaps_[at_] != FILLED) ++at_;
		}
		Map* map_;
		size_t at_;
	};

public:
	OrderedMap() = default;
	OrderedMap(std::initializer_list<std::pair<K, V>> entries) {
		for (const auto& [key, value] : entries) TryAdd(key, value);
	}

	int Count() const { return count_; }
	bool IsEmpty() const { return count_ == 0; }

	// Lookup accepts any type that compares and hashes like the key, such as a string_view for a string.
	template<class Q> V* Find(const Q& key) {
		const int index = IndexOf(key);
		return index < 0 ? nullptr : &entries_[index].value;
	}
	template<class Q> const V* Find(const Q& key) const { return const_cast<OrderedMap*>(this)->Find(key); }
	template<class Q> bool Contains(const Q& key) const { return IndexOf(key) >= 0; }
	template<class Q> const V& At(const Q& key) const {
		if (const V* value = Find(key)) return *value;
		throw std::out_of_range("OrderedMap: no such key");
	}
	template<class Q> V& At(const Q& key) { return const_cast<V&>(std::as_const(*this).At(key)); }
	template<class Q> V GetOrValue(const Q& key, V fallback) const {
		const V* value = Find(key);
		return value ? *value : fallback;
	}
	// The fallback key must be present.
	template<class Q> const V& GetOrDefaultKey(const Q& key, const Q& fallbackKey) const {
		const V* value = Find(key);
		return value ? *value : At(fallbackKey);
	}
	template<class Q> bool IsKeyAndValue(const Q& key, const V& value) const {
		const V* stored = Find(key);
		return stored && *stored == value;
	}

	// Inserts a default value if the key is missing.
	V& operator[](const K& key) {
		TryAdd(key, V());
		return *Find(key);
	}
	bool TryAdd(const K& key, V value) {
		if (Contains(key)) return false;
		int index = newestGap_;
		if (index == FILLED) {
			index = int(entries_.size());
			entries_.emplace_back();
			gaps_.push_back(FILLED);
		} else {
			newestGap_ = gaps_[index] == LAST_GAP ? FILLED : gaps_[index];
			gaps_[index] = FILLED;
		}
		entries_[index] = {key, std::move(value)};
		index_.Add(HashOf(key), index);
		++count_;
		return true;
	}
	void Add(const K& key, V value) {
		if (!TryAdd(key, std::move(value))) throw std::invalid_argument("OrderedMap: the key already exists");
	}
	// An existing key keeps its position.
	void AddReplace(const K& key, V value) { (*this)[key] = std::move(value); }

	template<class Q> bool TryRemove(const Q& key) {
		const int index = IndexOf(key);
		if (index < 0) return false;
		index_.Remove(HashOf(entries_[index].key), index);
		entries_[index] = {};
		gaps_[index] = newestGap_ == FILLED ? LAST_GAP : newestGap_;
		newestGap_ = index;
		--count_;
		return true;
	}
	void Clear() {
		entries_.clear();
		gaps_.clear();
		index_.Clear();
		newestGap_ = FILLED;
		count_ = 0;
	}

	auto begin() { return Iterator<OrderedMap, Entry>(this, 0); }
	auto end() { return Iterator<OrderedMap, Entry>(this, entries_.size()); }
	auto begin() const { return Iterator<const OrderedMap, const Entry>(this, 0); }
	auto end() const { return Iterator<const OrderedMap, const Entry>(this, entries_.size()); }

	// The first entry's value, or a default value if the map is empty.
	V AnyValue() const { return IsEmpty() ? V() : begin()->value; }
	std::vector<K> ToKeyArray() const {
		std::vector<K> keys;
		CopyKeys(keys);
		return keys;
	}
	void CopyKeys(std::vector<K>& to) const {
		to.clear();
		for (const Entry& entry : *this) to.push_back(entry.key);
	}

private:
	static constexpr int FILLED = -1, LAST_GAP = -2;

	template<class Q> int IndexOf(const Q& key) const {
		return index_.Find(HashOf(key), [&](int index) { return entries_[index].key == key; });
	}

	std::vector<Entry> entries_;
	std::vector<int> gaps_; // for each entry: FILLED, or the next older gap
	HashIndex index_;
	int newestGap_ = FILLED;
	int count_ = 0;
};
