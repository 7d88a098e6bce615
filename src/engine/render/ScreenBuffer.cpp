#include "engine/render/ScreenBuffer.h"

#include "engine/render/GpuDriver.h"

#include <GLES3/gl3.h>

static int SamplesFor(Int2 size) {
	constexpr int MAX_MULTISAMPLED_LINES = 1440;
	return IsSoftwareRasterizer() || size.y > MAX_MULTISAMPLED_LINES ? 0 : 4;
}

ScreenBuffer::ScreenBuffer(Int2 size) : size_(size), samples_(SamplesFor(size)) {
	glGenFramebuffers(GLsizei(frameBuffers_.size()), frameBuffers_.data());
	glGenRenderbuffers(GLsizei(renderBuffers_.size()), renderBuffers_.data());
	const auto attach = [&](uint32_t buffer, int samples, GLenum format, GLenum attachment) {
		glBindRenderbuffer(GL_RENDERBUFFER, buffer);
		glRenderbufferStorageMultisample(GL_RENDERBUFFER, samples, format, size.x, size.y);
		glFramebufferRenderbuffer(GL_FRAMEBUFFER, attachment, GL_RENDERBUFFER, buffer);
	};
	glBindFramebuffer(GL_FRAMEBUFFER, frameBuffers_[DRAWN]);
	attach(renderBuffers_[0], samples_, GL_RGBA8, GL_COLOR_ATTACHMENT0);
	attach(renderBuffers_[1], samples_, GL_DEPTH_COMPONENT24, GL_DEPTH_ATTACHMENT);
	if (samples_ == 0) return;
	glBindFramebuffer(GL_FRAMEBUFFER, frameBuffers_[RESOLVED]);
	attach(renderBuffers_[2], 0, GL_RGBA8, GL_COLOR_ATTACHMENT0);
}

ScreenBuffer::~ScreenBuffer() {
	glDeleteFramebuffers(GLsizei(frameBuffers_.size()), frameBuffers_.data());
	glDeleteRenderbuffers(GLsizei(renderBuffers_.size()), renderBuffers_.data());
}

void ScreenBuffer::DropDepth() {
	constexpr GLenum DEPTH = GL_DEPTH_ATTACHMENT;
	glBindFramebuffer(GL_READ_FRAMEBUFFER, frameBuffers_[DRAWN]);
	glInvalidateFramebuffer(GL_READ_FRAMEBUFFER, 1, &DEPTH);
}

uint32_t ScreenBuffer::Resolve() {
	if (samples_ == 0) return frameBuffers_[DRAWN];
	glDisable(GL_SCISSOR_TEST);
	glBindFramebuffer(GL_READ_FRAMEBUFFER, frameBuffers_[DRAWN]);
	glBindFramebuffer(GL_DRAW_FRAMEBUFFER, frameBuffers_[RESOLVED]);
	glBlitFramebuffer(0, 0, size_.x, size_.y, 0, 0, size_.x, size_.y, GL_COLOR_BUFFER_BIT, GL_NEAREST);
	return frameBuffers_[RESOLVED];
}
