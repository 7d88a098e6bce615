#pragma once

#include "engine/render/Pixels.h"

#include <memory>

class Camera;
struct SDL_Window;

// What a frame cost.
struct DrawCounts {
	int items = 0, draws = 0, triangles = 0;
	double preparing = 0; // seconds for listing what is seen and handing over what changed; the rest is the driver's
};

// The graphics card and the window. Everything is drawn on a virtual screen of fixed size, which is then shown as large
// as the window allows, with black bars around it. Without a display the same pictures are made in memory.
class Graphics {
public:
	Graphics(int width, int height, bool window, const char* title);
	~Graphics();
	static Graphics* Running(); // none when nothing is drawn

	bool Works() const;         // false on a machine that can't draw at all: every call then does nothing
	SDL_Window* Window() const; // hidden when pictures are made in memory
	bool HasDisplay() const;
	void CompileShaders(); // all now, instead of each at its first use

	// All enabled cameras, by depth. Without a display nobody sees the pictures between two reads, so only those that
	// are read are drawn.
	void DrawFrame();
	void DrawCameras(); // the same, in any case
	void Draw(Camera& camera);
	void Present();
	Pixels Read(); // the virtual screen as it is now
	Pixels Read(class RenderTexture& texture);

	const DrawCounts& LastFrame(); // what it cost
	void Finish();                 // waits until all is drawn: for measuring

private:
	void DrawDue();

	struct Inside;
	std::unique_ptr<Inside> inside_;
};
