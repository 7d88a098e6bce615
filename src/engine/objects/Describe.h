// For .cpp files that describe components or records.
#pragma once

#include "engine/objects/Field.h"
