#include "audio/AudioStore.h"
#include "engine/audio/Audio.h"
#include "engine/frame/App.h"

#include <benchmark/benchmark.h>

// Music and shots, mixed into memory. This is an upper bound: in the game, OpenAL's own thread does the mixing.
static void MusicAndShots(benchmark::State& state) {
	AppSettings settings;
	settings.window = settings.draw = settings.sound = false;
	settings.data = "/tmp";
	App app(settings);
	Audio::Open(Audio::Output::Memory);
	const AudioStore& store = AudioStore::Get();
	Audio::Start(*store.musicMainmenu, 1, 1, true);
	int frame = 0;
	for (auto _ : state) {
		if (frame++ % 10 == 0) Audio::Start(*store.clipLaserShoot1, 1, 1, false);
		Audio::Update(1 / 60.0);
	}
}
BENCHMARK(MusicAndShots)->Name("audio/a frame of music and shots (aim: below 0.5 ms)")->Unit(benchmark::kMillisecond);
