// Two-line descriptions of the kinds of level object. The game's pages show EnemySetup::titleName and strDesc instead.
#pragma once

#include "engine/canvas/Text.h"

struct EnemyPrintData {
	Text& l1;
	Text& l1b;
};

namespace EnemyDescriptions {

// Call it to write its lines into the labels.
struct Description {
	std::string_view line1, line2;

	void operator()(const EnemyPrintData& labels) const {
		labels.l1.SetText(line1);
		labels.l1b.SetText(line2);
	}
};

inline constexpr Description onDesc_event{"", ""};
inline constexpr Description onDesc_credit{"Credit desc", "credit"};
inline constexpr Description onDesc_shield{"Shield desc", "Shield boost"};
inline constexpr Description onDesc_shieldsup{"Shield desc", "Shield Max up"};
inline constexpr Description onDesc_recharge{"Recharge desc", "Recharge weapons"};
inline constexpr Description onDesc_slowdown{"Slowdown desc", "Hit the breaks"};
inline constexpr Description onDesc_practice{"Practice", "tetrahedron"};
inline constexpr Description onDesc_turret{"Enemy desc", "turret"};
inline constexpr Description onDesc_stand{"Enemy desc", "stand"};
inline constexpr Description onDesc_wall{"Obstacle", "wall"};
inline constexpr Description onDesc_pyramid{"Pyramid", "sentry"};
inline constexpr Description onDesc_port{"Laser port", "sentry"};

} // namespace EnemyDescriptions
