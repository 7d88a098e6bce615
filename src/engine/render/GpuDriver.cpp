/*
 * Recognizes Mesa's software rasterizers by the renderer name that the current GL context reports.
 */
#include "engine/render/GpuDriver.h"

#include <GLES3/gl3.h>

#include <string_view>

bool IsSoftwareRasterizer() {
	const std::string_view renderer = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
	return renderer.find("llvmpipe") != renderer.npos || renderer.find("softpipe") != renderer.npos;
}
