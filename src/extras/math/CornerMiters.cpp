#include "extras/math/CornerMiters.h"

namespace PointsAndLines {

Vec2 CornerMiter(Vec2 prev, Vec2 corner, Vec2 next) {
	const Vec2 in = Normalized(corner - prev), out = Normalized(next - corner);
	const Vec2 miter = Normalized(Right(in + out));
	const float cosine = Dot(miter, Normalized(Right(out)));
	return cosine == 0 ? miter : miter / cosine;
}

Vec2 CornerNormal(Vec2 prev, Vec2 corner, Vec2 next) {
	Vec2 pushed;
	CornerExtrude(prev, corner, next, 1, pushed);
	return Normalized(pushed - corner);
}

} // namespace PointsAndLines
