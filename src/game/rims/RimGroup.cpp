#include "game/rims/RimGroup.h"

#include "core/containers/Pools.h"
#include "game/tunnel/Lerper.h"
#include "game/tunnel/WorldBit.h"

using Groups = ObjectPool<RimGroupTransform>;

RimGroupTransform& RimGroupTransform::GetRimGroup(SceneObject& root) {
	RimGroupTransform& group = *PerApp<Groups>().Get();
	if (!Alive(group.object_)) {
		group.renderers_.clear();
		group.object_ = SceneObject::New("Rims", &root);
	}
	return group;
}

void RimGroupTransform::ReleaseRimGroup(RimGroupTransform& group) { PerApp<Groups>().Release(&group); }

void RimGroupTransform::SetupNewGroup(BitSetup& setup) {
	bitSetup_Shared = &setup;
	for (const auto& renderer : renderers_) renderer->Hide();
	const auto& visuals = setup.visualSetup_Shared;
	while (renderers_.size() < visuals.size()) renderers_.push_back(std::make_unique<Rim_Renderer>(*object_));
	for (size_t i = 0; i < visuals.size(); ++i) renderers_[i]->SetupRim2GroupRendering(visuals[i]);
}

bool RimGroupTransform::CheckVisibilities() {
	bool isAnyVisible = false;
	for (size_t i = 0; bitSetup_Shared && i < bitSetup_Shared->visualSetup_Shared.size(); ++i)
		isAnyVisible |= renderers_[i]->UpdateMeshVisiblity();
	return isAnyVisible;
}

void RimGroupTransform::HideMeshes() {
	for (const auto& renderer : renderers_) renderer->Hide();
	bitSetup_Shared = nullptr;
}

void RimGroupTransform::Clean() {
	for (const auto& renderer : renderers_) renderer->HideAndRecycle();
	bitSetup_Shared = nullptr;
}

void RimGroupTransform::RenderAllInGroup_T(const Lerper& from, bool isAmbientBit) {
	GameSplinePoint start, end;
	from.currentBit->GetPoint(0, start);
	from.currentBit->GetPoint(1, end);
	lerpBakers_.bend = AngleBetween(start.rot(), end.rot());
	for (size_t i = 0; i < bitSetup_Shared->visualSetup_Shared.size(); ++i)
		renderers_[i]->RenderFromLerperTo1_AndShowOrHide_T(from, lerpBakers_, isAmbientBit);
}
