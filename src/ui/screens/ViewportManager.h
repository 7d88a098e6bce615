// The screen is divided among up to four players of one device, turned so that each sees his part the right way up from
// where he sits. With one player there is one viewport, and it is the screen.
#pragma once

#include "core/containers/Listeners.h"
#include "engine/canvas/RectTransform.h"

#include <string_view>
#include <vector>

class Camera;
class PlayerBase;

namespace ViewportManager {
constexpr int maxViewCount = 4;

struct PlayerViewport {
	int viewID = 0;
	Ref<RectTransform> viewPanel; // on the players' canvas
	Ref<RectTransform> rootHUD;
	int orientation = 0; // quarter turns: 1 and -1; 2 and -2 are upside down
	PlayerBase* attachedPlayer = nullptr;
	std::vector<Ref<SceneObject>> hideRoots; // shown, hidden and destroyed together
	Ref<Camera> viewCamera;

	float GetRotationAngle() const; // degrees
	Vec2 TransformInput(Vec2 delta) const;
	Vec2 GetViewportDimensionsInScreenSpace() const;
	SceneObject* cameraTform() const; // what to move to move the camera
	void AttachHUDAndAlign(const Ref<RectTransform>& hud);
};

void Init(int playersWanted); // three get four viewports
void Finished();              // the cameras are there: gives them their parts of the screen
void CleanUp();

PlayerViewport* GetView(int id); // none outside the range
PlayerViewport* GetView(const PlayerBase& player);
int ViewportCount();
int PlayerCount();

bool IsPlayerOK(std::string_view userName); // sits nowhere yet
// Whose part of the screen the object belongs to, by its layer; none when nobody sits there.
PlayerBase* GetLayerPlayer(const SceneObject& object);
bool TryAttachPlayer(int viewID, std::string_view userName);
void ShowHideViewportStuff(bool show);

Listeners<>& ViewportChanges();
}
