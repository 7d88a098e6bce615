// A small map from names to values that keeps the order in which the names came, as save files do.
#pragma once

#include <algorithm>
#include <string>
#include <string_view>
#include <vector>

template<class T> class StoredMap {
public:
	struct Entry {
		std::string name;
		T value;
	};
	std::vector<Entry> entries;

	T* Find(std::string_view name) {
		const auto found = std::ranges::find(entries, name, &Entry::name);
		return found == entries.end() ? nullptr : &found->value;
	}
	const T* Find(std::string_view name) const { return const_cast<StoredMap*>(this)->Find(name); }

	// The value under that name, `first` when there was none.
	T& GetOrAdd(std::string_view name, const T& first = {}) {
		if (T* found = Find(name)) return *found;
		return entries.emplace_back(Entry{std::string(name), first}).value;
	}
	void Set(std::string_view name, const T& value) { GetOrAdd(name) = value; }
	void Remove(std::string_view name) {
		std::erase_if(entries, [&](const Entry& entry) { return entry.name == name; });
	}
};
