#pragma once

#include "engine/render/Material.h"

#include <string_view>

// Reads what an authored .material file describes. A mistake is logged with file and line, and the rest counts.
//
//	material Rim program=lut variant=rim blend=soft depth=test queue=3000
//		_Brightness=0.5 _LaserTex=black
Ref<Material> ReadMaterial(std::string_view file, std::string_view text);
