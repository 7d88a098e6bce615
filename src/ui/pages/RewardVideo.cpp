#include "ui/pages/RewardVideo.h"

#include "ui/pages/GUI_BlackOut.h"

void PlayRewardVideo(ADsManager::RewardFinished onFinished) {
	if (GUI_BlackOut::IsBlackout()) return;
	GUI_BlackOut::RunWhileBlack([onFinished = std::move(onFinished)] {
		ADsManager::ShowRewardVideo([onFinished](bool isWatched) {
			onFinished(isWatched);
			GUI_BlackOut::CloseNow();
		});
	});
}
