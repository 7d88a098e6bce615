// Creates and transforms outlines. Angles are in degrees, clockwise from straight up.
#pragma once

#include "geometry2d/EdgeStripInfo.h"

namespace ShapeCreator {
EdgeStripInfo GetCircle(float radius, int segments);
// A ring segment, or a sector when the inner radius is 0.
EdgeStripInfo GetArc(float outerRadius, float innerRadius, float angleStart, float angleEnd, float innerAngleOffset,
					 float innerAngleWidth, int segments);

// These keep the winding, also for a negative scale.
void Rotate(EdgeStripInfo& outline, float angle); // clockwise about the origin
void Rotate(EdgeStripInfo& outline, float angle, Vec2 about);
void Scale(EdgeStripInfo& outline, Vec2 scale, Vec2 about = {});
void Move(EdgeStripInfo& outline, Vec2 offset);
void Mirror(EdgeStripInfo& outline, bool x, bool y);
void Transform(EdgeStripInfo& outline, const Mat4& matrix);

// Fits all outlines together into a region. For FitCentered and SimpleScale, `fitArea` is its half size.
void AlignFit(std::vector<EdgeStripInfo>& outlines, RegionFitMode fitType, Vec2 fitArea);
} // namespace ShapeCreator
