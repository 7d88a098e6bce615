#pragma once

#include "core/containers/Text.h"
#include "engine/canvas/Text.h"

// Writes labels in place: texts as they are, numbers in groups of three. A fraction loses its part behind the point.
// The label is built anew even when it says the same as before.
namespace ExtensionsText {
inline void Append(std::string& to, std::string_view part) { to += part; }
void Append(std::string& to, int number);
inline void Append(std::string& to, double meters) { Append(to, ToInt(meters)); }

template<class... Parts> void Text(::Text& label, const Parts&... parts) {
	std::string& text = label.TextEditBuf();
	text.clear();
	(Append(text, parts), ...);
	label.ForceDirtyNow();
}

::Text::Alignment AnchorMirror(const ::Text& label, bool verticalFlip); // left-right, else top-bottom
}
