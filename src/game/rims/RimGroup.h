// The rims of one tunnel bit. Groups are pooled together with their renderers.
#pragma once

#include "game/rims/Rim_Renderer.h"
#include "game/tunnel/BitSetup.h"

#include <memory>

class RimGroupTransform {
public:
	static RimGroupTransform& GetRimGroup(SceneObject& root);
	static void ReleaseRimGroup(RimGroupTransform& group);

	void SetupNewGroup(BitSetup& setup);
	bool CheckVisibilities(); // returns whether there is anything to draw
	void HideMeshes();
	void Clean();
	void RenderAllInGroup_T(const Lerper& from, bool isAmbientBit); // on the main thread, despite its ending

	void recycle() { Clean(); }

private:
	Ref<SceneObject> object_;
	CountedRef<BitSetup> bitSetup_Shared;
	std::vector<std::unique_ptr<Rim_Renderer>> renderers_; // one per visual setup of the bit, then spares
	LerpBakerCache lerpBakers_;
};
