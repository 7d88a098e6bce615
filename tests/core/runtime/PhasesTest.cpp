#include "core/runtime/ExecutionManager.h"
#include "core/runtime/KeshBehavior.h"
#include "engine/base/Log.h"
#include "engine/base/PerApp.h"
#include "engine/objects/Describe.h"
#include "engine/objects/Lifecycle.h"

#include <gtest/gtest.h>

namespace {
// Logs its letter in each of its phases, and runs an optional action there.
class Recorder : public KeshBehavior, public IKeshUpdate_UpdateSingle, public IKeshUpdate_LastSingle {
	COMPONENT(Recorder, KeshBehavior)
public:
	static inline std::string callLog;
	char letter = '?';
	std::function<void()> onUpdate;

	void OnUpdate() override {
		callLog += letter;
		if (onUpdate) std::exchange(onUpdate, {})();
	}
	void OnLastUpdate() override { callLog += char(letter + 'a' - 'A'); }
};
DESCRIBE(Recorder, (), ())

class PhasesTest : public testing::Test {
protected:
	PhasesTest() { Recorder::callLog.clear(); }
	~PhasesTest() override {
		Lifecycle::Get().EndAll();
		DropPerApp();
	}
	Recorder& Make(char letter) {
		Recorder& one = SceneObject::New(std::string(1, letter))->Add<Recorder>();
		one.letter = letter;
		return one;
	}
	std::string Frame() {
		Recorder::callLog.clear();
		ExecutionManager::StartUpdatorForThisFrame();
		Lifecycle::Get().EndLeaving();
		return Recorder::callLog;
	}
	Recorder &a = Make('A'), &b = Make('B'), &c = Make('C');
};
} // namespace

TEST_F(PhasesTest, TheLatestComesFirstInEachPhase) {
	EXPECT_EQ(Frame(), "CBAcba");
	b.SetEnabled(false);
	EXPECT_EQ(Frame(), "CAca");
	b.SetEnabled(true);
	EXPECT_EQ(Frame(), "BCAbca");
}

TEST_F(PhasesTest, RemovalDuringAPhaseSkipsOnlyTheRemovedReceiver) {
	c.onUpdate = [&] { c.SetEnabled(false); };
	EXPECT_EQ(Frame(), "CBAba");
	b.onUpdate = [&] { a.SetEnabled(false); };
	EXPECT_EQ(Frame(), "Bb");
	a.SetEnabled(true);
	c.SetEnabled(true);
	a.onUpdate = [&] { c.SetEnabled(false); }; // called already
	EXPECT_EQ(Frame(), "CABab");
}

TEST_F(PhasesTest, NewReceiversStartNextFrame) {
	c.onUpdate = [&] { Make('D'); };
	EXPECT_EQ(Frame(), "CBAcba");
	EXPECT_EQ(Frame(), "DCBAdcba");
	b.SetEnabled(false);
	b.SetEnabled(true); // misses no frame, but moves to the end of the list
	Make('E').SetEnabled(false);
	EXPECT_EQ(Frame(), "BDCAbdca");
}

TEST_F(PhasesTest, AnErrorEndsOneCallOnly) {
	std::string heard;
	auto before = Log::Listen([&](Log::Level, const std::string& line) { heard += line; });
	b.onUpdate = [] { throw std::runtime_error("a broken label"); };
	EXPECT_EQ(Frame(), "CBAcba");
	Log::Listen(before);
	EXPECT_NE(heard.find("a broken label"), heard.npos);
}

TEST_F(PhasesTest, ADestroyedOneMayFinishItsCall) {
	b.onUpdate = [&] { DestroyNow(b.Owner()); };
	EXPECT_EQ(Frame(), "CBAca");
}
