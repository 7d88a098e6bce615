// The flat shapes that pages are drawn with, by name.
#pragma once

#include "maths/OOBB_2D_Thin.h"
#include "mesh/FastMeshData.h"

#include <string_view>

class GUISetups {
public:
	using Outline = std::vector<Vec2>; // closed, clockwise

	struct OriginalGUIItem {
		FastMeshData mesh;
		std::vector<Outline> strips;
		OOBB_2D_Thin stripOOBB;
	};
	static const OriginalGUIItem* GetOriginal(std::string_view typeName); // none when there is no such shape
};
