#include "palette/CurveStores.h"

#include "engine/base/PerApp.h"
#include "engine/objects/Describe.h"
#include "palette/StoredCurves.h"

template<class Store, class Type> const std::vector<Curve>& CurveStore<Store, Type>::Curves() {
	struct Cache {
		std::vector<Curve> curves = StoredCurves<Store>();
	};
	return PerApp<Cache>().curves;
}

template class CurveStore<CurveColorHelperStore, ColorHelperCurve>;
template class CurveStore<CurveGlowStore, GlowCurve>;
template class CurveStore<CurveLightningStore, LightningCurve>;
template class CurveStore<CurveLineStore, LineCurve>;
template class CurveStore<CurveMathStore, MathCurve>;
template class CurveStore<CurveBarStripesStore, BarCurve>;

DESCRIBE(CurveColorHelperStore,
		 (curveFalloff1, curveSaturation4Brightness1, lightLaser1, curveSaturation1, curveSaturation2, curveHue1,
		  curveHue2, curveTintPower1, curveZero, curveOne),
		 ())
DESCRIBE(CurveGlowStore,
		 (curveGlow1, curveGlow2, curveGlow3, curveFast, curveSmoky, curveHorizon1, curveHorizon2, curveHorizon3,
		  curveGround1, curveSky1, curveGrid),
		 ())
DESCRIBE(CurveLightningStore,
		 (curveLaser1, curveLaser2, curveLaser3, curveLaser4, curveGlowWide, curveGlowSmoth, curveGlowCutout,
		  curveSecondary1, curveSecondary2, curveStar1, curveStar2, curveLinear, curveGamma),
		 ())
DESCRIBE(CurveLineStore, (curveLine1, curveLine2, curveLine3), ())
DESCRIBE(CurveMathStore,
		 (curveMath1, curveMath2, curveMath3, curveRadius1, curveRadius2, curveRadius3, curveRadius4, curveRadius5,
		  curveRadius6),
		 ())
DESCRIBE(CurveBarStripesStore, (curveStripes, curveStripes2, curveWide, curveTiles, curveTiles2), ())
