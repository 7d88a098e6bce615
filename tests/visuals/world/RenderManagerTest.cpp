#include "visuals/world/RenderManager.h"

#include "core/runtime/ExecutionOrderPre.h"
#include "core/runtime/Tick.h"
#include "engine/frame/Clock.h"
#include "engine/objects/Object.h"
#include "engine/render/Material.h"
#include "mesh/KeshMaterial.h"
#include "persistence/GameRuntimeSetup.h"
#include "support/TestApp.h"

#include <gtest/gtest.h>

TEST(RenderManagerTest, TheShadersTimeAdvancesAsSmoothlyAfterDays) {
	TestApp app;
	ExecutionOrderPre::Initialize();
	GameRuntimeSetup::Get().isInitialized = true;
	Tick::RemPauseMode(Tick::GamePaused);
	const Ref<Material> material = New<Material>();
	RenderManager::RegisterMaterial(material, AutoUpdateFlags::Fog);
	const auto timeAfterAFrame = [&] {
		app.Step();
		RenderManager::UpdateAllMaterials(0);
		return material->GetVector(KeshMaterial::Property_EffectValues).x;
	};
	Clock::SetTimeScale(60 * 1e6f); // eleven days in one frame
	const float before = timeAfterAFrame();
	Clock::SetTimeScale(1);
	EXPECT_NEAR(timeAfterAFrame() - before, 1 / 60.0f, 1e-4f);
}
