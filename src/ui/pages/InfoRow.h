#pragma once

#include "core/helpers/ExtensionsText.h"

// The first label at or below an element that a page file has bound.
inline Text& LabelOf(const SceneObject& root) { return *Ref(root.FindBelow<Text>()); }

// One row of a table: a name and a value made of texts and numbers.
struct InfoRow {
	Text &name, &value;

	InfoRow(const SceneObject& nameRoot, const SceneObject& valueRoot)
		: name(LabelOf(nameRoot)), value(LabelOf(valueRoot)) {}

	void Write(std::string_view newName, const auto&... valueParts) const {
		name.SetText(newName);
		ExtensionsText::Text(value, valueParts...);
	}
	void Clear() const { Write(""); }
	void WriteIf(bool isShown, std::string_view newName, const auto&... valueParts) const {
		if (isShown)
			Write(newName, valueParts...);
		else
			Clear();
	}
};
