#include "engine/objects/Object.h"

#include "engine/objects/Lifecycle.h"

void Object::ThrowDestroyed() const { throw NullReference("destroyed, yet used: " + Describe()); }
void AnyRef::Free(Object* object) { delete object; }
void AnyRef::ThrowNull() { throw NullReference("used a reference that points to nothing"); }

void Destroy(Object& object) {
	if (object.life_ != Object::Life::Alive) return;
	Lifecycle::Get().leaving.emplace_back(
		&object); // first of all: the lists that it leaves may hold the last reference
	object.life_ = Object::Life::Leaving;
	object.OnLeaving();
}

void DestroyNow(Object& object) {
	if (object.IsDestroyed()) return;
	// Its callbacks may be running, so the memory stays until the frame's end.
	Lifecycle::Get().gone.emplace_back(&object);
	if (object.life_ == Object::Life::Alive) {
		object.life_ = Object::Life::Leaving;
		object.OnLeaving();
	}
	object.OnEnd();
	object.life_ = Object::Life::Destroyed;
}
