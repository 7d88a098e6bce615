#include "math/Spline.h"

#include <algorithm>

void Spline::Resize(int keyCount) {
	keyPoints.resize(keyCount);
	segmentLengths.clear();
	totalLength = 0;
}

void Spline::SetKey(int index, Vec3 val) {
	keyPoints[index] = val;
	if (index == int(keyPoints.size()) - 1) calcSegmentLengths();
}

void Spline::SetKeyArray(std::span<const Vec3> newPoints) {
	keyPoints.assign(newPoints.begin(), newPoints.end());
	calcSegmentLengths();
}

Spline::SegmentParam Spline::calcLerp(float s) const {
	const int segments = int(keyPoints.size()) - 3;
	if (segments < 1 || !(s > 0)) return {0, 0};
	const float at = float(segments) * std::min(s, 1.0f);
	const int segment = std::min(int(at), segments - 1);
	return {segment, at - float(segment)};
}

Vec3 Spline::Evaluate(float s) const {
	const auto [segment, t] = calcLerp(s);
	const Vec3* key = &keyPoints[segment];
	return Catmul::Cmr(t, key[0], key[1], key[2], key[3]);
}

Vec3 Spline::Tangent(float s) const {
	const auto [segment, t] = calcLerp(s);
	const Vec3* key = &keyPoints[segment];
	return Normalized(Catmul::Der(t, key[0], key[1], key[2], key[3]));
}

float Spline::derivative(float s) const {
	const auto [segment, t] = calcLerp(s);
	const Vec3* key = &keyPoints[segment];
	return Length(Catmul::Der(t, key[0], key[1], key[2], key[3]));
}

void Spline::calcSegmentLengths() {
	segmentLengths.clear();
	totalLength = 0;
	for (size_t i = 0; i + 3 < keyPoints.size(); i++) {
		const Vec3* key = &keyPoints[i];
		Vec3 from = key[1];
		float length = 0;
		for (float t = 0; t < 1;) {
			// Sums chords whose step size depends on the local speed. The loop must also end where the speed is 0.
			const float speed = Length(Catmul::Der(t, key[0], key[1], key[2], key[3]));
			t = std::min(t + std::max(0.001f, speed * 0.01f), 1.0f);
			const Vec3 to = Catmul::Cmr(t, key[0], key[1], key[2], key[3]);
			length += Distance(from, to);
			from = to;
		}
		segmentLengths.push_back(length);
		totalLength += length;
	}
}

float Spline::LerpDelta4Speed(float speed, float lerp01) const {
	if (!(totalLength > 0)) return speed > 0 ? 1 : speed < 0 ? -1 : 0; // any step overshoots a curve of length 0
	const float here = derivative(lerp01);
	if (here < 1e-5f) return speed / totalLength;
	return segmentLengths[calcLerp(lerp01).segment] * speed / totalLength / here;
}

void Spline::OrientKeys_PosRot(Vec3 pos, Quat rot) {
	for (Vec3& key : keyPoints) key = rot * (key + pos);
}

void Spline::OrientKeys_RotPos(Vec3 pos, Quat rot) {
	for (Vec3& key : keyPoints) key = rot * key + pos;
}

void Spline::OrientKeys_Pos(Vec3 pos) {
	for (Vec3& key : keyPoints) key += pos;
}
