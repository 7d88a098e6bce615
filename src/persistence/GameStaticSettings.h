#pragma once

#include "core/runtime/EngBehavior.h"
#include "persistence/GameRuntimeSetup.h"

#include <vector>

class Font;

// The authored settings of one game. The object's name is the game's name.
class GameStaticSettings : public EngBehavior {
	COMPONENT(GameStaticSettings, EngBehavior)

public:
	// The first settings below `root` whose object has that name, active or not. Null if there are none.
	static GameStaticSettings* Find(const SceneObject& root, std::string_view name);
	static GameStaticSettings* FindIgnoringCase(const SceneObject& root, std::string_view name);

	// Makes this the running game and loads its saved configuration.
	void Setup();

private:
	void setGameFontSizes() const;

	GameRuntimeSetup::FirstGameLoadLevelMode firstLevelLoadMode = GameRuntimeSetup::FirstGameLoadLevelMode::Load;
	int maxPlayersLocal = 4, maxPlayersTotal = 8;
	bool arcadeGameIgnorePlayers = true;
	int initialLZFCompressionBufferSizeInBytes = 300;
	Ref<Font> gameFont;
	// Font size in pixels per size class. A short list leaves the remaining classes unchanged.
	std::vector<int> gameFontSizes{20, 32, 40, 70};
	std::vector<int> gameFontSizes_Tablets{20, 32, 40, 70};
	std::vector<int> gameFontSizes_TinyScreen{20, 32, 40, 70};
};
