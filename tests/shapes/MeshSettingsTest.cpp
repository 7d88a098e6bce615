#include <gtest/gtest.h>

#include "shapes/MeshSettings.h"

TEST(MeshSettingsTest, CacheKeysAndExtrusionDepths) {
	EXPECT_EQ(MeshSettings().CalcUniqueID(), 52225u);
	EXPECT_EQ(MeshSettings::emptyDim(Vec2{2, 4}).CalcUniqueID(), 52829u);
	EXPECT_EQ(MeshSettings::emptyDim(Vec2{-0.01f, 0}).CalcUniqueID(), 52224u) << "floors, also below zero";

	using enum MeshSettings::ExtrusionMode;
	using enum MeshSettings::BevelTiltAngle;
	struct Case {
		float depth, bevel;
		MeshSettings::BevelTiltAngle angle;
		float expected;
	};
	for (const Case& c : {Case{0.5f, 0.2f, Degrees_45, 0.1f}, Case{0.3f, 0.2f, Degrees_45, 0.1f},
						  Case{1, 0.1f, Degrees_634, 0.6f}, Case{1, 0.1f, MeshSettings::BevelTiltAngle(9), 0.8f}}) {
		MeshSettings settings;
		settings.SetExtrusion(c.depth, c.bevel, MaxDepthBevelIncluded, c.angle);
		EXPECT_FLOAT_EQ(settings.extrusionDepth, c.expected);
		EXPECT_EQ(settings.SetExtrusion(c.depth, c.bevel, ExactExtrusionBevelsExtra, c.angle).extrusionDepth, c.depth);
	}
	EXPECT_EQ(MeshSettings::emptyDim(TunnelSize{{10, 4}}).dim.x, 20);
}
