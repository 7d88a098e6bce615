#pragma once

#include <string>
#include <string_view>
#include <vector>

// One mark of a line: `field=value`, `->field`, `->field=name`, `!handler` or `!handler(value)`.
struct TextMark {
	int number;             // its line in the file, for messages
	char sign;              // '=', '>' or '!'
	std::string_view field; // field or handler
	std::string value;      // without quotes and escapes; empty when there is none
};

// One line of an authored file with everything that belongs to it.
struct TextLine {
	int number;
	char sign;                   // ' ' for an object, '+' for a part, '.' for a record
	std::string_view kind, name; // class, template or list; the name only for objects
	std::vector<TextMark> marks;
	std::vector<TextLine> children;
};

// Reads the tree that scenes, templates, pages, shapes, curves and materials are written in. Each mistake logs
// one error with file and line; a line without a readable head is left out with all that belongs to it, and
// everything else is there. The tree points into `text`, which has to outlive it.
std::vector<TextLine> ParseText(std::string_view file, std::string_view text);
