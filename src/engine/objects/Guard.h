#pragma once

#include "engine/base/Log.h"
#include "engine/objects/Component.h"

#include <exception>

// Every call from the engine into a component goes through here. An exception aborts this one call and is logged with
// the component's name; the frame continues.
template<class Call> void Guarded(const Component& component, Call&& call) {
	try {
		call();
	} catch (const std::exception& error) {
		Log::Error(error.what(), component.Describe());
	}
}

// The same for calls that belong to no component.
template<class Call> void Guarded(std::string_view about, Call&& call) {
	try {
		call();
	} catch (const std::exception& error) {
		Log::Error(error.what(), about);
	}
}
