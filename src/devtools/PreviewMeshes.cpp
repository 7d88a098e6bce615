// Reads .mesh assets: the simple solids that developer scenes show materials on. A file holds one line, `quad`, `box`
// or `sphere segments=N`. Every solid is one unit wide and centered on the origin.
#include "engine/base/Log.h"
#include "engine/objects/Field.h"
#include "engine/render/Mesh.h"
#include "engine/resources/Resources.h"
#include "engine/resources/TextFormat.h"

namespace {
class SolidBuilder {
public:
	// A square that faces along `normal`.
	void AddFace(Vec3 center, Vec3 normal) {
		const Quat facing = LookRotation(-normal, normal.y == 0 ? Vec3::Up : Vec3::Forward);
		AddGrid(1, 1, [&](Vec2 uv) {
			positions_.push_back(center + facing * Vec3{uv.x - 0.5f, uv.y - 0.5f, 0});
			normals_.push_back(normal);
		});
	}

	void AddBox() {
		for (const Vec3 axis : {Vec3::Right, Vec3::Up, Vec3::Forward}) {
			AddFace(axis * 0.5f, axis);
			AddFace(axis * -0.5f, -axis);
		}
	}

	void AddSphere(int segments) {
		AddGrid(segments, segments / 2, [&](Vec2 uv) {
			const Vec3 normal = Euler({90 - 180 * uv.y, -360 * uv.x, 0}) * Vec3::Forward;
			positions_.push_back(normal * 0.5f);
			normals_.push_back(normal);
		});
	}

	Ref<Mesh> ToMesh(std::string_view name) const {
		const Ref<Mesh> mesh = New<Mesh>();
		mesh->name = name;
		mesh->SetPositions(positions_);
		mesh->SetNormals(normals_);
		mesh->SetUvs(0, std::span(uvs_));
		mesh->SetTriangles(indices_);
		mesh->ComputeBounds();
		return mesh;
	}

private:
	// Seen from the front, u runs to the right and v upwards.
	void AddGrid(int columns, int rows, auto addVertex) {
		for (int row = 0; row <= rows; row++) {
			for (int column = 0; column <= columns; column++) {
				const int here = int(uvs_.size()), above = here + columns + 1;
				uvs_.push_back({float(column) / float(columns), float(row) / float(rows)});
				addVertex(uvs_.back());
				if (row < rows && column < columns)
					indices_.insert(indices_.end(), {here, above, above + 1, here, above + 1, here + 1});
			}
		}
	}

	std::vector<Vec3> positions_, normals_;
	std::vector<Vec2> uvs_;
	std::vector<int> indices_;
};

bool AddSolid(SolidBuilder& builder, const TextLine& line) {
	double segments = 0;
	if (line.kind == "quad")
		builder.AddFace({}, -Vec3::Forward);
	else if (line.kind == "box")
		builder.AddBox();
	else if (line.kind == "sphere" && !line.marks.empty() && ReadNumber(line.marks[0].value, segments) && segments >= 4)
		builder.AddSphere(ToInt(segments));
	else
		return false;
	return true;
}

Ref<Object> ReadSolid(const std::string& file, std::string_view path) {
	const std::string text = Resources::ReadFile(file).value_or("");
	const std::vector<TextLine> lines = ParseText(file, text);
	SolidBuilder builder;
	if (!lines.empty() && AddSolid(builder, lines.front())) return builder.ToMesh(path);
	Log::Error("expected `quad`, `box` or `sphere` with at least 4 segments", file);
	return nullptr;
}

const AssetKind solids(typeid(Mesh), "mesh", &ReadSolid);
} // namespace
