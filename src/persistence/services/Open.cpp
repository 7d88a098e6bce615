/*
 * Turns a page name into an encoded address from the service settings and opens it. Each callback
 * passes one fixed name to a shared helper, which does nothing when the address comes back empty
 * because its scheme isn't accepted.
 */
#include "persistence/services/Open.h"

#include "core/containers/Strings.h"
#include "engine/platform/OpenLink.h"
#include "persistence/services/ServiceSetting.h"

namespace Open {
std::string Address(std::string_view page) {
	const std::string address = ServiceSetting(page);
	// Without a colon, find gives npos, and npos + 1 wraps to 0, so the scheme is empty and
	// matches no entry.
	const std::string scheme = address.substr(0, address.find(':') + 1);
	for (const char* allowed : {"http:", "https:", "mailto:"})
		if (IsSameIgnoringCase(scheme, allowed)) return URLTools::URLEncode(address);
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
void callbackRating() { OpenPage("rating"); }
} // namespace Open
