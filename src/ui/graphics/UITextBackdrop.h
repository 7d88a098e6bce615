#pragma once

#include "core/runtime/EngBehavior.h"
#include "engine/canvas/Text.h"

// Keeps a rectangle as large as the text of the label beside it, and collapses it while there is no text. Anchor the
// rectangle where the label is aligned.
class UITextBackdrop : public EngBehavior, public TextListener {
	COMPONENT(UITextBackdrop, EngBehavior)
public:
	void OnTextChanged(Text& changed) override;

protected:
	void OnStart() override;
	void OnDestroyed() override;

private:
	Ref<RectTransform> backdrop;
	Vec2 padding; // added to the text's size
	Ref<Text> label_;
};
