#include "persistence/services/ADsManager.h"

#include "core/runtime/Tick.h"
#include "engine/base/Log.h"
#include "engine/base/PerApp.h"
#include "engine/frame/Clock.h"
#include "engine/frame/Schedule.h"
#include "input/KeshTouchModule.h"
#include "persistence/PlayerManager.h"
#include "persistence/services/ServiceSetting.h"
#include "persistence/services/VideoService.h"

namespace {
constexpr const char* PLACEMENT = "rewardedVideo";
constexpr float FRAMES_BETWEEN_POLLS = 60; // of 1/60 s
constexpr float VIDEO_TIMEOUT = 180;       // seconds; a service that hasn't answered by then has failed

class NoVideos : public VideoService {
	void Initialize(const std::string&) override {}
	bool IsReady(const std::string&) override { return false; }
	void Show(const std::string&, std::function<void(Result)> done) override { done(Result::Failed); }
};

struct Videos {
	std::unique_ptr<VideoService> service = std::make_unique<NoVideos>();
	bool isShowing = false;
	int showing = 0; // numbers the videos, so that a late callback of an earlier one is ignored
	Handle timeout;
	ADsManager::RewardFinished listener;
	uint32_t lastPollFrame = 0;
	bool wasReady = false;
};
Videos& State() { return PerApp<Videos>(); }

void OnVideoEnded(int video, VideoService::Result result) {
	if (video != State().showing || !State().isShowing) return;
	State().timeout.Stop();
	ADsManager::SetBlockScreenFromOtherAds(false);
	if (PlayerBase* player = PlayerManager::Default()) {
		player->SetTheADIsCurrentlyRunning(false);
		player->SetLastADEndedDate(KeshDateTime::NowUTC());
	}
	if (const auto listener = std::exchange(State().listener, nullptr))
		listener(result == VideoService::Result::Finished);
}
} // namespace

bool ADsEng::ShowRewardAdVideo() {
	if (State().isShowing || !State().service->IsReady(PLACEMENT)) return false;
	ADsManager::SetBlockScreenFromOtherAds(true);
	State().wasReady = false;
	const int video = ++State().showing;
	State().timeout =
		Tween(VIDEO_TIMEOUT, [](float) {}, [video] { OnVideoEnded(video, VideoService::Result::Failed); }, true);
	try {
		State().service->Show(PLACEMENT, [video](VideoService::Result result) { OnVideoEnded(video, result); });
	} catch (const std::exception& error) {
		Log::Error(error.what(), "the video service");
		State().timeout.Stop();
		ADsManager::SetBlockScreenFromOtherAds(false);
		return false;
	}
	return true;
}

VideoService& VideoService::Current() { return *State().service; }
bool VideoService::IsSet() { return !dynamic_cast<NoVideos*>(&Current()); }
void VideoService::Set(std::unique_ptr<VideoService> service) {
	State().service = service ? std::move(service) : std::make_unique<NoVideos>();
}

namespace ADsManager {
void TryInitADs() { State().service->Initialize(ServiceSetting("ads")); }

bool IsVideoReady() {
	Videos& state = State();
	if (state.isShowing) return false;
	if (float(Tick::FrameNumber() - state.lastPollFrame) * Clock::FrameWeight() >= FRAMES_BETWEEN_POLLS) {
		state.lastPollFrame = Tick::FrameNumber();
		state.wasReady = state.service->IsReady(PLACEMENT);
	}
	return state.wasReady;
}

bool IsADsCurrentlyShowing() { return State().isShowing; }

void SetBlockScreenFromOtherAds(bool isBlocked) {
	State().isShowing = isBlocked;
	KeshTouchModule::SetAdInputEnabled(!isBlocked);
}

bool ShowRewardVideo(RewardFinished onReward) {
	// Install the listener first, since the video may end inside the call. If no video starts, the previous listener is
	// restored.
	RewardFinished former = std::exchange(State().listener, onReward);
	const KeshDateTime start = KeshDateTime::NowUTC();
	if (ADsEng::ShowRewardAdVideo()) {
		if (PlayerBase* player = PlayerManager::Default()) {
			player->SetLastADStartingTime(start);
			player->SetTheADIsCurrentlyRunning(State().isShowing); // it may have ended already
		}
		return true;
	}
	State().listener = std::move(former);
	if (onReward) onReward(false);
	return false;
}
} // namespace ADsManager
