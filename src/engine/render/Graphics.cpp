#include "engine/render/Graphics.h"

#include "engine/base/Log.h"
#include "engine/base/PerApp.h"
#include "engine/objects/Guard.h"
#include "engine/objects/SceneObject.h"
#include "engine/platform/Platform.h"
#include "engine/platform/QuietLibraries.h"
#include "engine/render/Camera.h"
#include "engine/render/GpuPainter.h"

#include <GLES3/gl3.h>
#include <SDL2/SDL.h>

#include <algorithm>
#include <cmath>

namespace {
struct RunningGraphics {
	Graphics* only = nullptr;
};

// A window of our own that is ready to draw into; none when this video driver can't.
SDL_Window* OpenWindow(const char* driver, int width, int height, const char* title, SDL_GLContext& context) {
	{
		const QuietLibraries quiet;
		if (SDL_VideoInit(driver) != 0) return nullptr;
	}
	SDL_Rect desktop;
	if (SDL_GetDisplayUsableBounds(0, &desktop) == 0 && (desktop.w < width || desktop.h < height)) {
		const float fit = 0.9f * std::min(float(desktop.w) / width, float(desktop.h) / height);
		width = ToInt(width * fit);
		height = ToInt(height * fit);
	}
	SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
	SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
	SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
	SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);
	SDL_Window* window = SDL_CreateWindow(title, SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height,
										  SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
	context = window ? SDL_GL_CreateContext(window) : nullptr;
	if (context) return window;
	if (window) SDL_DestroyWindow(window);
	SDL_VideoQuit();
	return nullptr;
}

}

struct Graphics::Inside {
	SDL_Window* window = nullptr;
	SDL_GLContext context = nullptr;
	bool display = false;
	bool isDue = false;                // a frame that is drawn when somebody asks for it
	uint32_t screen = 0, smoothed = 0; // `smoothed` has what a graphics card makes of its finer screen
	int width = 0, height = 0;
	std::unique_ptr<GpuPainter> painter;
	std::vector<Camera*> cameras;
	std::vector<const RenderTexture*> drawnInto; // this frame; nullptr for the screen
	DrawCounts counting, counts;

	void MakeScreen();
	uint32_t Finished(); // the frame buffer that holds the picture
	void Clear(const Camera& camera);
};

Graphics::Graphics(int width, int height, bool window, const char* title) : inside_(std::make_unique<Inside>()) {
	Inside& in = *inside_;
	in.width = std::max(width, 1);
	in.height = std::max(height, 1);
	if (window) in.window = OpenWindow(nullptr, in.width, in.height, title, in.context);
	in.display = in.window && std::string_view(SDL_GetCurrentVideoDriver()) != "offscreen";
	if (in.display) SDL_GL_SetSwapInterval(1); // no picture is torn
	if (window && !in.display) Log::Info("no display: the pictures are drawn in memory");
	if (!in.window) in.window = OpenWindow("offscreen", 64, 64, title, in.context);
	if (!in.window) {
		Log::Info(std::string("nothing is drawn: ") + SDL_GetError());
		return;
	}
	in.painter = std::make_unique<GpuPainter>();
	in.MakeScreen();
	PerApp<RunningGraphics>().only = this;
	if (in.display) CompileShaders(); // while there is nothing to see: the flight must not halt when its sky appears
}

Graphics::~Graphics() {
	if (!Works()) return;
	PerApp<RunningGraphics>().only = nullptr;
	inside_->painter = nullptr;
	SDL_GL_DeleteContext(inside_->context);
	SDL_DestroyWindow(inside_->window);
	SDL_VideoQuit();
}

Graphics* Graphics::Running() { return PerApp<RunningGraphics>().only; }
bool Graphics::Works() const { return inside_->window; }
SDL_Window* Graphics::Window() const { return inside_->window; }
bool Graphics::HasDisplay() const { return inside_->display; }
void Graphics::CompileShaders() {
	if (Works()) inside_->painter->programs.CompileAll();
}
const DrawCounts& Graphics::LastFrame() {
	DrawDue();
	return inside_->counts;
}

static uint32_t NewFrameBuffer(int width, int height, int samples, bool depth) {
	uint32_t made = 0;
	glGenFramebuffers(1, &made);
	glBindFramebuffer(GL_FRAMEBUFFER, made);
	const auto attach = [&](unsigned format, unsigned where) {
		uint32_t buffer = 0; // ends with the driver's context
		glGenRenderbuffers(1, &buffer);
		glBindRenderbuffer(GL_RENDERBUFFER, buffer);
		glRenderbufferStorageMultisample(GL_RENDERBUFFER, samples, format, width, height);
		glFramebufferRenderbuffer(GL_FRAMEBUFFER, where, GL_RENDERBUFFER, buffer);
	};
	attach(GL_RGBA8, GL_COLOR_ATTACHMENT0);
	if (depth) attach(GL_DEPTH_COMPONENT24, GL_DEPTH_ATTACHMENT);
	return made;
}

void Graphics::Inside::MakeScreen() {
	// A graphics card smooths the borders of solid things at no cost that anybody feels; a processor can't afford it.
	const std::string_view renderer = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
	const bool software = renderer.find("llvmpipe") != renderer.npos || renderer.find("softpipe") != renderer.npos;
	if (!software) smoothed = NewFrameBuffer(width, height, 0, false);
	screen = NewFrameBuffer(width, height, software ? 0 : 4, true);
}

void Graphics::DrawFrame() {
	inside_->isDue = true;
	if (inside_->display) DrawCameras();
}

void Graphics::DrawDue() {
	if (inside_->isDue) DrawCameras();
}

void Graphics::DrawCameras() {
	inside_->isDue = false;
	if (!Works()) return;
	Inside& in = *inside_;
	in.painter->uploads.Sweep();
	in.counting = {};
	in.drawnInto.clear();
	in.cameras.assign(Camera::All().begin(), Camera::All().end());
	// An insertion sort: there are few, and equal depths keep their order without an allocation.
	for (size_t i = 1; i < in.cameras.size(); i++)
		for (size_t k = i; k > 0 && in.cameras[k]->depth < in.cameras[k - 1]->depth; k--)
			std::swap(in.cameras[k], in.cameras[k - 1]);
	for (Camera* camera : in.cameras)
		if (!camera->IsDestroyed() && camera->IsRunning()) Draw(*camera);
	if (std::find(in.drawnInto.begin(), in.drawnInto.end(), nullptr) == in.drawnInto.end()) {
		glBindFramebuffer(GL_FRAMEBUFFER, in.screen);
		glDisable(GL_SCISSOR_TEST);
		const float black[4] = {0, 0, 0, 1};
		glClearBufferfv(GL_COLOR, 0, black);
	}
	in.counts = in.counting;
}

void Graphics::Inside::Clear(const Camera& camera) {
	const RenderTexture* target = Alive(camera.target) ? camera.target.Get() : nullptr;
	const bool first = std::find(drawnInto.begin(), drawnInto.end(), target) == drawnInto.end();
	if (first) drawnInto.push_back(target);
	const bool clears = camera.clear == Camera::Clear::Color;
	if (!clears && !first) return;
	const Color c = clears ? camera.background : Color{0, 0, 0, 1};
	const float colors[4] = {c.r, c.g, c.b, c.a}, far = 1;
	glDepthMask(true);
	if (!clears) glDisable(GL_SCISSOR_TEST);
	glClearBufferfv(GL_COLOR, 0, colors);
	glClearBufferfv(GL_DEPTH, 0, &far);
	glEnable(GL_SCISSOR_TEST);
}

template<void (CameraListener::*event)()> static void Tell(const Camera& camera) {
	// By number: a listener may add components, or end them and the camera.
	for (size_t i = 0; !camera.IsDestroyed() && i < camera.Owner().Components().size(); i++) {
		const Ref<Component> component = camera.Owner().Components()[i];
		if (auto* listener = dynamic_cast<CameraListener*>(component.Get()))
			Guarded(*component, [&] { (listener->*event)(); });
	}
}

void Graphics::Draw(Camera& camera) {
	if (!Works()) return;
	Inside& in = *inside_;
	Tell<&CameraListener::OnPreCull>(camera); // they may draw other cameras
	Tell<&CameraListener::OnPreRender>(camera);
	if (camera.IsDestroyed()) return; // by one of them

	const bool onScreen = !Alive(camera.target);
	glBindFramebuffer(GL_FRAMEBUFFER, onScreen ? in.screen : in.painter->uploads.FrameBuffer(*camera.target));
	const int width = onScreen ? in.width : camera.target->Width(),
			  height = onScreen ? in.height : camera.target->Height();
	const auto pixels = [](float share, int whole) { return ToInt(std::round(share * whole)); };
	const int x = pixels(camera.rect.x, width), y = pixels(camera.rect.y, height);
	const int w = pixels(camera.rect.w, width), h = pixels(camera.rect.h, height);
	glViewport(x, y, w, h);
	glScissor(x, y, w, h);
	glEnable(GL_SCISSOR_TEST);
	in.Clear(camera);
	in.painter->Draw(camera, in.counting);
	Tell<&CameraListener::OnPostRender>(camera);
}

uint32_t Graphics::Inside::Finished() {
	if (!smoothed) return screen;
	glDisable(GL_SCISSOR_TEST);
	glBindFramebuffer(GL_READ_FRAMEBUFFER, screen);
	glBindFramebuffer(GL_DRAW_FRAMEBUFFER, smoothed);
	glBlitFramebuffer(0, 0, width, height, 0, 0, width, height, GL_COLOR_BUFFER_BIT, GL_NEAREST);
	return smoothed;
}

void Graphics::Present() {
	if (!Works() || !inside_->display) return;
	Inside& in = *inside_;
	int width = 0, height = 0;
	SDL_GL_GetDrawableSize(in.window, &width, &height);
	const Rect place = Platform::ScreenInWindow({width, height}, {in.width, in.height});
	const int x = ToInt(place.x), y = ToInt(place.y), w = ToInt(place.w), h = ToInt(place.h);
	glDisable(GL_SCISSOR_TEST);
	glBindFramebuffer(GL_READ_FRAMEBUFFER, in.Finished());
	glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
	if (w != width || h != height) {
		const float black[4] = {0, 0, 0, 1};
		glClearBufferfv(GL_COLOR, 0, black);
	}
	glBlitFramebuffer(0, 0, in.width, in.height, x, y, x + w, y + h, GL_COLOR_BUFFER_BIT,
					  w == in.width && h == in.height ? GL_NEAREST : GL_LINEAR);
	SDL_GL_SwapWindow(in.window);
}

static Pixels ReadBound(int width, int height) {
	Pixels pixels{width, height, std::vector<Color32>(size_t(width) * height)};
	glPixelStorei(GL_PACK_ALIGNMENT, 1);
	glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, pixels.colors.data());
	return pixels;
}

Pixels Graphics::Read() {
	if (!Works()) return {};
	DrawDue();
	glBindFramebuffer(GL_FRAMEBUFFER, inside_->Finished());
	Pixels screen = ReadBound(inside_->width, inside_->height);
	for (Color32& color : screen.colors) color.a = 255; // nobody sees through a screen, whatever was drawn on it
	return screen;
}

Pixels Graphics::Read(RenderTexture& texture) {
	if (!Works()) return {};
	DrawDue();
	glBindFramebuffer(GL_FRAMEBUFFER, inside_->painter->uploads.FrameBuffer(texture));
	return ReadBound(texture.Width(), texture.Height());
}

void Graphics::Finish() {
	if (Works()) glFinish();
}
