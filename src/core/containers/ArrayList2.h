// A growable list for geometry that is rebuilt often. Its whole storage is directly accessible, and clearing only
// resets the count, so old elements stay readable past it. Lists that saw the same operations have the same capacity,
// which a mesh's parallel vertex streams rely on.
#pragma once

#include <algorithm>
#include <span>
#include <stdexcept>
#include <vector>

template<class T> class ArrayList2 {
public:
	static constexpr int DataGrowSize = 100;
	static constexpr int RoundToSize = 3; // index lists always hold whole triangles

	explicit ArrayList2(int capacity = 10) : arr(RoundUp(capacity)) {}

	int Count() const { return count; }
	int Capacity() const { return int(arr.size()); }
	void EnsureCapacity(int capacity) {
		if (Capacity() < capacity) arr.resize(RoundUp(capacity));
	}

	// Reads past the count give stale elements; reads past the capacity give a default value.
	const T& operator[](int index) const {
		static const T nothing{};
		if (index >= Capacity() || arr.empty()) return nothing;
		if (index < 0) throw std::out_of_range("ArrayList2: negative index");
		return arr[index];
	}
	// Writing past the end extends the list; a negative index is ignored.
	void Set(int index, T value) {
		if (index < 0) return;
		count = std::max(count, index + 1);
		if (count >= Capacity()) GrowFor(index + 1);
		arr[index] = std::move(value);
	}

	void Add(T item) { Set(count, std::move(item)); }
	void Add(T a, T b, T c) {
		if (count + 3 >= Capacity()) GrowFor(count + 3);
		arr[count] = std::move(a);
		arr[count + 1] = std::move(b);
		arr[count + 2] = std::move(c);
		count += 3;
	}
	void Append(const ArrayList2& from) {
		const int added = from.count; // `from` may be this list
		ResizeUp(count + added, true);
		std::copy_n(from.arr.begin(), added, arr.begin() + count);
		count += added;
	}

	std::span<const T> Filled() const { return {arr.data(), size_t(count)}; }
	auto begin() const { return arr.begin(); }
	auto end() const { return arr.begin() + count; }
	void StripEndBuffer() { arr.resize(count); }

	// --- Not called by the game

	// Mutable access. Growing the list invalidates the reference.
	T& At(int index) { return arr.at(index); }

	void Append(std::span<const T> items) {
		ResizeUp(count + int(items.size()), true);
		for (const T& item : items) Add(item);
	}
	void CopyFrom(std::span<const T> from) {
		ResizeUp(int(from.size()), false);
		std::copy(from.begin(), from.end(), arr.begin());
		count = int(from.size());
	}
	void CopyFrom(const ArrayList2& from) {
		if (&from != this) CopyFrom(from.Filled());
	}

	void CopyTo(std::span<T> to) const {
		if (int(to.size()) < count) throw std::out_of_range("ArrayList2: the target is too short");
		std::copy(begin(), end(), to.begin());
	}
	std::vector<T> GetAsList() const { return {begin(), end()}; }

	T Last() const { return count > 0 ? arr[count - 1] : T(); }
	void Clear() { count = 0; }
	void RemoveAllAfterIndex(int newCount) { count = newCount; }
	void RemoveLast() { count = std::max(count - 1, 0); }
	void RemoveAt(int index) { RemoveRange(index, index + 1); }
	void RemoveRange(int startIndexInclusive, int endIndexExclusive) {
		const int start = std::max(startIndexInclusive, 0);
		const int end = std::min(endIndexExclusive, count);
		if (start >= end) return;
		std::copy(arr.begin() + end, arr.begin() + count, arr.begin() + start);
		count -= end - start;
	}

	// The whole storage, up to the capacity.
	std::span<T> GetRawArray() { return arr; }
	std::span<const T> GetRawArray() const { return arr; }
	void RawSet(int index, T value) { arr.at(index) = std::move(value); }
	void FillUnusedBuffer(const T& value) { std::fill(arr.begin() + count, arr.end(), value); }

private:
	static constexpr int RoundUp(int n) { return (n + RoundToSize - 1) / RoundToSize * RoundToSize; }

	// Grows by a fixed step, so that the new capacity depends only on the old one and on the index written.
	void GrowFor(int slots) { arr.resize(RoundUp(std::max(Capacity() + DataGrowSize, slots))); }

	void ResizeUp(int need, bool keepOld) {
		if (need < Capacity() || RoundUp(need) == Capacity()) return;
		if (!keepOld) arr.clear();
		arr.resize(RoundUp(need));
	}

	std::vector<T> arr;
	int count = 0;
};
