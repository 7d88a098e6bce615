#include "extras/vectors/EngUI_Graphic_Vector.h"

#include "engine/objects/Describe.h"
#include "extras/vectors/EngUI_Manager.h"

DESCRIBE(EngUI_Graphic_Vector, (vecColor, laser, vectorName, firMode, lineWidth), ())
DESCRIBE(EngUI_Graphic_Vector_Local, (), ())

void EngUI_Graphic_Vector::OnEnabled() {
	Graphic::OnEnabled();
	if (IsDrawnByManager()) EngUI_Manager::Register(*this);
}

void EngUI_Graphic_Vector::OnFrame() { EngUI_Manager::UpdateUIGizmoCallback(*this); }

void EngUI_Graphic_Vector::OnDisabled() {
	Graphic::OnDisabled();
	EngUI_Manager::Unregister(*this);
}
