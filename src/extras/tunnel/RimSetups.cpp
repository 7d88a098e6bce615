#include "extras/tunnel/RimSetups.h"

#include "core/containers/OrderedMap.h"
#include "math/ZELVectors.h"
#include "math/random/ZELRandoms.h"

#include <string>

namespace {

constexpr int starCreationCount = 30;
constexpr float starWidth = 3; // degrees

struct Stars {
	OrderedMap<std::string, CountedRef<RimSetup>> rims;

	Stars() {
		float angle = ZELRandoms::RandomRange(-45.0f, 45.0f), distance = 2;
		const float sign = ZELRandoms::RandomSign();
		for (int i = 0; i < starCreationCount; ++i) {
			std::vector<Vec2> star = {ZELVectors::AngleToVectorXY(angle) * distance,
									  ZELVectors::AngleToVectorXY(angle + starWidth) * distance};
			rims.AddReplace("star_" + std::to_string(i), RimSetup::NewRimSetup(star));
			distance = distance > 4 ? distance - 2 : distance + 3;
			angle += sign * 140;
		}
	}
};

} // namespace

void RimSetups::Warmup() { PerApp<Stars>(); }

RimSetup* RimSetups::Get(std::string_view name) {
	const CountedRef<RimSetup>* found = PerApp<Stars>().rims.Find(name);
	return found ? found->get() : nullptr;
}
