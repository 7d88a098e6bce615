// Synthesizes the game's audio. Arguments: "sounds FOLDER" or "music FOLDER".
#include "Effects.h"
#include "Music.h"

#include <string_view>

int main(int argumentCount, char** arguments) {
	if (argumentCount != 3) return 2;
	const std::string_view what = arguments[1];
	if (what == "sounds") MakeEffects(arguments[2]);
	else if (what == "music") MakeMusic(arguments[2]);
	else return 2;
}
