#pragma once

#include "engine/base/Math.h"
#include "engine/objects/Component.h"

// Keeps its active children in a grid of equal cells, which starts at the top left corner of its rectangle.
class GridLayout : public Component {
	COMPONENT(GridLayout, Component)
public:
	enum class Axis { Horizontal, Vertical };

	void Arrange(); // also runs at the end of every frame

	Vec2 cellSize{100, 100}, spacing;
	int columns = 0;                   // 0: as many as fit
	Axis startAxis = Axis::Horizontal; // Vertical fills column by column

protected:
	void OnLateFrame() override { Arrange(); }
};
