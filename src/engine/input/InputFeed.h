// The other end of Input and Touches(): here the window, or a test, tells what happens. It counts from the next frame
// on.
#pragma once

#include "engine/input/Input.h"

class HandMotion;

namespace InputFeed {
void FingerDown(int finger, Vec2 position);
void FingerMove(int finger, Vec2 position);
void FingerUp(int finger);
void CancelFingers(); // the system took them away

enum class Button { Left, Right };
void MouseMove(Vec2 position, Vec2 travelled);
void MouseButton(Button button, bool down);
void MouseScroll(float notches);
void PadTrigger(Button side, bool down);
void KeyChange(Key key, bool down);
void Text(std::string_view typed);

HandMotion& Hands();

// Shows the frame what has come in since the last one.
void BeginFrame();
}
