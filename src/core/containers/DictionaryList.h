// A set with indexed access and constant-time lookup. Removal moves the last item into the hole, so insertion order
// holds only until then. Selections, loops and projectiles are iterated in this order.
#pragma once

#include "core/containers/Arrays.h"
#include "core/containers/HashIndex.h"

#include <stdexcept>

template<class T> class DictionaryList {
public:
	explicit DictionaryList(int capacity = 50) { list_.reserve(capacity); }

	int Count() const { return int(list_.size()); }
	const T& operator[](int index) const { return list_.at(index); }
	auto begin() const { return list_.begin(); }
	auto end() const { return list_.end(); }
	const std::vector<T>& GetRawList() const { return list_; }
	void AppendToList(std::vector<T>& list) const { list.insert(list.end(), begin(), end()); }

	int IndexOf(const T& item) const {
		return index_.Find(HashOf(item), [&](int i) { return list_[i] == item; });
	}
	bool Contains(const T& item) const { return IndexOf(item) >= 0; }

	// Throws on a duplicate; TryAdd skips it.
	void Add(const T& item) {
		if (!TryAdd(item)) throw std::invalid_argument("DictionaryList: the item already exists");
	}
	bool TryAdd(const T& item) {
		if (Contains(item)) return false;
		index_.Add(HashOf(item), Count());
		list_.push_back(item);
		return true;
	}
	void AppendFromList(const std::vector<T>& items) {
		for (const T& item : items) TryAdd(item);
	}

	// Replaces the item at `index`.
	void Set(int index, const T& item) {
		const int present = IndexOf(item);
		if (present == index) return;
		if (present >= 0) throw std::invalid_argument("DictionaryList: the item already exists");
		index_.Remove(HashOf(list_.at(index)), index);
		list_[index] = item;
		index_.Add(HashOf(item), index);
	}

	bool Remove(const T& item) {
		const int index = IndexOf(item);
		if (index < 0) return false;
		RemoveAt(index);
		return true;
	}
	void RemoveAt(int index) {
		index_.Remove(HashOf(list_.at(index)), index);
		const int last = Count() - 1;
		if (index < last) {
			index_.Move(HashOf(list_[last]), last, index);
			list_[index] = std::move(list_[last]);
		}
		list_.pop_back();
	}
	void Clear() {
		list_.clear();
		index_.Clear();
	}
	void EnsureCapacity(int capacity) {
		if (int(list_.capacity()) < capacity) list_.reserve(Arrays::GrownCapacity(capacity, 20));
	}

private:
	std::vector<T> list_;
	HashIndex index_;
};
