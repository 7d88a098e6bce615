// What the machine reports of itself.
#pragma once

#include <string_view>

namespace Device {
std::string_view Model();
int SystemMemoryMB();
int ProcessorCount();
bool IsConnected(); // to a network, as far as is known without asking it

// Looks depend on these two, so tests set them. Neither is ever 0.
int GraphicsMemoryMB();
int Dpi(); // of the virtual screen
void SetGraphicsMemoryMB(int megabytes);
void SetDpi(int dpi);

void KeepAwake(bool awake); // no screen saver meanwhile
bool IsKeptAwake();
}
