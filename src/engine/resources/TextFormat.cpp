/*
 * Turns indented text into a tree of lines in one pass. Parse cuts off a line at a time, and
 * ParseLine finds its parent on the stack `open_` by the number of tabs. The Take methods and
 * SkipBlanks eat `line_` from the front, so the order of their calls matters. After a mistake is
 * logged, parsing goes on with what is left.
 */
#include "engine/resources/TextFormat.h"

#include "engine/base/Log.h"

#include <deque>
#include <utility>

namespace {

constexpr std::string_view Blanks = " \t";

bool IsMark(std::string_view word) {
	return word.starts_with("->") || word.starts_with("!") || word.find('=') != std::string_view::npos;
}

class Parser {
public:
	Parser(std::string_view file, std::string_view text) : file_(file), rest_(text) {}

	std::vector<TextLine> Parse() {
		while (!rest_.empty()) {
			number_++;
			const size_t end = rest_.find('\n');
			line_ = rest_.substr(0, end);
			rest_.remove_prefix(end == std::string_view::npos ? rest_.size() : end + 1);
			if (line_.ends_with('\r')) line_.remove_suffix(1);
			ParseLine();
		}
		return std::move(root_.children);
	}

private:
	// A line that can still receive children. Lines with an unreadable first word are parked in `dropped_`.
	struct Open {
		// Number of leading tabs; -1 for the root, which is therefore never popped.
		int depth;
		TextLine* line;
	};

	void ParseLine() {
		const size_t depth = line_.find_first_not_of('\t');
		if (depth == std::string_view::npos) return;
		line_.remove_prefix(depth);
		// Looked at before the blanks are skipped, but reported only if a word follows, so blank
		// and comment lines may be indented with spaces.
		const bool blanksBefore = line_.front() == ' ';
		if (!SkipBlanks()) return;
		if (blanksBefore) Expected("tabs alone before the first word");
		while (open_.back().depth >= int(depth)) open_.pop_back();
		// A line indented too far still goes to the nearest open one: with 3 tabs below a line
		// with 1, the error is logged and it becomes that line's child.
		if (open_.back().depth != int(depth) - 1) {
			Expected("at most one tab more than the line above has");
		}
		TextLine& above = *open_.back().line;
		// Marks on a line of their own join the open line above them and open nothing. With no
		// object above, they land in the root, whose marks are thrown away.
		if (IsMark(PeekWord())) {
			if (&above == &root_) Expected("an object before the first marks");
			ParseMarks(above);
			return;
		}
		TextLine line{number_, ' ', {}, {}, {}, {}};
		if (line_.front() == '+' || line_.front() == '.') {
			line.sign = line_.front();
			line_.remove_prefix(1);
		}
		line.kind = TakeWord();
		bool readable = !line.kind.empty();
		if (!readable) {
			Expected(line.sign == '+' ? "a class right after \"+\"" : "a list right after \".\"");
		} else if (line.sign != ' ' && &above == &root_) {
			Expected("an object above the first part or record");
			readable = false;
		}
		if (line.sign == ' ' && SkipBlanks() && !IsMark(PeekWord())) line.name = TakeWord();
		ParseMarks(line);
		// An unreadable line is opened as well, so that its children go with it instead of joining
		// the wrong parent. A deque doesn't move its elements when it grows at the end.
		std::vector<TextLine>& siblings = readable ? above.children : dropped_.emplace_back().children;
		siblings.push_back(std::move(line));
		// The pointer stays good while the line is open: a sibling, whose push_back could move it,
		// is added only after it was popped.
		open_.push_back({int(depth), &siblings.back()});
	}

	void ParseMarks(TextLine& line) {
		while (SkipBlanks()) {
			if (!IsMark(PeekWord())) {
				Expected("field=value, ->field or !handler instead of \"" + std::string(TakeWord()) + '"');
				continue;
			}
			TextMark mark{number_, '=', {}, {}};
			if (line_.starts_with("->")) {
				mark.sign = '>';
				line_.remove_prefix(2);
			} else if (line_.front() == '!') {
				mark.sign = '!';
				line_.remove_prefix(1);
			}
			const char opener = mark.sign == '!' ? '(' : '=';
			mark.field = line_.substr(0, line_.find_first_of(mark.sign == '!' ? " \t(" : " \t="));
			line_.remove_prefix(mark.field.size());
			bool readable = !mark.field.empty();
			if (!readable) {
				Expected(mark.sign == '!' ? "a handler right after \"!\"" : "the name of a field");
			}
			if (line_.starts_with(opener)) {
				line_.remove_prefix(1);
				// The value is read even without a field name, so `=5` gives one error and parsing
				// goes on after the 5.
				readable &= TakeValue(mark);
			}
			if (readable) line.marks.push_back(std::move(mark));
		}
	}

	// Reads a word or a quoted string; for a handler, up to the closing parenthesis.
	bool TakeValue(TextMark& mark) {
		const bool bracket = mark.sign == '!';
		if (line_.starts_with('"')) {
			if (!TakeQuoted(mark.value)) return false;
		} else {
			const std::string_view word = line_.substr(0, line_.find_first_of(bracket ? " \t)" : Blanks));
			line_.remove_prefix(word.size());
			// `!Open()` may be empty, but a field needs `""` for that.
			if (word.empty() && !bracket) {
				Expected("a value right after \"" + std::string(mark.field) + "=\"");
				return false;
			}
			mark.value = word;
		}
		if (bracket) {
			if (!line_.starts_with(')')) {
				Expected("\")\" after the value of " + std::string(mark.field));
				return false;
			}
			line_.remove_prefix(1);
		}
		// After `x="a"b` the b is logged and skipped, but the mark is kept.
		if (!line_.empty() && Blanks.find(line_.front()) == std::string_view::npos) {
			Expected("a blank after the value of " + std::string(mark.field));
			TakeWord();
		}
		return true;
	}

	bool TakeQuoted(std::string& value) {
		for (size_t i = 1; i < line_.size(); i++) {
			char letter = line_[i];
			if (letter == '"') {
				line_.remove_prefix(i + 1);
				return true;
			}
			if (letter == '\\' && i + 1 < line_.size()) {
				letter = line_[++i];
				if (letter == 'n') {
					letter = '\n';
				} else if (letter != '"' && letter != '\\') {
					Expected(std::string("\\n, \\\" or \\\\ instead of \\") + letter);
				}
			}
			value += letter;
		}
		Expected("a closing quote");
		// Without a closing quote nothing tells where the next mark starts, so the rest of the
		// line is given up.
		line_ = {};
		return false;
	}

	// False at the end of the line or the start of a comment.
	bool SkipBlanks() {
		// Called only between words, so # starts a comment there alone: `x=a#b` has the value a#b,
		// `x=a #b` just a.
		const size_t next = line_.find_first_not_of(Blanks);
		line_ = next == std::string_view::npos || line_[next] == '#' ? std::string_view() : line_.substr(next);
		return !line_.empty();
	}

	std::string_view PeekWord() const { return line_.substr(0, line_.find_first_of(Blanks)); }

	std::string_view TakeWord() {
		const std::string_view word = PeekWord();
		line_.remove_prefix(word.size());
		return word;
	}

	void Expected(const std::string& what) {
		Log::Error(std::string(file_) + ':' + std::to_string(number_) + ": expected " + what);
	}

	std::string_view file_, rest_, line_;
	int number_ = 0;
	TextLine root_{0, ' ', {}, {}, {}, {}};
	std::vector<Open> open_{{-1, &root_}};
	std::deque<TextLine> dropped_;
};

} // namespace

std::vector<TextLine> ParseText(std::string_view file, std::string_view text) { return Parser(file, text).Parse(); }
