#include "engine/objects/Lifecycle.h"

#include "engine/base/Log.h"
#include "engine/base/PerApp.h"

Lifecycle& Lifecycle::Get() { return PerApp<Lifecycle>(); }

void Lifecycle::Guard(Component& component, void (Component::*callback)()) {
	try {
		(component.*callback)();
	} catch (const std::exception& error) {
		Log::Error(error.what(), component.Describe());
	}
}

void Lifecycle::RunStarts() {
	for (size_t i = 0; i < starts.size(); i++) {
		const Ref<Component> component = starts[i];
		component->queuedForStart_ = false;
		// Disabled meanwhile: it is queued again when enabled.
		if (!component->running_ || component->IsLeaving() || component->owner_->IsLeaving()) continue;
		component->started_ = true;
		Guard(*component, &Component::OnStart);
	}
	starts.clear();
}

void Lifecycle::Run(std::vector<Component*>& list, int Component::*slot, void (Component::*callback)()) {
	for (size_t i = 0; i < list.size(); i++) // grows while it runs
		if (list[i] && list[i]->started_) Guard(*list[i], callback);
	size_t kept = 0;
	for (Component* component : list) {
		if (!component) continue;
		component->*slot = int(kept);
		list[kept++] = component;
	}
	list.resize(kept);
}

void Lifecycle::RunFrames() { Run(frames, &Component::frameSlot_, &Component::OnFrame); }
void Lifecycle::RunLateFrames() { Run(lateFrames, &Component::lateFrameSlot_, &Component::OnLateFrame); }

void Lifecycle::EndLeaving() {
	for (size_t i = 0; i < leaving.size(); i++) {
		const Ref<Object> object = leaving[i];
		if (!object->IsDestroyed()) DestroyNow(*object);
	}
	leaving.clear();
	gone.clear();
}

void Lifecycle::EndScene(int scene) {
	const std::vector<Ref<SceneObject>> all = roots;
	for (const Ref<SceneObject>& root : all)
		if (!root->IsDestroyed() && (scene ? root->scene_ == scene : root->scene_ != PERSISTENT_SCENE)) DestroyNow(*root);
}

void Lifecycle::EndAll() {
	while (!roots.empty()) DestroyNow(*roots.back());
	EndLeaving();
	starts.clear();
}
