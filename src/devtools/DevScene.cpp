#include "devtools/DevScene.h"

#include "core/runtime/ScreenResizer.h"
#include "engine/frame/App.h"
#include "engine/objects/Describe.h"
#include "persistence/FileIO.h"
#include "persistence/services/GamesService.h"
#include "ui/graphics/UIEffectBase.h"

DESCRIBE(DevScene, (), (SignIn))
DESCRIBE(RunOnStart, (onStart), ())

void DevScene::OnWake() {
	ScreenResizer::UpdateScreenResizing();
	if (!App::Settings().data.empty()) FileIO::SetDataFolder(App::Settings().data);
}

void DevScene::OnStart() {
	for (UIEffectBase* effect : Owner().AllBelow<UIEffectBase>()) effect->SetCurVisualPower(1);
}

void DevScene::SignIn() {
	GamesService::Current().Authenticate([](bool) {});
}
