/*
 * Draws stars that stretch into streaks, all in a single mesh. CreateStars fixes each star's
 * place, colour, UVs and triangles once; OnFrame then lengthens the streaks and rewrites the
 * vertex positions alone, in the same order. DoAnimateOutNow starts two routines side by side, one
 * flying the camera forward and one raising the effect power. Their progress is kept per app, so
 * HasFinished still answers once the object is gone.
 */
#include "game/startup/VireZazivuzi.h"

#include "core/runtime/ScreenResizer.h"
#include "core/runtime/Tick.h"
#include "engine/base/PerApp.h"
#include "engine/base/Random.h"
#include "engine/objects/Describe.h"
#include "engine/render/Camera.h"
#include "engine/resources/Scenes.h"
#include "game/player/Player.h"
#include "math/ZELVectors.h"
#include "mesh/CameraClearHandler.h"
#include "mesh/EngMaterialRecycler.h"
#include "mesh/ExtensionsMaterials.h"
#include "mesh/KeshMaterial.h"
#include "palette/TextureGenerator.h"

#include <algorithm>

DESCRIBE(VireZazivuzi,
		 (starCount, starWidth, randomScale, vignettingScale, vignettingGamma, startDistance, brightness, initSpeed,
		  flyOutSpeedUp, starMaterial, meshFilter, meshRenderer, sceneNameToUnload, camTForm),
		 ())

namespace {
// A streak is three quads. The head ramps the brightness (u) up, the body holds it, and the tail ramps it down.
constexpr int QUADS_PER_STAR = 3, VERTICES_PER_STAR = 4 * QUADS_PER_STAR;
constexpr Vec2 STREAK_UVS[QUADS_PER_STAR][4] = {
	{{0, 0}, {0, 1}, {1, 1}, {1, 0}},
	{{1, 0}, {1, 1}, {1, 1}, {1, 0}},
	{{1, 0}, {1, 1}, {0, 1}, {0, 0}},
};

struct StreakState {
	Ref<VireZazivuzi> instance;
	bool isFadingOut = false, hasFinished = false;
};

StreakState& State() { return PerApp<StreakState>(); }
} // namespace

bool VireZazivuzi::HasFinished() { return State().hasFinished; }

void VireZazivuzi::OnEnabled() {
	// Also resets both flags, which may be left from an earlier run.
	State() = {.instance = this};
	// A copy of its own, so that the texture and effect power set below leave starMaterial
	// unchanged; OnDisabled gives it back.
	clonedMaterial = EngMaterialRecycler::getUniqueEngMaterial(starMaterial);
	camTForm->Find<Camera>()->fieldOfView = Player::Camera_FOV;
	meshRenderer->materials = {clonedMaterial};
	CreateStars();
	const ZelTexture glow = TextureGenerator::GetTextureByColor4Type(ColorSet::Gray, LightningCurve::Star2);
	clonedMaterial->Set(Property("_MainTex"), glow.texture);
	clonedMaterial->Set(KeshMaterial::Property_EffectPower, 0.0f);
}

void VireZazivuzi::OnDisabled() {
	EngMaterialRecycler::freeUniqueEngMaterial(clonedMaterial);
	clonedMaterial = nullptr;
	if (Alive(mesh_)) DestroyNow(*mesh_);
}

void VireZazivuzi::CreateStars() {
	stars.clear();
	for (int i = 0; i < starCount; i++) stars.push_back(NewStar());

	std::vector<Vec2> uvs;
	std::vector<Color> colors;
	std::vector<int> indices;
	for (const StarData& star : stars) {
		colors.insert(colors.end(), VERTICES_PER_STAR, Color{1, 1, 1, 1} * NewBrightness(star));
		for (const auto& quadUvs : STREAK_UVS) {
			// uvs.size() is the quad's first vertex, so the indices must be added before the UVs:
			// the second quad gets 6, 5, 4, 4, 7, 6.
			for (int index : {2, 1, 0, 0, 3, 2}) indices.push_back(int(uvs.size()) + index);
			uvs.insert(uvs.end(), std::begin(quadUvs), std::end(quadUvs));
		}
	}
	vertices_.assign(uvs.size(), {});
	mesh_ = New<Mesh>();
	// Set by hand, because the vertices still all lie at the origin and are rewritten each frame.
	mesh_->bounds = {{}, Vec3::One * 500};
	mesh_->SetPositions(vertices_);
	mesh_->SetUvs(0, std::span<const Vec2>(uvs));
	mesh_->SetColors(std::span<const Color>(colors));
	mesh_->SetTriangles(indices);
	meshFilter->mesh = mesh_;
}

VireZazivuzi::StarData VireZazivuzi::NewStar() const {
	constexpr float EMPTY_CENTER = 3;
	const Vec2 direction = ZELVectors::AngleToVectorXY(Random::Range(0.0f, 360.0f));
	// A random value of 0.5 gives 0.5 ^ 0.4, about 0.76, so stars gather towards the outside. The
	// empty centre also keeps the length that NewBrightness divides by above 0.
	const float radius = Pow(Random::Range(0.0f, 1.0f), 1 / 2.5f) * randomScale + EMPTY_CENTER;
	const Vec3 position{radius * direction.x, radius * direction.y / ScreenResizer::ScreenAspect_WH_Usual(), 0};
	const Vec3 outward = Normalized(position);
	// The width runs at right angles to the outward direction, so a streak turns its flat side to
	// a viewer on the axis. The negative start length makes the stars appear at different times.
	return {position, {outward.y, -outward.x, 0}, Random::Range(startDistance, -0.5f)};
}

float VireZazivuzi::NewBrightness(const StarData& star) const {
	const float level = 0.8f * Pow(Random::Range(0.0f, 1.0f), 1 / 2.2f) + 0.3f;
	return level / Pow(Length(star.startPos) * vignettingScale, 1 / vignettingGamma);
}

void VireZazivuzi::OnFrame() {
	constexpr float HEAD_LENGTH = 5, TAIL_LENGTH = 1;
	vertices_.clear();
	for (StarData& star : stars) {
		star.strechNow += Tick::fDeltaUnpausedTick() * initSpeed;
		const float length = std::max(0.0f, star.strechNow);
		// A length of 20 gives the joints 0, 5, 19, 20, and a length of 1 gives 0, 0.5, 0.5, 1:
		// halving keeps head and tail from overlapping on short streaks.
		const float joints[] = {0, std::min(length / 2, HEAD_LENGTH), length - std::min(length / 2, TAIL_LENGTH),
								length};
		const Vec3 side = star.right * starWidth;
		for (int quad = 0; quad < QUADS_PER_STAR; quad++) {
			const Vec3 from = star.startPos - Vec3::Forward * joints[quad];
			const Vec3 to = star.startPos - Vec3::Forward * joints[quad + 1];
			// Same corner order as STREAK_UVS: two at the start of the quad, then two at its end.
			vertices_.insert(vertices_.end(), {from - side, from + side, to + side, to - side});
		}
	}
	mesh_->SetPositions(vertices_);
}

void VireZazivuzi::DoAnimateOutNow() {
	StreakState& state = State();
	if (state.isFadingOut || !Alive(state.instance)) {
		state.hasFinished = true;
		return;
	}
	state.isFadingOut = true;
	StartRoutine(*state.instance, state.instance->FlyOut());
	StartRoutine(*state.instance, state.instance->Brighten());
}

Routine VireZazivuzi::FlyOut() {
	// The speed builds up from 0, and the flight ends once the camera reaches z = 0.
	for (float speed = 0; camTForm->LocalPosition().z < 0;) {
		camTForm->SetLocalPosition(camTForm->LocalPosition() + Vec3::Forward * (speed * Tick::fDeltaUnpausedTick()));
		speed += flyOutSpeedUp * Tick::fDeltaUnpausedTick();
		co_await NextFrame();
	}
	Scenes::Unload(sceneNameToUnload);
	CameraClearHandler::ForceUpdateClearCameraNow();
	State().hasFinished = true;
}

Routine VireZazivuzi::Brighten() {
	constexpr float POWER_PER_SECOND = 0.6f;
	for (float power = 0; power < brightness;) {
		power += Tick::fDeltaUnpausedTick() * POWER_PER_SECOND;
		// The min makes the last step end exactly at brightness.
		ExtensionsMaterials::TrySetValue(clonedMaterial, KeshMaterial::Property_EffectPower,
										 std::min(power, brightness));
		co_await NextFrame();
	}
	// FlyOut sets this flag too, so whichever routine ends first reports the finish.
	State().hasFinished = true;
}
