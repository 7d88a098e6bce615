// The star field behind the logo, and the streaks after it.
#include "engine/base/Random.h"
#include "engine/resources/Scenes.h"
#include "game/startup/CompanyStarField.h"
#include "game/startup/VireZazivuzi.h"
#include "support/TestApp.h"

#include <gtest/gtest.h>

static CompanyStarField& AddStarField() {
	CompanyStarField& field = SceneObject::New("Stars")->Add<CompanyStarField>();
	for (int i = 0; i < CompanyStarField::EMITTERS; i++)
		field.systems.push_back(&SceneObject::New("Emitter", &field.Owner())->Add<ParticleSystem>());
	return field;
}

TEST(CompanyStarFieldTest, TheFirstBurstsAreAlwaysTheSameButLaterRandomNumbersAreNot) {
	std::vector<Vec3> stars;
	std::vector<int> draws;
	for (const uint32_t seed : {1, 2}) {
		AppSettings settings = TestApp::Quiet();
		settings.seed = seed;
		TestApp app(settings);
		const CompanyStarField& field = AddStarField();
		app.Step();
		stars.push_back(field.systems[2]->Particles().back().position);
		draws.push_back(Random::Range(0, 1000000));
	}
	EXPECT_TRUE(Same(stars[0], stars[1]));
	EXPECT_NE(draws[0], draws[1]);
}

TEST(CompanyStarFieldTest, EmittersBurstAtMostOncePerFrameAndTheirStarsExpire) {
	TestApp app;
	CompanyStarField& field = AddStarField();
	field.burstCounts = {1, 1, 10, 10};
	field.burstIntervals = {0.001f, 0, 1, 1000};
	field.lifeTimes = {50, 50, 1.5f, 2};
	const auto counts = [&] {
		std::vector<size_t> result;
		for (const Ref<ParticleSystem>& system : field.systems) result.push_back(system->Particles().size());
		return result;
	};
	app.Step(5);
	const size_t early = counts()[0];
	app.Step(70);
	EXPECT_EQ(counts(), (std::vector<size_t>{early + 70, 1, 20, 10}));
	app.Step(100);
	EXPECT_EQ(counts(), (std::vector<size_t>{early + 170, 1, 10, 0}));

	CompanyStarField::StopParticles();
	const Vec3 frozen = field.systems[1]->Particles()[0].position;
	app.Step(10);
	EXPECT_TRUE(Same(field.systems[1]->Particles()[0].position, frozen));
}

TEST(VireZazivuziTest, StreaksGrowFromPointsAndTheFlyOutUnloadsThem) {
	TestApp app;
	AddStarField(); // any KeshBehavior starts the game's clock
	Scenes::Load("VireZazivuzi", true);
	app.Step();
	const Ref<Mesh> mesh = Scenes::FindFirst<VireZazivuzi>()->Owner().Find<MeshFilter>()->mesh;
	const std::vector<Vec3>& vertices = mesh->Positions();
	const auto quadLength = [&](int quad) { return vertices[4 * quad].z - vertices[4 * quad + 3].z; };
	EXPECT_EQ(quadLength(0) + quadLength(1) + quadLength(2), 0);
	app.Step(120);
	EXPECT_FLOAT_EQ(quadLength(0), 5);
	EXPECT_GT(quadLength(1), 4);
	EXPECT_NEAR(quadLength(2), 1, 1e-4);

	VireZazivuzi::DoAnimateOutNow();
	app.Step(10);
	EXPECT_FALSE(VireZazivuzi::HasFinished());
	EXPECT_TRUE(app.StepUntil([] { return !Scenes::IsLoaded("VireZazivuzi"); }, 3));
	EXPECT_TRUE(VireZazivuzi::HasFinished());
	EXPECT_FALSE(Alive(mesh));
}
