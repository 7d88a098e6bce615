#include "support/GameRandomPlayer.h"

#include "core/runtime/Tick.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Graphic.h"
#include "engine/input/InputFeed.h"
#include "engine/objects/Lifecycle.h"
#include "engine/platform/Screen.h"
#include "engine/render/Camera.h"
#include "support/TestApp.h"
#include "ui/pages/GUI_BlackOut.h"

#include <gtest/gtest.h>

RandomPlayer::RandomPlayer(TestApp& app, unsigned seed) : app_(app), random_(seed) {
	for (const Ref<SceneObject>& root : Lifecycle::Get().roots)
		for (const GUI_Base* page : root->AllBelow<GUI_Base>()) fadingSeconds_[page] = 0;
	fadingSeconds_.erase(GUI_BlackOut::instance().Get()); // it keeps its canvas, and parks its blocker off screen
}

void RandomPlayer::Act() {
	const int finger = Pick(5);
	switch (Pick(12)) {
	case 0:
	case 1: InputFeed::FingerDown(finger, ScreenPoint()); break;
	case 2:
	case 3: InputFeed::FingerMove(finger, ScreenPoint()); break;
	case 4:
	case 5:
	case 6: InputFeed::FingerUp(finger); break;
	case 7: {
		const bool isDown = Pick(2);
		InputFeed::KeyChange(Key(Pick(int(Key::Last))), isDown);
		break;
	}
	case 8: {
		const Vec2 movement{Fraction() * 400 - 200, Fraction() * 400 - 200};
		InputFeed::MouseMove(ScreenPoint(), movement);
		break;
	}
	case 9: {
		const bool isDown = Pick(2);
		InputFeed::MouseButton(InputFeed::Button(Pick(2)), isDown);
		break;
	}
	case 10:
		if (Pick(10) == 0) HideWindow();
		break;
	case 11: Tap(); break;
	}
	const double seconds = FrameTime();
	Step(1 + Pick(4), seconds);
}

void RandomPlayer::ReleaseAll() {
	InputFeed::CancelFingers();
	for (int key = 0; key < int(Key::Last); key++) InputFeed::KeyChange(Key(key), false);
	for (int button = 0; button < 2; button++) InputFeed::MouseButton(InputFeed::Button(button), false);
	Step(3);
}

double RandomPlayer::FrameTime() {
	constexpr double SECONDS[] = {1 / 60.0, 1 / 60.0, 1 / 60.0, 1 / 30.0, 1 / 240.0, 0.1, 0, 10};
	return SECONDS[Pick(Pick(4) ? 5 : 8)];
}

Vec2 RandomPlayer::ScreenPoint() {
	std::vector<Graphic*> touchable;
	if (Pick(4))
		for (const Ref<SceneObject>& root : Lifecycle::Get().roots)
			for (Graphic* graphic : root->AllBelow<Graphic>())
				if (graphic->raycastTarget && graphic->FindCanvas()) touchable.push_back(graphic);
	if (touchable.empty()) return {Fraction() * float(Screen::Width()), Fraction() * float(Screen::Height())};

	const Graphic& graphic = *touchable[Pick(int(touchable.size()))];
	const auto corners = graphic.Rectangle().WorldCorners();
	const Vec3 left = Lerp(corners[0], corners[3], Fraction()), right = Lerp(corners[1], corners[2], Fraction());
	const Vec3 screen = graphic.FindCanvas()->RootCamera()->ToScreen(Lerp(left, right, Fraction()));
	return {screen.x, screen.y};
}

void RandomPlayer::Tap() {
	InputFeed::FingerDown(0, ScreenPoint());
	Step(1 + Pick(3));
	InputFeed::FingerUp(0);
}

void RandomPlayer::HideWindow() {
	App::Running().Pause(true);
	InputFeed::CancelFingers();
	const double seconds = FrameTime();
	Step(Pick(4), seconds);
	App::Running().Pause(false);
}

void RandomPlayer::Step(int frames, double seconds) {
	for (int frame = 0; frame < frames; frame++) {
		app_.Step(1, seconds);
		CheckHiddenPages();
	}
}

// A canvas that stays on draws over the other pages and swallows their clicks.
void RandomPlayer::CheckHiddenPages() {
	constexpr float LONGEST_FADE = 1;
	for (auto& [page, seconds] : fadingSeconds_) {
		const bool isFading = !page->IsVisible() && page->Owner().Find<Canvas>()->IsEnabled();
		seconds = isFading ? seconds + Tick::fDeltaUnpausedTick() : 0;
		if (seconds <= LONGEST_FADE) continue;
		ADD_FAILURE() << "the hidden page " << page->Owner().name << " keeps its canvas on";
		seconds = 0;
	}
}
