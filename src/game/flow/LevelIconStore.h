#pragma once

#include "core/runtime/EngBehavior.h"
#include "engine/render/Texture.h"

#include <vector>

// Hands the level and weapon icons to their tables at start-up, then destroys itself. A level or weapon gets the first
// texture whose file name is contained in its reference name: "thriller" for "level_thriller".
class LevelIconStore : public EngBehavior {
	COMPONENT(LevelIconStore, EngBehavior)

public:
	std::vector<Ref<Texture>> levelIcons, weaponsIcons;

protected:
	void OnWake() override;
};
