#pragma once

#include "engine/render/DrawList.h"
#include "engine/render/GpuPrograms.h"
#include "engine/render/GpuUploads.h"
#include "engine/render/Graphics.h"

// Renders a camera's view into the bound framebuffer.
class GpuPainter {
public:
	GpuPainter();
	void Draw(const Camera& camera, DrawCounts& counts);
	void DrawMesh(const Camera& camera, Mesh& mesh, const Mat4& toWorld, const Material& material, DrawCounts& counts);
	void DrawLines(const Camera& camera, Mesh& lines, const Material& material, DrawCounts& counts);

	GpuUploads uploads;
	GpuPrograms programs;

private:
	void Submit(unsigned primitive, DrawCounts& counts); // draws list_
	void BindInstances(const DrawCall& call);

	DrawList list_;
	uint32_t instances_ = 0; // vertex buffer of instance transforms
};
