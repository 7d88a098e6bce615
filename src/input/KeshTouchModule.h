#pragma once

// Turns touches into pointer events. Each of three systems may close the input for a while.
class KeshTouchModule {
public:
	static void SetGameInputActive(bool) {}
	static void SetFaderInputEnabled(bool) {}
	static void SetAdInputEnabled(bool) {}
};
