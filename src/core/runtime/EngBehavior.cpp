#include "core/runtime/EngBehavior.h"

#include "engine/objects/Describe.h"

DESCRIBE(EngBehavior, (), ())
