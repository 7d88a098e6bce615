#pragma once

#include <string_view>

#include "core/runtime/Singleton.h"
#include "math/collision/OOBB_2D_Thin.h"
#include "mesh/FastMeshData.h"
#include "shapes/ShapeSetupBase.h"

// The store of flat UI shapes, named after their groups in the shape file. They are meshed once, at start-up.
class GUISetups : public Singleton<GUISetups>, public MeshStoreRoot {
	COMPONENT(GUISetups, Singleton)
public:
	using Outline = std::vector<Vec2>; // closed, clockwise

	struct OriginalGUIItem {
		FastMeshData mesh;
		std::vector<Outline> strips;
		OOBB_2D_Thin stripOOBB;
	};
	static const OriginalGUIItem* GetOriginal(std::string_view typeName); // null for an unknown name
	static void Warmup();

	void initSingleton() override;
};
