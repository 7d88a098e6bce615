#pragma once

#include "extras/sprites/Sprite2DRenderer.h"
#include "extras/sprites/SpriteBase.h"

// What a layer rebuilds in every frame, without being marked dirty.
enum class LayerUpdateMode { Static, DynamicPositions, DynamicAll };

// What the caller has changed. Count also covers a sprite that now needs another number of quads.
enum class DirtyMode { None = 0, Position = 1, UVs = 2, Count = 4 };
constexpr DirtyMode operator|(DirtyMode a, DirtyMode b) { return DirtyMode(int(a) | int(b)); }

// Sprites from one atlas that are drawn as one mesh, or a copy of such a layer. SpriteUpdator creates and updates it.
struct SpriteLayer {
	DirtyMode dirty = DirtyMode::None;
	LayerUpdateMode layerMode = LayerUpdateMode::Static;
	const SpriteLayer* copyLayerFrom = nullptr;
	std::string layerName;
	float depth = 0;
	uint8_t _animMaxFrame = 0;
	AnimationDirection _animDir = AnimationDirection::Horizontal;
	std::vector<SpriteBase>* refToGameSpriteData = nullptr; // the caller's; null for a copy
	size_t lastRefSpriteCountChecked = 0;
	int currentNeededSpriteCount = 0; // in quads
	Ref<Sprite2DRenderer> renderer;

	bool IsDirty(DirtyMode mode) const { return (dirty | mode) == dirty; } // all of its bits

	// Animates all sprites at once by a UV offset in the shader, without rebuilding the mesh. Their regions must be as
	// large as that of the first. Vertical frames count from the bottom here.
	void SetupAnim(int maxFrames, AnimationDirection direction);
	void SetFrame(int frame);

	void Rebuild(); // whatever its mode, its dirty flags or a changed number of sprites require
};
