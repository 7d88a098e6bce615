#pragma once

#include "core/containers/Pools.h"
#include "engine/base/Math.h"

#include <array>
#include <vector>

class Lerper;
class WorldBit;

// Records a lerper's way along a bit, so that a strip of light can be built from it.
namespace LerperBaker {

struct StoredLerp {
	Quat Rot;
	Vec3 Pos;
	float gameMeter = 0, bitLerp = 0;
	const WorldBit* myBit = nullptr;
};

class StoredData {
public:
	StoredData();

	std::vector<StoredLerp> preEvaluatedPoints;
	std::vector<Vec2> preEvaluatedUVs; // brightness, and the place along the strip

	void ClearStoredData();
	bool IsEmpty() const { return preEvaluatedPoints.empty(); }
	const StoredLerp& CurrentSample() const { return preEvaluatedPoints.back(); }
	void StoreSample(const Lerper& lerper);
	void StoreUVSample(float brightness, float horzUV) { preEvaluatedUVs.push_back({brightness, horzUV}); }
	void renormalize();           // so that the last sample lies exactly on the end of its bit
	void clampLastTo(float lerp); // only its metres do
};

}

// One store for each way in which a strip fades at the ends of its bit.
class LerpBakerCache {
public:
	LerperBaker::StoredData& Get(bool fadeIn, bool fadeOut) { return stores_[fadeIn * 2 + fadeOut]; }
	void resetBakers() {
		for (LerperBaker::StoredData& store : stores_) store.ClearStoredData();
	}

private:
	std::array<LerperBaker::StoredData, 4> stores_;
};
