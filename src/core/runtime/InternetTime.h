// Fetches the UTC time from a daytime server (RFC 867), once and in the background, for a date that doesn't depend on
// the device's clock. Without a server in the settings there is no thread and no connection. Main thread only.
#pragma once

#include "core/helpers/KeshDateTime.h"

#include <chrono>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace InternetTime {
struct Settings {
	std::vector<std::string> nistTimeServers; // host names, tried in turn
	int port = 13;
	std::chrono::milliseconds timeoutReceive{3000}; // for the whole reply
	std::chrono::milliseconds retryDelay{7000};
};
Settings& Config(); // read when the fetch starts

// Starts the fetch, unless it was started before. It retries silently until it has a time or the app ends.
void Warmup();
bool IsValid(); // calls Warmup
// The server's time at the moment of its reply; it doesn't advance. False, and an unset date, until there is one.
bool GetInternetUTCDateTime(KeshDateTime& dateTime);
void stopInternetDate(); // ends a running fetch; a time that was already read stays valid

// Reads "\nJJJJJ yy-MM-dd HH:mm:ss …", where JJJJJ is the Modified Julian Date.
std::optional<KeshDateTime> ParseReply(std::string_view reply);
} // namespace InternetTime
