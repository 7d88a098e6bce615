#include "extras/math/LazyValues.h"

#include "engine/frame/Clock.h"
#include "math/random/ZELRandoms.h"

#include <cmath>
#include <utility>

namespace LazyValues {
Vec3 LazyVector3::GetValue() {
	const double now = Clock::Now();
	const std::optional<double> last = std::exchange(lastRealTimeSinceStartup, now);
	lazyTimer += float(now - last.value_or(now));
	if (!last || lazyTimer >= interval) {
		lazyTimer = interval > 0 ? std::fmod(lazyTimer, interval) : 0;
		createNewRandom();
	}
	return curValue;
}

void LazyVector3::createNewRandom() { curValue = ZELRandoms::RandomVector3(vecRadius); }
} // namespace LazyValues
