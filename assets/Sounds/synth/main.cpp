// Makes every sound and tune of the game anew.
#include "Effects.h"
#include "Music.h"

int main(int argumentCount, char** arguments) {
	if (argumentCount != 3) return 2;
	MakeEffects(arguments[1]);
	MakeMusic(arguments[2]);
}
