#include "ui/pages/Rewards.h"

#include "audio/AudioManager.h"
#include "persistence/PlayerManager.h"
#include "ui/pages/GUI_BlackOut.h"

void PayGift(int credits) {
	PlayerManager::Default()->AddCredits(credits);
	AudioManager::PlaySound(AudioTypes::insertCoin);
}

void PlayRewardVideo(ADsManager::RewardFinished onFinished) {
	if (GUI_BlackOut::IsBlackout()) return;
	GUI_BlackOut::RunWhileBlack([onFinished = std::move(onFinished)] {
		ADsManager::ShowRewardVideo([onFinished](bool isWatched) {
			onFinished(isWatched);
			GUI_BlackOut::CloseNow();
		});
	});
}
