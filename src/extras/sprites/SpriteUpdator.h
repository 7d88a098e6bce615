#pragma once

#include "core/runtime/KeshBehavior.h"
#include "extras/sprites/SpriteLayer.h"

#include <deque>

// Draws many 2D sprites cheaply, in layers of one mesh each. The sprites belong to the caller, which edits them and
// marks their layer dirty; changed layers are rebuilt in the Last phase.
class SpriteUpdator : public KeshBehavior, public IKeshUpdate_LastSingle {
	COMPONENT(SpriteUpdator, KeshBehavior)
public:
	// Each layer is a child object at z = `depth`. These log an error and return null if the name is taken or the
	// source is missing. `sprites` must outlive the layer.
	SpriteLayer* CreateLayer(std::string_view layerName, float depth, const Material& material,
							 const Ref<Texture>& atlas, std::vector<SpriteBase>* sprites, LayerUpdateMode mode);
	// Shows the quads of another layer in a mesh of its own.
	SpriteLayer* CreateMeshCopyLayer(std::string_view layerName, std::string_view fromLayerName, float depth,
									 const Material& material);
	// Draws the mesh of `instFrom` a second time, as a shadow for example.
	SpriteLayer* CreateRenderCopyLayer(const SpriteLayer& instFrom, std::string_view layerName,
									   std::string_view fromLayerName, float depth, const Material& material);
	void ClearAllLayers();

	void OnLastUpdate() override;

private:
	const SpriteLayer* Find(std::string_view layerName) const;
	SpriteLayer* AddLayer(std::string_view layerName, float depth);
	SpriteLayer* AddCopyLayer(std::string_view layerName, std::string_view fromLayerName, float depth);

	std::deque<SpriteLayer> layers; // in creation order, at stable addresses
};
