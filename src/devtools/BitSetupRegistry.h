#pragma once

#include "core/runtime/EngBehavior.h"
#include "engine/base/Math.h"
#include "game/tunnel/BitSetup.h"

#include <string>

// Tunnel bit set-ups by name, for test scenes. The registry opens once the tunnel's world exists.
class BitSetupsDebugging : public EngBehavior {
	COMPONENT(BitSetupsDebugging, EngBehavior)

public:
	static constexpr Color cyan1{0.3f, 0.9f, 1, 1}, green1{0.3f, 0.9f, 0.3f, 1}, red1{0.9f, 0.3f, 0.4f, 1},
		blue1{0.3f, 0.3f, 0.9f, 1};

	static BitSetupsDebugging* instance(); // null if no scene has one
	static void init();                    // opens the registry, if it can be opened yet
	// Ignored if the name is taken or the registry isn't open.
	static void add(const std::string& name, CountedRef<BitSetup> setup);
	static BitSetup* getSetup(const std::string& name); // null if there is none
};
