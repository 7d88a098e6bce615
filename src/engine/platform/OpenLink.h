#pragma once

#include <string>

// Opens a web page or a new mail in the desktop's own program. Without a window nothing opens.
void OpenLink(const std::string& address);
const std::string& LastOpenedLink(); // for tests
