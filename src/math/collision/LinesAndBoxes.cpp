/*
 * Finds where a segment enters an axis-aligned box. The segment becomes a unit direction and a
 * length, and the slab test's entry distance must then lie between 0 and that length.
 */
#include "math/collision/LinesAndBoxes.h"

#include "math/ExtensionsVectors.h"

#include <limits>

namespace LinesAndBoxes {

constexpr float FAR = std::numeric_limits<float>::infinity();

bool distance(Vec3 origin, Vec3 dir, Vec3 minB, Vec3 maxB, float& distance) {
	distance = FAR;
	float enter = -FAR, leave = FAR;
	for (float Vec3::* axis : {&Vec3::x, &Vec3::y, &Vec3::z}) {
		const float low = minB.*axis - origin.*axis;
		const float high = maxB.*axis - origin.*axis;
		const float speed = dir.*axis;
		// Dividing by this zero could give NaN, so the axis is settled by position alone.
		if (speed == 0) { // parallel to this slab: its faces count as inside
			if (low > 0 || high < 0) return false;
			continue;
		}
		// Min and max sort the two faces, since a negative speed meets the high one first.
		enter = std::max(enter, std::min(low / speed, high / speed));
		leave = std::min(leave, std::max(low / speed, high / speed));
	}
	if (enter > leave) return false;
	distance = enter;
	return true;
}

bool IsRayHitBoundingBox(Vec3 lineStart, Vec3 lineEnd, Vec3 minB, Vec3 maxB, Vec3& outHit, float& outDistance) {
	outHit = {};
	outDistance = 0;
	if (ExtensionsVectors::IsInsideMinMaxBox(lineStart, minB, maxB) &&
		ExtensionsVectors::IsInsideMinMaxBox(lineEnd, minB, maxB)) {
		outDistance = minB.z - lineStart.z;
		outHit = {lineStart.x, lineStart.y, minB.z};
		return true;
	}
	const Vec3 line = lineEnd - lineStart;
	const float length = Length(line);
	if (length == 0) return false;
	const Vec3 direction = line / length;
	// Test the result before using outDistance: a miss can leave infinity or a distance off the
	// segment there.
	if (!distance(lineStart, direction, minB, maxB, outDistance) || length < outDistance || outDistance < 0)
		return false;
	outHit = lineStart + direction * outDistance;
	return true;
}

} // namespace LinesAndBoxes
