#include "ui/screens/hud/UIRaycastArea.h"

#include "engine/objects/Describe.h"

DESCRIBE(UIRaycastArea, (), ())
