#include "persistence/services/ADsManager.h"

#include "core/runtime/Tick.h"
#include "engine/base/PerApp.h"
#include "engine/frame/Schedule.h"
#include "input/KeshTouchModule.h"
#include "persistence/PlayerManager.h"
#include "persistence/services/ServiceSetting.h"
#include "persistence/services/VideoService.h"

namespace {
constexpr const char* PLACEMENT = "rewardedVideo";
constexpr uint32_t FRAMES_BETWEEN_QUESTIONS = 60;
constexpr float LONGEST_VIDEO = 180; // seconds, after which the service is taken for lost

class NoVideos : public VideoService {
	void Initialize(const std::string&) override {}
	bool IsReady(const std::string&) override { return false; }
	void Show(const std::string&, std::function<void(Result)> done) override { done(Result::Failed); }
};

struct Videos {
	std::unique_ptr<VideoService> service = std::make_unique<NoVideos>();
	bool isShowing = false;
	int showing = 0; // counts the videos: only the last one may still answer
	Handle giveUp;
	ADsManager::RewardFinished listener;
	uint32_t lastQuestion = 0;
	bool lastAnswer = false;
};
Videos& State() { return PerApp<Videos>(); }

void OnVideoEnded(int video, VideoService::Result result) {
	if (video != State().showing || !State().isShowing) return;
	State().giveUp.Stop();
	ADsManager::SetBlockScreenFromOtherAds(false);
	if (PlayerBase* player = PlayerManager::Default()) {
		player->SetTheADIsCurrentlyRunning(false);
		player->SetLastADEndedDate(KeshDateTime::NowUTC());
	}
	if (const auto listener = std::exchange(State().listener, nullptr))
		listener(result == VideoService::Result::Finished);
}
}

bool ADsEng::ShowRewardAdVideo() {
	if (State().isShowing || !State().service->IsReady(PLACEMENT)) return false;
	ADsManager::SetBlockScreenFromOtherAds(true);
	State().lastAnswer = false;
	const int video = ++State().showing;
	State().giveUp = Tween(
		LONGEST_VIDEO, [](float) {}, [video] { OnVideoEnded(video, VideoService::Result::Failed); }, true);
	try {
		State().service->Show(PLACEMENT, [video](VideoService::Result result) { OnVideoEnded(video, result); });
	} catch (const std::exception&) {
		State().giveUp.Stop();
		ADsManager::SetBlockScreenFromOtherAds(false);
		return false;
	}
	return true;
}

VideoService& VideoService::Current() { return *State().service; }
void VideoService::Set(std::unique_ptr<VideoService> service) { State().service = std::move(service); }

namespace ADsManager {
void TryInitADs() { State().service->Initialize(ServiceSetting("ads")); }

bool IsVideoReady() {
	Videos& state = State();
	if (state.isShowing) return false;
	if (Tick::FrameNumber() >= state.lastQuestion + FRAMES_BETWEEN_QUESTIONS) {
		state.lastQuestion = Tick::FrameNumber();
		state.lastAnswer = state.service->IsReady(PLACEMENT);
	}
	return state.lastAnswer;
}

bool IsADsCurrentlyShowing() { return State().isShowing; }

void SetBlockScreenFromOtherAds(bool isBlocked) {
	State().isShowing = isBlocked;
	KeshTouchModule::SetAdInputEnabled(!isBlocked);
}

bool ShowRewardVideo(RewardFinished onReward) {
	// It has to wait here before the video starts, which may end at once; one that waits already keeps its place when
	// this video is refused.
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
}
