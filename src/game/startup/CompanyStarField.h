#pragma once

#include "core/runtime/KeshBehavior.h"
#include "engine/base/Curve.h"
#include "engine/render/ParticleSystem.h"

#include <array>

// The stars behind the typed logo: three emitters of drifting stars and one of haze, refilled in bursts.
class CompanyStarField : public KeshBehavior, public IKeshUpdate_UpdateSingle {
	COMPONENT(CompanyStarField, KeshBehavior)

public:
	static void StopParticles(); // freezes them

	static constexpr int EMITTERS = 4;
	template<class T> using PerEmitter = std::array<T, EMITTERS>;

	std::vector<Ref<ParticleSystem>> systems;
	PerEmitter<int> burstCounts{80, 150, 300, 400};
	PerEmitter<float> speeds{7, 7, 7, 0};
	PerEmitter<float> sizes{1, 1, 1, 10};
	PerEmitter<float> brightness{1, 1, 1, 1};
	PerEmitter<float> burstIntervals{3, 4, 7, 1000000}; // seconds; 0 or less: only the first burst
	PerEmitter<float> lifeTimes{5, 8, 11, 50};
	Curve curveVignet; // brightness by the distance from the view axis, where 1 is about the edge of the emitter
	Curve curveTube;   // a further limit, for the stars but not the haze
	int randomSeed1 = 1;
	int randomSeed2 = 174;
	int randomSeed3 = 2444;
	int randomSeed4 = 1134;
	float minimumScale = 0.18f;

private:
	void OnStart() override;
	void OnUpdate() override;
	void Burst(int emitter);
	Particle NewParticle(int emitter) const;

	PerEmitter<float> burstTimers{};
};
