// The phases of a frame, in order. A KeshBehavior takes part in those whose interfaces it implements. Within a phase
// the most recently enabled receiver is called first; in the threaded phases, last.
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
	virtual void T_Update() = 0; // on a worker while the main thread waits; must not touch engine objects
};
struct IKeshUpdate_LateSingle {
	virtual void OnLateUpdate() = 0; // overlays, and objects that follow others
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
