#pragma once

#include "engine/render/Material.h"

#include <string_view>

// Parses a .material file. An error is logged with file and line, and the remaining marks still apply.
//
//	material Rim program=lut variant=rim blend=soft depth=test queue=3000
//		_Brightness=0.5 _LaserTex=black
//
// `shader=PATH` in place of `program` names a .glsl asset.
Ref<Material> ReadMaterial(std::string_view file, std::string_view text);
