// A ring of slots that is written in turn: short histories, and items that are used again after a full turn. A ring of
// n slots shows at most n - 1 written items: after n writes it counts as empty again.
#pragma once

#include <vector>

template<class T> class RollerPool {
public:
	explicit RollerPool(int count) : array(count) {}

	int Count() const { return int(array.size()); }
	T& operator[](int index) { return array.at(index); }
	const T& operator[](int index) const { return array.at(index); }

	// Hands the slots out in turn.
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
	// Writing begins in slot 1, and the written range ends with the current one.
	int FilledCount() const { return curPos; }
	int GetLastFilledIndex(int& startIndex, int& endIndex) const { // both belong to it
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
