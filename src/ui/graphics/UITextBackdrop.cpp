#include "ui/graphics/UITextBackdrop.h"

#include "engine/objects/Describe.h"

#include <algorithm>

DESCRIBE(UITextBackdrop, (backdrop, padding), ())

void UITextBackdrop::OnStart() {
	label_ = Owner().Find<Text>();
	label_->listenMyChanges.push_back(this);
	OnTextChanged(*label_);
}

void UITextBackdrop::OnDestroyed() {
	if (label_ != nullptr) std::erase(label_->listenMyChanges, this);
}

void UITextBackdrop::OnTextChanged(Text& changed) {
	const std::string& text = changed.GetText();
	backdrop->SetLocalScale(text.empty() ? Vec3{} : Vec3::One);
	const float lines = 1 + std::ranges::count(text, '\n');
	const float filledLines = lines - text.ends_with('\n');
	backdrop->SetSizeDelta(Vec2{changed.PreferredWidth(), changed.PreferredHeight() * filledLines / lines} + padding);
}
