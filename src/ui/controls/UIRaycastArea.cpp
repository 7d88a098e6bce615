#include "ui/controls/UIRaycastArea.h"

#include "engine/objects/Describe.h"

DESCRIBE(UIRaycastArea, (), ())
