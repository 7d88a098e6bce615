/*
 * Keeps a list of running explosions for the app, each with a cloned object, its material and its
 * own time. CreateExplosion poses and colors the clone, then adds it to the list. DoUpdateTick
 * advances the time, passes it to the shader and drops an explosion when its time is up or its
 * object is gone. Realign2World shifts the objects that are still alive.
 */
#include "visuals/effects/ParticleExplosionHandler.h"

#include "engine/base/PerApp.h"
#include "math/ZELMatrix.h"
#include "math/random/RandomStates.h"
#include "mesh/KeshMaterialSetups.h"
#include "visuals/catalog/MeshRendererLinker.h"
#include "visuals/catalog/VisualSettings.h"

namespace {
constexpr float SPEED = 3;       // animation time per second
constexpr float LIFETIME = 2;    // in animation time
constexpr float SHADER_TIME = 3; // shader time per animation time

struct ParticleExplosion {
	Ref<SceneObject> object;
	Ref<Material> material;
	float hackDistance2TimeOffset, hackExplosionDirectionBoost;
	float currentTime = 0;

	// Returns false when the explosion is over. At 3 units per second, a lifetime of 2 lasts about
	// 0.67 seconds, and the shader time reaches 6.
	bool DoUpdateTick(float gameTick) {
		static const Property time("_ExplosionTime");
		currentTime += SPEED * gameTick;
		// Without a material the time still runs, so the object is removed as usual.
		if (material != nullptr)
			material->Set(time,
						  Vec4{currentTime * SHADER_TIME, hackDistance2TimeOffset, hackExplosionDirectionBoost, 1});
		return currentTime < LIFETIME;
	}
};

struct Explosions {
	std::vector<ParticleExplosion> active;
};
} // namespace

namespace ParticleExplosionHandler {
void CreateExplosion(const Ref<SceneObject>& originalToClone, const Mat4& historyTransform, Vec3 hitPos) {
	static const Property center("_ExplosionCenter");
	if (!Alive(originalToClone)) return;
	const Ref<SceneObject> object = Instantiate(*originalToClone);
	object->SetLocalPosition(Column(historyTransform, 3));
	object->SetLocalRotation(ExtensionsMatrix::ToQuaternion(historyTransform));
	// Only translation and rotation are taken from the matrix; the clone's own scale is reset.
	object->SetLocalScale(Vec3::One);

	VisualSettings look;
	look.mainColor = ColorSet::Red;
	look.mainFalloff = LightningCurve::Laser1;
	auto& linker = *object->Find<MeshRendererLinker>();
	linker.SetKeshMaterial(KeshMaterialSetups::GetMaterialRef(KeshMaterialType::TriangleExplosion), look);
	linker.ShowAllMeshRenderers();
	const Ref<Material> material = linker.hackGetMainMaterial();
	if (material != nullptr) material->Set(center, Vec4{hitPos.x, hitPos.y, hitPos.z, 0});

	using enum RandomGenerator; // the effects' own stream of that name, not the one that chooses bosses
	// Each explosion draws two numbers in this order; another order or count would shift the later
	// draws from this stream.
	const float timeOffset = StaticRandoms::Range(Boss_Attack_1, 0.1f, 0.4f);
	const float boost = StaticRandoms::Range(Boss_Attack_1, 0.2f, 0.8f);
	PerApp<Explosions>().active.push_back({object, material, timeOffset, boost});
	// A tick of 0 writes the start values at once, so the shader has them before the first real
	// update.
	PerApp<Explosions>().active.back().DoUpdateTick(0);
}

void DoUpdateTick(float tick) {
	std::erase_if(PerApp<Explosions>().active, [tick](ParticleExplosion& explosion) {
		// Must come first, because the steps below use and destroy the object.
		if (!Alive(explosion.object)) return true; // destroyed with its scene
		if (explosion.DoUpdateTick(tick)) return false;
		Destroy(*explosion.object);
		return true;
	});
}

void Realign2World(Vec3 offset) {
	for (const ParticleExplosion& explosion : PerApp<Explosions>().active)
		if (Alive(explosion.object)) explosion.object->SetPosition(explosion.object->Position() + offset);
}
} // namespace ParticleExplosionHandler
