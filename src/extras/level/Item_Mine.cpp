#include "extras/level/Item_Mine.h"

#include "game/tunnel/World.h"
#include "game/tunnel/WorldCreator.h"
#include "shapes/MeshSettings.h"
#include "visuals/catalog/VisualSettings.h"

Item_Mine& Item_Mine::CreateMine() {
	Item_Mine& mine = *Pool().Get();
	mine.liveStatus = ObjectLiveStatus::Live;
	mine.TakeMesh("mineb", {}, VisualSettings::DefaultEnemy(true, ColorSet::Red, true, ColorSet::Red));
	const Lerper& farLerper = *WorldCreator::world()->FarLerper();
	mine.PlaceAt(farLerper.Pos(), farLerper.Rot());
	return mine;
}
