// Opens external links. The addresses are in assets/Pellucor/Services.txt.
#pragma once

#include <string>
#include <string_view>

namespace Open {
std::string Address(std::string_view page); // empty unless it is a web or mailto address

void callbackFacebook();
void callbackTwitter();
void callbackInstagram();
void callbackTumblr();
void callbackYoutube();
void callbackWebsite();
void callbackEULA();
void callbackPrivacy();
void callbackOtherGame(); // the store page of another game of ours
void callbackSendEmail();
void callbackRating();
} // namespace Open
