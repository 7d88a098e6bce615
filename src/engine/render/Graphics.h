#pragma once

#include "engine/render/Pixels.h"

#include <memory>

class AppWindow;
class Camera;
class Material;
class Mesh;
class RenderTexture;

// What a frame cost.
struct DrawCounts {
	int items = 0, draws = 0;
	double preparing = 0; // CPU seconds of culling, sorting and uploads; the rest of the frame is the driver's
};

// Draws the cameras and presents the frame. The virtual screen is rendered at the window's own resolution, as large as
// fits, with black bars around it. Off screen it is rendered at its nominal size. Where a software rasterizer is too
// slow for that, it is rendered smaller and stretched.
class Graphics {
public:
	explicit Graphics(AppWindow& window);
	~Graphics();
	static Graphics* Running(); // null when the App doesn't draw

	bool HasDisplay() const;
	void CompileShaders(std::string_view program); // all its variants now, instead of each at its first use
	void SetResolution(Int2 size);                 // off screen only: a window sets it to its own size
	// Reports that a frame took `seconds`, where the frame rate allows `budget`. Without reports the resolution is
	// fixed.
	void AdaptResolution(double seconds, double budget);
	void OpenPage(); // reports that another page is shown, which may cost more or less: the resolution adapts quickly

	// Draws all enabled cameras, ordered by depth. Off screen, the drawing is put off until the frame is read.
	void DrawFrame();
	void DrawCameras(); // the same, but always at once
	void Draw(Camera& camera);
	void Present();

	// --- Not called by the game

	bool AreAllShadersCompiled() const;

	void Clear(const Camera& camera, Color color); // color and depth of the camera's viewport
	// `call` runs after every camera has drawn its scene, before its OnPostRender. Null removes it.
	void SetAfterScene(void (*call)(const Camera& camera));
	// Immediate draws on top of what the camera has rendered, meant for its OnPostRender.
	void DrawMeshNow(const Camera& camera, Mesh& mesh, const Mat4& toWorld, const Material& material);
	// Each pair of the mesh's indices is a line. Its positions are in the camera's pixels.
	void DrawLinesNow(const Camera& camera, Mesh& lines, const Material& material);
	Pixels Read(); // the current frame. That of a window has the window's resolution, even if it was rendered smaller
	Pixels Read(RenderTexture& texture);

	const DrawCounts& LastFrame();
	Int2 Resolution() const; // at which the current frame was rendered
	void Finish();           // waits for the GPU, for benchmarks

private:
	void DrawIfPending();

	struct Impl;
	std::unique_ptr<Impl> impl_;
};
