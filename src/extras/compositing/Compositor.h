// Runs graphs of image effects on the GPU and reads the result back into a CPU texture. Rendering needs a
// CompositorRenderer in the scene.
#pragma once

#include "engine/render/Texture.h"
#include "extras/compositing/Effect.h"

#include <initializer_list>
#include <map>

namespace Compositing {
// A node of a composition: a source image, or a list of effects over the results of its input passes.
struct Pass {
	std::string passName;
	std::vector<Effect> eff;
	std::vector<std::string> inputs; // the effects start from the first one; more than three are ignored
	Ref<Texture> lastRendered;       // the last result, or the source image
	bool isSourceImage = false;
	bool isRendering = false; // a pass that feeds itself gets its previous result
};

// A graph of named passes.
class Composition {
public:
	explicit Composition(std::string name) : effectName(std::move(name)) {}

	std::string effectName;

	// Each adds a pass, and throws if the name is taken. A pass without effects is a source.
	Pass& AddEffect(const std::string& name);
	Pass& AddEffect(const std::string& name, std::vector<Effect> effects);
	Pass& AddEffect(const std::string& name, const Effect& effect);
	Pass& AddEffect(const std::string& name, EffectType type);
	Pass* Find(const std::string& name); // null if unknown

	// These ignore an unknown pass.
	void Link(const std::string& passName, const Ref<Texture>& sourceTexture);
	void Link(const std::string& passName, std::span<const std::string> inputPasses);
	void Link(const std::string& passName, std::initializer_list<std::string> inputPasses);
	void Link(const std::string& passName, std::span<const Pass* const> inputPasses);
	void RenderPass(const std::string& passName); // and all its inputs again

private:
	std::map<std::string, Pass> passes;
};

namespace Compositor {
inline Composition CreateEffect(std::string name) { return Composition(std::move(name)); }
// Renders the pass and takes its result away from it, so that later renders leave it alone. Null for an unknown pass.
Ref<Texture> Render(Composition& composition, const std::string& passName);
} // namespace Compositor
} // namespace Compositing
