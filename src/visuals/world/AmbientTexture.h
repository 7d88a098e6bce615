// The ambient light that the rims cast on objects in the tunnel, as a 4 x 4 texture. The twelve border texels are
// directions around the path, and the four inner ones average their neighbors.
#pragma once

#include "engine/render/Texture.h"
#include "palette/ColorSet.h"

#include <array>
#include <vector>

class AmbientTexture {
public:
	struct Rim {
		ColorSet color;
		Vec2 center; // in the tunnel's cross-section
		float brightness;
	};
	using Colors16 = std::array<Color, 16>; // row by row from the bottom

	AmbientTexture();
	void Add(const Rim& rim) { rims_.push_back(rim); }
	// Blends towards the light of the rims added since the last call, at a rate proportional to the player's speed.
	void Update(float gameTick);
	void Blend(float fraction);

	const Ref<Texture>& World() const { return world_; }
	const Ref<Texture>& Pages() const { return pages_; }
	const Colors16& Shown() const { return shown_; }

private:
	Colors16 CollectRims();

	std::vector<Rim> rims_;
	Colors16 shown_;
	Ref<Texture> world_ = New<Texture>(4, 4), pages_ = New<Texture>(4, 4);
};
