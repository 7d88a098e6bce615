#pragma once

#include <cstdlib>

// The renderer goes by the driver's name: on a GPU it multisamples and interpolates all lookup layers.
enum class RenderPath { Software, Gpu };

// Makes Mesa report a name that selects the path, in the Apps that start during this object's lifetime.
class ForcedRenderPath {
public:
	explicit ForcedRenderPath(RenderPath path) {
		setenv(MESA_OPTION, path == RenderPath::Software ? "llvmpipe" : "Some GPU", 1);
	}
	~ForcedRenderPath() { unsetenv(MESA_OPTION); }
	ForcedRenderPath(const ForcedRenderPath&) = delete;

private:
	static constexpr const char* MESA_OPTION = "force_gl_renderer";
};
