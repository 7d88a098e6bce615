// The cross-section profiles of the tunnel's rims: their curves, and the traits by which rim generators pick one.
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

	static float GetMinWidth(CurveType type); // of a rim on which the profile is still recognizable
	static bool IsSymmetric(CurveType type);
	static CurveType GetFlippedType(CurveType type); // its counterpart on the tunnel's other side

	// The random picks use the current mode's seeded streams, as they are level content.
	static CurveType Random(RandomMode selectionMode);
	static void GetAllTypesAsList(std::vector<CurveType>& outList); // those that Anykind can return
	static CurveType RandomTypeFromListAndRemove(std::vector<CurveType>& available);

private:
	Curve curveCenterLaser, curveDualLaser, curveDualWide, curveTrippleLaser, curveWall1, curveWall2, curveWall3,
		curve_Block_Basic, curveThick, curveThick2, curveThick3;
};
