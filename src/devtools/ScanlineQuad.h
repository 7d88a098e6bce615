#pragma once

#include "extras/mesh/ScaleToViewport.h"

// A quad that fills a camera's view, and tells its material the number of pixel rows.
class debug_SetScanlines : public ScaleToViewport {
	COMPONENT(debug_SetScanlines, ScaleToViewport)
	void OnLastUpdate() override;
};
