#pragma once

#include <stdexcept>

// The program can't start. The message is one line for the user: what is wrong and what to try.
struct StartupError : std::runtime_error {
	using std::runtime_error::runtime_error;
};
