#pragma once

// Libraries tell the error stream at length what a machine lacks, where the game only tries whether it is there. As
// long as this lives they aren't heard; the game's own line says what it does instead.
class QuietLibraries {
public:
	QuietLibraries();
	~QuietLibraries();
	QuietLibraries(const QuietLibraries&) = delete;
	QuietLibraries& operator=(const QuietLibraries&) = delete;

private:
	int errorStream_;
};
