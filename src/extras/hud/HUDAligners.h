// Components that keep 3D objects in front of the view camera lined up with rectangles of a page.
#pragma once

#include "core/runtime/EngBehavior.h"
#include "engine/canvas/Graphic.h"

// An invisible graphic that moves a 3D object to where its rectangle's lower left corner appears.
class EngUI_HUD_Aligner : public Graphic {
	COMPONENT(EngUI_HUD_Aligner, Graphic)
public:
	void Align(SceneObject& object) const; // on the HUD plane; does nothing without a view camera

	bool ImActive = true;
	Ref<SceneObject> rootToAlignToMyCenter;

protected:
	void Fill(VertexBuilder&) override {}
	void OnFrame() override;
};

// Moves its own object to an aligner's rectangle.
class EngUI_3D_To_UI_Aligner : public EngBehavior {
	COMPONENT(EngUI_3D_To_UI_Aligner, EngBehavior)
public:
	bool ImActive = true;
	Ref<EngUI_HUD_Aligner> hudPosition;

protected:
	void OnFrame() override;
};
