/*
 * Brings meshes and textures to the GPU when they are used, and keeps track of what has changed
 * since. Adopt ties an object's GL names to this uploader's delete queue; when it returns true,
 * the caller has to create everything anew. Meshes take two steps, Refresh and then Use, while
 * textures are uploaded as they are bound. Light profiles and their mixtures are built on the CPU
 * and cached here, and render textures get their frame buffers on first use. Sweep counts frames
 * and deletes what was released.
 */
#include "engine/render/GpuUploads.h"

#include "engine/base/CpuStopwatch.h"
#include "engine/base/Log.h"
#include "engine/render/CubeMap.h"
#include "engine/render/GpuDriver.h"
#include "engine/render/LightProfile.h"
#include "engine/render/Mesh.h"
#include "engine/render/MultisampledTexture.h"

#include <GLES3/gl3.h>

#include <algorithm>

// Unlike clear(), this also frees the memory.
template<class... T> static void Free(std::vector<T>&... vectors) { (std::vector<T>().swap(vectors), ...); }

void GpuUploads::Sweep() {
	constexpr uint32_t MAX_IDLE_FRAMES = 120;
	++frame_;
	// Erasing releases the names into the queue, so it comes before the queue is drained. An entry
	// last used in frame 100 stays at frame 120 and goes at frame 240.
	if (frame_ % MAX_IDLE_FRAMES == 0)
		std::erase_if(mixed_, [&](const auto& entry) { return entry.second.lastUse + MAX_IDLE_FRAMES < frame_; });
	const auto drain = [](std::vector<uint32_t>& names, auto glDelete) {
		if (!names.empty()) glDelete(int(names.size()), names.data());
		names.clear();
	};
	drain(deleteQueue_->textures, glDeleteTextures);
	drain(deleteQueue_->buffers, glDeleteBuffers);
	drain(deleteQueue_->vertexArrays, glDeleteVertexArrays);
	drain(deleteQueue_->frameBuffers, glDeleteFramebuffers);
	drain(deleteQueue_->renderBuffers, glDeleteRenderbuffers);
}

bool GpuUploads::Adopt(GpuNames& names) {
	// The queue identifies the owner. Names of another context go back to that context's own
	// queue, since the same numbers may belong to other objects here.
	if (names.deleteQueue == deleteQueue_) return false;
	names.Release();
	names.deleteQueue = deleteQueue_;
	return true;
}

void GpuUploads::Refresh(Mesh& mesh) {
	if (Adopt(mesh.gpu_)) {
		glGenVertexArrays(1, &mesh.gpu_.vertexArray);
		// A new vertex array holds nothing, so each stream counts as changed.
		mesh.changed_ = ~0u;
	}
	if (!mesh.changed_) return;
	// Must be bound before uploading, because it records the attribute pointers and the index
	// buffer.
	glBindVertexArray(mesh.gpu_.vertexArray);
	Upload(mesh);
}

// Expects a refreshed mesh. Returns false if there is nothing to draw: no such sub-mesh, an empty
// range, or an index past the last vertex, which would read outside the buffers. If usedIndices is
// set it shortens the range: 12 of a range of 36 draws 12.
bool GpuUploads::Use(Mesh& mesh, int subMesh, DrawRange& drawn) {
	glBindVertexArray(mesh.gpu_.vertexArray);
	if (subMesh >= int(mesh.ranges_.size()) || (mesh.usedIndices == 0 && mesh.highestIndex_ >= mesh.VertexCount()))
		return false;
	const IndexRange& range = mesh.ranges_[subMesh];
	drawn = {range.first, mesh.usedIndices > 0 ? std::min(mesh.usedIndices, range.count) : range.count,
			 mesh.wideIndices_};
	return drawn.count > 0;
}

void GpuUploads::Upload(Mesh& mesh) {
	const size_t vertices = mesh.vertexCount_;
	// A new vertex count can make an unchanged stream too short or long enough, so all of them are
	// checked again.
	if (mesh.uploadedCount_ != mesh.vertexCount_) mesh.changed_ |= (1u << Mesh::INDICES) - 1; // resize every stream
	mesh.uploadedCount_ = mesh.vertexCount_;
	const auto upload = [&](int stream, int components, int type, size_t size, const void* data, size_t count) {
		// An unchanged stream keeps its buffer and pointer in the vertex array.
		if (!(mesh.changed_ & 1u << stream)) return;
		if (count > vertices) count = vertices; // ignore the excess of a longer stream
		if (count != 0 && count != vertices) {
			Log::Error("ignoring a vertex stream that is too short", mesh.Describe());
			count = 0;
		}
		if (count == 0) {
			// The shader then reads the constant value that GpuPainter's constructor set for this
			// attribute.
			glDisableVertexAttribArray(stream);
			return;
		}
		uint32_t& buffer = mesh.gpu_.buffers[stream];
		if (!buffer) glGenBuffers(1, &buffer);
		glBindBuffer(GL_ARRAY_BUFFER, buffer);
		glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(size * count), data, GL_DYNAMIC_DRAW);
		glEnableVertexAttribArray(stream);
		// Takes the buffer bound above. Colors are scaled from 255 to 1, but a single byte, the
		// bone index, keeps its number.
		glVertexAttribPointer(stream, components, type, type == GL_UNSIGNED_BYTE && components > 1, int(size), nullptr);
	};
	upload(Mesh::POSITIONS, 3, GL_FLOAT, sizeof(Vec3), mesh.positions_.data(), mesh.positions_.size());
	upload(Mesh::NORMALS, 3, GL_FLOAT, sizeof(Vec3), mesh.normals_.data(), mesh.normals_.size());
	upload(Mesh::TANGENTS, 4, GL_FLOAT, sizeof(Vec4), mesh.tangents_.data(), mesh.tangents_.size());
	upload(Mesh::COLORS, 4, GL_UNSIGNED_BYTE, sizeof(Color32), mesh.colors_.data(), mesh.colors_.size());
	// Channels differ in their number of components. It divides the float count to get the
	// vertices, so it must not be 0.
	for (int i = 0; i < 4; i++) {
		const Mesh::UvChannel& uvs = mesh.uvs_[i];
		upload(Mesh::UVS + i, uvs.size, GL_FLOAT, sizeof(float) * uvs.size, uvs.values.data(),
			   uvs.values.size() / uvs.size);
	}
	upload(Mesh::BONES, 1, GL_UNSIGNED_BYTE, 1, mesh.bones_.data(), mesh.bones_.size());

	if (mesh.changed_ & 1u << Mesh::INDICES) UploadTriangles(mesh);
	mesh.changed_ = 0;

	// Only the CPU copies go. The ranges and the highest index stay, since Use needs them for
	// drawing.
	if (mesh.unreadable_) {
		Free(mesh.positions_, mesh.normals_, mesh.tangents_, mesh.colors_, mesh.bones_);
		for (Mesh::UvChannel& uvs : mesh.uvs_) Free(uvs.values);
		for (std::vector<int>& triangles : mesh.triangles_) Free(triangles);
	}
}

// Puts the sub-meshes one after the other into a single index buffer: lists of 6 and 3 indices
// become the ranges {0, 6} and {6, 3}.
void GpuUploads::UploadTriangles(Mesh& mesh) {
	mesh.ranges_.clear();
	// Below any index, so that a mesh without triangles doesn't count as exceeding its vertices.
	mesh.highestIndex_ = -1;
	int total = 0;
	for (const std::vector<int>& triangles : mesh.triangles_) {
		mesh.ranges_.push_back({total, int(triangles.size())});
		total += int(triangles.size());
		for (int index : triangles) mesh.highestIndex_ = std::max(mesh.highestIndex_, index);
	}
	// One index above 65535 makes the whole buffer wide, as a draw has a single index type.
	mesh.wideIndices_ = mesh.highestIndex_ > 0xffff;
	const int size = mesh.wideIndices_ ? 4 : 2;
	uint32_t& buffer = mesh.gpu_.buffers[Mesh::INDICES];
	if (!buffer) glGenBuffers(1, &buffer);
	glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, buffer);
	// Allocated without data and then mapped, so the ints are narrowed straight into the buffer
	// without a temporary copy. Mapping zero bytes is an error in GL, hence the check of the
	// total.
	glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(total) * size, nullptr, GL_DYNAMIC_DRAW);
	if (void* to = total ? glMapBufferRange(GL_ELEMENT_ARRAY_BUFFER, 0, GLsizeiptr(total) * size, GL_MAP_WRITE_BIT)
						 : nullptr) {
		uint16_t* narrow = static_cast<uint16_t*>(to);
		uint32_t* wide = static_cast<uint32_t*>(to);
		for (const std::vector<int>& triangles : mesh.triangles_) {
			if (mesh.wideIndices_)
				wide = std::copy(triangles.begin(), triangles.end(), wide);
			else
				narrow = std::copy(triangles.begin(), triangles.end(), narrow);
		}
		glUnmapBuffer(GL_ELEMENT_ARRAY_BUFFER);
	}
	if (mesh.usedIndices == 0 && mesh.highestIndex_ >= mesh.vertexCount_)
		Log::Error("an index is beyond the last vertex", mesh.Describe());
}

void GpuUploads::Use(const Texture& texture, int unit) {
	Texture& t = const_cast<Texture&>(texture); // only its upload state changes
	glActiveTexture(GL_TEXTURE0 + unit);
	// The GPU may still read the old pixels for the last frame, and some drivers wait for that before overwriting them.
	const bool areAllPixelsNew = t.changedFrom_ == 0 && t.changedTo_ == t.height_ && !t.bytes_.empty();
	// Releasing makes Adopt below create a fresh texture instead of overwriting this one. A
	// texture with a frame buffer keeps its name, because the frame buffer is attached to it.
	if (areAllPixelsNew && !t.gpu_.frameBuffer) t.gpu_.Release();
	if (Adopt(t.gpu_)) {
		glGenTextures(1, &t.gpu_.texture);
		// The new texture has neither settings nor pixels, so both are marked as changed in full.
		t.settingsChanged_ = true;
		t.changedFrom_ = 0;
		t.changedTo_ = t.height_;
		glBindTexture(GL_TEXTURE_2D, t.gpu_.texture);
		const bool alpha = t.format_ == Texture::Format::Alpha8;
		// A profile's levels are specified one by one in its own upload, which fixed storage would
		// refuse.
		if (t.filter_ != Texture::Filter::Profile)
			glTexStorage2D(GL_TEXTURE_2D, t.MipCount(), alpha ? GL_R8 : GL_RGBA8, t.width_, t.height_);
		// The single channel is stored as red. The swizzle makes shaders read it as white with
		// that alpha.
		if (alpha) {
			const int white[] = {GL_ONE, GL_ONE, GL_ONE, GL_RED};
			const unsigned channels[] = {GL_TEXTURE_SWIZZLE_R, GL_TEXTURE_SWIZZLE_G, GL_TEXTURE_SWIZZLE_B,
										 GL_TEXTURE_SWIZZLE_A};
			for (int i = 0; i < 4; i++) glTexParameteri(GL_TEXTURE_2D, channels[i], white[i]);
		}
	} else {
		glBindTexture(GL_TEXTURE_2D, t.gpu_.texture);
	}
	if (t.changedFrom_ != t.changedTo_ || t.settingsChanged_) Upload(t);
}

void GpuUploads::Upload(Texture& t) {
	// GL stores these settings in the texture, so they are sent only after a change.
	if (t.settingsChanged_) {
		const int wrap = t.wrap_ == Texture::Wrap::Clamp ? GL_CLAMP_TO_EDGE : GL_REPEAT;
		const bool smooth = t.filter_ != Texture::Filter::Point;
		const bool levels = t.mipmaps_ || t.filter_ == Texture::Filter::Profile;
		glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, wrap);
		glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, wrap);
		glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, smooth ? GL_LINEAR : GL_NEAREST);
		const int plain = smooth ? GL_LINEAR : GL_NEAREST;
		const int mipmapped = smooth ? GL_LINEAR_MIPMAP_LINEAR : GL_NEAREST_MIPMAP_NEAREST;
		glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, levels ? mipmapped : plain);
		t.settingsChanged_ = false;
	}
	const int rows = t.changedTo_ - t.changedFrom_;
	const size_t row = size_t(t.width_) * t.PixelBytes();
	// Without enough pixels on the CPU, as in a render texture or after they were dropped, nothing
	// is sent.
	if (rows > 0 && t.bytes_.size() >= t.changedTo_ * row) {
		// Rows are packed tightly: an Alpha8 row of 3 texels takes 3 bytes, where GL's default
		// would expect 4.
		glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
		if (t.filter_ == Texture::Filter::Profile)
			Upload(LightProfile{t});
		else
			glTexSubImage2D(GL_TEXTURE_2D, 0, 0, t.changedFrom_, t.width_, rows,
							t.format_ == Texture::Format::Alpha8 ? GL_RED : GL_RGBA, GL_UNSIGNED_BYTE,
							&t.bytes_[t.changedFrom_ * row]);
		// The smaller levels derive from the first, so even a partial change renews all of them.
		if (t.mipmaps_ && t.filter_ != Texture::Filter::Profile) glGenerateMipmap(GL_TEXTURE_2D);
		// Lookup textures keep their pixels, since they may be mixed with another one later.
		if (t.dropAfterUpload_ && t.filter_ != Texture::Filter::Profile) Free(t.bytes_);
	}
	t.changedFrom_ = t.changedTo_ = 0;
}

void GpuUploads::Upload(const LightProfile& profile) {
	const CpuStopwatch watch(lookupSeconds);
	for (int level = 0; level < LightProfile::LEVELS; level++) {
		const auto [width, height] = profile.BuildLevel(level, level_);
		// Half floats, so that wide glows show no banding.
		glTexImage2D(GL_TEXTURE_2D, level, GL_RGBA16F, width, height, 0, GL_RGBA, GL_FLOAT, level_.data());
	}
	// Without this limit GL would expect levels down to a single texel and treat the texture as
	// incomplete.
	glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAX_LEVEL, LightProfile::LEVELS - 1);
}

// For channels of 0 to 1.
static uint32_t PackInto10Bits(Color c) {
	constexpr float MAX = 1023;
	constexpr float HALF = 0.5f; // rounds to the nearest; lround() would be a call
	// For example, 0.5 becomes 511.5 + 0.5 = 512. A value above 1 would run into the next
	// channel's bits.
	const auto pack = [](float value) { return int(value * MAX + HALF); };
	// Red takes the lowest bits, as the reversed GL format expects. The two alpha bits stay 0.
	return pack(c.r) | pack(c.g) << 10 | pack(c.b) << 20;
}

// Builds all layers in one go, with a single level. Profiles with fine rows are packed to 32 bits
// per texel, the others stay floats.
void GpuUploads::UploadLayers(const LightProfile& profile) {
	const CpuStopwatch watch(lookupSeconds);
	const auto [width, height] = profile.BuildLayers(level_);
	if (profile.HasFineRows()) {
		packed_.resize(level_.size());
		std::ranges::transform(level_, packed_.begin(), PackInto10Bits);
		glTexImage3D(GL_TEXTURE_2D_ARRAY, 0, GL_RGB10_A2, width, height, LightProfile::LAYERS, 0, GL_RGBA,
					 GL_UNSIGNED_INT_2_10_10_10_REV, packed_.data());
		return;
	}
	// Not every GPU filters full floats, but they spare a software rasterizer the unpacking of each texel.
	const GLint format = IsSoftwareRasterizer() ? GL_RGBA32F : GL_RGBA16F;
	glTexImage3D(GL_TEXTURE_2D_ARRAY, 0, format, width, height, LightProfile::LAYERS, 0, GL_RGBA, GL_FLOAT,
				 level_.data());
}

void GpuUploads::UseCube(CubeMap& cube, int unit) {
	const int size = cube.Width();
	const bool isNew = Adopt(cube.gpuCube_);
	if (isNew) glGenTextures(1, &cube.gpuCube_.texture);
	glActiveTexture(GL_TEXTURE0 + unit);
	glBindTexture(GL_TEXTURE_CUBE_MAP, cube.gpuCube_.texture);
	// This storage can't be resized or specified again, so it is made once per GL texture.
	if (isNew) glTexStorage2D(GL_TEXTURE_CUBE_MAP, 1, GL_RGBA8, size, size);
	// The version tells whether the pixels have changed since they were last sent.
	if (!isNew && cube.uploadedVersion_ == cube.version_) return;
	cube.uploadedVersion_ = cube.version_;
	glTexParameteri(GL_TEXTURE_CUBE_MAP, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
	const std::span<const uint8_t> bytes = cube.Bytes();
	// Each face is a sixth of the strip: at size 64 it has 64 * 64 * 4 = 16384 bytes, so face 2
	// starts at byte 32768.
	for (int face = 0; face < CubeMap::FACES; face++)
		glTexSubImage2D(GL_TEXTURE_CUBE_MAP_POSITIVE_X + face, 0, 0, 0, size, size, GL_RGBA, GL_UNSIGNED_BYTE,
						&bytes[face * bytes.size() / CubeMap::FACES]);
}

// Binds the texture built from one or two lights, and builds it only if it is new or a source has
// changed.
void GpuUploads::UseMixed(const LightProfile& lights, int unit) {
	const Texture &a = lights.first, &b = lights.second ? *lights.second : a;
	// Three bits for the three flags, so that the same pair of lights can be cached in several
	// forms. With the serial numbers 5 and 7 and only the layers set, the key has 5 in its upper
	// half and 7 << 3 | 4 = 60 in its lower.
	const uint64_t kind = (lights.isLayered ? 4 : 0) | (lights.secondOnlyTints ? 2 : 0) | (lights.tintsDim ? 1 : 0);
	Mixed& mixed =
		mixed_[uint64_t(a.SerialNumber()) << 32 | uint64_t(lights.second ? b.SerialNumber() : 0) << 3 | kind];
	mixed.lastUse = frame_;
	const GLenum target = lights.isLayered ? GL_TEXTURE_2D_ARRAY : GL_TEXTURE_2D;
	glActiveTexture(GL_TEXTURE0 + unit);
	// One number covers both sources: as long as versions only grow, a change of either raises the
	// sum.
	const uint32_t version = a.version_ + b.version_;
	// Adopt stands first because it has to run each time, even when the versions differ.
	if (!Adopt(mixed.names) && mixed.version == version) {
		glBindTexture(target, mixed.names.texture);
		return;
	}
	mixed.version = version;
	// After a mere change of content the name is still there and gets new images.
	if (!mixed.names.texture) glGenTextures(1, &mixed.names.texture);
	glBindTexture(target, mixed.names.texture);
	glTexParameteri(target, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
	glTexParameteri(target, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
	// Spares a software rasterizer the blending between texels.
	const int filter = lights.HasFineRows() && IsSoftwareRasterizer() ? GL_NEAREST : GL_LINEAR;
	// The layers have just one level, so a mipmap filter would not fit them.
	glTexParameteri(target, GL_TEXTURE_MIN_FILTER, lights.isLayered ? filter : GL_LINEAR_MIPMAP_LINEAR);
	glTexParameteri(target, GL_TEXTURE_MAG_FILTER, filter);
	if (lights.isLayered)
		UploadLayers(lights);
	else
		Upload(lights);
}

// Creates a render buffer of the texture's size and attaches it to the bound frame buffer.
static uint32_t AttachRenderBuffer(const RenderTexture& texture, int samples, GLenum format, GLenum attachment) {
	uint32_t buffer = 0;
	glGenRenderbuffers(1, &buffer);
	glBindRenderbuffer(GL_RENDERBUFFER, buffer);
	glRenderbufferStorageMultisample(GL_RENDERBUFFER, samples, format, texture.Width(), texture.Height());
	glFramebufferRenderbuffer(GL_FRAMEBUFFER, attachment, GL_RENDERBUFFER, buffer);
	return buffer;
}

// Returns 0 for a texture without depth.
static uint32_t AttachDepthBuffer(const RenderTexture& texture, int samples) {
	// More than 16 requested bits give 24, anything else above 0 gives 16.
	if (texture.DepthBits() <= 0) return 0;
	const GLenum format = texture.DepthBits() > 16 ? GL_DEPTH_COMPONENT24 : GL_DEPTH_COMPONENT16;
	return AttachRenderBuffer(texture, samples, format, GL_DEPTH_ATTACHMENT);
}

static void ClearToTransparent() {
	const float nothing[4] = {};
	// Clearing obeys the scissor, and the rest of the new buffer would keep undefined contents.
	glDisable(GL_SCISSOR_TEST); // the previous camera may have set one
	glClearBufferfv(GL_COLOR, 0, nothing);
}

// The new frame buffer stays bound after it is created, but an existing one is only returned, so
// the caller has to bind it.
uint32_t GpuUploads::FrameBuffer(RenderTexture& texture) {
	// Comes before the names are read, as it may release old ones and creates the texture to
	// attach.
	Use(texture, 0);
	GpuNames& names = texture.gpu_;
	if (names.frameBuffer) return names.frameBuffer;
	glGenFramebuffers(1, &names.frameBuffer);
	glBindFramebuffer(GL_FRAMEBUFFER, names.frameBuffer);
	glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, names.texture, 0);
	names.depthBuffer = AttachDepthBuffer(texture, 0);
	ClearToTransparent();
	return names.frameBuffer;
}

// A multisampled texture has a second set of names for the buffers it is drawn into; its ordinary
// texture receives the result in Resolve. Other textures are drawn into directly.
uint32_t GpuUploads::DrawTarget(RenderTexture& texture) {
	auto* multisampled = dynamic_cast<MultisampledTexture*>(&texture);
	if (!multisampled) return FrameBuffer(texture);
	GpuNames& names = multisampled->gpuSamples_;
	if (!Adopt(names)) return names.frameBuffer;
	int maxSamples = 0;
	glGetIntegerv(GL_MAX_SAMPLES, &maxSamples);
	// GL refuses storage with more samples than it supports.
	const int samples = std::min(multisampled->samples_, maxSamples);
	glGenFramebuffers(1, &names.frameBuffer);
	glBindFramebuffer(GL_FRAMEBUFFER, names.frameBuffer);
	multisampled->colorBuffer_ = AttachRenderBuffer(texture, samples, GL_RGBA8, GL_COLOR_ATTACHMENT0);
	names.depthBuffer = AttachDepthBuffer(texture, samples);
	ClearToTransparent();
	return names.frameBuffer;
}

// Averages the samples into the texture that shaders read. Without multisampling both frame
// buffers are the same and there is nothing to copy.
void GpuUploads::Resolve(RenderTexture& texture) {
	// Both calls may create and bind frame buffers, so they come before the bindings for the copy.
	const uint32_t from = DrawTarget(texture), to = FrameBuffer(texture);
	if (from == to) return;
	const int width = texture.Width(), height = texture.Height();
	glDisable(GL_SCISSOR_TEST);
	glBindFramebuffer(GL_READ_FRAMEBUFFER, from);
	glBindFramebuffer(GL_DRAW_FRAMEBUFFER, to);
	// Source and target have the same rectangle, as GLES demands when it resolves samples. Only
	// color is copied.
	glBlitFramebuffer(0, 0, width, height, 0, 0, width, height, GL_COLOR_BUFFER_BIT, GL_NEAREST);
}
