#include "extras/text/Names.h"

#include "persistence/GameRuntimeSetup.h"
#include "support/TestApp.h"

#include <gmock/gmock.h>

#include <set>

using testing::MatchesRegex;

static std::set<std::string> AllNames(const Names::NameLists& lists, bool male) {
	std::set<std::string> names;
	for (int i = 0; i < 2000; i++) names.insert(Names::Compose(lists, male));
	return names;
}

TEST(NamesTest, EachLanguageHasItsRulesAndShortListsDoNotHang) {
	TestApp app;
	using Set = std::set<std::string>;
	EXPECT_EQ(AllNames({"eng", {"Reed"}, {"Adam"}, {"Iris"}}, true), Set{"Adam Reed"});
	EXPECT_EQ(AllNames({"ENG", {"Reed"}, {"Adam"}, {"Iris"}}, false), Set{"Reed Iris"});
	EXPECT_EQ(AllNames({"FIN", {"Salo"}, {"Eero"}, {}}, true), (Set{"Eero Salo", "Eero Eero Salo"}));
	EXPECT_EQ(AllNames({"FIN", {"Salo"}, {"Eero"}, {}}, false), Set{"Salo"});

	const Set finnish = AllNames({"FIN", {"X", "Y"}, {"A", "B"}, {}}, true);
	EXPECT_THAT(finnish, testing::Each(MatchesRegex("(A|B|A-B|B-A)( [AB])? (X|Y|X-Y|Y-X)")));
	EXPECT_THAT(finnish, testing::IsSupersetOf({"A X-Y", "B-A Y-X"}));
	EXPECT_THAT(finnish, testing::Contains(MatchesRegex(".-. . .*")));
}

TEST(NamesTest, TheLanguageIsFixedAtFirstUse) {
	for (const bool hasSettings : {true, false}) {
		TestApp app;
		GameRuntimeSetup::Get().isInitialized = hasSettings;
		Names::Generator::Init();
		GameRuntimeSetup::Get().isInitialized = false;
		EXPECT_THAT(Names::Generator::CreateName(),
					MatchesRegex(hasSettings ? "[A-Za-z]+ [A-Za-z]+" : ".+ [^ ]+-[^ ]+"));
	}
}

TEST(NamesTest, MissingListsAreReported) {
	TestApp app;
	app.ExpectError("No names in Names/xyz_");
	EXPECT_EQ(Names::Compose(Names::NameLists::Load("xyz"), true), "");
	EXPECT_EQ(app.Errors().size(), 3u);
}
