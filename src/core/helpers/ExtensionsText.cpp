#include "core/helpers/ExtensionsText.h"

void ExtensionsText::Append(std::string& to, int number) {
	const size_t start = to.size();
	AppendNumber(to, number);
	ToDottedInplace(to, start);
}

::Text::Alignment ExtensionsText::AnchorMirror(const ::Text& label, bool verticalFlip) {
	const int row = int(label.GetAlignment()) / 3;
	const int column = int(label.GetAlignment()) % 3;
	return ::Text::Alignment(verticalFlip ? row * 3 + 2 - column : (2 - row) * 3 + column);
}
