#include "engine/resources/TextFormat.h"

#include "engine/base/Log.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {
// Parses a text and collects the error lines.
struct Parsed {
	explicit Parsed(std::string_view text) {
		Log::Listener former = Log::Listen([this](Log::Level, const std::string& line) { errors.push_back(line); });
		lines = ParseText("Page", text);
		Log::Listen(std::move(former));
	}
	std::vector<TextLine> lines;
	std::vector<std::string> errors;
};
} // namespace

// Prints a tree, one line per node, so that a test can compare it as a whole.
static std::string Show(const std::vector<TextLine>& lines, int depth = 0) {
	std::string text;
	for (const TextLine& line : lines) {
		text += std::string(depth, '-') + line.sign + std::string(line.kind) + ':' + std::string(line.name);
		for (const TextMark& mark : line.marks)
			text += std::string(" ") + mark.sign + std::string(mark.field) + '(' + mark.value + ')';
		text += '\n' + Show(line.children, depth + 1);
	}
	return text;
}

TEST(TextFormatTest, ParsesAWholePage) {
	const Parsed page("# a page\n"
					  "page Calibration panelName=calibrate\n"
					  "\t+GUI_Calibration\n"
					  "\tflip Main show=All   # all at once\n"
					  "\n"
					  "\t\t# nothing here\n"
					  "\t\tlabel Help at=T,0,-160 ->textHelpSentence\r\n"
					  "\t\tshape Gear1 ->linked=Gear2 color=a#b\n"
					  "\t\t\t+EdgeRuleSettings\n"
					  "\t\t\t\t.edgeRules loopMode=FaceOutline\n"
					  "\t\t\tpower=3 speed=4\n"
					  "\t\tbutton text=\"say \\\"no\\\"\\n# twice\" !OnClick !OnGame(\"its (key)\") !OnLevel(7)\n"
					  "Pages/Other\n");
	EXPECT_THAT(page.errors, IsEmpty());
	EXPECT_EQ(Show(page.lines), " page:Calibration =panelName(calibrate)\n"
								"-+GUI_Calibration:\n"
								"- flip:Main =show(All)\n"
								"-- label:Help =at(T,0,-160) >textHelpSentence()\n"
								"-- shape:Gear1 >linked(Gear2) =color(a#b) =power(3) =speed(4)\n"
								"---+EdgeRuleSettings:\n"
								"----.edgeRules: =loopMode(FaceOutline)\n"
								"-- button: =text(say \"no\"\n# twice) !OnClick() !OnGame(its (key)) !OnLevel(7)\n"
								" Pages/Other:\n");
	EXPECT_EQ(page.lines[0].children[1].children[1].marks.back().number, 11);
}

TEST(TextFormatTest, OneMessageForEachMistakeAndTheRestIsRead) {
	const Parsed page("a One\n"
					  "\t\t\tb Deep\n"
					  "\t\t\t\tc Deeper\n"
					  "\t+ x=1\n"
					  "\t\tlost below=it\n"
					  "  d spaces\n"
					  "e Two three x=1 y= z=\"open\n"
					  "f ->=1 !h(2 !k(3)x u=4\n"
					  "g t=\"\\q\"");
	EXPECT_EQ(Show(page.lines), " a:One\n- b:Deep\n-- c:Deeper\n d:spaces\n e:Two =x(1)\n f: !k(3) =u(4)\n g: =t(q)\n");
	EXPECT_THAT(page.errors,
				ElementsAre(HasSubstr("Page:2: expected at most one tab"), HasSubstr("Page:4: expected a class"),
							HasSubstr("Page:6: expected tabs"),
							HasSubstr("Page:7: expected field=value, ->field or !handler"),
							HasSubstr("Page:7: expected a value"), HasSubstr("Page:7: expected a closing quote"),
							HasSubstr("Page:8: expected the name of a field"), HasSubstr("Page:8: expected \")\""),
							HasSubstr("Page:8: expected a blank"), HasSubstr("Page:9: expected \\n")));
}

TEST(TextFormatTest, MarksAndComponentsNeedAnObjectAbove) {
	const Parsed page("x=1\n+Part\n\tlost\n.list\nobject");
	EXPECT_EQ(Show(page.lines), " object:\n");
	EXPECT_EQ(page.errors.size(), 3u);
}
