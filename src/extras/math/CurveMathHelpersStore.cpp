#include "extras/math/CurveMathHelpersStore.h"

#include "engine/base/PerApp.h"
#include "engine/objects/Describe.h"
#include "palette/StoredCurves.h"

DESCRIBE(CurveMathHelpersStore,
		 (curveGamma16, curveGamma14, curveGamma12, curveGamma08, curveGamma05, curveGamma03, curveEaseInOut1,
		  curveEaseInOut2, curveEaseInOut3, curveEaseInOut4, curveDeadCenter01, curveDeadCenter02, curveDeadCenter03,
		  curveSnapStart01, curveSnapStart02, curveSnapStart03, curveSnapTop01, curveSnapTop02, curveSnapTop03),
		 ())

const Curve& CurveMathHelpersStore::GetCurve(CurveType ct) {
	struct Cache {
		std::vector<Curve> curves = StoredCurves<CurveMathHelpersStore>("Prefabs/");
	};
	return PerApp<Cache>().curves.at(size_t(ct));
}
