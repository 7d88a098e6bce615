#pragma once

#include "engine/canvas/Graphic.h"
#include "extras/vectors/UIVectorSetups.h"
#include "palette/ColorSet.h"
#include "palette/CurveTypes.h"

// A canvas element that shows a named outline as laser lines over its rectangle. It adds nothing to the canvas: the
// EngUI_Manager gives it a line renderer, which follows the rectangle every frame.
class EngUI_Graphic_Vector : public Graphic {
	COMPONENT(EngUI_Graphic_Vector, Graphic)
public:
	enum class FitMode { Stretch, KeepAspect };

	std::string vectorName = "corners";
	FitMode firMode = FitMode::Stretch;
	// These three are read when the graphic is enabled.
	ColorSet vecColor = ColorSet::Brown;
	LightningCurve laser = LightningCurve::Laser1;
	float lineWidth = 5; // times EngUI_Manager::WidthScale: the half width in world units

	const UIVectorSetups::UIVectorSetup* vectorData() const { return UIVectorSetups::GetVector(vectorName); }

protected:
	virtual bool IsDrawnByManager() const { return true; }

	void Fill(VertexBuilder&) override {}
	void OnEnabled() override;
	void OnFrame() override;
	void OnDisabled() override;
};

// Has the same fields, but never gets a renderer, so it draws nothing.
class EngUI_Graphic_Vector_Local : public EngUI_Graphic_Vector {
	COMPONENT(EngUI_Graphic_Vector_Local, EngUI_Graphic_Vector)
protected:
	bool IsDrawnByManager() const override { return false; }
};
