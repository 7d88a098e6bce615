// Order of two values, layers by name, digits, and orders for lists of scene objects. Nothing in the game asks for
// these at present.
#pragma once

#include "engine/base/Math.h"
#include "engine/render/Layers.h"

#include <span>
#include <string>
#include <utility>
#include <vector>

class SceneObject;

namespace HelperFuncs {
inline constexpr int noInputID = -100; // of a button that no finger presses
inline constexpr float FrameLengthInSeconds = 1 / 60.0f;
inline constexpr std::string_view uiLayerMasks[] = {"UI",
													"UI_Single_1",
													"UI_Single_2",
													"UI_Single_3",
													"MI_Multitouch_0_Render",
													"MI_Multitouch_1",
													"MI_Multitouch_2",
													"MI_Multitouch_3"};

template<class T> void Sort(T& min, T& max) {
	if (max < min) std::swap(min, max);
}
template<class T> void SortInversed(T& max, T& min) { Sort(min, max); }
inline void Sort(Vec2& min, Vec2& max) { // each axis by itself
	Sort(min.x, max.x);
	Sort(min.y, max.y);
}

inline int Layer4GameObjectByName(std::string_view name) { return Layers::Index(name); }
inline uint32_t LayerMask4Name(std::string_view name) { return Layers::Mask(Layers::Index(name)); }
inline uint32_t maskGround() { return LayerMask4Name("Ground"); }
void FixUILayerMask(SceneObject& object); // moves it to "UI" unless it is on a layer of the kind

std::string HUDString(std::string_view part1, float value, int decimals);
inline std::string HUDString(float value, int decimals) { return HUDString({}, value, decimals); }
int IntegerToStringCharCount(int i);
int HexToInt(char h); // -1 for what is no digit
char IntToHex(int n); // 0..15
}

// From one kind of array to another.
namespace ExtensionsArray {
inline std::vector<Vec2> ToArrayXY(std::span<const Vec3> points) {
	std::vector<Vec2> flat;
	for (const Vec3 point : points) flat.push_back({point.x, point.y});
	return flat;
}
constexpr Vec3 ToVector3(std::span<const float> parts) { // missing ones are 0
	const auto part = [&](size_t i) { return i < parts.size() ? parts[i] : 0; };
	return {part(0), part(1), part(2)};
}
inline std::vector<uint16_t> ToUSHORT(std::span<const int> numbers) { return {numbers.begin(), numbers.end()}; }
}

// Negative when the first belongs in front.
namespace ZELComparers {
int CompareGameObjectNames(const SceneObject& item1, const SceneObject& item2);
int CompareGameObjectX(const SceneObject& item1, const SceneObject& item2); // never 0, also for the same place
int CompareAlphabetical(const std::string& i1, const std::string& i2);      // as the machine's language sorts
}
