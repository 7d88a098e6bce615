/*
 * Describes the look of one mesh as a plain value: a material type, a main color and two edge
 * colors, each color paired with a falloff curve. The color presets leave both override flags
 * false, while the factories for walls, enemies and items fix the material type and set the flags.
 * The setters change a color on a finished value and raise its flag in the same step.
 */
#pragma once

#include "mesh/KeshMaterialType.h"
#include "palette/ColorSet.h"
#include "palette/CurveTypes.h"

// The material and colors of one mesh instance. Colors that are not overridden come from the object's EnemySetup.
struct VisualSettings {
	// The flags are independent of the stored colors: blue() holds Metallic and Blue, yet both
	// flags stay false.
	bool overrideMain = false, overrideEdge = false;
	KeshMaterialType mainMaterial = KeshMaterialType::LevelObjects;
	ColorSet mainColor = ColorSet::Brown;
	LightningCurve mainFalloff = LightningCurve::Laser4;
	ColorSet laserEdgeColor = ColorSet::Red;
	LightningCurve laserEdgeFalloff = LightningCurve::Laser4;
	bool use2ndEdgeLaserColor = false;
	ColorSet laserEdgeColor2nd = ColorSet::Yellow;
	LightningCurve laserEdgeFalloff2nd = LightningCurve::Laser3;

	// The member defaults already form this look: Brown with a Red edge and Yellow as the second
	// edge color.
	static VisualSettings red() { return {}; }
	static VisualSettings blue() { return Colored(ColorSet::Metallic, ColorSet::Blue, ColorSet::Aqua); }
	static VisualSettings green() { return Colored(ColorSet::Green, ColorSet::Yellow, ColorSet::Aqua); }

	static VisualSettings DefaultWall(ColorSet color) {
		return Default(KeshMaterialType::LevelWalls, true, color, true, color);
	}
	static VisualSettings DefaultEnemy(bool overrideMain, ColorSet mainColor, bool overrideEdge, ColorSet edgeColor) {
		return Default(KeshMaterialType::LevelEnemy, overrideMain, mainColor, overrideEdge, edgeColor);
	}
	static VisualSettings DefaultItem(bool overrideMain, ColorSet mainColor, bool overrideEdge, ColorSet edgeColor) {
		return Default(KeshMaterialType::LevelObjects, overrideMain, mainColor, overrideEdge, edgeColor);
	}

	void SetMainColorOverride(ColorSet color) {
		overrideMain = true;
		mainColor = color;
	}
	void SetEdgeColorOverride(ColorSet color) {
		overrideEdge = true;
		laserEdgeColor = color;
	}

private:
	static VisualSettings Colored(ColorSet main, ColorSet edge, ColorSet edge2nd) {
		VisualSettings settings;
		settings.mainColor = main;
		settings.laserEdgeColor = edge;
		settings.laserEdgeColor2nd = edge2nd;
		return settings;
	}
	static VisualSettings Default(KeshMaterialType material, bool overrideMain, ColorSet main, bool overrideEdge,
								  ColorSet edge) {
		// Falloffs and the second edge color keep their defaults, so a Blue wall still holds
		// Yellow as laserEdgeColor2nd.
		VisualSettings settings;
		settings.overrideMain = overrideMain;
		settings.overrideEdge = overrideEdge;
		settings.mainMaterial = material;
		settings.mainColor = main;
		settings.laserEdgeColor = edge;
		return settings;
	}
};
