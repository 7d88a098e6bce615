#include "extras/ui/StoryBase.h"

#include <gmock/gmock.h>

TEST(StoryBaseTest, LinesAreTrimmedAndShortcutsExpandInTheirOrder) {
	StoryBase::Phase phase;
	EXPECT_TRUE(phase.GetLocalizedText().empty());
	phase.lazyLoadedText = "  [a] and [a]\r\n \n[b] ";
	phase.tagShortCuts["[a]"] = "[a][b]";
	phase.tagShortCuts["[b]"] = "!";
	EXPECT_THAT(phase.GetLocalizedText(), testing::ElementsAre("[a]! and [a]!", "", "!"));
}
