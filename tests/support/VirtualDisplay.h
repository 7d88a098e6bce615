#pragma once

#include "engine/base/Math.h"

#include <string>
#include <sys/types.h>

// An Xvfb server on a free display number, for the lifetime of this object.
class VirtualDisplay {
public:
	explicit VirtualDisplay(Int2 size);
	~VirtualDisplay();
	VirtualDisplay(const VirtualDisplay&) = delete;

	const std::string& Name() const { return name_; } // for $DISPLAY; empty when Xvfb couldn't be started

private:
	std::string name_;
	pid_t process_ = 0;
};
