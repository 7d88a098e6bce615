#pragma once

#include "engine/render/DrawList.h"
#include "engine/render/GpuPrograms.h"
#include "engine/render/GpuUploads.h"
#include "engine/render/Graphics.h"

// Draws what a camera sees into the frame buffer that is bound.
class GpuPainter {
public:
	GpuPainter();
	void Draw(const Camera& camera, DrawCounts& counts);

	GpuUploads uploads;
	GpuPrograms programs;

private:
	void PlaceInstances(const DrawCall& call);

	DrawList list_;
	uint32_t instances_ = 0; // the buffer with their places
};
