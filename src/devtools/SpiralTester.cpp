#include "devtools/SpiralTester.h"

#include "engine/objects/Describe.h"

DESCRIBE(debugSpiral, (camToLookAt, line2D, samples), ())

std::vector<Vec3> debugSpiral::Points(int samples) {
	std::vector<Vec3> points;
	Quat rotation;
	float angle = 0;
	for (int i = 0; i < samples; i++) {
		const float step = float(i);
		rotation = rotation * Euler({Cos(step / 33) * 5, Sin(angle) * 0.9f, 1.1f});
		points.push_back(rotation * Vec3::Forward * Cos(step / 22));
		angle += 0.099999994f / ((step + 1) / 70);
	}
	return points;
}
