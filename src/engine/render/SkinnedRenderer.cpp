#include "engine/render/SkinnedRenderer.h"

#include "engine/objects/Describe.h"

DESCRIBE(SkinnedRenderer, (mesh, bones), ())

Mesh* SkinnedRenderer::DrawnMesh() {
	const bool complete = Alive(mesh) && bones.size() >= 2 && Alive(bones[0]) && Alive(bones[1]);
	return complete ? mesh.Get() : nullptr;
}

bool SkinnedRenderer::BoneMatrices(Mat4 (&matrices)[2]) {
	const std::vector<Mat4>& poses = mesh->BindPoses();
	for (size_t i = 0; i < 2; i++) {
		matrices[i] = bones[i]->ToWorld();
		if (i < poses.size() && !(poses[i] == Mat4())) matrices[i] = matrices[i] * poses[i];
	}
	return true;
}
