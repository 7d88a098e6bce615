// Makes and bends outlines. Angles are in degrees, clockwise from straight up; rotations are clockwise round the
// origin.
#pragma once

#include "geometry2d/EdgeStripInfo.h"

namespace ShapeCreator {
EdgeStripInfo GetCircle(float radius, int segments);
// Part of a ring, or of a disc when the inner radius is 0.
EdgeStripInfo GetArc(float outerRadius, float innerRadius, float angleStart, float angleEnd, float innerAngleOffset,
					 float innerAngleWidth, int segments);

void Rotate(EdgeStripInfo& outline, float angle);
void Scale(EdgeStripInfo& outline, Vec2 scale, Vec2 about = {});
void Move(EdgeStripInfo& outline, Vec2 offset);
void Mirror(EdgeStripInfo& outline, bool x, bool y); // keeps the direction
void Transform(EdgeStripInfo& outline, const Mat4& place);

// Fits all outlines together into a region. FitCentered and SimpleScale take half its size here.
void AlignFit(std::vector<EdgeStripInfo>& outlines, RegionFitMode fitType, Vec2 fitArea);
}
