#include "devtools/PointerEventOverlay.h"

#include "core/runtime/ScreenResizer.h"
#include "core/runtime/Tick.h"
#include "engine/canvas/EventSystem.h"
#include "engine/objects/Describe.h"

DESCRIBE(DebugPrintClickEvents, (labelDebugInfo, fingerPos, fixedPos, mm5Pos, cm1Pos, inch1Pos), ())

namespace {
constexpr size_t MAX_LINES = 21;
constexpr float SHOW_SECONDS = 1, IDLE_SECONDS = 100;

void PlaceAtPixel(RectTransform& marker, Vec2 pixel) {
	marker.SetAnchoredPosition(ScreenResizer::ScreenPixelToGUI(pixel));
}
} // namespace

float DebugPrintClickEvents::mm5Offset() { return inchOffset() * 0.19685039f; }
float DebugPrintClickEvents::cmOffset() { return inchOffset() * 0.39370078f; }
float DebugPrintClickEvents::inchOffset() { return float(ScreenResizer::DPI()); }

void DebugPrintClickEvents::OnStart() {
	labelDebugInfo->SetFont(Text::overrideDefaultFont());
	labelDebugInfo->SetFontSizeCode(FontSizeCode::Medium);
	PlaceAtPixel(*mm5Pos, {0, mm5Offset()});
	PlaceAtPixel(*cm1Pos, {0, cmOffset()});
	PlaceAtPixel(*inch1Pos, {0, inchOffset()});
}

void DebugPrintClickEvents::OnDrag(PointerData&) { timer = SHOW_SECONDS; }

void DebugPrintClickEvents::update(std::string_view text) {
	curLines.emplace_front(text);
	if (curLines.size() > MAX_LINES) curLines.pop_back();
	std::string shown;
	for (const std::string& line : curLines) shown += line + '\n';
	labelDebugInfo->SetText(shown);
	timer = SHOW_SECONDS;
}

void DebugPrintClickEvents::OnUpdate() {
	timer -= Tick::deltaTimeUnscaled();
	if (timer <= 0) {
		timer = IDLE_SECONDS;
		curLines.clear();
		labelDebugInfo->SetText("");
	}
	const Vec2 touch = Touches().empty() ? Vec2() : Touches().front().position;
	const float fingerYOffset = EventSystem::Current() ? EventSystem::Current()->fingerYOffset : 0;
	PlaceAtPixel(*fingerPos, touch);
	PlaceAtPixel(*fixedPos, touch - Vec2{0, fingerYOffset});
}
