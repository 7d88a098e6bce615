// The tunnel and the landscape behind it, without a game mode: the sheet decorates the bits by itself.
#include "engine/resources/Resources.h"
#include "game/flow/Player.h"
#include "game/modes/TurnSetup.h"
#include "game/tunnel/RenderManager.h"
#include "game/tunnel/TunnelGFX_Generators.h"
#include "game/tunnel/TunnelManager.h"
#include "game/tunnel/World.h"
#include "game/tunnel/WorldBit.h"
#include "game/tunnel/WorldCreator.h"
#include "maths/RandomStates.h"
#include "mesh/CameraClearHandler.h"
#include "pictures/Pictures.h"
#include "visuals/CurveRimStripesStore.h"
#include "visuals/SkyboxCreator.h"
#include "visuals/TextureGenerator.h"

namespace {

using TunnelGFX::ColorGroup;
using RandomMode = CurveRimStripesStore::RandomMode;

// A tunnel built for one picture sheet. The constructor does all the building, and Look only
// places the rig and saves. The visuals keep callbacks that hold this object's address, so a
// Flight must not be copied or moved.
class Flight {
public:
	Flight(SheetApp& app, ColorSet color, int seed) : app_(app), color_(color) {
		// The turns come from a seeded stream, so one seed bends the tunnel the same way on each
		// run.
		dice_.InitSeed(RandomGenerator::Visual_2nd, seed);
		dice_.InitSeed(RandomGenerator::Turns_1st, seed);
		Instantiate(*Load<SceneObject>("Prefabs/PlayerRig"));
		SceneObject::New("Tunnel")->Add<TunnelManager>();
		SceneObject::New("Clearer")->Add<CameraClearHandler>();
		app.Step();
		RenderManager::SetWorldColor(WorldCreator::WorldColor());
		CameraClearHandler::UpdateClearColor(WorldCreator::WorldColor());
		WorldCreator::CreateWorld();
		// Has to come before the first AddBit, which steps the visuals registered here to get the
		// look of its bit.
		Decorate();
		for (int i = 0; i < 9; ++i) AddBit();
		// The near lerper is added first because the other two are tied to it by pointer, with 30
		// and 130 as their distances.
		const Lerper& near = world().addLerper(0, nullptr, Lerper::LerperType::Near);
		world().addLerper(30, &near, Lerper::LerperType::Player);
		world().addLerper(130, &near, Lerper::LerperType::Far);
	}

	World& world() { return *WorldCreator::world(); }

	// Takes the view from the player's lerper, so the constructor must have added it.
	void Look(std::string_view name, float skyBrightness) {
		const Lerper& player = *world().PlayerLerper();
		SceneObject& rig = Player::instance()->Owner();
		rig.SetPosition(player.Pos());
		rig.SetRotation(player.Rot());
		SkyboxCreator::CreateBox();
		for (int i = 0; i < 100; ++i) SkyboxCreator::SetSkyboxBrightness(skyBrightness);
		SkyboxCreator::UpdateMovement_AlignToCamera();
		world().ProcessAndRenderAllBits(0);
		// Set once more after the bits are processed, so that nothing this step did to the sky's
		// brightness shows in the picture.
		for (int i = 0; i < 100; ++i) SkyboxCreator::SetSkyboxBrightness(skyBrightness);
		// The fresh data of the bits must be uploaded before the step that draws the frame.
		RenderManager::DoUploadsNow();
		RenderManager::UpdateAllMaterials(0);
		app_.Step();
		app_.Save(name);
	}

private:
	void AddBit() {
		std::vector<CountedRef<VisualSetup>> look;
		// Stepped exactly once per bit, so the visuals advance together with the tunnel.
		visuals_.StepAndTriggerVisualEvents(look);
		const Vec3 turn = dice_.Vector3_11(RandomGenerator::Turns_1st);
		const auto setup =
			BitSetup::NewBitSetup({}, BitType::Turn, TurnSetup::NewGameTurn(turn, {12, 21, 30}, 60, 25), look);
		WorldCreator::GenerateNextBit(*setup);
	}

	void Decorate() {
		// Draws new random stripes and partner colours on every call, so each event gets its own
		// config. Main pairs the base colour with a neighbour, Sec the opposite colour with a
		// triad.
		const auto fill = [this](RandomMode main) {
			const ColorInfo& color = TextureGenerator::GetColorInfo(color_);
			TunnelGFX::ColorStore colors;
			colors.SetPair(ColorGroup::Main, color.me, CurveRimStripesStore::Random(main), color.RandomNeighbor(),
						   CurveRimStripesStore::Random(main));
			colors.SetPair(ColorGroup::Sec, color.opposite, CurveRimStripesStore::Random(RandomMode::AnySymmetric),
						   color.RandomTriad(), CurveRimStripesStore::Random(RandomMode::AnySymmetric));
			return TunnelGFX::Config::GetDefaultRimVisuals(dice_, colors);
		};
		// The callback outlives Decorate, hence the copy of fill instead of a reference to it.
		visuals_.AddVisual(StepperIDs::Main_0, ReserveType::Rim, 8, [=, this](StepperIDs, Reserver& stream) {
			TunnelGFX::Config config = fill(RandomMode::Anykind);
			config.SetRimWidth(0.4f, 1.4f);
			TunnelGFX_Corners::CreateCorners_A(visuals_, stream, config);
		});
		visuals_.AddVisual(StepperIDs::Secondary, ReserveType::Rim, 15, [=, this](StepperIDs, Reserver& stream) {
			TunnelGFX::Config config = fill(RandomMode::SymmetricSingleLines);
			config.SetRimWidth(0.4f, 4);
			config.SetDepth(3);
			TunnelGFX_Spiral::CreateSpiral(visuals_, stream, config);
			// Follows CreateSpiral because it works on the same stream and config, without access
			// to the visuals.
			TunnelGFX_Duplicate::SpiralEffect(stream, config);
			// The second visual is dimmed to 0.7 and the third to 0.5, while the main one keeps
			// its brightness and stands out.
			stream.SetGlobalBrightness(0.7f);
		});
		visuals_.AddVisual(StepperIDs::Third, ReserveType::Rim, 6, [=, this](StepperIDs, Reserver& stream) {
			TunnelGFX::Config config = fill(RandomMode::SymmetricSingleLines);
			config.SetRimWidth(0.4f, 1.2f);
			config.SetDepth(4);
			TunnelGFX_Centers::CreateSides(visuals_, stream, config);
			stream.SetGlobalBrightness(0.5f);
		});
	}

	SheetApp& app_;
	ColorSet color_;
	RecyclableRandomStates dice_;
	VisualComposite visuals_;
};

const PictureSheet strips("strips", [](SheetApp& app) {
	Flight flight(app, ColorSet::Lime, 3);
	flight.Look("lime", 0.4f);
});

// All around, with no tunnel in the way: the dark half lies ahead, the sunny one behind.
const PictureSheet sky("sky", [](SheetApp& app) {
	Instantiate(*Load<SceneObject>("Prefabs/PlayerRig"));
	SceneObject::New("Clearer")->Add<CameraClearHandler>();
	// The calls below reach the player and the clearer through statics, so both get a step to
	// start up first.
	app.Step();
	RenderManager::SetWorldColor(WorldCreator::WorldColor());
	CameraClearHandler::UpdateClearColor(WorldCreator::WorldColor());
	// The view reaches 80 beyond the skybox distance, so that the box is not clipped away.
	Player::SetupCamFov(WorldCreator::CAMERA_NEAR_PLANE, SkyboxCreator::SkyboxDistance() + 80);
	SkyboxCreator::CreateBox();
	const auto look = [&app](std::string_view name, Vec3 euler, float brightness) {
		Player::instance()->Owner().SetRotation(Euler(euler));
		for (int i = 0; i < 200; ++i) SkyboxCreator::SetSkyboxBrightness(brightness);
		SkyboxCreator::UpdateMovement_AlignToCamera();
		RenderManager::UpdateAllMaterials(0);
		app.Step();
		app.Save(name);
	};
	look("ahead", {}, 1);
	look("right", {0, 90, 0}, 1);
	look("behind", {0, 180, 0}, 1);
	look("left", {0, -90, 0}, 1);
	look("up", {-90, 0, 0}, 1);
	look("down", {90, 0, 0}, 1);
	// Faces the same way as the first picture, so the two differ only in brightness.
	look("ahead-dim", {}, 0.85f);
});

}
