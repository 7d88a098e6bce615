#include "extras/sprites/SpriteUpdator.h"

#include "core/helpers/SceneObjects.h"
#include "engine/base/Log.h"
#include "engine/objects/Describe.h"

#include <algorithm>

DESCRIBE(SpriteUpdator, (), ())

static SpriteLayer* Refuse(std::string_view reason, std::string_view layerName) {
	Log::Error(std::string(reason) + " when creating layer '" + std::string(layerName) + "'");
	return nullptr;
}

SpriteLayer* SpriteUpdator::CreateLayer(std::string_view layerName, float depth, const Material& material,
										const Ref<Texture>& atlas, std::vector<SpriteBase>* sprites,
										LayerUpdateMode mode) {
	if (!sprites) return Refuse("refSpriteData NULL", layerName);
	SpriteLayer* layer = AddLayer(layerName, depth);
	if (!layer) return nullptr;
	layer->refToGameSpriteData = sprites;
	layer->layerMode = mode;
	layer->renderer->Init(material, atlas);
	return layer;
}

SpriteLayer* SpriteUpdator::CreateMeshCopyLayer(std::string_view layerName, std::string_view fromLayerName, float depth,
												const Material& material) {
	SpriteLayer* layer = AddCopyLayer(layerName, fromLayerName, depth);
	if (layer) layer->renderer->Init(material, layer->copyLayerFrom->renderer->AtlasTexture());
	return layer;
}

SpriteLayer* SpriteUpdator::CreateRenderCopyLayer(const SpriteLayer& instFrom, std::string_view layerName,
												  std::string_view fromLayerName, float depth,
												  const Material& material) {
	SpriteLayer* layer = AddCopyLayer(layerName, fromLayerName, depth);
	if (layer) layer->renderer->InitInstance(*instFrom.renderer, material);
	return layer;
}

const SpriteLayer* SpriteUpdator::Find(std::string_view layerName) const {
	const auto found = std::ranges::find(layers, layerName, &SpriteLayer::layerName);
	return found == layers.end() ? nullptr : &*found;
}

SpriteLayer* SpriteUpdator::AddLayer(std::string_view layerName, float depth) {
	if (Find(layerName)) return Refuse("name already in use", layerName);
	const Ref<SceneObject> object = SceneObject::New(std::string(layerName));
	SetParentAndLayerRecursive(*object, Owner());
	object->SetLocalPosition({0, 0, depth});
	layers.push_back({.layerName = object->name, .depth = depth, .renderer = &object->Add<Sprite2DRenderer>()});
	return &layers.back();
}

SpriteLayer* SpriteUpdator::AddCopyLayer(std::string_view layerName, std::string_view fromLayerName, float depth) {
	const SpriteLayer* source = Find(fromLayerName);
	if (!source) return Refuse("unknown source layer", layerName);
	SpriteLayer* layer = AddLayer(layerName, depth);
	if (layer) layer->copyLayerFrom = source;
	return layer;
}

void SpriteUpdator::ClearAllLayers() {
	for (const SpriteLayer& layer : layers)
		if (Alive(layer.renderer)) Destroy(layer.renderer->Owner());
	layers.clear();
}

void SpriteUpdator::OnLastUpdate() {
	for (SpriteLayer& layer : layers)
		if (!layer.copyLayerFrom && Alive(layer.renderer)) layer.Rebuild();
	for (const SpriteLayer& layer : layers)
		if (layer.copyLayerFrom && Alive(layer.renderer)) layer.renderer->ProcessCopy(*layer.copyLayerFrom->renderer);
}
