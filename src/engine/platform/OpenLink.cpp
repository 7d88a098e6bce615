#include "engine/platform/OpenLink.h"

#include "engine/base/PerApp.h"
#include "engine/frame/App.h"

#include <SDL.h>

namespace {
struct Opened {
	std::string address;
};
}

void OpenLink(const std::string& address) {
	PerApp<Opened>().address = address;
	if (App::Settings().window) SDL_OpenURL(address.c_str()); // one argument of a process, never a shell's
}

const std::string& LastOpenedLink() { return PerApp<Opened>().address; }
