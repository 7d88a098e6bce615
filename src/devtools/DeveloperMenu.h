// A menu for choosing which game of the framework to start.
#pragma once

#include "core/containers/OrderedMap.h"
#include "core/runtime/KeshBehavior.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/LayoutGroup.h"
#include "engine/frame/Schedule.h"

// Fades in from black. When a game is chosen it fades out, removes its buttons and hands the game to the loader.
class MainMenuPanel : public KeshBehavior, public IKeshUpdate_UpdateSingle {
	COMPONENT(MainMenuPanel, KeshBehavior)

public:
	// A bit set of genres.
	enum GameTypeCode : int {
		SpaceFlight = 1,
		CharacterControl = 2,
		Driving = 4,
		Simulation = 8,
		PreRendered = 16,
		SideScroller = 32,
		ActionFight = 64,
		SplineTrack = 128,
		Unique = 256
	};
	static constexpr int GAME_TYPES = 9;

	static const Ref<MainMenuPanel>& instance(); // null until one has started
	// For the buttons. During the fade-out, a later choice replaces an earlier one.
	static void OnLoadGame(std::string gameName);
	static void loadGameNow(std::string_view gameName);

	void DoFadeIn();
	void DoFadeOut(); // and then starts the chosen game

	// Adds the color mark of one genre, given by its bit index, to a button.
	Image& createMaskAt(int enumIndex, SceneObject& parent) const;
	static RectTransform& createHorizontalGroup(SceneObject& parent); // a row for buttons

	Ref<GridLayoutGroup> rootButtons;
	Ref<SceneObject> templateTypeColor;
	Ref<Image> fadeCover; // optional: makes the fades visible
	int buttonEdgeSize = 10;
	Ref<Material> customUIMaterial; // not read
	std::array<Color32, GAME_TYPES> typeColors{{{255, 234, 255, 255},
												{255, 72, 4, 255},
												{199, 255, 0, 255},
												{0, 255, 23, 255},
												{255, 195, 0, 255},
												{0, 107, 255, 255},
												{234, 0, 255, 255},
												{169, 130, 27, 255},
												{255, 255, 255, 255}}};

	OrderedMap<std::string, GameTypeCode> gameTypeCodes; // by the name of a game's button, which is the game's name
	std::vector<Ref<Image>> images;                      // all below the buttons
	float currentFade = 1;                               // 1 = covered, 0 = clear

private:
	void OnStart() override;
	void OnUpdate() override;
	void MarkButtons();
	void SetFade(float fade);
	Routine FadeIn();
	Routine FadeOutAndStart();

	Handle fade_;
};

// On a button of that menu, which is named after its game: the game's genres.
class GameTypeTag : public Component {
	COMPONENT(GameTypeTag, Component)

public:
	MainMenuPanel::GameTypeCode types{};
};
