#include "engine/render/Graphics.h"

#include "engine/base/PerApp.h"
#include "engine/frame/Clock.h"
#include "engine/objects/Guard.h"
#include "engine/objects/SceneObject.h"
#include "engine/platform/AppWindow.h"
#include "engine/platform/Screen.h"
#include "engine/render/Camera.h"
#include "engine/render/DynamicResolution.h"
#include "engine/render/GpuDriver.h"
#include "engine/render/GpuPainter.h"
#include "engine/render/ScreenBuffer.h"

#include <GLES3/gl3.h>

#include <algorithm>
#include <cmath>
#include <optional>

namespace {
struct RunningGraphics {
	Graphics* instance = nullptr;
};

int Round(float value) { return ToInt(std::round(value)); }

void ClearToBlack(uint32_t frameBuffer) {
	constexpr float BLACK[4] = {0, 0, 0, 1};
	glBindFramebuffer(GL_DRAW_FRAMEBUFFER, frameBuffer);
	glDisable(GL_SCISSOR_TEST);
	glClearBufferfv(GL_COLOR, 0, BLACK);
}

void ClearColorAndDepth(Color color) {
	constexpr float FAR_DEPTH = 1;
	glDepthMask(true);
	glClearBufferfv(GL_COLOR, 0, &color.r);
	glClearBufferfv(GL_DEPTH, 0, &FAR_DEPTH);
}

Pixels ReadPixels(uint32_t frameBuffer, Int2 size) {
	Pixels pixels{size.x, size.y, std::vector<Color32>(size_t(size.x) * size.y)};
	glBindFramebuffer(GL_FRAMEBUFFER, frameBuffer);
	glPixelStorei(GL_PACK_ALIGNMENT, 1);
	glReadPixels(0, 0, size.x, size.y, GL_RGBA, GL_UNSIGNED_BYTE, pixels.colors.data());
	return pixels;
}

template<void (CameraListener::*event)()> void NotifyListeners(const Camera& camera) {
	// By index: a listener may add components, or destroy them and the camera.
	for (size_t i = 0; !camera.IsDestroyed() && i < camera.Owner().Components().size(); i++) {
		const Ref<Component> component = camera.Owner().Components()[i];
		if (auto* listener = dynamic_cast<CameraListener*>(component.Get()))
			Guarded(*component, [&] { (listener->*event)(); });
	}
}

// An insertion sort: stable without allocating, and there are only a few cameras.
void SortByDepth(std::vector<Camera*>& cameras) {
	for (size_t i = 1; i < cameras.size(); i++)
		for (size_t k = i; k > 0 && cameras[k]->depth < cameras[k - 1]->depth; k--)
			std::swap(cameras[k], cameras[k - 1]);
}
} // namespace

struct Graphics::Impl {
	AppWindow& window;
	GpuPainter painter;
	std::optional<ScreenBuffer> screen;
	Int2 shownSize; // the frame may be rendered smaller, and is then stretched
	DynamicResolution dynamicResolution;
	bool isFramePending = false; // off screen: drawn when it is read
	std::vector<Camera*> cameras;
	std::vector<const RenderTexture*> usedTargets; // in this frame; null stands for the screen
	std::optional<uint32_t> screenDrawnIn;         // the frame in which a disabled camera last rendered to the screen
	void (*afterScene)(const Camera&) = nullptr;
	DrawCounts currentCounts, lastCounts;

	void Resize(Int2 shown, int renderedLines);
	bool WasUsed(const RenderTexture* target) const { return std::ranges::count(usedTargets, target) > 0; }
	bool MarkUsed(const Camera& camera); // true if it is the first on its target
	void BindTarget(const Camera& camera);
	void Clear(const Camera& camera);
};

Graphics::Graphics(AppWindow& window) : impl_(new Impl{window}) {
	SetResolution({Screen::Width(), Screen::Height()});
	PerApp<RunningGraphics>().instance = this;
}

Graphics::~Graphics() { PerApp<RunningGraphics>().instance = nullptr; }

Graphics* Graphics::Running() { return PerApp<RunningGraphics>().instance; }
bool Graphics::HasDisplay() const { return impl_->window.IsOnScreen(); }
void Graphics::CompileShaders(std::string_view program) { impl_->painter.programs.CompileVariantsOf(program); }
bool Graphics::AreAllShadersCompiled() const { return impl_->painter.programs.AreAllCompiled(); }

void Graphics::Impl::Resize(Int2 shown, int renderedLines) {
	shownSize = shown;
	Screen::SetRenderScale(float(shown.y) / float(Screen::Height()));
	const Int2 rendered{shown.x * renderedLines / shown.y, renderedLines};
	if (screen && screen->Size() == rendered) return;
	screen.emplace(rendered);
	screenDrawnIn.reset(); // the new buffer is empty
}

void Graphics::SetResolution(Int2 size) { impl_->Resize(size, size.y); }

Int2 Graphics::Resolution() const { return impl_->screen->Size(); }

void Graphics::OpenPage() { impl_->dynamicResolution.OpenPage(); }

void Graphics::AdaptResolution(double seconds, double budget) {
	if (HasDisplay() && IsSoftwareRasterizer()) impl_->dynamicResolution.AddFrame(impl_->shownSize.y, seconds, budget);
}

void Graphics::DrawFrame() {
	impl_->isFramePending = true;
	if (!HasDisplay()) return;
	const Rect area = Screen::FitInto(impl_->window.PixelSize());
	const Int2 size{std::max(Round(area.w), 1), std::max(Round(area.h), 1)};
	impl_->Resize(size, impl_->dynamicResolution.LinesFor(size.y));
	DrawCameras();
}

void Graphics::DrawIfPending() {
	if (impl_->isFramePending) DrawCameras();
}

void Graphics::DrawCameras() {
	Impl& impl = *impl_;
	impl.isFramePending = false;
	impl.painter.uploads.Sweep();
	impl.currentCounts = {};
	impl.usedTargets.clear();
	if (impl.screenDrawnIn == Clock::Frame()) impl.usedTargets.push_back(nullptr); // keep what was rendered by hand
	impl.cameras.assign(Camera::All().begin(), Camera::All().end());
	SortByDepth(impl.cameras);
	for (Camera* camera : impl.cameras)
		if (!camera->IsDestroyed() && camera->IsRunning()) Draw(*camera);
	if (!impl.WasUsed(nullptr)) ClearToBlack(impl.screen->Target());
	impl.lastCounts = impl.currentCounts;
}

bool Graphics::Impl::MarkUsed(const Camera& camera) {
	const RenderTexture* target = Alive(camera.target) ? camera.target.Get() : nullptr;
	if (WasUsed(target)) return false;
	usedTargets.push_back(target);
	return true;
}

// A camera that doesn't clear still must not see the previous frame, so the first one on each target clears all of it.
void Graphics::Impl::Clear(const Camera& camera) {
	const bool isFirst = MarkUsed(camera);
	const bool clears = camera.clear == Camera::Clear::Color;
	if (!clears && !isFirst) return;
	if (!clears) glDisable(GL_SCISSOR_TEST);
	ClearColorAndDepth(clears ? camera.background : Color{0, 0, 0, 1});
	glEnable(GL_SCISSOR_TEST);
}

void Graphics::Impl::BindTarget(const Camera& camera) {
	const bool onScreen = !Alive(camera.target);
	glBindFramebuffer(GL_FRAMEBUFFER, onScreen ? screen->Target() : painter.uploads.DrawTarget(*camera.target));
	const Int2 size = onScreen ? screen->Size() : Int2{camera.target->Width(), camera.target->Height()};
	const int x = Round(camera.rect.x * size.x);
	const int y = Round(camera.rect.y * size.y);
	const int w = Round(camera.rect.w * size.x);
	const int h = Round(camera.rect.h * size.y);
	glViewport(x, y, w, h);
	glScissor(x, y, w, h);
	glEnable(GL_SCISSOR_TEST);
}

void Graphics::Draw(Camera& camera) {
	Impl& impl = *impl_;
	NotifyListeners<&CameraListener::OnPreCull>(camera); // they may draw other cameras
	NotifyListeners<&CameraListener::OnPreRender>(camera);
	if (camera.IsDestroyed()) return;

	impl.BindTarget(camera);
	impl.Clear(camera);
	impl.painter.Draw(camera, impl.currentCounts);
	if (!camera.IsRunning() && !Alive(camera.target)) impl.screenDrawnIn = Clock::Frame();
	if (impl.afterScene) impl.afterScene(camera);
	NotifyListeners<&CameraListener::OnPostRender>(camera);
	if (Alive(camera.target)) impl.painter.uploads.Resolve(*camera.target);
}

void Graphics::Clear(const Camera& camera, Color color) {
	impl_->BindTarget(camera);
	impl_->MarkUsed(camera);
	ClearColorAndDepth(color);
}

void Graphics::SetAfterScene(void (*call)(const Camera&)) { impl_->afterScene = call; }

void Graphics::DrawMeshNow(const Camera& camera, Mesh& mesh, const Mat4& toWorld, const Material& material) {
	impl_->BindTarget(camera);
	impl_->painter.DrawMesh(camera, mesh, toWorld, material, impl_->currentCounts);
}

void Graphics::DrawLinesNow(const Camera& camera, Mesh& lines, const Material& material) {
	impl_->BindTarget(camera);
	impl_->painter.DrawLines(camera, lines, material, impl_->currentCounts);
}

void Graphics::Present() {
	if (!HasDisplay()) return;
	const Int2 window = impl_->window.PixelSize();
	const Int2 from = impl_->screen->Size();
	const Int2 to = impl_->shownSize;
	const int x = (window.x - to.x) / 2, y = (window.y - to.y) / 2;
	impl_->screen->DropDepth();
	glBindFramebuffer(GL_READ_FRAMEBUFFER, impl_->screen->Resolve());
	if (to != window) ClearToBlack(0);
	glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
	glDisable(GL_SCISSOR_TEST);
	glBlitFramebuffer(0, 0, from.x, from.y, x, y, x + to.x, y + to.y, GL_COLOR_BUFFER_BIT,
					  from == to ? GL_NEAREST : GL_LINEAR);
	impl_->window.Swap();
}

Pixels Graphics::Read() {
	DrawIfPending();
	if (impl_->screen->Size() != impl_->shownSize) {
		SetResolution(impl_->shownSize);
		DrawCameras();
	}
	Pixels frame = ReadPixels(impl_->screen->Resolve(), impl_->screen->Size());
	for (Color32& color : frame.colors) color.a = 255; // blending leaves arbitrary alpha, but a screen is opaque
	return frame;
}

Pixels Graphics::Read(RenderTexture& texture) {
	DrawIfPending();
	return ReadPixels(impl_->painter.uploads.FrameBuffer(texture), {texture.Width(), texture.Height()});
}

const DrawCounts& Graphics::LastFrame() {
	DrawIfPending();
	return impl_->lastCounts;
}

void Graphics::Finish() { glFinish(); }
