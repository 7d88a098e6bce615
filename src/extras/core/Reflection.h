// Fields and functions by name. The game doesn't use these: authored files reach fields through engine/objects, and
// modes are bound by the registry in game/modes/Logic.h.
#pragma once

#include "engine/objects/Describe.h"

#include <functional>
#include <map>

// A described field. Throws if there is none of that name and type.
template<class F> const Field& FieldOfType(const Class& type, std::string_view name, const char* argument) {
	const Field* field = type.FindField(name);
	if (!field || field->kind != &KindOf<F>()) throw std::invalid_argument(argument);
	return *field;
}

namespace ExtensionsReflection {
template<class F> F& GetMemberValue(Component& object, std::string_view memberName) {
	return *static_cast<F*>(FieldIn(object, FieldOfType<F>(object.GetClass(), memberName, "memberName")));
}

// Returns the previous value.
template<class F> F SetMemberValue(Component& object, std::string_view memberName, F newValue) {
	return std::exchange(GetMemberValue<F>(object, memberName), std::move(newValue));
}
} // namespace ExtensionsReflection

// Accessors that look a field up once. It is a `Stored` in the component, converted from and to `Value`.
namespace FastField {
template<class Source, class Stored, class Value = Stored> auto GetGetFieldDelegate(std::string_view fieldName) {
	return [field = FieldOfType<Stored>(Source::StaticClass(), fieldName, "fieldName")](Source& source) {
		return static_cast<Value>(*static_cast<const Stored*>(FieldIn(source, field)));
	};
}

template<class Source, class Stored, class Value = Stored> auto GetSetFieldDelegate(std::string_view fieldName) {
	return [field = FieldOfType<Stored>(Source::StaticClass(), fieldName, "fieldName")](Source& source, Value value) {
		*static_cast<Stored*>(FieldIn(source, field)) = static_cast<Stored>(std::move(value));
	};
}
} // namespace FastField

namespace ZELReflection {
// Binds a described handler of `className` to `target`. Empty if there is none, or if the target is of another class.
inline std::function<void(const Argument&)> createNonStaticDelegate(Component& target, std::string_view className,
																	std::string_view funcName) {
	const Class* type = Class::Find(className);
	const Handler* handler = type && target.GetClass().Is(*type) ? type->FindHandler(funcName) : nullptr;
	if (!handler) return {};
	return [self = Ref<Component>(&target), handler](const Argument& argument) { handler->call(*self, argument); };
}

// Define one at namespace scope to make a function known to findStaticMethodByName. The names must be literals.
template<class Signature> struct StaticMethod {
	StaticMethod(std::string_view className, std::string_view funcName, Signature* function) {
		Table()[{className, funcName}] = function;
	}
	static auto& Table() {
		static std::map<std::pair<std::string_view, std::string_view>, Signature*> table;
		return table;
	}
};

// Null if no function with these names and this signature is known.
template<class Signature> Signature* findStaticMethodByName(std::string_view className, std::string_view funcName) {
	const auto& table = StaticMethod<Signature>::Table();
	const auto found = table.find({className, funcName});
	return found == table.end() ? nullptr : found->second;
}
} // namespace ZELReflection
