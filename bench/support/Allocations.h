#pragma once

#include <cstddef>

// The number of heap allocations so far.
size_t Allocations();
