#pragma once

// The shape with which a level object is tested against the player and against weapon rays.
enum class CollisionMode {
	BoundingBoxOnly,
	BoundingBoxAndShapeRaycast, // the box first, then the mesh's 2D outline, so holes let through
	BoundingSphereOnly,
	Ignore,
	Collectible = BoundingSphereOnly
};
