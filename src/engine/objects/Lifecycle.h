// The engine's own book of what lives, wakes, starts, runs and goes. Only the frame loop and scene loading use it.
#pragma once

#include "engine/objects/SceneObject.h"

struct Lifecycle {
	static Lifecycle& Get();
	~Lifecycle(); // the last of all that ends with the App: whatever still refers to each other lets go

	void RunStarts(); // in the order of waking, with those that wake meanwhile
	void RunFrames(); // what has not started is left out
	void RunLateFrames();
	void EndLeaving();                    // destroys what was marked, then frees the memory
	void EnterScene(SceneObject& object); // wakes what was built asleep
	void EndScene(int scene);             // what is in it goes at once; 0 = all scenes but the persistent one
	void EndAll();

	void SweepGone(); // frees destroyed objects that only refer to each other

	// Runs a callback; an error ends only this one call and is logged with the component's name.
	static void Guard(Component& component, void (Component::*callback)());

	std::vector<Ref<SceneObject>> roots; // of all scenes, in the order of coming
	int activeScene = 1;                 // new root objects join this one
	int loadingScene = 0;                // while a scene loads, its objects join that one

	// Used by the objects themselves.
	std::vector<Ref<Object>> leaving, gone; // `gone` holds the destroyed ones that somebody still refers to
	std::vector<Ref<Component>> starts;
	std::vector<Component*> frames, lateFrames; // with holes while they run

private:
	void Run(std::vector<Component*>& list, int Component::*slot, void (Component::*callback)());
};

constexpr int PERSISTENT_SCENE = -1;
