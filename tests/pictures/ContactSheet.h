// Downscaled screenshots combined into one image, row by row from the top.
#pragma once

#include "engine/render/Pixels.h"

class ContactSheet {
public:
	ContactSheet(int columns, int rows, int shrink) : columns_(columns), rows_(rows), shrink_(shrink) {}

	void Add(const Pixels& screen);
	const Pixels& Picture() const { return picture_; }

private:
	int columns_, rows_, shrink_, count_ = 0;
	Pixels picture_;
};
