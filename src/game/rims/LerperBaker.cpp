#include "game/rims/LerperBaker.h"

#include "game/tunnel/Lerper.h"
#include "game/tunnel/WorldBit.h"

namespace LerperBaker {

constexpr int preAllocationSize = 300;

StoredData::StoredData() {
	preEvaluatedPoints.reserve(preAllocationSize);
	preEvaluatedUVs.reserve(preAllocationSize);
}

void StoredData::ClearStoredData() {
	preEvaluatedPoints.clear();
	preEvaluatedUVs.clear();
}

void StoredData::StoreSample(const Lerper& lerper) {
	preEvaluatedPoints.push_back(
		{lerper.Rot(), lerper.Pos(), lerper.gameMeter_Norm, lerper.bitLerp, lerper.currentBit});
}

void StoredData::renormalize() {
	if (IsEmpty()) return;
	const StoredLerp last = CurrentSample();
	if (last.gameMeter == 0 || last.bitLerp == 0) return;
	const float meterScale = last.myBit->endMeters_Norm / last.gameMeter;
	const float lerpScale = 1 / last.bitLerp;
	for (StoredLerp& sample : preEvaluatedPoints) {
		sample.gameMeter *= meterScale;
		sample.bitLerp *= lerpScale;
	}
}

void StoredData::clampLastTo(float lerp) {
	if (IsEmpty()) return;
	StoredLerp& last = preEvaluatedPoints.back();
	last.gameMeter = last.myBit->endMeters_Norm;
	last.bitLerp = lerp;
}

} // namespace LerperBaker
