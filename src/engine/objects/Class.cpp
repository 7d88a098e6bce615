#include "engine/objects/Class.h"

#include <unordered_map>

using ClassTable = std::unordered_map<std::string_view, const Class& (*)()>;

static ClassTable& Known() {
	static ClassTable table;
	return table;
}

ClassEntry::ClassEntry(std::string_view name, const Class& (*get)()) { Known().emplace(name, get); }

const Class* Class::Find(std::string_view name) {
	const auto found = Known().find(name);
	return found == Known().end() ? nullptr : &found->second();
}

const Field* Class::FindField(std::string_view name) const {
	for (const Class* type = this; type; type = type->base)
		for (const Field& field : type->fields)
			if (field.name == name) return &field;
	return nullptr;
}

const Handler* Class::FindHandler(std::string_view name) const {
	for (const Class* type = this; type; type = type->base)
		for (const Handler& handler : type->handlers)
			if (handler.name == name) return &handler;
	return nullptr;
}

bool Class::Is(const Class& other) const {
	const Class* type = this;
	while (type && type != &other) type = type->base;
	return type;
}
