#pragma once

#include "engine/base/Math.h"

#include <cstdint>
#include <span>
#include <vector>

class Camera;
class Material;
class Mesh;
class Texture;

// Where one instance stands, relative to the camera: three rows of its matrix.
struct Place {
	Vec4 rows[3];
};

// One call of the driver: a sub-mesh, drawn at one or many places.
struct DrawCall {
	Mesh* mesh;
	const Material* material;
	const Texture* picture; // replaces the material's first texture when set
	int subMesh;
	int firstPlace, instances;
	bool bones; // two places for each instance
};

// What one camera sees, in the order in which it is drawn: by queue; then solid things from front to back, and light,
// which has no order of its own, by texture. Equal neighbours become one call. Reused from frame to frame.
class DrawList {
public:
	void Collect(const Camera& camera);
	std::span<const DrawCall> Calls() const { return calls_; }
	std::span<const Place> Places() const { return places_; }

private:
	void AddRenderers(const Camera& camera);
	void AddCanvases(const Camera& camera);
	void Add(const DrawCall& call, float distance);
	void Merge();

	std::vector<DrawCall> found_, calls_; // each alone; sorted and merged
	std::vector<Place> foundPlaces_, places_;
	std::vector<std::pair<uint64_t, int>> order_; // of those that were found
};

// Whether two materials, maybe copies of one, draw the same.
bool LooksSame(const Material& a, const Material& b);
