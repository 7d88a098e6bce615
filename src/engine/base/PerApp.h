// Static state that lives only as long as the App: the game has many static managers, and each test needs fresh ones.
#pragma once

void RememberPerApp(void (*drop)());
void DropPerApp();     // destroys in reverse order of creation; called by ~App
bool DroppingPerApp(); // true during DropPerApp, when returning objects to their pools can be skipped

// The running App's single T, created on first use.
template<class T> T& PerApp() {
	static T* instance = nullptr;
	if (!instance) {
		instance = new T();
		RememberPerApp([] {
			T* old = instance;
			instance = nullptr;
			delete old;
		});
	}
	return *instance;
}
