#pragma once

#include "engine/base/Curve.h"
#include "engine/objects/Component.h"

// Response curves from 0..1 to 0..1, authored in assets/Prefabs.
class CurveMathHelpersStore : public Component {
	COMPONENT(CurveMathHelpersStore, Component)

public:
	enum class CurveType {
		Gamma16,
		Gamma14,
		Gamma12,
		Gamma08,
		Gamma05,
		Gamma03,
		EaseInOut1,
		EaseInOut2,
		EaseInOut3,
		EaseInOut4,
		DeadCenter01,
		DeadCenter02,
		DeadCenter03,
		SnapStart01,
		SnapStart02,
		SnapStart03,
		SnapTop01,
		SnapTop02,
		SnapTop03,
		Last
	};
	static const Curve& GetCurve(CurveType ct);

private:
	Curve curveGamma16, curveGamma14, curveGamma12, curveGamma08, curveGamma05, curveGamma03, curveEaseInOut1,
		curveEaseInOut2, curveEaseInOut3, curveEaseInOut4, curveDeadCenter01, curveDeadCenter02, curveDeadCenter03,
		curveSnapStart01, curveSnapStart02, curveSnapStart03, curveSnapTop01, curveSnapTop02, curveSnapTop03;
};
