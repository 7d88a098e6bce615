#pragma once

#include "core/runtime/EngBehavior.h"
#include "shapes/MesherSettings.h"
#include "shapes/ShapeCreationInfo.h"

class ShapeRawGroup;

// The root of one shape definition: turns the groups below it into meshes. The subclass decides between solid and flat.
class ShapeCollector : public EngBehavior, public ShapeValues {
	COMPONENT(ShapeCollector, EngBehavior)
public:
	// False when no mesh was produced.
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

// A solid.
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

// Optional post-processing, on the same object as a ShapeCollector_SingleMesh.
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
