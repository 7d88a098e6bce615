#include "extras/text/StaticString.h"

#include <algorithm>
#include <charconv>

void StaticString::SetValue(int value, CharAlignment alignment) {
	char number[sizeof "-2147483648"];
	const char* end = std::to_chars(std::begin(number), std::end(number), value).ptr;
	const size_t width = std::min(size_t(end - number), capacity_);
	text_.clear();
	if (alignment == CharAlignment::Right) text_.append(capacity_ - width, ' ');
	text_.append(number, width);
	if (alignment == CharAlignment::Left) text_.append(capacity_ - width, ' ');
}

void StaticString::SetCapacity(int capacity) {
	if (capacity != Capacity()) *this = StaticString(capacity);
}
