/*
 * Draws cameras, single meshes and pixel lines through one path. Each public draw fills list_,
 * refreshes the meshes in it, begins a pass of the programs and calls Submit. Submit uploads all
 * instance matrices at once and changes GL state only where neighboring calls differ. Refreshing
 * has to come first, since Submit only binds what is already uploaded.
 */
#include "engine/render/GpuPainter.h"

#include "engine/base/CpuStopwatch.h"
#include "engine/objects/SceneObject.h"
#include "engine/render/Camera.h"
#include "engine/render/Material.h"

#include <GLES3/gl3.h>

#include <utility>

namespace {
void SetCapability(GLenum capability, bool enabled) {
	if (enabled)
		glEnable(capability);
	else
		glDisable(capability);
}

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
	// Source plus destination times (1 - source), which can't exceed 1 for colors up to 1: 0.5
	// over 0.5 gives 0.75.
	default: glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_COLOR);
	}
}

void SetDepth(Depth depth) {
	constexpr float BACKGROUND = 0.9995f; // about 275 m from the player's camera; the mountains begin at 600 m
	SetCapability(GL_DEPTH_TEST, depth != Depth::None);
	glDepthMask(depth == Depth::Write);
	// Flattens the whole mesh to one depth, so that whatever is nearer hides it. It tests depth
	// but doesn't write it.
	if (depth == Depth::Behind)
		glDepthRangef(BACKGROUND, BACKGROUND);
	else
		glDepthRangef(0, 1);
}
} // namespace

GpuPainter::GpuPainter() {
	glGenBuffers(1, &instances_);
	// Submit doesn't set these again, so they must hold for as long as the painter draws.
	glFrontFace(GL_CW);
	glCullFace(GL_BACK);
	glDisable(GL_DITHER);
	// Default values for vertex attributes that a mesh doesn't have.
	for (int stream = 0; stream < 16; stream++) glVertexAttrib4f(stream, 0, 0, 0, 0);
	glVertexAttrib4f(1, 0, 0, -1, 0);
	glVertexAttrib4f(3, 1, 1, 1, 1);
}

void GpuPainter::Draw(const Camera& camera, DrawCounts& counts) {
	{
		const CpuStopwatch watch(counts.preparing);
		list_.Collect(camera);
		for (const DrawCall& call : list_.Calls()) uploads.Refresh(*call.mesh);
	}
	programs.Begin(camera, camera.ViewProjection());
	Submit(GL_TRIANGLES, counts);
}

void GpuPainter::DrawMesh(const Camera& camera, Mesh& mesh, const Mat4& toWorld, const Material& material,
						  DrawCounts& counts) {
	list_.SetSingle(mesh, toWorld, material, camera.Owner().Position());
	uploads.Refresh(mesh);
	programs.Begin(camera, camera.ViewProjection());
	Submit(GL_TRIANGLES, counts);
}

void GpuPainter::DrawLines(const Camera& camera, Mesh& lines, const Material& material, DrawCounts& counts) {
	list_.SetSingle(lines, {}, material, {});
	uploads.Refresh(lines);
	// Maps pixels to the clip range of -1 to 1: at a width of 800, x = 400 becomes 400 * 2 / 800 -
	// 1 = 0.
	const Mat4 pixelsToClip = Trs({-1, -1, 0}, {}, {2.0f / camera.PixelWidth(), 2.0f / camera.PixelHeight(), 1});
	programs.Begin(camera, pixelsToClip);
	Submit(GL_LINES, counts);
}

void GpuPainter::Submit(unsigned primitive, DrawCounts& counts) {
	const std::span<const InstanceTransform> transforms = list_.Transforms();
	glBindBuffer(GL_ARRAY_BUFFER, instances_);
	glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(transforms.size_bytes()), transforms.data(), GL_STREAM_DRAW);

	// Null makes the first call set every state, as an earlier pass may have left any other.
	const Material* last = nullptr;
	const Texture* lastOverride = nullptr;
	for (const DrawCall& call : list_.Calls()) {
		GpuUploads::DrawRange drawn;
		if (!uploads.Use(*call.mesh, call.subMesh, drawn)) continue;
		const Material& material = *call.material;
		if (!last || call.overrideTexture != lastOverride || !LooksSame(*last, material)) {
			if (!last || last->blend != material.blend) SetBlend(material.blend);
			if (!last || last->depth != material.depth) SetDepth(material.depth);
			if (!last || last->cullBack != material.cullBack) SetCapability(GL_CULL_FACE, material.cullBack);
			programs.Use(material, call.overrideTexture, uploads);
			last = &material;
			lastOverride = call.overrideTexture;
		}
		BindInstances(call);
		// The offset is in bytes: a range that starts at index 6 begins at byte 12, or 24 with
		// wide indices.
		glDrawElementsInstanced(primitive, drawn.count, drawn.wide ? GL_UNSIGNED_INT : GL_UNSIGNED_SHORT,
								reinterpret_cast<const void*>(size_t(drawn.first) * (drawn.wide ? 4 : 2)),
								call.instances);
		counts.draws++;
		counts.items += call.instances;
	}
	// Keeps later buffer bindings from changing the last mesh's vertex array.
	glBindVertexArray(0);
	// Lookup textures are built while submitting. Taking the time and resetting it counts it once.
	counts.preparing += std::exchange(uploads.lookupSeconds, 0);
}

// The pointers are set anew for each call, because they carry its first instance. A skinned
// instance has six rows and a stride of 96 bytes; a call whose first transform is 4 starts at byte
// 4 * 48 = 192.
void GpuPainter::BindInstances(const DrawCall& call) {
	glBindBuffer(GL_ARRAY_BUFFER, instances_);
	const int rows = call.bones ? 6 : 3;
	for (int row = 0; row < rows; row++) {
		const int stream = 9 + row;
		glEnableVertexAttribArray(stream);
		glVertexAttribDivisor(stream, 1);
		glVertexAttribPointer(
			stream, 4, GL_FLOAT, false, rows * int(sizeof(Vec4)),
			reinterpret_cast<const void*>(call.firstTransform * sizeof(InstanceTransform) + row * sizeof(Vec4)));
	}
}
