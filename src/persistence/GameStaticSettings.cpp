#include "persistence/GameStaticSettings.h"

#include "core/containers/Strings.h"
#include "core/runtime/DeviceInfo.h"
#include "engine/canvas/Font.h"
#include "engine/canvas/Text.h"
#include "engine/frame/App.h"
#include "engine/objects/Describe.h"
#include "persistence/ConfigPersistent.h"
#include "persistence/FileIO.h"
#include "persistence/FontSizes.h"
#include "persistence/LZFHelpers.h"

DESCRIBE(GameStaticSettings,
		 (firstLevelLoadMode, maxPlayersLocal, maxPlayersTotal, arcadeGameIgnorePlayers,
		  initialLZFCompressionBufferSizeInBytes, gameFont, gameFontSizes, gameFontSizes_Tablets,
		  gameFontSizes_TinyScreen),
		 ())

GameStaticSettings* GameStaticSettings::Find(const SceneObject& root, std::string_view name) {
	for (GameStaticSettings* game : root.AllBelow<GameStaticSettings>())
		if (game->Owner().name == name) return game;
	return nullptr;
}

GameStaticSettings* GameStaticSettings::FindIgnoringCase(const SceneObject& root, std::string_view name) {
	for (GameStaticSettings* game : root.AllBelow<GameStaticSettings>())
		if (IsSameIgnoringCase(game->Owner().name, name)) return game;
	return nullptr;
}

void GameStaticSettings::Setup() {
	GameRuntimeSetup::Get() = {.isInitialized = true,
							   .currentGameName = Owner().name,
							   .firstLevelLoadMode = firstLevelLoadMode,
							   .maxPlayersLocal = maxPlayersLocal,
							   .maxPlayersTotal = maxPlayersTotal,
							   .arcadeGameIgnorePlayers = arcadeGameIgnorePlayers};
	Text::overrideDefaultFont() = gameFont;
	setGameFontSizes();
	LZFHelpers::SetInitialCompressBufferSizeInBytes(initialLZFCompressionBufferSizeInBytes);
	if (!App::Settings().data.empty()) FileIO::SetDataFolder(App::Settings().data);
	ConfigPersistent::LoadGameConfig();
}

void GameStaticSettings::setGameFontSizes() const {
	const std::vector<int>& sizes = DeviceInfo::IsSuperTinyScreen()    ? gameFontSizes_TinyScreen
									: DeviceInfo::IsHugeTabletScreen() ? gameFontSizes_Tablets
																	   : gameFontSizes;
	for (size_t i = 0; i < sizes.size() && i < 4; i++) FontSizes::SetPixelSize(FontSizeCode(i + 1), sizes[i]);
}
