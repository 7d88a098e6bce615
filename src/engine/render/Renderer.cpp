#include "engine/render/Renderer.h"

#include "engine/base/PerApp.h"
#include "engine/canvas/Canvas.h"
#include "engine/objects/Describe.h"

DESCRIBE(Renderer, (materials), ())

namespace {
struct RendererList {
	std::vector<Renderer*> enabled;
};
} // namespace

std::span<Renderer* const> Renderer::All() { return PerApp<RendererList>().enabled; }

void Renderer::OnEnabled() {
	auto& enabled = PerApp<RendererList>().enabled;
	slot_ = int(enabled.size());
	enabled.push_back(this);
	OnAncestorsChanged();
}

void Renderer::OnAncestorsChanged() {
	const bool wasOnCanvas = std::exchange(onCanvas_, Owner().FindAbove<Canvas>() != nullptr);
	if (onCanvas_ || wasOnCanvas) Canvas::MarkChanged();
}

void Renderer::OnDisabled() {
	if (slot_ < 0) return;
	auto& enabled = PerApp<RendererList>().enabled;
	enabled[slot_] = enabled.back();
	enabled[slot_]->slot_ = slot_;
	enabled.pop_back();
	slot_ = -1;
	if (onCanvas_) Canvas::MarkChanged();
}
