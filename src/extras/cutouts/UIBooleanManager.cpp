#include "extras/cutouts/UIBooleanManager.h"

#include "core/containers/Listeners.h"
#include "engine/base/PerApp.h"
#include "engine/canvas/Graphic.h"
#include "engine/objects/Describe.h"
#include "extras/core/SceneInstance.h"
#include "extras/cutouts/UIBooleanCreator.h"
#include "extras/cutouts/UIBooleanHandler.h"

DESCRIBE(UIBooleanManager, (creators), ())

namespace {
using onMeshUpdate =
	Listeners<std::span<StripGroupTransform>, std::span<const Ref<SceneObject>>, const RectTransform&, VertexBuilder&>;

struct CutOutRouting {
	std::array<onMeshUpdate, UIBooleanManager::LAST_GROUP + 1> callbacks;
};

// Null for a group out of range.
onMeshUpdate* CallbacksOf(int group) {
	return group >= 0 && group <= UIBooleanManager::LAST_GROUP ? &PerApp<CutOutRouting>().callbacks[group] : nullptr;
}
} // namespace

void UIBooleanManager::OnWake() { SceneInstance<UIBooleanManager>::Stored() = this; }

UIBooleanManager* UIBooleanManager::Instance() { return SceneInstance<UIBooleanManager>::Find().Get(); }

void UIBooleanManager::AddListener(int id, UIBooleanHandler& handler) {
	if (onMeshUpdate* callbacks = CallbacksOf(id)) callbacks->Add<&UIBooleanHandler::onMeshGeneration>(&handler);
	Graphic::SetBooleanModifier(&onMeshGeneration);
}

void UIBooleanManager::RemListener(int id, UIBooleanHandler& handler) {
	if (onMeshUpdate* callbacks = CallbacksOf(id)) callbacks->Remove<&UIBooleanHandler::onMeshGeneration>(&handler);
}

void UIBooleanManager::onMeshGeneration(int group, RectTransform& rect, VertexBuilder& builder) {
	const onMeshUpdate* callbacks = CallbacksOf(group);
	if (!callbacks || callbacks->IsEmpty()) return;
	const UIBooleanManager* manager = Instance();
	if (!manager || !manager->FindCreator(group)) return;
	callbacks->Raise(manager->GetEdgeLoops(group), manager->GetEdgeTForms(group), rect, builder);
}

UIBooleanCreator* UIBooleanManager::FindCreator(int group) const {
	return group >= 0 && group < int(creators.size()) && Alive(creators[group]) ? creators[group].Get() : nullptr;
}

std::span<StripGroupTransform> UIBooleanManager::GetEdgeLoops(int group) const {
	UIBooleanCreator* creator = FindCreator(group);
	return creator ? creator->GetEdgeLoop() : std::span<StripGroupTransform>();
}

std::span<const Ref<SceneObject>> UIBooleanManager::GetEdgeTForms(int group) const {
	UIBooleanCreator* creator = FindCreator(group);
	return creator ? creator->GetEdgeTforms() : std::span<const Ref<SceneObject>>();
}
