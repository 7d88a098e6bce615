#include "extras/math/CheckerDither.h"

#include "engine/base/PerApp.h"

#include <vector>

namespace Colors {

const Ref<Texture>& GetChecker2x2DitheringTexture() {
	struct Checker {
		Ref<Texture> texture = New<Texture>(2, 2, Texture::Format::Alpha8);

		Checker() {
			constexpr Color on{0, 0, 0, 1}, off{0, 0, 0, 0};
			texture->SetFilterMode(Texture::Filter::Point);
			texture->SetWrapMode(Texture::Wrap::Repeat);
			texture->SetPixels(std::vector{off, on, on, off});
			texture->Apply(true);
		}
	};
	return PerApp<Checker>().texture;
}

} // namespace Colors
