#pragma once

#include "engine/canvas/Text.h"
#include "engine/frame/Schedule.h"

// Rasterizes the common characters ahead of their first use, and measures the line height of each font size code. Its
// object removes itself two frames later.
class FontWarmer : public Component {
	COMPONENT(FontWarmer, Component)

public:
	static void Spawn();                // instantiates the canvas that carries one
	static void WarmupFont(Font& font); // at the sizes Big and Medium
	static void WarmupFont(Font& font, int size);

private:
	void OnStart() override;
	void OnDisabled() override { removal_.Stop(); }

	std::vector<Ref<Text>> labels; // one per size code, from the smallest
	Handle removal_;
};
