#pragma once

#include <string>

// Opens a web or mailto address in the desktop's default application. Does nothing in an App without a window.
void OpenLink(const std::string& address);
const std::string& LastOpenedLink(); // for tests
