// The steps of a frame, in their order. A KeshBehavior takes part in those whose interfaces it implements; within a
// step the one that was enabled last is called first; in the threaded ones, last.
#pragma once

struct IKeshUpdate_FirstSingle {
	virtual void OnFirstUpdate() = 0; // the tunnel moves and grows
};
struct IKeshUpdate_PreSingle {
	virtual void OnPreUpdate() = 0;
};
struct IKeshUpdate_UpdateSingle {
	virtual void OnUpdate() = 0; // controls and animations
};
struct IKeshUpdate_UpdateThreaded {
	virtual void T_Update() = 0; // on another thread, while this one waits; touches no engine objects
};
struct IKeshUpdate_LateSingle {
	virtual void OnLateUpdate() = 0; // what covers the screen, and what follows others
};
struct IKeshUpdate_LateThreaded {
	virtual void T_LateUpdate() = 0; // likewise
};
struct IKeshUpdate_LastSingle {
	virtual void OnLastUpdate() = 0; // the game itself
};
struct IKeshUpdate_EndSingle {
	virtual void OnEndUpdate() = 0;
};
