#pragma once

#include "engine/base/Math.h"
#include "support/ChildProcess.h"

#include <optional>
#include <string>

// An Xvfb server on a free display number, for the lifetime of this object.
class VirtualDisplay {
public:
	explicit VirtualDisplay(Int2 size);

	const std::string& Name() const { return name_; } // for $DISPLAY; empty when Xvfb couldn't be started

private:
	std::optional<ChildProcess> server_;
	std::string name_;
};
