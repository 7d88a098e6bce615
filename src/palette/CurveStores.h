// The curves that shape all glows, authored in assets/Pellucor. A store loads its file on first use and keeps the
// curves unchanged from then on.
#pragma once

#include "engine/base/Curve.h"
#include "engine/base/Random.h"
#include "engine/objects/Component.h"
#include "palette/CurveTypes.h"

#include <vector>

// The described fields of `Store` correspond, in order, to the values of the enum `Type`.
template<class Store, class Type> class CurveStore : public Component {
public:
	using CurveType = Type;
	static const Curve& GetCurve(CurveType ct) { return Curves().at(int(ct)); }
	static int Count() { return int(CurveType::Last); }
	static CurveType GetRandom() { return CurveType(Random::Range(0, Count())); } // unseeded

private:
	static const std::vector<Curve>& Curves();
};

// Hue, saturation and tint curves for the texture generator.
class CurveColorHelperStore : public CurveStore<CurveColorHelperStore, ColorHelperCurve> {
	COMPONENT(CurveColorHelperStore, Component)
	Curve curveFalloff1, curveSaturation4Brightness1, lightLaser1, curveSaturation1, curveSaturation2, curveHue1,
		curveHue2, curveTintPower1, curveZero, curveOne;
};

// Soft glows, from the edge to the center.
class CurveGlowStore : public CurveStore<CurveGlowStore, GlowCurve> {
	COMPONENT(CurveGlowStore, Component)
	Curve curveGlow1, curveGlow2, curveGlow3, curveFast, curveSmoky, curveHorizon1, curveHorizon2, curveHorizon3,
		curveGround1, curveSky1, curveGrid;
};

// Lasers, from the edge to the center line.
class CurveLightningStore : public CurveStore<CurveLightningStore, LightningCurve> {
	COMPONENT(CurveLightningStore, Component)
	Curve curveLaser1, curveLaser2, curveLaser3, curveLaser4, curveGlowWide, curveGlowSmoth, curveGlowCutout,
		curveSecondary1, curveSecondary2, curveStar1, curveStar2, curveLinear, curveGamma;
};

// Ribbons, from edge to edge.
class CurveLineStore : public CurveStore<CurveLineStore, LineCurve> {
	COMPONENT(CurveLineStore, Component)
	Curve curveLine1, curveLine2, curveLine3;
};

class CurveMathStore : public CurveStore<CurveMathStore, MathCurve> {
	COMPONENT(CurveMathStore, Component)
	Curve curveMath1, curveMath2, curveMath3, curveRadius1, curveRadius2, curveRadius3, curveRadius4, curveRadius5,
		curveRadius6;
};

class CurveBarStripesStore : public CurveStore<CurveBarStripesStore, BarCurve> {
	COMPONENT(CurveBarStripesStore, Component)
	Curve curveStripes, curveStripes2, curveWide, curveTiles, curveTiles2;
};
