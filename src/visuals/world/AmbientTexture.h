// The light that the tunnel's rims throw on what flies between them, as a texture of 4 x 4 colours. Its twelve border
// pixels are directions around the path, clockwise from the top; the middle ones mix their neighbours.
#pragma once

#include "engine/render/Texture.h"
#include "palette/ColorSet.h"

#include <array>
#include <vector>

class AmbientTexture {
public:
	struct Rim {
		ColorSet color;
		Vec2 center; // in the cross-section
		float brightness;
	};
	using Colors16 = std::array<Color, 16>; // row by row from the bottom

	AmbientTexture();
	void Add(const Rim& rim) { rims_.push_back(rim); }
	// Moves the colours towards those of the rims added since the last time; the faster the player flies, the sooner.
	void Update(float gameTick);
	void Blend(float part);

	const Ref<Texture>& World() const { return world_; }
	const Ref<Texture>& Pages() const { return pages_; }
	const Colors16& Shown() const { return shown_; }

private:
	Colors16 CollectRims();

	std::vector<Rim> rims_;
	Colors16 shown_;
	Ref<Texture> world_ = New<Texture>(4, 4), pages_ = New<Texture>(4, 4);
};
