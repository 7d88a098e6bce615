/*
 * Turns a text table and a list of clips into loops, and plays them in turn. init matches each
 * text line to a clip by name, NextRandomLoop puts the next one in `nextToPlay`, and OnUpdate
 * hands it to a mixer as soon as one is idle; until then it waits and may be replaced.
 */
#include "extras/audio/MusicSetups.h"

#include "engine/objects/Describe.h"
#include "engine/resources/Resources.h"

#include <algorithm>
#include <sstream>

DESCRIBE(MusicSetups, (globalFadeSpeed, audioMixers, loopSounds, textFileLoopsBPM), (NextRandomLoop))

void MusicSetups::OnStart() { init(LoadText(textFileLoopsBPM).value_or("")); }

void MusicSetups::init(std::string_view loopLines) {
	if (std::exchange(isInitialized_, true)) return;
	std::istringstream lines{std::string(loopLines)};
	for (std::string line; std::getline(lines, line);) {
		std::string first, second, tempo;
		if (!(std::istringstream(line) >> first >> second >> tempo)) continue;
		// The line `night train 96` gives the name "night train" and a bpm of 96.
		LoopAudioSettings loop{first + " " + second};
		std::istringstream(tempo) >> loop.bpm;
		const auto clip = std::ranges::find_if(
			loopSounds, [&](const Ref<AudioClip>& sound) { return Alive(sound) && sound->name == loop.refname; });
		if (clip == loopSounds.end()) continue;
		loop.clip = *clip;
		audioSettings.push_back(std::move(loop));
	}
	loopSounds.clear();
}

void MusicSetups::NextRandomLoop() {
	if (audioSettings.empty()) return;
	nextToPlay = audioSettings[curPos].clip;
	// With 3 loops the positions go 0, 1, 2, 0.
	curPos = (curPos + 1) % audioSettings.size();
}

void MusicSetups::OnUpdate() {
	if (nextToPlay == nullptr) return;
	const auto idle =
		std::ranges::find_if(audioMixers, [](const Ref<MusicMixer>& mixer) { return !mixer->IsPlaying(); });
	// Emptied in the same step, so that the loop is started once.
	if (idle != audioMixers.end()) switchNow(**idle, std::exchange(nextToPlay, nullptr));
}

void MusicSetups::switchNow(MusicMixer& mix, const Ref<AudioClip>& clip) {
	mix.StartPlaying(clip, globalFadeSpeed);
	for (const Ref<MusicMixer>& other : audioMixers)
		if (other.Get() != &mix) other->StopPlaying(globalFadeSpeed);
}
