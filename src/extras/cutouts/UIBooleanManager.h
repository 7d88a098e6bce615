// Cut-outs: moving holes in UI graphics. A graphic takes part through its booleanGroup. For each group, a
// UIBooleanCreator supplies the outlines, and every enabled UIBooleanHandler cuts them out of the graphics' meshes.
#pragma once

#include "extras/cutouts/CornerBox.h"

class RectTransform;
class StripGroupTransform;
class UIBooleanCreator;
class UIBooleanHandler;
class VertexBuilder;

// Routes each rebuilt graphic to the creator and the handlers of its group. Its corners are the creators' default.
class UIBooleanManager : public CornerBox {
	COMPONENT(UIBooleanManager, CornerBox)
public:
	static constexpr int LAST_GROUP = 8; // group 0 means no cut-outs

	std::vector<Ref<UIBooleanCreator>> creators; // indexed by group

	static UIBooleanManager* Instance(); // null if no scene has one

	// Handlers of one group drill in the order they were added. Groups out of range are ignored.
	static void AddListener(int id, UIBooleanHandler& handler);
	static void RemListener(int id, UIBooleanHandler& handler);

	// A group's outlines, and the objects that place them. Empty for a group without a creator.
	std::span<StripGroupTransform> GetEdgeLoops(int group) const;
	std::span<const Ref<SceneObject>> GetEdgeTForms(int group) const;

protected:
	void OnWake() override;

private:
	static void onMeshGeneration(int group, RectTransform& rect, VertexBuilder& builder);
	UIBooleanCreator* FindCreator(int group) const;
};
