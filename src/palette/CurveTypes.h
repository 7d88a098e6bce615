// The curve names, one enum per store, in the order of the store's fields.
#pragma once

enum class ColorHelperCurve {
	Falloff1,
	Saturation4Brightness1,
	Laser1,
	Saturation1,
	Saturation2,
	Hue1,
	Hue2,
	TintPower1,
	Zero,
	One,
	Last
};
enum class GlowCurve { Default, Smooth, Tight, Fast, Smoky, Horizon1, Horizon2, Horizon3, Ground1, Sky1, Grid, Last };
enum class LightningCurve {
	Laser1,
	Laser2,
	Laser3,
	Laser4,
	GlowWide,
	GlowSmooth,
	GlowCutout,
	Secondary1,
	Secondary2,
	Star1,
	Star2,
	Linear,
	Gamma,
	Last
};
enum class LineCurve { Line1, Line2, Line3, Last };
enum class MathCurve {
	Linear,
	Gamma,
	Tight,
	EffectConstant,
	EffectShockWave,
	EffectDot,
	Effect1,
	Effect2,
	Effect3,
	Last
};
enum class BarCurve { Stripes, Stripes2, Wide, Tiles, Tiles2, Last };
// Profiles across a rim, from edge to edge. Those ending in _Inv are mirror images.
enum class RimCurve {
	CenterLaser,
	DualLaser,
	DualWide,
	TrippleLaser,
	Wall1,
	Wall1_Inv,
	Wall2,
	Wall2_Inv,
	Wall3,
	Block_Basic,
	Block_Basic_Inv,
	Thick,
	Thick2,
	Thick3,
	Thick2_Inv,
	Thick3_Inv,
	Last
};
