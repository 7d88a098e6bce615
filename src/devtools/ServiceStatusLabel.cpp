#include "devtools/ServiceStatusLabel.h"

#include "engine/objects/Describe.h"
#include "persistence/services/GamesService.h"

DESCRIBE(debugConnectedAPIs, (debugMode), ())

void debugConnectedAPIs::OnStart() { label = Owner().Find<Text>(); }

void debugConnectedAPIs::OnFrame() {
	if (debugMode == DebugConnectedSocialsType::ADs) label->SetEnabled(false);
	if (debugMode == DebugConnectedSocialsType::Social) label->SetText(GamesService::Current().LocalUserName());
}
