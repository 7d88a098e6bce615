#pragma once

#include "extras/audio/MusicMixer.h"

#include <string>
#include <vector>

// A table of music loops with their tempo. A queued loop fades in on the first idle mixer while the others fade out.
class MusicSetups : public KeshBehavior, public IKeshUpdate_UpdateSingle {
	COMPONENT(MusicSetups, KeshBehavior)

public:
	struct LoopAudioSettings {
		std::string refname;
		float bpm = 0;
		Ref<AudioClip> clip;
	};

	float globalFadeSpeed = 0.2f;
	std::vector<Ref<MusicMixer>> audioMixers;
	std::vector<Ref<AudioClip>> loopSounds; // released once the table is built
	std::string textFileLoopsBPM;           // path of a text asset with one loop per line: "two words tempo"

	// Builds the table once. Lines that are too short or name no clip are skipped.
	void init(std::string_view loopLines);
	const std::vector<LoopAudioSettings>& Loops() const { return audioSettings; }

	void NextRandomLoop(); // queues the loops in turn; only the last one queued is played
	void switchNow(MusicMixer& mix, const Ref<AudioClip>& clip);

protected:
	void OnStart() override;
	void OnUpdate() override;

private:
	bool isInitialized_ = false;
	std::vector<LoopAudioSettings> audioSettings;
	size_t curPos = 0;
	Ref<AudioClip> nextToPlay;
};
