#include "mesh/GlobalScreenFader.h"

#include "engine/base/PerApp.h"

namespace {
struct Fader {
	Color color;
};
} // namespace

Color GlobalScreenFader::GetColor() { return PerApp<Fader>().color; }
void GlobalScreenFader::SetColor(Color color) { PerApp<Fader>().color = {color.r, color.g, color.b, GetColor().a}; }
