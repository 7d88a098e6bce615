#pragma once

#include "core/containers/Pools.h"
#include "engine/base/Math.h"

#include <array>
#include <vector>

class Lerper;
class WorldBit;

// Records samples of a lerper's path along a bit, from which a rim mesh is built.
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
	std::vector<Vec2> preEvaluatedUVs; // x: brightness, y: position along the rim

	void ClearStoredData();
	bool IsEmpty() const { return preEvaluatedPoints.empty(); }
	const StoredLerp& CurrentSample() const { return preEvaluatedPoints.back(); }
	void StoreSample(const Lerper& lerper);
	void StoreUVSample(float brightness, float horzUV) { preEvaluatedUVs.push_back({brightness, horzUV}); }
	void renormalize();           // rescales the samples so that the last lies exactly on the end of its bit
	void clampLastTo(float lerp); // the same for the meters only
};

} // namespace LerperBaker

// One sample store per combination of fade-in and fade-out.
class LerpBakerCache {
public:
	LerperBaker::StoredData& Get(bool fadeIn, bool fadeOut) { return stores_[fadeIn * 2 + fadeOut]; }
	void resetBakers() {
		for (LerperBaker::StoredData& store : stores_) store.ClearStoredData();
	}
	float bend = 0; // of the group's bit, in degrees

private:
	std::array<LerperBaker::StoredData, 4> stores_;
};
