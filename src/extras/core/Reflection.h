// Members of components by their names, and plain values as bytes. Nothing in the game asks for these at present: files
// reach fields through engine/objects, and modes are bound by the registry in game/modes/Logic.h.
#pragma once

#include "engine/objects/Describe.h"

#include <cstring>
#include <span>

// A described field. One that doesn't exist, or is of another type, is an error.
template<class F> F& Member(Component& object, std::string_view memberName) {
	const Field* field = object.GetClass().FindField(memberName);
	if (!field || field->kind != &KindOf<F>()) throw std::invalid_argument("memberName");
	return *static_cast<F*>(FieldIn(object, *field));
}
// Answers what was there before.
template<class F> F SetMemberValue(Component& object, std::string_view memberName, F newValue) {
	return std::exchange(Member<F>(object, memberName), std::move(newValue));
}

template<class T>
concept PlainValue = std::is_trivially_copyable_v<T> && !std::is_pointer_v<T>;

// Each value behind its length in four bytes.
template<PlainValue... Values> std::vector<uint8_t> ToByteArray(const Values&... values) {
	std::vector<uint8_t> bytes;
	const auto append = [&](const auto& value) {
		const auto* start = reinterpret_cast<const uint8_t*>(&value);
		bytes.insert(bytes.end(), start, start + sizeof value);
	};
	((append(int32_t(sizeof values)), append(values)), ...);
	return bytes;
}
// False, with the values up to there, when the bytes are of something else.
template<PlainValue... Values> bool FromByteArray(std::span<const uint8_t> bytes, Values&... values) {
	const auto take = [&](auto& value) {
		if (bytes.size() < sizeof value) return false;
		std::memcpy(&value, bytes.data(), sizeof value);
		bytes = bytes.subspan(sizeof value);
		return true;
	};
	int32_t length = 0;
	return ((take(length) && length == int32_t(sizeof values) && take(values)) && ...) && bytes.empty();
}
