#pragma once

#include "core/containers/Recyclable.h"
#include "math/TunnelSize.h"

class Lerper;

// Where a level object is: either riding the tunnel's path on a lerper of its own, or free in world space. It also
// carries the rules by which the object expires. A Locator_Mover owns it and moves it.
class Locator : public Pooled<Locator> {
public:
	// Bit mask of kill rules. Distances are measured from the world's near lerper.
	enum class InteractionMode {
		DieWhenFar = 1,      // more than 210 m away
		DieBehindCamera = 2, // behind it and more than 10 m away
		NeverDie = 8,        // overrides the others
		DieAfterTime = 1 << 29
	};
	friend constexpr InteractionMode operator|(InteractionMode a, InteractionMode b) {
		return InteractionMode(int(a) | int(b));
	}
	static constexpr InteractionMode defaultFlags = InteractionMode::DieWhenFar;

	// Rides on a copy of `lerper`.
	static Locator* GetAutoLerped(const Lerper& lerper);
	// Free in world space, at the lerper's point or at the given pose.
	static Locator* GetStatic(const Lerper& lerper);
	static Locator* GetStatic(Vec3 position, Quat orientation, TunnelSize tunnelSize);

	// False once the tunnel bit under its lerper has been dropped.
	bool IsValid() const;
	bool HasMask(InteractionMode mask) const { return (int(flags) & int(mask)) != 0; }

	// The frame in which the UV is measured: the lerper's point, or the free pose.
	Vec3 GetPos() const;
	Quat GetRot() const;
	TunnelSize GetTunnelSize() const;
	Vec3 CalcWPos4UV(Vec2 uv) const { return GetPos() + GetRot() * Vec3{uv.x, uv.y, 0}; }
	Vec3 CalcWPos() const { return CalcWPos4UV(currentUV); }

	void recycle();

	InteractionMode flags = defaultFlags;
	float lifeTime = 0;       // game seconds ticked so far
	float endTime = 0;        // for DieAfterTime
	Vec2 currentUV;           // meters right of and above the path
	float zSpeed = 0;         // meters per second along the path, or along the free forward axis
	Lerper* lerper = nullptr; // owned; null for a free locator
	Vec3 freePos;
	TunnelSize freeTunnelDim = TunnelSize::def_9_6;
	Quat freeOrientation;

private:
	friend class Locator_Mover;

	void MoveFreely(float gameTick);
	// False when the lerper has run out of tunnel.
	bool StepLerper(float gameTick);
	void LeaveLerper();
	void CopyFreePose(const Lerper& from);
	bool HasExpired(const Lerper& nearLerper) const;
};
