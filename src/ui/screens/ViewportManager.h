// Split screen for up to four players around one device. Each viewport is rotated to face its player's seat. With one
// player there is a single viewport that fills the screen.
#pragma once

#include "core/containers/Listeners.h"
#include "engine/canvas/RectTransform.h"

#include <string_view>
#include <vector>

class AttachedGame;
class Camera;
class PlayerBase;

namespace ViewportManager {
constexpr int maxViewCount = 4;

struct PlayerViewport {
	int viewID = 0;
	Ref<RectTransform> viewPanel; // on the shared HUD canvas
	Ref<RectTransform> rootHUD;
	int orientation = 0; // quarter turns: 1 and -1; 2 and -2 are upside down
	PlayerBase* attachedPlayer = nullptr;
	Ref<AttachedGame> attachedGame;                     // the game instance that it shows; set it with AttachGame
	std::vector<Ref<RectTransform>> controllersCreated; // the on-screen controllers in its HUD
	std::vector<Ref<SceneObject>> hideRoots;            // shown, hidden and destroyed together
	Ref<Camera> viewCamera;

	float GetRotationAngle() const; // degrees
	Vec2 GetViewportDimensionsInScreenSpace() const;
	SceneObject* cameraTform() const; // the root of the camera's rig
	void AttachHUDAndAlign(const Ref<RectTransform>& hud);

	// --- Not called by the game

	Vec2 TransformInput(Vec2 delta) const;
	void AttachGame(const Ref<AttachedGame>& game); // raises ViewportChanges
	void freeControllers();
};

void Init(int playersWanted); // three players get four viewports
void Finished();              // call once the cameras exist: assigns their screen rectangles

PlayerViewport* GetView(int id); // null if out of range
PlayerViewport* GetView(const PlayerBase& player);
int PlayerCount();

bool TryAttachPlayer(int viewID, std::string_view userName);

// --- Not called by the game

void CleanUp();
int ViewportCount();

bool IsPlayerOK(std::string_view userName); // not attached to any viewport yet
// The player and the game of the viewport that the object's layer belongs to; null if there is none.
PlayerBase* GetLayerPlayer(const SceneObject& object);
Ref<AttachedGame> GetLayerGame(const SceneObject& object);
void ShowHideViewportStuff(bool show);

Listeners<>& ViewportChanges();
} // namespace ViewportManager
