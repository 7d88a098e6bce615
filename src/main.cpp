#include "engine/frame/App.h"

int main() {
	AppSettings settings;
	settings.scene = "First";
	App(std::move(settings)).Run();
}
