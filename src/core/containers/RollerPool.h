// A ring buffer for short histories and for items that are reused after a full turn. With n slots it reports at most n
// - 1 items: after n writes it counts as empty again.
#pragma once

#include <vector>

template<class T> class RollerPool {
public:
	explicit RollerPool(int count) : array(count) {}

	int Count() const { return int(array.size()); }
	T& operator[](int index) { return array.at(index); }
	const T& operator[](int index) const { return array.at(index); }

	// Returns the current slot and advances.
	T& Get() {
		T& item = array[curPos];
		curPos = After(curPos);
		return item;
	}

	const T& Peek() const { return array[curPos]; }
	T& Peek() { return array[curPos]; }
	const T& Previous() const { return array[curPos > 0 ? curPos - 1 : Count() - 1]; }
	void Set(const T& value) { array[curPos] = value; }
	void SetNext(const T& value) { array[curPos = After(curPos)] = value; }

	void ResetWritePos() { curPos = 0; }
	// Writing starts at slot 1; the written range ends at the current slot.
	int FilledCount() const { return curPos; }
	int GetLastFilledIndex(int& startIndex, int& endIndex) const { // both inclusive
		startIndex = 1;
		endIndex = curPos;
		return FilledCount();
	}
	void CopyTo(std::vector<T>& list) const { list.assign(array.begin() + 1, array.begin() + 1 + curPos); }

	void Clear() { array.assign(array.size(), T()); }
	void CopyFrom(const RollerPool& from) {
		array = from.array;
		if (curPos >= Count()) curPos = 0;
	}

private:
	int After(int index) const { return index + 1 < Count() ? index + 1 : 0; }

	std::vector<T> array;
	int curPos = 0;
};
