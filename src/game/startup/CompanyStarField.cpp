/*
 * Fills the star emitters in bursts: one for each emitter at the start, then one whenever an
 * emitter's own timer reaches its interval. Both paths go through Burst, which draws its particles
 * from the shared random generator. A per-app reference to the last started field lets
 * StopParticles freeze the systems from outside, as the logo controller does before an
 * asynchronous load.
 */
#include "game/startup/CompanyStarField.h"

#include "core/runtime/DeviceInfo.h"
#include "core/runtime/ScreenResizer.h"
#include "engine/base/PerApp.h"
#include "engine/base/Random.h"
#include "engine/objects/Describe.h"

#include <algorithm>
#include <climits>
#include <cmath>

DESCRIBE(CompanyStarField,
		 (systems, burstCounts, speeds, sizes, brightness, burstIntervals, lifeTimes, curveVignet, curveTube,
		  randomSeed1, randomSeed2, randomSeed3, randomSeed4, minimumScale),
		 ())

namespace {
struct Newest {
	Ref<CompanyStarField> instance;
};
} // namespace

void CompanyStarField::StopParticles() {
	const Ref<CompanyStarField>& field = PerApp<Newest>().instance;
	if (!Alive(field)) return;
	for (const Ref<ParticleSystem>& system : field->systems) system->simulationSpeed = 0;
}

void CompanyStarField::OnStart() {
	PerApp<Newest>().instance = this;
	// The first bursts are the same at every start, but the game's other random choices must not be.
	const int sessionSeed = Random::Range(0, INT_MAX);
	const PerEmitter<int> seeds{randomSeed1, randomSeed2, randomSeed3, randomSeed4};
	for (int i = 0; i < EMITTERS; i++) {
		Random::Seed(seeds[i]);
		Burst(i);
	}
	// sessionSeed was drawn before the loop reseeded the generator; drawn afterwards, it would be
	// the same at every start.
	Random::Seed(sessionSeed);
}

void CompanyStarField::OnUpdate() {
	for (int i = 0; i < EMITTERS; i++) {
		burstTimers[i] += DeviceInfo::fFrameTimeForFPS();
		if (burstIntervals[i] <= 0 || burstTimers[i] < burstIntervals[i]) continue;
		// The remainder is kept, so the rhythm doesn't drift: with an interval of 3, a timer of
		// 3.02 goes on from 0.02. A frame of 7 seconds gives one burst, not two.
		burstTimers[i] = std::fmod(burstTimers[i], burstIntervals[i]);
		Burst(i);
	}
}

void CompanyStarField::Burst(int emitter) {
	for (int i = 0; i < burstCounts[emitter]; i++) systems.at(emitter)->Emit(NewParticle(emitter));
}

Particle CompanyStarField::NewParticle(int emitter) const {
	constexpr PerEmitter<float> emitAreas{25, 40, 65, 150}; // half extents
	constexpr int HAZE_EMITTER = 3;
	constexpr float HALF_DEPTH = 20;
	constexpr float MAX_SIZE = 15;
	constexpr float REFERENCE_DPI = 170;
	const float screenAspect = ScreenResizer::ScreenAspect_WH_Usual() * 0.6f;
	const float area = emitAreas[emitter];

	// The pattern of the seeded first bursts depends on the order and number of these draws, so
	// adding or moving one changes it.
	const float x = Random::Range(-area, area) * screenAspect;
	const float y = Random::Range(-area, area);
	const float z = Random::Range(-HALF_DEPTH, HALF_DEPTH);
	const float level = Random::Range(0.3f, 1.0f);
	const float scale = Random::Range(0.3f, 1.0f);

	const float radius = Length(Vec2{x * screenAspect, y * 16 / 9}) / area;
	float falloff = curveVignet.Evaluate(radius);
	if (emitter != HAZE_EMITTER) falloff = std::min(falloff, curveTube.Evaluate(radius));
	// Squaring the level turns 0.3 to 1 into 0.09 to 1 and makes dim stars more common.
	const float gray = level * level * falloff * brightness[emitter];
	// At 340 DPI the factor is 2: a haze particle of scale 1 would get 1 * 10 * 2 = 20 and is cut
	// to 15.
	const float dpiAdjust = float(ScreenResizer::DPI()) / REFERENCE_DPI;
	return {.position = {x, y, z},
			.velocity = {0, 0, speeds[emitter]},
			.rotation = float(Random::Range(0, 360)),
			.size = Clamp(scale * sizes[emitter] * dpiAdjust, minimumScale, MAX_SIZE),
			.lifetime = lifeTimes[emitter],
			.color = ToColor32({gray, gray, gray, 1})};
}
