#pragma once

#include <string>

enum class CharAlignment { None, Left, Right };

// An integer as text in a fixed-width buffer that is rewritten without allocating.
class StaticString {
public:
	explicit StaticString(int capacity) : text_(size_t(capacity), ' '), capacity_(size_t(capacity)) {}

	// Pads with spaces, unless the alignment is None. A value that is too wide loses its trailing digits.
	void SetValue(int value, CharAlignment alignment);
	const std::string& ToString() const { return text_; }

	int Capacity() const { return int(text_.size()); } // the current length, which is shorter after an unpadded value
	void SetCapacity(int capacity);                    // a number other than Capacity() blanks the text

private:
	std::string text_;
	size_t capacity_;
};
