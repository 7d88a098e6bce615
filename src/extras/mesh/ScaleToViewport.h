#pragma once

#include "core/runtime/KeshBehavior.h"
#include "engine/render/Camera.h"

// Scales and places its object, a unit quad, so that it fills a camera's view in every frame.
class ScaleToViewport : public KeshBehavior, public IKeshUpdate_LastSingle {
	COMPONENT(ScaleToViewport, KeshBehavior)

public:
	bool bottomLeftCorner = false; // the quad's origin is its corner rather than its center
	Ref<Camera> cam;               // by default the parent's camera, or else that of the first viewport

protected:
	void OnStart() override;
	void OnLastUpdate() override;

private:
	float originalDistance = 0;
};
