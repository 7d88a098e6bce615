#pragma once

#include "core/runtime/EngBehavior.h"
#include "engine/canvas/Text.h"

// Shows the state of an outside service in the label on its object.
class debugConnectedAPIs : public EngBehavior {
	COMPONENT(debugConnectedAPIs, EngBehavior)

public:
	enum class DebugConnectedSocialsType {
		ADs = 0,   // nothing to show: hides the label
		Social = 2 // the user who is signed in to the games service
	};
	DebugConnectedSocialsType debugMode = DebugConnectedSocialsType::ADs;

private:
	void OnStart() override;
	void OnFrame() override;

	Ref<Text> label;
};
