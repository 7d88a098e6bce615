#include "persistence/services/Open.h"

#include "core/containers/Text.h"
#include "engine/platform/OpenLink.h"
#include "engine/resources/Resources.h"

#include <sstream>

namespace Open {
std::string Address(std::string_view page) {
	std::istringstream lines(LoadText("Pellucor/Links").value_or(""));
	std::string name, address;
	while (lines >> name >> address)
		if (name == page) return URLTools::URLEncode(address);
	return {};
}

static void OpenPage(std::string_view page) {
	const std::string address = Address(page);
	if (!address.empty()) OpenLink(address);
}

void callbackFacebook() { OpenPage("facebook"); }
void callbackTwitter() { OpenPage("twitter"); }
void callbackInstagram() { OpenPage("instagram"); }
void callbackTumblr() { OpenPage("tumblr"); }
void callbackYoutube() { OpenPage("youtube"); }
void callbackWebsite() { OpenPage("website"); }
void callbackEULA() { OpenPage("eula"); }
void callbackPrivacy() { OpenPage("privacy"); }
void callbackOtherGame() { OpenPage("othergame"); }
void callbackSendEmail() { OpenPage("support"); }
}
