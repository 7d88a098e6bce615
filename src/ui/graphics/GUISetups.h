#pragma once

#include <string_view>

#include "core/runtime/Singleton.h"
#include "maths/collision/OOBB_2D_Thin.h"
#include "mesh/FastMeshData.h"
#include "shapes/ShapeSetupBase.h"

// The flat shapes that pages are drawn with, by the names of their groups in the shape file. Made once, at the start.
class GUISetups : public Singleton<GUISetups>, public MeshStoreRoot {
	COMPONENT(GUISetups, Singleton)
public:
	using Outline = std::vector<Vec2>; // closed, clockwise

	struct OriginalGUIItem {
		FastMeshData mesh;
		std::vector<Outline> strips;
		OOBB_2D_Thin stripOOBB;
	};
	static const OriginalGUIItem* GetOriginal(std::string_view typeName); // none when there is no such shape
	static void Warmup();

	void initSingleton() override;
};
