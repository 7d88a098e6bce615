#include "extras/core/HelperFuncs.h"

#include "engine/objects/SceneObject.h"
#include "extras/core/TextExtras.h"

#include <algorithm>
#include <cstring>

void HelperFuncs::FixUILayerMask(SceneObject& object) {
	const bool isOnOne =
		std::ranges::any_of(uiLayerMasks, [&](auto name) { return Layers::Index(name) == object.layer; });
	if (!isOnOne) object.layer = Layers::Index("UI");
}

std::string HelperFuncs::HUDString(std::string_view part1, float value, int decimals) {
	std::string text(part1);
	AppendFraction(text, value, decimals);
	return text;
}

int HelperFuncs::IntegerToStringCharCount(int i) { return int(STR::Fast(i).size()); }

int HelperFuncs::HexToInt(char h) {
	if (h >= '0' && h <= '9') return h - '0';
	const char letter = char(h | 0x20);
	return letter >= 'a' && letter <= 'f' ? letter - 'a' + 10 : -1;
}

char HelperFuncs::IntToHex(int n) { return char(n < 10 ? '0' + n : 'a' + n - 10); }

int ZELComparers::CompareGameObjectNames(const SceneObject& item1, const SceneObject& item2) {
	return item1.name.compare(item2.name);
}

int ZELComparers::CompareGameObjectX(const SceneObject& item1, const SceneObject& item2) {
	return item1.LocalPosition().x < item2.LocalPosition().x ? -1 : 1;
}

int ZELComparers::CompareAlphabetical(const std::string& i1, const std::string& i2) {
	return std::strcoll(i1.c_str(), i2.c_str());
}
