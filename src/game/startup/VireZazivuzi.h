#pragma once

// The star field of the intro, which the flight leaves behind. Without one it has finished.
namespace VireZazivuzi {
inline void DoAnimateOutNow() {}
inline bool HasFinished() { return true; }
}
