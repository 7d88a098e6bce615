#include "engine/platform/OpenLink.h"

#include "engine/base/PerApp.h"
#include "engine/frame/App.h"

#include <SDL.h>

namespace {
struct LastLink {
	std::string address;
};
} // namespace

void OpenLink(const std::string& address) {
	PerApp<LastLink>().address = address;
	if (App::Settings().window) SDL_OpenURL(address.c_str()); // passed as an argument, never through a shell
}

const std::string& LastOpenedLink() { return PerApp<LastLink>().address; }
