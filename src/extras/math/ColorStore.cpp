#include "extras/math/ColorStore.h"

#include "engine/objects/Describe.h"
#include "engine/resources/Resources.h"

#include <charconv>

DESCRIBE(ColorStore, (colorsDefault, colorsBirds, colorsMilitary, colorsNature, colorsSpace), ())

Color ColorStore::GetColor(ColorTemplate temp, ColorType ct) {
	const Ref<ColorStore> store = Load<ColorStore>("Prefabs/ColorStore");
	if (store == nullptr || temp >= ColorTemplate::Last) return {};
	std::string ColorStore::* const palettes[] = {&ColorStore::colorsDefault, &ColorStore::colorsBirds,
												  &ColorStore::colorsMilitary, &ColorStore::colorsNature,
												  &ColorStore::colorsSpace};
	const std::string& palette = (*store).*palettes[size_t(temp)];

	constexpr size_t DIGITS = 6;
	const size_t start = size_t(ct) * (DIGITS + 1);
	uint32_t rgb = 0;
	if (start + DIGITS > palette.size()) return {};
	const char* const end = palette.data() + start + DIGITS;
	if (std::from_chars(end - DIGITS, end, rgb, 16).ptr != end) return {};
	return ToColor(Color32{uint8_t(rgb >> 16), uint8_t(rgb >> 8), uint8_t(rgb), 255});
}
