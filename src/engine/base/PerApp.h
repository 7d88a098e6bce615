// Static state that ends with the App: the game is full of static managers, and each test needs a fresh game.
#pragma once

void RememberPerApp(void (*drop)());
void DropPerApp();     // the last made goes first; called by the App's end
bool DroppingPerApp(); // while that runs, nothing need be given back to its pool any more

// The one T of the running App, made at first use.
template<class T> T& PerApp() {
	static T* only = nullptr;
	if (!only) {
		only = new T();
		RememberPerApp([] {
			T* old = only;
			only = nullptr;
			delete old;
		});
	}
	return *only;
}
