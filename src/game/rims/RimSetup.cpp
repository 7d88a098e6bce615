#include "game/rims/RimSetup.h"

#include "game/rims/LerperBaker.h"
#include "game/tunnel/WorldBit.h"
#include "math/Lerpers.h"
#include "math/Series.h"
#include "math/ZELMatrix.h"

#include <algorithm>
#include <cmath>

CountedRef<RimSetup> RimSetup::NewRimSetup() {
	CountedRef<RimSetup> rim = Pool().Get();
	rim->rimTotalFillArea = 0;
	rim->SetEffectTransform(RimEffectType::None, 0);
	return rim;
}

int RimSetup::MaxFullLoops4VertexCount(int maxVertexCount) const {
	const int ring = RimVertexCount();
	return ring >= 1 ? (maxVertexCount - ring) / ring : maxVertexCount;
}

void RimSetup::SetEffectTransform(RimEffectType type, float power) {
	effectType_ = type;
	effectPower_ = power;
}

void RimSetup::ProcessLightingData() {
	float degrees = 0;
	const std::span<const Vec2> rim =
		EdgeMesh_Recycled ? std::as_const(*EdgeMesh_Recycled).Rim() : std::span<const Vec2>();
	for (size_t i = 0; i + 1 < rim.size(); i += 2)
		degrees += AngleBetween(Vec3{rim[i].x, rim[i].y, 0}, Vec3{rim[i + 1].x, rim[i + 1].y, 0});
	rimTotalFillArea = degrees / 360;
}

void RimSetup::TransformRim(const LerperBaker::StoredLerp& sample, std::span<Vec3> to, std::span<Vec2> trim) const {
	if (!EdgeMesh_Recycled) return;
	const std::span<const Vec2> rim = std::as_const(*EdgeMesh_Recycled).Rim();
	std::copy(rim.begin(), rim.end(), trim.begin());
	const WorldBit& bit = *sample.myBit;
	Deform(Lerpers::Inverse_Clamp(bit.startMeters_Norm, bit.endMeters_Norm, sample.gameMeter), bit.bitGenerationIndex,
		   trim.first(rim.size()));
	const Vec3 right = sample.Rot * Vec3::Right, up = sample.Rot * Vec3::Up;
	for (size_t i = 0; i < rim.size(); ++i) to[i] = sample.Pos + right * trim[i].x + up * trim[i].y;
}

static void Rotate(std::span<Vec2> points, float degrees) {
	const Vec2 turn = ZELMatrix::Create2DMatrix(degrees);
	for (Vec2& p : points) p = ZELMatrix::Rotate2D(turn, p);
}

void RimSetup::Deform(float bitLerp, int bitNumber, std::span<Vec2> trim) const {
	const float power = effectPower_;
	// How far an effect has advanced since the first bit. Wrapped in double: after hours of flight a float would make
	// the rims turn in visible steps.
	const auto phase = [along = bitNumber + double(bitLerp)](double perBit, double period) {
		return float(std::fmod(perBit * along, period));
	};
	switch (effectType_) {
	case RimEffectType::None: break;
	case RimEffectType::Scale:
		for (Vec2& p : trim) p *= power * (1 + 0.2f * Sin(3.1415927f * bitLerp));
		break;
	case RimEffectType::Roll: Rotate(trim, phase(5, 360)); break;
	case RimEffectType::Splines: {
		const float v = phase(0.15, Series::SINE4_PERIOD);
		for (size_t edge = 0; 2 * edge < trim.size(); ++edge)
			Rotate(trim.subspan(2 * edge, 2), Cos(Series::Sine4Animation(v, float(edge + 1))) * 95);
		break;
	}
	case RimEffectType::Slide: {
		const float wave = Series::Sine4Animation(phase(0.25, Series::SINE4_PERIOD), 1);
		for (size_t i = 0; i < trim.size(); i += 2) {
			const Vec2 shift = (trim[i + 1] - trim[i]) * (wave * power);
			trim[i] += shift;
			trim[i + 1] += shift;
		}
		break;
	}
	case RimEffectType::Width: {
		const float v = phase(0.1, Series::SINE4_PERIOD);
		for (size_t i = 0; i < trim.size(); i += 2) {
			const float slide = 1.4f * power * Series::Sine4Animation(v, float(i));
			const float half = (1.4f * power + slide) * 0.4f + 0.1f;
			const Vec2 along = trim[i + 1] - trim[i];
			const Vec2 middle = (trim[i] + trim[i + 1]) * 0.5f + along * (2 * slide);
			trim[i] = middle - along * half;
			trim[i + 1] = middle + along * half;
		}
		break;
	}
	}
}
