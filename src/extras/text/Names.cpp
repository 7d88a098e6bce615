#include "extras/text/Names.h"

#include "core/containers/Strings.h"
#include "engine/base/Log.h"
#include "engine/base/PerApp.h"
#include "engine/base/Random.h"
#include "engine/resources/Resources.h"
#include "math/random/ZELRandoms.h"
#include "persistence/ConfigPersistent.h"
#include "persistence/GameRuntimeSetup.h"

#include <sstream>

namespace {
using List = std::vector<std::string>;

struct NamingRules {
	std::string_view language;
	bool surnameFirst = false;
	int maxGivenNames = 1;
	bool doubleNames = false; // two family names, and hyphens between names
};
constexpr NamingRules RULES[] = {
	{.language = "FIN", .maxGivenNames = 3, .doubleNames = true},
	{.language = "JAP", .surnameFirst = true},
	{.language = "ENG", .surnameFirst = true},
};
constexpr float SECOND_NAME_PERCENT = 20, THIRD_NAME_PERCENT = 10;

NamingRules RulesOf(std::string_view language) {
	for (const NamingRules& rules : RULES)
		if (rules.language == language) return rules;
	return {};
}

List LoadList(std::string_view language, std::string_view kind) {
	const std::string path = STR::Fast("Names/", language, "_", kind);
	List names;
	std::istringstream lines(LoadText(path).value_or(""));
	for (std::string line; std::getline(lines >> std::ws, line);)
		names.push_back(line.substr(0, line.find_last_not_of(" \t\r") + 1));
	if (names.empty()) Log::Error("No names in " + path);
	return names;
}

std::string_view Draw(const List& names) {
	if (names.empty()) return {};
	return names[size_t(Random::Range(0, int(names.size())))];
}

// The list may hold no acceptable name, so this gives up after as many draws as it has names, and returns an empty one.
template<class Predicate> std::string_view DrawUntil(const List& names, Predicate isAcceptable) {
	for (size_t draw = 0; draw < names.size(); draw++)
		if (const std::string_view name = Draw(names); isAcceptable(name)) return name;
	return {};
}

void AppendName(std::string& text, char separator, std::string_view name) {
	if (!text.empty() && !name.empty()) text += separator;
	text += name;
}

void AppendFamilyName(std::string& text, const List& names, const NamingRules& rules) {
	const std::string_view first = Draw(names);
	AppendName(text, ' ', first);
	if (rules.doubleNames)
		AppendName(text, '-', DrawUntil(names, [&](std::string_view name) { return name != first; }));
}

void AppendGivenNames(std::string& text, const List& names, const NamingRules& rules) {
	AppendName(text, ' ', Draw(names));
	if (rules.maxGivenNames < 2 || !ZELRandoms::BoolProbability(SECOND_NAME_PERCENT)) return;
	const auto isNew = [&](std::string_view name) { return text.find(name) == text.npos; };
	AppendName(text, rules.doubleNames ? '-' : ' ', DrawUntil(names, isNew));
	if (rules.maxGivenNames >= 3 && ZELRandoms::BoolProbability(THIRD_NAME_PERCENT)) AppendName(text, ' ', Draw(names));
}

struct CurrentLists {
	Names::NameLists lists =
		Names::NameLists::Load(GameRuntimeSetup::IsGameInitialized() ? ConfigPersistent::Saved().Language() : "FIN");
};
} // namespace

namespace Names {
NameLists NameLists::Load(std::string_view language) {
	return {std::string(language), LoadList(language, "Family"), LoadList(language, "Male"),
			LoadList(language, "Female")};
}

std::string Compose(const NameLists& lists, bool male) {
	const NamingRules rules = RulesOf(lists.language);
	std::string name;
	if (rules.surnameFirst) AppendFamilyName(name, lists.familyNames, rules);
	AppendGivenNames(name, male ? lists.maleNames : lists.femaleNames, rules);
	if (!rules.surnameFirst) AppendFamilyName(name, lists.familyNames, rules);
	return name;
}

void Generator::Init() { PerApp<CurrentLists>(); }
std::string Generator::generateCharacterName(bool male) { return Compose(PerApp<CurrentLists>().lists, male); }
} // namespace Names
