// Mouse, keys and the motion of the device, as they were when the frame began. Fingers are in Touch.h.
#pragma once

#include "engine/base/Math.h"

#include <string_view>

class MotionSource;

enum class Key { Escape, Return, Backspace, Tab, Left, Right, Up, Down, A, D, R, S, W, LeftCtrl, RightCtrl, Last };

namespace Input {
bool IsHeld(Key key);
bool WasPressed(Key key);     // since the last frame
std::string_view TypedText(); // since the last frame, UTF-8

Vec2 MousePosition(); // pixels of the virtual screen, from its lower left corner
float MouseScroll();  // notches upwards since the last frame

// A free pointer is finger 0. A captured one turns the device instead, and the two mouse buttons, the two Ctrl keys and
// a pad's triggers are fingers 1 and 2, pressing at the fire points. Capturing it holds the device upright again.
void CapturePointer(bool captured);
bool IsPointerCaptured();
void SetFirePoints(Vec2 left, Vec2 right);

// What turns the device: the player's hands, unless the App was given another source.
MotionSource& Motion();
void SetMotion(MotionSource* source);
}
