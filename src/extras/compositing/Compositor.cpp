#include "extras/compositing/Compositor.h"

#include "extras/compositing/CompositorRenderer.h"

namespace Compositing {
namespace {
// Marks a pass as being rendered for the duration of its scope.
class RenderingScope {
public:
	explicit RenderingScope(Pass& pass) : pass_(pass) { pass_.isRendering = true; }
	~RenderingScope() { pass_.isRendering = false; }

private:
	Pass& pass_;
};
} // namespace

Pass& Composition::AddEffect(const std::string& name) {
	Pass& pass = AddEffect(name, std::vector<Effect>());
	pass.isSourceImage = true;
	return pass;
}

Pass& Composition::AddEffect(const std::string& name, std::vector<Effect> effects) {
	const auto [entry, isNew] = passes.try_emplace(name, Pass{.passName = name, .eff = std::move(effects)});
	if (!isNew) throw std::invalid_argument("the composition already has a pass \"" + name + "\"");
	return entry->second;
}

Pass& Composition::AddEffect(const std::string& name, const Effect& effect) {
	return AddEffect(name, std::vector{effect});
}

Pass& Composition::AddEffect(const std::string& name, EffectType type) {
	Effect effect{type};
	if (type >= EffectType::LeaveRed && type <= EffectType::LeaveBlue) effect.effectParameters = {1, 0, 0, 1};
	return AddEffect(name, effect);
}

Pass* Composition::Find(const std::string& name) {
	const auto entry = passes.find(name);
	return entry == passes.end() ? nullptr : &entry->second;
}

void Composition::Link(const std::string& passName, const Ref<Texture>& sourceTexture) {
	if (Pass* pass = Find(passName)) {
		pass->lastRendered = sourceTexture;
		pass->isSourceImage = true;
	}
}

void Composition::Link(const std::string& passName, std::span<const std::string> inputPasses) {
	if (Pass* pass = Find(passName)) pass->inputs = std::vector(inputPasses.begin(), inputPasses.end());
}

void Composition::Link(const std::string& passName, std::initializer_list<std::string> inputPasses) {
	Link(passName, std::span(inputPasses));
}

void Composition::Link(const std::string& passName, std::span<const Pass* const> inputPasses) {
	std::vector<std::string> names;
	for (const Pass* input : inputPasses) names.push_back(input->passName);
	Link(passName, names);
}

void Composition::RenderPass(const std::string& passName) {
	Pass* pass = Find(passName);
	if (!pass || pass->isSourceImage || pass->isRendering) return;
	const RenderingScope scope(*pass);
	for (const std::string& input : pass->inputs) RenderPass(input);
	std::vector<Ref<Texture>> images;
	for (const std::string& name : pass->inputs) {
		const Pass* input = Find(name);
		images.push_back(input ? input->lastRendered : nullptr);
	}
	CompositorRenderer::Render(pass->lastRendered, pass->eff, images);
}

Ref<Texture> Compositor::Render(Composition& composition, const std::string& passName) {
	composition.RenderPass(passName);
	Pass* pass = composition.Find(passName);
	return pass ? std::exchange(pass->lastRendered, nullptr) : nullptr;
}
} // namespace Compositing
