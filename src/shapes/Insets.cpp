// Insets faces with stacks of rings: recessed panels, raised studs, steps.
#include <algorithm>
#include <cmath>

#include "shapes/ShapeMesher.h"

namespace {
class FaceInset {
public:
	FaceInset(SuperMeshData& mesh, const MesherSettings& settings, int faceIndex)
		: mesh_(mesh), settings_(settings), face_(mesh.faces[faceIndex]), outline_(mesh.OutlineOf(face_)),
		  ring_(outline_), normal_(mesh.NormalOf(face_)) {
		for (int vertex : outline_) {
			positions_.push_back(mesh.At(vertex));
			center_ += mesh.At(vertex);
		}
		if (!outline_.empty()) center_ = center_ / float(outline_.size());
		mesh_.faces[faceIndex].kind = SuperFace::Kind::Removed;
	}

	void Cut() {
		if (outline_.empty()) return;
		const InsetValues& insets = *settings_.insets;
		const float scale = settings_.solid->insetEffectScale * settings_.shape.globalScale;
		const int count = int(insets.insetSettings.size());
		float depth = 0;
		bool isCut = false;
		for (int k = 0; k < count; k++) {
			const InsetStepValues& step = insets.insetSettings[k];
			const float extrude = step.extrudeOffset * scale;
			if (step.insetOffset == 0 && extrude == 0) continue;
			depth = extrude +
					(insets.extrusionValueMode == InsetValues::ExtrusionValueMode::RelativeToPrevious ? depth : 0);
			AddRing(step.insetOffset, depth, float(k + 1) / float(count));
			isCut = true;
		}
		if (isCut) Close();
	}

private:
	void AddRing(float inset, float depth, float lengthLerp) {
		const InsetValues& insets = *settings_.insets;
		const int count = int(ring_.size()), start = mesh_.VertexCount();
		for (int i = 0; i < count; i++) {
			SuperVertex vertex = mesh_.Verts[outline_[i]];
			if (insets.alignMode == InsetValues::AlignMode::Scaling2Center) {
				const Vec3 factor = {inset, inset, inset * insets.hackInsetScaleAspect};
				vertex.Position = center_ + Scale(positions_[i] - center_, factor);
			} else {
				// Absolute insets are authored as the signed square root of their distance.
				vertex.Position = positions_[i] + CalcInsetNormal(i) * (inset * std::abs(inset));
			}
			vertex.Position += normal_ * depth;
			vertex.Position.z += depth * insets.hackZShift * settings_.ExtrusionDistance();
			vertex.InsetAroundLerp = float(i) / float(count);
			vertex.InsetLengthLerp = lengthLerp;
			mesh_.Verts.push_back(vertex);
		}
		for (int i = 0; i < count; i++) {
			const int next = (i + 1) % count;
			// Edge 0-1 is the spoke from the old ring to the new one: ExtrudeSegmentBorders selects it.
			mesh_.AddQuad(ring_[next], start + next, start + i, ring_[i], SuperFace::Region::Inset);
		}
		for (int i = 0; i < count; i++) ring_[i] = start + i;
	}

	// The offset of corner i, in the face's plane, that moves both of its edges inwards by one meter.
	Vec3 CalcInsetNormal(int i) const {
		const int count = int(positions_.size());
		const Vec3 at = positions_[i];
		const Vec3 before = positions_[(i + count - 1) % count];
		const Vec3 after = positions_[(i + 1) % count];
		const Vec3 in = Cross(normal_, Normalized(at - before));
		const Vec3 out = Cross(normal_, Normalized(after - at));
		return (in + out) / std::max(1 + Dot(in, out), 0.1f);
	}

	// Caps the last ring with the topology of the original face.
	void Close() {
		SuperFace cap = face_;
		cap.imFlat = true;
		cap.BevelSegmentID = cap.ExtrusionLoopID = cap.ExtrusionSegmentID = -1;
		cap.region = cap.kind == SuperFace::Kind::FrontFace ? SuperFace::Region::FrontFace : SuperFace::Region::Inset;
		const auto follow = [&](int& vertex) {
			vertex = ring_[std::find(outline_.begin(), outline_.end(), vertex) - outline_.begin()];
		};
		for (int i = 0; i < cap.VertexCount(); i++) follow(cap.vertices[i]);
		for (int& index : cap.polygon) follow(index);
		mesh_.faces.push_back(std::move(cap));
	}

	SuperMeshData& mesh_;
	const MesherSettings& settings_;
	const SuperFace face_;
	const std::vector<int> outline_;
	std::vector<int> ring_; // vertex indices of the newest ring
	std::vector<Vec3> positions_;
	Vec3 center_, normal_;
};
} // namespace

void CutInsets(SuperMeshData& mesh, const MesherSettings& settings) {
	for (int face : ProcessSelection(mesh, *settings.selection)) FaceInset(mesh, settings, face).Cut();
}
