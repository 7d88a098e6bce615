#pragma once

#include "core/runtime/KeshBehavior.h"
#include "engine/render/Camera.h"

// On a unit quad below a camera: keeps the quad filling the view, and tells its material the number of pixel rows.
class debug_SetScanlines : public KeshBehavior, public IKeshUpdate_LastSingle {
	COMPONENT(debug_SetScanlines, KeshBehavior)

public:
	bool bottomLeftCorner = false; // the quad's origin is its lower left corner instead of its center
	Ref<Camera> cam;               // null = the parent's, or else that of the first viewport

private:
	void OnStart() override;
	void OnLastUpdate() override;

	float originalDistance = 0;
};
