#include "audio/AudioStore.h"
#include "engine/audio/Audio.h"
#include "engine/frame/App.h"
#include "support/Allocations.h"

#include <benchmark/benchmark.h>

// Music and shots, mixed into memory. This is an upper bound: in the game, OpenAL's own thread does the mixing.
static void MusicAndShots(benchmark::State& state) {
	AppSettings settings;
	settings.window = settings.draw = settings.sound = false;
	settings.data = "/tmp";
	App app(settings);
	Audio::Open(Audio::Output::Memory);
	const AudioStore& store = AudioStore::Get();
	Audio::Start(store.musicMainmenu, 1, 1, true);
	int frame = 0;
	for (auto _ : state) {
		if (frame++ % 10 == 0) Audio::Start(store.clipLaserShoot1, 1, 1, false);
		Audio::Update(1 / 60.0);
	}
}
BENCHMARK(MusicAndShots)->Name("audio/a frame of music and shots (aim: below 0.5 ms)")->Unit(benchmark::kMillisecond);

// Without a device only our own allocations are counted; with one, OpenAL's are too.
static void StartSound(benchmark::State& state, Audio::Output output) {
	AppSettings settings;
	settings.window = settings.draw = settings.sound = false;
	settings.data = "/tmp";
	App app(settings);
	Audio::Open(output);
	const Ref<AudioClip> clip = AudioStore::Get().clipLaserShoot1;
	const size_t before = Allocations();
	for (auto _ : state) Audio::Stop(Audio::Start(clip, 1, 1, false));
	state.counters["allocations"] = double(Allocations() - before) / double(state.iterations());
}
BENCHMARK_CAPTURE(StartSound, silent, Audio::Output::None)->Name("audio/start a sound, no device (aim: no allocation)");
BENCHMARK_CAPTURE(StartSound, mixed, Audio::Output::Memory)->Name("audio/start a sound");
