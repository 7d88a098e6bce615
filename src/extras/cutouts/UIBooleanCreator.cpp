#include "extras/cutouts/UIBooleanCreator.h"

#include "core/helpers/SceneObjects.h"
#include "engine/objects/Describe.h"
#include "extras/cutouts/UIBooleanManager.h"
#include "extras/geometry2d/EdgeMeshTools.h"
#include "extras/ui/SceneDecorations.h"
#include "math/random/ZELRandoms.h"
#include "visuals/flares/FlareGenerator.h"

#include <algorithm>

DESCRIBE(UIBooleanCreator,
		 (myManager, closingSideMode, columns, rows, flareNameToUse, horizontalLerpedValue, verticalLerpedValue,
		  addRotator, initialRandomZRotation, RandomRotationSpeed, addScalePingPong, scalePingSpeed, scaleRange, scaleX,
		  horizontalScaleY, smallOffset),
		 ())

using ExtensionsVectors::LerpRange;

static float GridFraction(int index, int count) { return count > 1 ? float(index) / float(count - 1) : 0; }

// A single column or row is centered.
static float GridPosition(float from, float to, int index, int count) {
	return Lerp(from, to, count > 1 ? GridFraction(index, count) : 0.5f);
}

static float RandomIn(Vec2 range) { return ZELRandoms::RandomRange(range.x, range.y); }

// The streaks of a star have their own vertices. Unless these are welded, the star is a fan of outlines that share
// edges and all meet in its center, and merging fails where two stars overlap.
static std::vector<EdgeStripInfo> Silhouette(const Mesh& flare) {
	const std::vector<Vec3>& positions = flare.Positions();
	std::vector<int> welded;
	for (const int index : flare.Triangles()) {
		const auto first = std::find_if(positions.begin(), positions.begin() + index,
										[&](Vec3 position) { return Near(position, positions[index]); });
		welded.push_back(int(first - positions.begin()));
	}
	return EdgeMeshTools::NewFromMesh(positions, welded);
}

const CornerBox& UIBooleanCreator::CornerSource() const {
	if (Alive(leftBot)) return *this;
	return *myManager;
}

std::span<StripGroupTransform> UIBooleanCreator::GetEdgeLoop() {
	init();
	return edgeLoops;
}

std::span<const Ref<SceneObject>> UIBooleanCreator::GetEdgeTforms() {
	init();
	return edgeTForms;
}

void UIBooleanCreator::init() {
	if (isBuilt_) return;
	debugClear();
	CreateGrid();
	CreateBlockers();
	isBuilt_ = true;
}

void UIBooleanCreator::debugClear() {
	isBuilt_ = false;
	edgeLoops.clear();
	edgeTForms.clear();
	DestroyChildren(Owner());
}

void UIBooleanCreator::CreateGrid() {
	const Ref<Mesh> flare = FlareGenerator::GetFlare(flareNameToUse);
	if (flare == nullptr || !Owner().ActiveInHierarchy()) return;
	const std::vector<EdgeStripInfo> outline = Silhouette(*flare);

	for (int column = 0; column < columns; column++) {
		float x = GridPosition(Left(), Right(), column, columns);
		for (int row = 0; row < rows; row++) {
			x += float(column + row) * smallOffset; // accumulates along the column
			const Vec2 position{x, GridPosition(Bot(), Top(), row, rows)};
			edgeTForms.push_back(CreateGridObject(position, GridFraction(column, columns), GridFraction(row, rows)));
			edgeLoops.emplace_back().Init(outline);
		}
	}
}

Ref<SceneObject> UIBooleanCreator::CreateGridObject(Vec2 position, float u, float v) {
	Ref<SceneObject> object = createGO(flareNameToUse);
	const float size = (2 * LerpRange(horizontalLerpedValue, u)) * (2 * LerpRange(verticalLerpedValue, v));
	object->SetLocalPosition(size < minSize ? HIDDEN_LOCATION : Vec3{position.x, position.y, 0});
	object->SetLocalScale({size * scaleX, size * LerpRange(horizontalScaleY, u), size});
	object->SetLocalRotation(Euler({0, 0, RandomIn(initialRandomZRotation)}));
	if (addRotator) object->Add<ZRotator>().speed = RandomIn(RandomRotationSpeed);
	if (addScalePingPong) {
		PiingPongScaler& scaler = object->Add<PiingPongScaler>();
		scaler.speed = scalePingSpeed;
		scaler.pingPongRange = scaleRange;
	}
	return object;
}

void UIBooleanCreator::CreateBlockers() {
	constexpr float GAP = 0.02f;
	// With a single column or row, a blocker covers the half beyond the center.
	const auto close = [&](bool isCentered, Vec3 position, float degrees) {
		const Ref<SceneObject> blocker = CreateBlocker({{0, 1}, {1, 1}, {1, -1}, {0, -1}}, 5);
		blocker->SetLocalPosition(isCentered ? Vec3() : position);
		blocker->SetLocalRotation(Euler({0, 0, degrees}));
	};
	if (hasFlag(ClosingSide::Left)) close(columns == 1, {Left() - GAP, 0, 0}, 180);
	if (hasFlag(ClosingSide::Right)) close(columns == 1, {Right() + GAP, 0, 0}, 0);
	if (hasFlag(ClosingSide::Top)) close(rows == 1, {0, Top() + GAP, 0}, 90);
	if (hasFlag(ClosingSide::Bot)) close(rows == 1, {0, Bot() - GAP, 0}, -90);
}

void UIBooleanCreator::createBox() {
	init();
	CreateBlocker({{-1, 1}, {1, 1}, {1, -1}, {-1, -1}}, 20);
}

Ref<SceneObject> UIBooleanCreator::CreateBlocker(std::vector<Vec2> outline, float scale) {
	Ref<SceneObject> blocker = createGO("blocker");
	blocker->SetLocalScale({scale, scale, 1});
	edgeTForms.push_back(blocker);
	edgeLoops.emplace_back().InitFromPoints(std::move(outline));
	return blocker;
}
