#include "devtools/BitSetupRegistry.h"

#include "engine/base/PerApp.h"
#include "engine/objects/Describe.h"
#include "extras/core/SceneInstance.h"
#include "game/tunnel/WorldCreator.h"

#include <map>

DESCRIBE(BitSetupsDebugging, (), ())

namespace {
struct Registry {
	bool isOpen = false;
	std::map<std::string, CountedRef<BitSetup>> bits;
};
} // namespace

BitSetupsDebugging* BitSetupsDebugging::instance() { return SceneInstance<BitSetupsDebugging>::Find().Get(); }

void BitSetupsDebugging::init() {
	if (WorldCreator::world()) PerApp<Registry>().isOpen = true;
}

void BitSetupsDebugging::add(const std::string& name, CountedRef<BitSetup> setup) {
	if (Registry& registry = PerApp<Registry>(); registry.isOpen) registry.bits.try_emplace(name, std::move(setup));
}

BitSetup* BitSetupsDebugging::getSetup(const std::string& name) {
	init();
	const auto& bits = PerApp<Registry>().bits;
	const auto found = bits.find(name);
	return found == bits.end() ? nullptr : found->second.get();
}
