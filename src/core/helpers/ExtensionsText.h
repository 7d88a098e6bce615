#pragma once

#include "core/containers/Strings.h"
#include "engine/canvas/Text.h"

// Writes a label's text in place, without allocating. Numbers are truncated to integers and grouped in threes. The
// label is rebuilt even if its text is unchanged.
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
} // namespace ExtensionsText
