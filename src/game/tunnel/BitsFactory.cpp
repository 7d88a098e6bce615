/*
 * Turns a TurnSetup into the key positions and rotations of a GameSpline. Each builder adds a key
 * before the origin and another past the end of the bit. The turn and the spline collect their
 * keys in one shared scratch list, which they must clear first and hand over before another bit is
 * built.
 */
#include "game/tunnel/BitsFactory.h"

#include "engine/base/PerApp.h"
#include "game/tunnel/TurnSetup.h"
#include "game/tunnel/WorldCreator.h"
#include "math/GameSpline.h"
#include "math/random/ZELNoise.h"
#include "math/random/ZELRandoms.h"

#include <algorithm>

namespace {

// Scratch lists for the spline keys. They keep their capacity, so building a bit allocates nothing.
struct Keys {
	std::vector<Vec3> pos;
	std::vector<Quat> rot;

	void Start() {
		pos.clear();
		rot.clear();
	}
	void Add(Vec3 position, Quat rotation) {
		pos.push_back(position);
		rot.push_back(rotation);
	}
};

} // namespace

namespace BitsFactory {

constexpr float KEY_AT_EVERY_METER = 5;

void createStraight(const TurnSetup& setup, GameSpline& path) {
	const float length = setup.Length();
	const Quat roll = Euler({0, 0, setup.roll * WorldCreator::MEAN_SCALE(length)});
	// Four keys one length apart; the bit itself lies between the middle two. The rotations
	// advance by the same roll from key to key, so the roll is even.
	const Vec3 positions[] = {{0, 0, -length}, {}, {0, 0, length}, {0, 0, 2 * length}};
	const Quat rotations[] = {Inverse(roll), Quat(), roll, roll * roll};
	path.NewDualSpline(positions, rotations);
}

void createTurn(const TurnSetup& setup, GameSpline& path) {
	const float length = std::max(setup.Length(), KEY_AT_EVERY_METER);
	// At least two steps, or steps - 1 below would be zero. A length of 3 is raised to 5 and gives
	// two steps of 2.5 meters.
	const int steps = std::max(2, ToInt(length / KEY_AT_EVERY_METER));
	const Vec3 step{0, 0, length / float(steps)};
	// Divided by steps - 1, so the whole bit turns slightly more than its setup says.
	const Quat turn = Euler(setup.ToEuler() * (WorldCreator::MEAN_SCALE(length) / float(steps - 1)));

	Keys& keys = PerApp<Keys>();
	keys.Start();
	// Placed so that one step along its own rotation leads exactly to the origin.
	keys.Add(-(Inverse(turn) * step), Inverse(turn));
	Vec3 position;
	Quat rotation;
	for (int i = 0; i <= steps + 1; i++) { // the last key lies one step past the end
		keys.Add(position, rotation);
		position += rotation * step;
		rotation = rotation * turn;
	}
	path.NewDualSpline(keys.pos, keys.rot);
}

void createSpline(const TurnSetup& setup, GameSpline& path) {
	constexpr float STEP = 50;
	const float length = std::max(setup.Length(), 100.0f), scale = WorldCreator::MEAN_SCALE(length);
	struct Sway {
		float frequency, degrees, bias, noiseRow;
		float At(float key) const {
			// Noise of 0.5 leaves just the bias. Noise of 0.75 with 20 degrees and a bias of 5
			// gives 15 degrees.
			return (2 * (ZELNoise::Perlin(key * frequency / 10, noiseRow) - 0.5f)) * degrees + bias;
		}
	};
	const auto draw = [scale](float noiseRow) {
		const float frequency = ZELRandoms::RandomRange(0.4f, 3.0f) * scale;
		const float degrees = ZELRandoms::RandomRange(10.0f, 40.0f);
		const float bias = ZELRandoms::RandomRange(-10.0f, 10.0f);
		return Sway{frequency, degrees, bias, noiseRow};
	};
	// Each axis reads its own noise row, so the three don't sway alike.
	const Sway heading = draw(1.1f), pitch = draw(4.553f), roll = draw(2.553f);

	Keys& keys = PerApp<Keys>();
	keys.Start();
	keys.Add({0, 0, -STEP}, Quat());
	keys.Add({}, Quat());
	Vec3 position;
	Quat rotation;
	// Walks whole steps: a length of 120 takes three of them, 150 meters in all. The first has
	// weight 0 and goes straight ahead.
	for (float walked = 0; walked < length; walked += STEP) {
		const float key = float(keys.pos.size());
		const Quat turn = Euler(Vec3{pitch.At(key), heading.At(key), roll.At(key)} * scale);
		// Fade the sway in and out, so that the bit starts and ends straight.
		const float weight = walked <= STEP ? Clamp01(walked / STEP) : 1 - Clamp01((walked - (length - STEP)) / STEP);
		rotation = Slerp(rotation, rotation * turn, weight);
		position += rotation * Vec3{0, 0, STEP};
		keys.Add(position, rotation);
	}
	// The key past the end continues straight on with the last rotation.
	keys.Add(position + rotation * Vec3{0, 0, STEP}, rotation);
	path.NewDualSpline(keys.pos, keys.rot);
}

} // namespace BitsFactory
