#pragma once

#include "core/runtime/KeshBehavior.h"
#include "engine/canvas/FontSizeCode.h"
#include "engine/canvas/RectTransform.h"
#include "engine/frame/Schedule.h"

#include <array>
#include <string_view>

// The credits roll: a column of labels, built from a table, that scrolls upwards for as long as it is shown.
class AnimCredits : public KeshBehavior {
	COMPONENT(AnimCredits, KeshBehavior)
public:
	enum class CreditSize { Title, Name };
	struct CreditLine {
		std::string_view code; // the key of a title; empty for other lines
		std::string_view text;
		CreditSize sizeSetting;
	};

	void Init();              // rebuilds the labels and starts scrolling
	void ShowHide(bool show); // showing restarts the roll below the screen
	void OnCloseCredits();

	float lineSpacing = 1.1f;  // from line to line, in font sizes
	float titleSpacing = 1.5f; // the extra gap above a title, in font sizes
	float speed = 100;         // canvas units per second
	std::array<FontSizeCode, 2> sizeMap{FontSizeCode::Medium, FontSizeCode::Large}; // by CreditSize

protected:
	void OnDestroyed() override { StopScrolling(); }

private:
	void AddLabel(const CreditLine& line, float y);
	void ScrollTo(float y);
	void StopScrolling();

	Ref<RectTransform> rootText;                   // the labels' parent; it is what moves
	std::vector<Ref<RectTransform>> lineTemplates; // by CreditSize: inactive labels that give the lines their look

	Handle scroller, reveal_;
	float pos = 0;
};
