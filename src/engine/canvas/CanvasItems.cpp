#include "engine/canvas/CanvasItems.h"

std::span<const CanvasItem> CanvasItems(const Camera&) { return {}; }
