#include "extras/text/StoryHelpers.h"

#include <gmock/gmock.h>

using namespace StoryHelpers;
using testing::ElementsAre;

TEST(StoryHelpersTest, TagsLeaveTheTextAndRememberTheirPosition) {
	std::vector<std::string> page{"A<b>C<d", "<x><y<z>1 > 0<>", "plain"};
	const auto tags = ParseAllTagsAndCleanStrings(page);
	EXPECT_THAT(page, ElementsAre("AC", "1 > 0", "plain"));
	EXPECT_THAT(tags, ElementsAre(ElementsAre(StoryTag{"b", 0}),
								  ElementsAre(StoryTag{"x", -1}, StoryTag{"y<z", -1}, StoryTag{"", 4}), ElementsAre()));
	EXPECT_EQ(RemoveTags("x<y"), "x");
}

TEST(StoryHelpersTest, SectionsBreakIntoLinesAfterReplacements) {
	const std::string sections[] = {"a\n\nb", "", "\n", "c<br>d<br>", "oo"};
	std::vector<std::string> lines{"stale"};
	PageBreakLinesAtTags(sections, lines, {"<br>", "o", ""}, {"\n", "oo", "?"});
	EXPECT_THAT(lines, ElementsAre("a", "b", "", "c", "d", "oooo"));
}
