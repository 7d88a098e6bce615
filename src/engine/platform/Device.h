// Facts about the machine.
#pragma once

namespace Device {
int ProcessorCount();
bool IsConnected(); // a network interface other than loopback is running

// Visual quality depends on these two, so tests can set them. Neither is ever 0.
int GraphicsMemoryMB();
int Dpi(); // of the virtual screen
void SetGraphicsMemoryMB(int megabytes);
void SetDpi(int dpi);

void KeepAwake(bool awake); // suspends the screen saver, except while the app is paused
void Pause(bool paused);
bool IsKeptAwake();
} // namespace Device
