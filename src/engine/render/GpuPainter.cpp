#include "engine/render/GpuPainter.h"

#include "engine/render/Material.h"

#include <GLES3/gl3.h>

#include <chrono>

namespace {
// Adds the time of its life.
class Stopwatch {
public:
	explicit Stopwatch(double& seconds) : seconds_(seconds) {}
	~Stopwatch() { seconds_ += std::chrono::duration<double>(std::chrono::steady_clock::now() - start_).count(); }

private:
	double& seconds_;
	const std::chrono::steady_clock::time_point start_ = std::chrono::steady_clock::now();
};

void SetBlend(Blend blend) {
	if (blend == Blend::None) {
		glDisable(GL_BLEND);
		return;
	}
	glEnable(GL_BLEND);
	switch (blend) {
	case Blend::Darken: glBlendFunc(GL_ZERO, GL_ONE_MINUS_SRC_COLOR); break;
	case Blend::Alpha: glBlendFunc(GL_SRC_ALPHA, GL_ONE_MINUS_SRC_ALPHA); break;
	case Blend::Multiply: glBlendFunc(GL_DST_COLOR, GL_ZERO); break;
	default: glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_COLOR);
	}
}

void SetDepth(Depth depth) {
	depth == Depth::None ? glDisable(GL_DEPTH_TEST) : glEnable(GL_DEPTH_TEST);
	glDepthMask(depth == Depth::Write);
}
}

GpuPainter::GpuPainter() {
	glGenBuffers(1, &instances_);
	glFrontFace(GL_CW);
	glCullFace(GL_BACK);
	glDisable(GL_DITHER);
	// What shaders read of streams that a mesh doesn't have.
	for (int stream = 0; stream < 16; stream++) glVertexAttrib4f(stream, 0, 0, 0, 0);
	glVertexAttrib4f(1, 0, 0, -1, 0);
	glVertexAttrib4f(3, 1, 1, 1, 1);
}

void GpuPainter::Draw(const Camera& camera, DrawCounts& counts) {
	{
		const Stopwatch watch(counts.preparing);
		list_.Collect(camera);
		for (const DrawCall& call : list_.Calls()) uploads.Refresh(*call.mesh);
	}
	programs.Begin(camera);
	const std::span<const Place> places = list_.Places();
	glBindBuffer(GL_ARRAY_BUFFER, instances_);
	glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(places.size_bytes()), places.data(), GL_STREAM_DRAW);

	const Material* last = nullptr;
	const Texture* lastPicture = nullptr;
	for (const DrawCall& call : list_.Calls()) {
		GpuUploads::Part part;
		if (!uploads.Use(*call.mesh, call.subMesh, part)) continue;
		const Material& material = *call.material;
		if (!last || call.picture != lastPicture || !LooksSame(*last, material)) {
			if (!last || last->blend != material.blend) SetBlend(material.blend);
			if (!last || last->depth != material.depth) SetDepth(material.depth);
			if (!last || last->cullBack != material.cullBack)
				material.cullBack ? glEnable(GL_CULL_FACE) : glDisable(GL_CULL_FACE);
			programs.Use(material, call.picture, uploads);
			last = &material;
			lastPicture = call.picture;
		}
		PlaceInstances(call);
		glDrawElementsInstanced(GL_TRIANGLES, part.count, part.wide ? GL_UNSIGNED_INT : GL_UNSIGNED_SHORT,
								reinterpret_cast<const void*>(size_t(part.first) * (part.wide ? 4 : 2)),
								call.instances);
		counts.draws++;
		counts.items += call.instances;
		counts.triangles += part.count / 3 * call.instances;
	}
	glBindVertexArray(0);
}

void GpuPainter::PlaceInstances(const DrawCall& call) {
	glBindBuffer(GL_ARRAY_BUFFER, instances_);
	const int rows = call.bones ? 6 : 3;
	for (int row = 0; row < rows; row++) {
		const int stream = 9 + row;
		glEnableVertexAttribArray(stream);
		glVertexAttribDivisor(stream, 1);
		glVertexAttribPointer(stream, 4, GL_FLOAT, false, rows * int(sizeof(Vec4)),
							  reinterpret_cast<const void*>(call.firstPlace * sizeof(Place) + row * sizeof(Vec4)));
	}
}
