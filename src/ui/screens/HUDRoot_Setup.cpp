#include "ui/screens/HUDRoot_Setup.h"

#include "core/helpers/SceneObjects.h"
#include "engine/objects/Describe.h"

DESCRIBE(HUDRoot_Setup, (canvas_UI, canvas_MI), ())

void HUDRoot_Setup::ClearCanvases() {
	DestroyChildren(*canvas_UI);
	DestroyChildren(*canvas_MI);
}
