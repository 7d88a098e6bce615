#include "ui/graphics/GUISetups.h"

#include "engine/base/PerApp.h"
#include "ui/graphics/LightingUV.h"

#include <map>
#include <string>

namespace {

struct Store {
	std::map<std::string, GUISetups::OriginalGUIItem, std::less<>> items;

	Store() {
		Add("button", {{-1, -0.6f}, {-1, 1}, {0.6f, 1}, {1, 0.6f}, {1, -1}, {-0.6f, -1}});
		Add("plate", {{-1, -1}, {-1, 1}, {1, 1}, {1, -1}});
		Add("slot", {{-1, -1}, {-0.7f, 1}, {1, 1}, {0.7f, -1}});
	}

	// Outlines must be convex.
	void Add(const char* name, GUISetups::Outline outline) {
		GUISetups::OriginalGUIItem item{FastMeshData::GetEmpty(int(outline.size())), {outline}, OOBB_2D_Thin(outline)};
		for (const Vec2 point : outline) {
			item.mesh.finalVerts.Add({point.x, point.y, 0});
			item.mesh.finalUVs.Add(LightingUV(1));
			item.mesh.finalUV2s.push_back({});
		}
		for (int i = 2; i < int(outline.size()); i++)
			for (const int corner : {0, i - 1, i}) item.mesh.finalIndices.Add(corner);
		items.emplace(name, std::move(item));
	}
};

} // namespace

const GUISetups::OriginalGUIItem* GUISetups::GetOriginal(std::string_view typeName) {
	const auto& items = PerApp<Store>().items;
	const auto found = items.find(typeName);
	return found == items.end() ? nullptr : &found->second;
}
