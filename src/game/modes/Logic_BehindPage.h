#pragma once

#include "game/modes/Logic_Base.h"

// The calm tunnel behind a page: straight, with rims along its corners.
class Logic_BehindPage : public Logic_Base {
protected:
	void InitAndPrepare() override;
	void onRequestDecorationEveryBitsFrom1(int bitIndex) override { testGoStraight(bitIndex); }

private:
	void eventTunnel_0_Main(Reserver& reserver);
};
