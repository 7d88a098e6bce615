#pragma once

#include <string>
#include <string_view>
#include <vector>

// One mark of a line: `field=value`, `->field`, `->field=name`, `!handler` or `!handler(value)`.
struct TextMark {
	int number;             // line number, for error messages
	char sign;              // '=', '>' or '!'
	std::string_view field; // field or handler
	std::string value;      // unquoted and unescaped; may be empty
};

// One line of an authored file, with the lines indented below it.
struct TextLine {
	int number;
	char sign;             // ' ' for an object, '+' for a component, '.' for a record
	std::string_view kind; // a class, template or list
	std::string_view name; // only objects have one
	std::vector<TextMark> marks;
	std::vector<TextLine> children;
};

// Parses the indented format of scenes, templates, pages, shapes, curves and materials. Each mistake logs one error
// with file and line. A line with an unreadable first word is dropped with its children; the rest is kept. The result
// points into `text`, which must outlive it.
std::vector<TextLine> ParseText(std::string_view file, std::string_view text);
