// Screen captures: single frames into a texture, or every frame into numbered files.
#pragma once

#include "core/runtime/EngBehavior.h"
#include "engine/canvas/RawImage.h"
#include "engine/frame/Schedule.h"

// Copies the finished frame into `screenShot`. The texture is reused for as long as the frame keeps its size.
class GrabScreenshot3 : public EngBehavior {
	COMPONENT(GrabScreenshot3, EngBehavior)

public:
	void myScreenShot();

	Ref<Texture> screenShot;
	Ref<RawImage> preview; // optional: shows the capture

protected:
	Routine Grab(std::function<void(bool success)> onGrabbed = {});

private:
	bool CopyFrame();
};

// The same, and reports back. It fails only when the App doesn't draw.
class GrabScreenshot : public GrabScreenshot3 {
	COMPONENT(GrabScreenshot, GrabScreenshot3)

public:
	void myScreenShot(std::function<void(bool success)> onGrabbed);
};

// Records a movie: writes each frame to "shot_<frame number>.png" in a fresh folder below the CaptureFolder. Meanwhile
// every frame advances the clock by 1/25 s, however long it takes to write.
class GrabScreenshot2 : public EngBehavior {
	COMPONENT(GrabScreenshot2, EngBehavior)

public:
	void StartScreenshotter();
	void Stop(); // also returns the clock to real time

	std::string folder = "ScreenshotMovieOutput";
	std::string realFolder; // `folder`, with a number appended if that was taken
	bool running = false;

private:
	void OnFrame() override;
	void OnDisabled() override { Stop(); }
	Routine WriteFrame();

	Handle pendingWrite_;
};
