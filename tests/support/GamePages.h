// What the pages show, for tests and sheets.
#pragma once

#include "engine/canvas/RectTransform.h"
#include "game/flow/GameManager.h"
#include "support/GameWorld.h"
#include "support/ScriptedVideos.h"
#include "ui/controls/UIFadeAnimator.h"
#include "ui/pages/GUI_Overlay.h"
#include "ui/screens/ViewGroup.h"

// Skips the menus.
inline GameWorld& StartCountdown(GameWorld& world, std::string_view level, int stage = 0) {
	GameManager::setupNewGame2AllPanelsControls(level, 0, stage);
	return world.WaitForPanel("countdown");
}

// The open popup, or else the page of the shown panel.
inline SceneObject& TopPage() {
	if (GUI_Overlay::IsAnyPopupOpen()) return GUI_Overlay::instance()->Owner();
	return PanelManager::CurrentGroup()->Shown()->guiBase->Owner();
}

// Whether the element has been told to show, however far its fade has come.
inline bool IsShown(const SceneObject& element) { return element.Find<UIFadeAnimator>()->visualPowerLerpTarget >= 1; }

// A slider's slots from left to right: "#" for a lit one, "." for the others.
inline std::string LitSlots(const SceneObject& slider) {
	std::string slots;
	for (const Ref<SceneObject>& slot : slider.Children()) slots += IsShown(*slot) ? '#' : '.';
	return slots;
}

// Offers rewarded videos for as long as it lives.
class OfferedVideos {
public:
	explicit OfferedVideos(GameWorld& world) : world_(world) {
		auto service = std::make_unique<ScriptedVideos>();
		videos_ = service.get();
		VideoService::Set(std::move(service));
		world_.FlyFor(READINESS_CACHE_SECONDS);
	}
	~OfferedVideos() {
		VideoService::Set(nullptr);
		world_.FlyFor(READINESS_CACHE_SECONDS);
	}

	// Ends the video that is playing. False if there is none.
	bool End(VideoService::Result result) {
		const auto end = std::exchange(videos_->end, nullptr);
		if (end) end(result);
		return bool(end);
	}

	// Waits for a video to start, ends it, and waits for the screen to clear. False if none started.
	bool Watch(VideoService::Result result) {
		if (!world_.Engine().StepUntil([&] { return bool(videos_->end); }, 3)) return false;
		End(result);
		world_.FlyFor(READINESS_CACHE_SECONDS);
		return true;
	}

private:
	static constexpr float READINESS_CACHE_SECONDS = 1.5f;

	GameWorld& world_;
	ScriptedVideos* videos_;
};
