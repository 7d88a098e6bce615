#pragma once

#include "engine/base/Math.h"

namespace ExtensionsQuaternion {

inline Vec3 Forward(Quat me, float length = 1) { return me * Vec3::Forward * length; }
inline Vec3 Right(Quat me, float length = 1) { return me * Vec3::Right * length; }
inline Vec3 Up(Quat me, float length = 1) { return me * Vec3::Up * length; }

// Rotates about a local axis, in degrees.
inline Quat Heading(Quat me, float headingRight) { return me * Euler({0, headingRight, 0}); }
inline Quat Pitch(Quat me, float pitchDown) { return me * Euler({pitchDown, 0, 0}); }
inline Quat Roll(Quat me, float rollLeft) { return me * Euler({0, 0, rollLeft}); }

// The rotation from `me` to `to`, in the frame of `me`.
inline Quat RotationToOther(Quat me, Quat to) { return Inverse(me) * to; }

// Rotates towards the target by at most `angleStep` degrees.
inline Quat SafeTowards(Quat me, Quat target, float angleStep) { return RotateTowards(me, target, angleStep); }

// Advances by `tick` seconds at the angular velocity `speed`, a rotation per second.
inline Quat RotateByDeltaTime(Quat me, Quat speed, float tick) { return NlerpUnclamped(me, me * speed, tick); }

constexpr bool IsInvalid(Quat me) { return Same(me, {0, 0, 0, 0}); } // all zero marks an unset rotation
inline bool IsIdentity(Quat me) { return Near(me, Quat()); }

} // namespace ExtensionsQuaternion
