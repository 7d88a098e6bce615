#include "extras/cutouts/CornerBox.h"

#include "engine/objects/Describe.h"

DESCRIBE(CornerBox, (leftBot, rightTop), ())
