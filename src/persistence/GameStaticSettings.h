#pragma once

#include "core/runtime/EngBehavior.h"
#include "persistence/GameRuntimeSetup.h"

#include <vector>

class Font;

// The settings of one game, authored on an object that bears the game's name.
class GameStaticSettings : public EngBehavior {
	COMPONENT(GameStaticSettings, EngBehavior)

public:
	// The first settings below `root` whose object has that name, active or not. Null if there are none.
	static GameStaticSettings* Find(const SceneObject& root, std::string_view name);
	static GameStaticSettings* FindIgnoringCase(const SceneObject& root, std::string_view name);

	// Makes this the running game, and loads what was saved for it.
	void Setup();

private:
	void setGameFontSizes() const;

	GameRuntimeSetup::FirstGameLoadLevelMode firstLevelLoadMode = GameRuntimeSetup::FirstGameLoadLevelMode::Load;
	int maxPlayersLocal = 4, maxPlayersTotal = 8;
	bool arcadeGameIgnorePlayers = true;
	int initialLZFCompressionBufferSizeInBytes = 300;
	Ref<Font> gameFont;
	// Heights of the size classes of labels in pixels. Missing ones stay as they are.
	std::vector<int> gameFontSizes{20, 32, 40, 70}, gameFontSizes_Tablets{20, 32, 40, 70},
		gameFontSizes_TinyScreen{20, 32, 40, 70};
};
