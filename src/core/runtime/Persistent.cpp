#include "core/runtime/Persistent.h"

#include "engine/objects/Describe.h"

DESCRIBE(Persistent, (), ())

void Persistent::OnWake() { Owner().SetPersistent(); }
