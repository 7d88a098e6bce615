#include "ui/controls/UIEatClick.h"

#include "engine/canvas/VertexBuilder.h"
#include "engine/objects/Describe.h"

DESCRIBE(UIEatClickArea, (), ())
DESCRIBE(UIEatClickColor, (), ())

void UIEatClickColor::Fill(VertexBuilder& builder) { builder.AddQuad(Rectangle().LocalRect(), Rect{}); }
