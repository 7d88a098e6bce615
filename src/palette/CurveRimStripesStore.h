// The cross-section profiles of the tunnel's rims: their curves, and what the rim generators need to know to pick one.
#pragma once

#include "engine/base/Curve.h"
#include "engine/objects/Component.h"
#include "palette/CurveTypes.h"

#include <vector>

class CurveRimStripesStore : public Component {
	COMPONENT(CurveRimStripesStore, Component)
public:
	using CurveType = RimCurve;
	enum class RandomMode { AnySymmetric, SymmetricSingleLines, Anykind };

	static const Curve& GetCurve(CurveType ct);
	static int Count() { return int(CurveType::Last); }

	static float GetMinWidth(CurveType type); // the narrowest rim on which the profile can still be made out
	static bool IsSymmetric(CurveType type);
	static CurveType GetFlippedType(CurveType type); // what the profile is on the tunnel's other side

	// Level content: drawn from the seeded streams of the logic that builds the tunnel.
	static CurveType Random(RandomMode selectionMode);
	static void GetAllTypesAsList(std::vector<CurveType>& outList); // those that Anykind may give
	static CurveType RandomTypeFromListAndRemove(std::vector<CurveType>& available);

private:
	Curve curveCenterLaser, curveDualLaser, curveDualWide, curveTrippleLaser, curveWall1, curveWall2, curveWall3,
		curve_Block_Basic, curveThick, curveThick2, curveThick3;
};
