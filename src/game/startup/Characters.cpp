/*
 * Looks up per-language text facts in a constant table, with `Find` as the single place where an
 * unknown code is rejected.
 */
#include "game/startup/Characters.h"

#include <stdexcept>
#include <string>

namespace {
struct Language {
	// The views refer to string literals, so the ones handed out stay valid for the whole run.
	std::string_view code, usefulCharacters, fontHeightTest;
	float speed;
};

constexpr Language LANGUAGES[] = {
	{"eng", R"(qwertyuiopasdfghjklzxcvbnmQWERTYUIOPASDFGHJKLZXCVBNM ,.;:1234567890"@+-=!#%&/()$\><)", "mA", 1},
};

const Language& Find(std::string_view code) {
	for (const Language& language : LANGUAGES)
		if (language.code == code) return language;
	throw std::out_of_range("unknown language \"" + std::string(code) + "\"");
}
} // namespace

std::string_view Characters::GetUsefulCharacters(std::string_view lang) { return Find(lang).usefulCharacters; }
std::string_view Characters::GetFontHeightTest(std::string_view lang) { return Find(lang).fontHeightTest; }
// The table holds a relative speed; a value of 1 yields 6.
float Characters::GetPrintingSpeed(std::string_view lang) { return Find(lang).speed * 6; }
