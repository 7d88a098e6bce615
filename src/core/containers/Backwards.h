#pragma once

#include <iterator>

// A container's elements from last to first, for a range-based loop. Debian 12's clang-tidy cannot parse the standard
// library's views, so std::views::reverse would hide a file from static analysis.
template<class Container> class Backwards {
public:
	explicit Backwards(Container& container) : container_(container) {}

	auto begin() const { return std::make_reverse_iterator(container_.end()); }
	auto end() const { return std::make_reverse_iterator(container_.begin()); }

private:
	Container& container_;
};
