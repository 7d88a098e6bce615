#pragma once

#include "core/runtime/EngBehavior.h"
#include "shapes/MesherSettings.h"
#include "shapes/ShapeCreationInfo.h"

class ShapeRawGroup;

// The root of one shape definition: turns the groups below it into meshes. Its kind decides what they become.
class ShapeCollector : public EngBehavior, public ShapeValues {
	COMPONENT(ShapeCollector, EngBehavior)
public:
	// False when nothing came of it.
	bool CreateRuntime(ShapeCreationInfo& outInfo, const ShapeRebuildSettings& settings, SceneObject* rootForMeshes);

protected:
	virtual void FillSettings(MesherSettings& settings) const { settings.shape = *this; }
	virtual std::string FindFault() const { return {}; }

private:
	using Batch = std::vector<ShapeRawGroup*>;
	std::vector<Batch> CreateBatches() const;
	void BuildBatch(const Batch& batch, ShapeCreationInfo& outInfo, const ShapeRebuildSettings& settings,
					SceneObject* rootForMeshes) const;
};

// A body.
class ShapeCollector_SingleMesh : public ShapeCollector, public SingleMeshValues {
	COMPONENT(ShapeCollector_SingleMesh, ShapeCollector)
protected:
	void FillSettings(MesherSettings& settings) const override;
	std::string FindFault() const override;
};

// A flat icon or frame.
class ShapeCollector_2D : public ShapeCollector, public FlatShapeValues {
	COMPONENT(ShapeCollector_2D, ShapeCollector)
protected:
	void FillSettings(MesherSettings& settings) const override;
};

// These stand beside a ShapeCollector_SingleMesh.
class SelectionSettings : public EngBehavior {
	COMPONENT(SelectionSettings, EngBehavior)
public:
	std::vector<SelectionSetting> selectionSettings;
};
class InsetSettings : public EngBehavior, public InsetValues {
	COMPONENT(InsetSettings, EngBehavior)
};
class EdgeRuleSettings : public EngBehavior, public EdgeRuleValues {
	COMPONENT(EdgeRuleSettings, EngBehavior)
};
