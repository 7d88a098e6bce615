// Reflection for classes that authored files name: their fields and the handlers that files may bind. Loading,
// Instantiate and the sweep for unreachable objects all use this description.
//
//	class ZRotator : public EngBehavior {
//		COMPONENT(ZRotator, EngBehavior)
//		float speed = 90;
//	};
//	DESCRIBE(ZRotator, (speed), ())          // in its .cpp: fields, then handlers
//
// Records, the elements of a list field, are plain structs: put RECORD(EdgeRule, loopMode, color) after the struct.
#pragma once

#include <string_view>
#include <type_traits>
#include <vector>

class Component;
class SceneObject;
struct FieldKind;

// The argument of a bound call. A handler takes an integer, a float, a string or nothing.
struct Argument {
	int number = 0;
	float fraction = 0;
	std::string_view text;
};

struct Handler {
	std::string_view name;
	void (*call)(Component&, const Argument&);
	bool takesNumber;
};

struct Field {
	std::string_view name;
	const FieldKind* kind;
	size_t offset;
};

struct Class {
	std::string_view name;
	const Class* base = nullptr;
	Component* (*create)() = nullptr; // null for abstract classes
	bool hasFrame = false, hasLateFrame = false;
	std::vector<Field> fields; // without inherited ones
	std::vector<Handler> handlers;

	static const Class* Find(std::string_view name);     // null if unknown
	const Field* FindField(std::string_view name) const; // searches base classes too
	const Handler* FindHandler(std::string_view name) const;
	bool Is(const Class& other) const;
	template<class Action> void ForEachField(Action&& action) const {
		if (base) base->ForEachField(action);
		for (const Field& field : fields) action(field);
	}
};

// Registers a described class by name during static initialization. The description is built on first use.
struct ClassEntry {
	ClassEntry(std::string_view name, const Class& (*get)());
};

// Gives the engine access to the private members of described classes.
struct ClassAccess {
	template<class T> static Component* Create() { return new T(); }
	// Whether T or one of its bases overrides OnFrame. An inaccessible OnFrame counts as an override.
	template<class T> static constexpr bool HasFrame() {
		if constexpr (requires { &T::OnFrame; })
			return !std::is_same_v<decltype(&T::OnFrame), void (Component::*)()>;
		else
			return true;
	}
	template<class T> static constexpr bool HasLateFrame() {
		if constexpr (requires { &T::OnLateFrame; })
			return !std::is_same_v<decltype(&T::OnLateFrame), void (Component::*)()>;
		else
			return true;
	}
};

template<class T> Class DescribeClass(std::string_view name) {
	Class result{.name = name, .base = &T::Super::StaticClass()};
	if constexpr (std::is_base_of_v<Component, T>) {
		if constexpr (!std::is_abstract_v<T>) result.create = &ClassAccess::Create<T>;
		result.hasFrame = ClassAccess::HasFrame<T>();
		result.hasLateFrame = ClassAccess::HasLateFrame<T>();
	}
	return result;
}

#define COMPONENT(T, BaseClass)                                                                                        \
public:                                                                                                                \
	using Super = BaseClass;                                                                                           \
	static const Class& StaticClass();                                                                                 \
	const Class& GetClass() const override { return StaticClass(); }                                                   \
                                                                                                                       \
private:                                                                                                               \
	friend struct ClassAccess;

// Calls `macro(T, x)` for each x.
#define EACH_AGAIN() EACH_STEP
#define EACH_STEP(macro, T, x, ...) macro(T, x) __VA_OPT__(EACH_AGAIN EACH_NONE()(macro, T, __VA_ARGS__))
#define EACH_NONE() ()
#define EACH_1(...) EACH_2(EACH_2(EACH_2(EACH_2(__VA_ARGS__))))
#define EACH_2(...) EACH_3(EACH_3(EACH_3(EACH_3(__VA_ARGS__))))
#define EACH_3(...) EACH_4(EACH_4(EACH_4(EACH_4(__VA_ARGS__))))
#define EACH_4(...) __VA_ARGS__
#define EACH(macro, T, ...) __VA_OPT__(EACH_1(EACH_STEP(macro, T, __VA_ARGS__)))
#define LIST(...) __VA_ARGS__

#define DESCRIBE_FIELD(T, field) MakeField<T, decltype(T::field)>(#field, &T::field),
#define DESCRIBE_HANDLER(T, handler) MakeHandler<&T::handler>(#handler),
#define DESCRIBE(T, fieldList, handlerList)                                                                            \
	const Class& T::StaticClass() {                                                                                    \
		static const Class type = [] {                                                                                 \
			Class result = DescribeClass<T>(#T);                                                                       \
			result.fields = {EACH(DESCRIBE_FIELD, T, LIST fieldList)};                                                 \
			result.handlers = {EACH(DESCRIBE_HANDLER, T, LIST handlerList)};                                           \
			return result;                                                                                             \
		}();                                                                                                           \
		return type;                                                                                                   \
	}                                                                                                                  \
	static const ClassEntry entryOf##T(#T, &T::StaticClass);

#define RECORD(T, ...)                                                                                                 \
	inline const Class& ClassOfRecord(const T*) {                                                                      \
		static const Class type{.name = #T, .fields = {EACH(DESCRIBE_FIELD, T, __VA_ARGS__)}};                         \
		return type;                                                                                                   \
	}
