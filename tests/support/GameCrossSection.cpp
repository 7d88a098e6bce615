#include "support/GameCrossSection.h"

#include "game/level/enemies/EnemySetup.h"
#include "game/level/objects/LevelObjectBase.h"
#include "game/player/Player.h"
#include "game/tunnel/Lerper.h"

#include <algorithm>
#include <cmath>

CrossSection CrossSection::At(Vec2 uv) {
	const int column = std::clamp(ToInt(std::round(uv.x)) + COLUMNS / 2, 0, COLUMNS - 1);
	const int row = std::clamp(ToInt(std::round(uv.y)) + ROWS / 2, 0, ROWS - 1);
	return CrossSection(Cells().set(row * COLUMNS + column));
}

Vec2 CrossSection::CenterOf(int cell) {
	return {float(cell % COLUMNS - COLUMNS / 2), float(cell / COLUMNS - ROWS / 2)};
}

static bool Hits(const LevelObjectBase& object, Vec3 start, Vec3 end) {
	LevelObjectBase::CollisionInfo boxHit;
	if (!object.IsOOBBCollision2Player(start, end, boxHit)) return false;
	Vec3 outlineHit;
	return object.collideCheckMode != CollisionMode::BoundingBoxAndShapeRaycast ||
		   object.IsPlayerShapeCollision(start, end, outlineHit);
}

// The UV rectangle that the object's box covers, seen along the path.
static OOBB_2D_Thin Footprint(const LevelObjectBase& object, const Lerper& path, Vec3 objectOffset) {
	const OOBB_3D_Thin& box = object.GetMeshOOBB();
	OOBB_2D_Thin footprint;
	for (int i = 0; i < 8; i++) {
		const Vec3 corner{i & 1 ? box.Max.x : box.Min.x, i & 2 ? box.Max.y : box.Min.y, i & 4 ? box.Max.z : box.Min.z};
		const Vec3 offset = object.GetCurrentFrameData().ToWorld(corner) + objectOffset - path.Pos();
		const Vec2 uv{Dot(offset, path.Right()), Dot(offset, path.Up())};
		if (i == 0) footprint = OOBB_2D_Thin(uv);
		footprint.Update(uv);
	}
	return footprint;
}

CrossSection CrossSection::BlockedBy(const LevelObjectBase& object, const Lerper& path, float from, float to,
									 Vec3 objectOffset) {
	const OOBB_2D_Thin footprint = Footprint(object, path, objectOffset);
	Cells blocked;
	for (int cell = 0; cell < CELLS; cell++) {
		const Vec2 uv = CenterOf(cell);
		if (uv.x < footprint.Min.x || uv.x > footprint.Max.x || uv.y < footprint.Min.y || uv.y > footprint.Max.y)
			continue;
		const Vec3 ship = path.Pos() + path.Right() * uv.x + path.Up() * uv.y - objectOffset;
		blocked[cell] = Hits(object, ship + path.Forward() * from, ship + path.Forward() * to);
	}
	return CrossSection(blocked);
}

CrossSection CrossSection::Widened(int steps) const {
	static const Cells leftColumn = [] {
		Cells column;
		for (int row = 0; row < ROWS; row++) column.set(row * COLUMNS);
		return column;
	}();
	Cells cells = cells_;
	for (int i = 0; i < std::min(steps, COLUMNS + ROWS); i++)
		cells |= ((cells << 1) & ~leftColumn) | ((cells & ~leftColumn) >> 1) | (cells << COLUMNS) | (cells >> COLUMNS);
	return CrossSection(cells);
}

Vec2 CrossSection::NearestTo(Vec2 uv) const {
	Vec2 nearest{1e6f, 1e6f};
	for (int cell = 0; cell < CELLS; cell++)
		if (cells_[cell] && Distance(CenterOf(cell), uv) < Distance(nearest, uv)) nearest = CenterOf(cell);
	return nearest;
}

bool IsObstacle(const LevelObjectBase& object) {
	const EnemySetup* kind = object.refOriginalEnemySetupInfo;
	return kind && kind->onCollided2Player_call && kind->scoreMode != EnemySetup::ScoreMode::Collectible &&
		   object.canCollide2Player_OrCauseTrigger && object.IsPositionInitialized();
}

float MetersAhead(const LevelObjectBase& object) {
	const Lerper& path = *Player::PathLerper();
	return Dot(object.GetLastKnownPosition(LevelObjectBase::PositionType::CollisionMeshCenter) - path.Pos(),
			   path.Forward());
}
