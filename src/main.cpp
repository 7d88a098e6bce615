#include "engine/frame/App.h"

#include <random>

int main() {
	AppSettings settings;
	settings.scene = "First";
	settings.seed = std::random_device()(); // no two evenings alike
	App(std::move(settings)).Run();
}
