// How each field type is parsed, copied and scanned for references. Include it through Describe.h, from .cpp files
// only.
#pragma once

#include "engine/base/Curve.h"
#include "engine/base/Math.h"
#include "engine/objects/BoundCall.h"
#include "engine/objects/EnumNames.h"
#include "engine/objects/SceneObject.h"

#include <array>
#include <cmath>
#include <limits>
#include <optional>
#include <typeindex>

// Resolves the references that authored files contain.
struct FieldReader {
	virtual ~FieldReader() = default;
	virtual Ref<Object> Asset(std::type_index kind, std::string_view path) = 0;
	virtual Ref<SceneObject> Template(std::string_view path) = 0;
	// Calls `fits` on the objects of that name, nearest first, and returns its first non-null result.
	virtual Object* Named(std::string_view name, Object* (*fits)(Object&)) = 0;
};

// Visits every reference that a field holds, and may replace it.
struct RefVisitor {
	virtual ~RefVisitor() = default;
	virtual void See(AnyRef& reference) = 0;
};

struct FieldKind {
	std::string_view expected; // describes the valid syntax in parse errors
	bool (*read)(void* field, std::string_view text, FieldReader& reader);
	void (*copy)(void* to, const void* from);
	void (*visit)(void* field, RefVisitor& visitor) = nullptr; // null if the type holds no references
	bool (*take)(void* field, Object& object) = nullptr;       // assigns the object, or appends it to a list
	void* (*append)(void* field) = nullptr;                    // adds an element to a list of records
	const Class& (*record)() = nullptr;
	bool isEvent = false;
};

bool ReadNumber(std::string_view text, double& value);
bool ReadNumbers(std::string_view text, float* values, int least, int most); // "1,2,3": least..most numbers
bool ReadColor(std::string_view text, Color& color);                         // "0.2,0.5,1" with or without an alpha
bool ReadBool(std::string_view text, bool& value);
bool ReadCurve(std::string_view text, Curve& curve);
std::string_view NextItem(std::string_view& list, char separator); // removes and returns the first item

// The object itself if it is a T, else its component of type T, else null.
template<class T> Object* FitObject(Object& object) {
	if (T* same = dynamic_cast<T*>(&object)) return same;
	if constexpr (!std::is_base_of_v<SceneObject, T>)
		if (auto* carrier = dynamic_cast<SceneObject*>(&object)) return carrier->Find<T>();
	return nullptr;
}

template<class F> struct FieldOf; // specialized for each supported type

template<class F> void CopyField(void* to, const void* from) { *static_cast<F*>(to) = *static_cast<const F*>(from); }

template<class F>
	requires std::is_arithmetic_v<F>
struct FieldOf<F> {
	static bool Read(F& field, std::string_view text, FieldReader&) {
		if constexpr (std::is_same_v<F, bool>) return ReadBool(text, field);
		double value = 0;
		if (!ReadNumber(text, value)) return false;
		if constexpr (std::is_integral_v<F>) {
			using Range = std::numeric_limits<F>;
			if (value < double(Range::min()) || value > double(Range::max()) || value != std::trunc(value))
				return false;
		}
		field = F(value);
		return true;
	}
	static constexpr FieldKind KIND{std::is_same_v<F, bool> ? "yes or no"
									: std::is_integral_v<F> ? "a whole number"
															: "a number"};
};

template<> struct FieldOf<std::string> {
	static bool Read(std::string& field, std::string_view text, FieldReader&) {
		field = text;
		return true;
	}
	static constexpr FieldKind KIND{"a text"};
};

template<class F>
	requires std::is_enum_v<F>
struct FieldOf<F> {
	static bool Read(F& field, std::string_view text, FieldReader&) { return ReadEnum(text, field); }
	static constexpr FieldKind KIND{"one of the type's names, or several joined by +"};
};

template<class F, int LEAST, int MOST = LEAST> struct TupleField {
	static bool Read(F& field, std::string_view text, FieldReader&) {
		static_assert(sizeof(F) == MOST * sizeof(float));
		return ReadNumbers(text, reinterpret_cast<float*>(&field), LEAST, MOST);
	}
	static constexpr FieldKind KIND{LEAST == 2 ? "x,y" : LEAST == 3 ? "x,y,z" : "four numbers"};
};
template<> struct FieldOf<Vec2> : TupleField<Vec2, 2> {};
template<> struct FieldOf<Vec3> : TupleField<Vec3, 3> {};
template<> struct FieldOf<Vec4> : TupleField<Vec4, 1, 4> {};
template<> struct FieldOf<Rect> : TupleField<Rect, 4> {};

template<> struct FieldOf<Int2> {
	static bool Read(Int2& field, std::string_view text, FieldReader& reader) {
		return FieldOf<int>::Read(field.x, NextItem(text, ','), reader) && FieldOf<int>::Read(field.y, text, reader);
	}
	static constexpr FieldKind KIND{"x,y in whole numbers"};
};
template<> struct FieldOf<Color> {
	static bool Read(Color& field, std::string_view text, FieldReader&) { return ReadColor(text, field); }
	static constexpr FieldKind KIND{"red,green,blue[,alpha] of 0..1"};
};
template<> struct FieldOf<Color32> {
	static bool Read(Color32& field, std::string_view text, FieldReader& reader) {
		for (uint8_t* channel : {&field.r, &field.g, &field.b})
			if (!FieldOf<uint8_t>::Read(*channel, NextItem(text, ','), reader)) return false;
		field.a = 255;
		return text.empty() || FieldOf<uint8_t>::Read(field.a, text, reader);
	}
	static constexpr FieldKind KIND{"red,green,blue[,alpha] in whole numbers of 0..255"};
};
template<> struct FieldOf<Quat> {
	static bool Read(Quat& field, std::string_view text, FieldReader&) {
		Vec3 degrees;
		if (!ReadNumbers(text, &degrees.x, 3, 3)) return false;
		field = Euler(degrees);
		return true;
	}
	static constexpr FieldKind KIND{"three angles in degrees"};
};
template<> struct FieldOf<Curve> {
	static bool Read(Curve& field, std::string_view text, FieldReader&) { return ReadCurve(text, field); }
	static constexpr FieldKind KIND{"time,value[,in,out];…"};
};

template<class T> struct FieldOf<Ref<T>> {
	static constexpr bool IN_SCENE = std::is_base_of_v<Component, T> || std::is_base_of_v<SceneObject, T>;

	static bool Read(Ref<T>& field, std::string_view text, FieldReader& reader) {
		field = nullptr;
		if (text == "none" || text.empty()) return true;
		if constexpr (!IN_SCENE) {
			field = static_cast<T*>(reader.Asset(typeid(T), text).Target());
		} else if (text.find('/') == text.npos) {
			field = static_cast<T*>(reader.Named(text, &FitObject<T>));
		} else if (const Ref<SceneObject> found = reader.Template(text); found.Target()) {
			field = static_cast<T*>(FitObject<T>(*found));
		}
		return field.Target();
	}
	static void Visit(Ref<T>& field, RefVisitor& visitor) { visitor.See(field); }
	static bool Take(Ref<T>& field, Object& object) {
		T* fitting = static_cast<T*>(FitObject<T>(object));
		if (fitting) field = fitting;
		return fitting;
	}
	static constexpr FieldKind KIND{IN_SCENE ? "the name of an object, or the path of a template, that has this"
											 : "the path of an asset"};
};

template<> struct FieldOf<BoundCalls> {
	static bool Read(BoundCalls&, std::string_view, FieldReader&) { return false; }
	static void Visit(BoundCalls& field, RefVisitor& visitor) {
		for (BoundCall& call : field.calls) visitor.See(call.target);
	}
	static constexpr FieldKind KIND{.expected = "!handler instead", .isEvent = true};
};

template<class F> struct FieldOf<std::optional<F>> {
	static bool Read(std::optional<F>& field, std::string_view text, FieldReader& reader) {
		field.reset();
		return text == "none" || FieldOf<F>::Read(field.emplace(), text, reader);
	}
	static constexpr FieldKind KIND{FieldOf<F>::KIND.expected};
};

template<class T>
concept IsRecord = requires(const T* record) { ClassOfRecord(record); };

// Lists are written a;b;c. References may also be appended one by one; each record has its own line.
template<class F> struct FieldOf<std::vector<F>> {
	static bool Read(std::vector<F>& field, std::string_view text, FieldReader& reader) {
		if constexpr (IsRecord<F>)
			return false;
		else {
			field.clear();
			while (!text.empty())
				if (!FieldOf<F>::Read(field.emplace_back(), NextItem(text, ';'), reader)) return false;
			return true;
		}
	}
	static void Visit(std::vector<F>& field, RefVisitor& visitor) {
		if constexpr (IsRecord<F>) {
			for (F& record : field)
				for (const Field& part : ClassOfRecord(&record).fields)
					if (part.kind->visit) part.kind->visit(reinterpret_cast<char*>(&record) + part.offset, visitor);
		} else if constexpr (requires(F& item) { FieldOf<F>::Visit(item, visitor); }) {
			for (F& item : field) FieldOf<F>::Visit(item, visitor);
		}
	}
	static bool Take(std::vector<F>& field, Object& object)
		requires requires(F& item) { FieldOf<F>::Take(item, object); }
	{
		F item;
		if (!FieldOf<F>::Take(item, object)) return false;
		field.push_back(item);
		return true;
	}
	static void* Append(std::vector<F>& field)
		requires IsRecord<F>
	{
		return &field.emplace_back();
	}
	static constexpr std::string_view Expected() {
		if constexpr (IsRecord<F>)
			return "lines of its own, with a dot before the list's name";
		else
			return FieldOf<F>::KIND.expected;
	}
	static constexpr FieldKind KIND{Expected()};
};

template<class F, size_t N> struct FieldOf<std::array<F, N>> {
	static bool Read(std::array<F, N>& field, std::string_view text, FieldReader& reader) {
		for (F& item : field) {
			if (text.empty()) return true;
			if (!FieldOf<F>::Read(item, NextItem(text, ';'), reader)) return false;
		}
		return text.empty();
	}
	static void Visit(std::array<F, N>& field, RefVisitor& visitor) {
		if constexpr (requires(F& item) { FieldOf<F>::Visit(item, visitor); })
			for (F& item : field) FieldOf<F>::Visit(item, visitor);
	}
	static constexpr FieldKind KIND{FieldOf<F>::KIND.expected};
};

template<class F> const FieldKind& KindOf() {
	using Of = FieldOf<F>;
	static const FieldKind result = [] {
		FieldKind kind = Of::KIND;
		kind.read = [](void* field, std::string_view text, FieldReader& reader) {
			return Of::Read(*static_cast<F*>(field), text, reader);
		};
		kind.copy = &CopyField<F>;
		if constexpr (requires(F& field, RefVisitor& visitor) { Of::Visit(field, visitor); })
			kind.visit = [](void* field, RefVisitor& visitor) { Of::Visit(*static_cast<F*>(field), visitor); };
		if constexpr (requires(F& field, Object& object) { Of::Take(field, object); })
			kind.take = [](void* field, Object& object) { return Of::Take(*static_cast<F*>(field), object); };
		if constexpr (requires(F& field) { Of::Append(field); }) {
			kind.append = [](void* field) { return Of::Append(*static_cast<F*>(field)); };
			kind.record = []() -> const Class& { return ClassOfRecord(static_cast<typename F::value_type*>(nullptr)); };
		}
		return kind;
	}();
	return result;
}

template<class T> alignas(T) inline char layoutProbe[sizeof(T)]; // never constructed: only for member offsets

template<class T, class F> Field MakeField(std::string_view name, F T::* member) {
	// The offset is relative to the Object base, since a class may have other bases.
	const T* object = reinterpret_cast<const T*>(layoutProbe<T>);
	const char* start = layoutProbe<T>;
	if constexpr (std::is_base_of_v<Object, T>)
		start = reinterpret_cast<const char*>(static_cast<const Object*>(object));
	return {name, &KindOf<F>(), size_t(reinterpret_cast<const char*>(&(object->*member)) - start)};
}

// Visits all references in the described fields of `object`.
void VisitReferences(Object& object, const Class& type, RefVisitor& visitor);

inline void* FieldIn(Object& object, const Field& field) { return reinterpret_cast<char*>(&object) + field.offset; }

template<class V> V ArgumentAs(const Argument& argument) {
	if constexpr (std::is_integral_v<V>)
		return V(argument.number);
	else if constexpr (std::is_floating_point_v<V>)
		return V(argument.fraction);
	else
		return V(argument.text);
}
template<class T, class R, class... A>
void CallHandler(R (T::*method)(A...), Component& target, const Argument& argument) {
	(dynamic_cast<T&>(target).*method)(ArgumentAs<std::decay_t<A>>(argument)...);
}
template<class R, class... A> void CallHandler(R (*function)(A...), Component&, const Argument& argument) {
	function(ArgumentAs<std::decay_t<A>>(argument)...);
}

template<class... A> constexpr bool HAS_NUMBER = (std::is_arithmetic_v<std::decay_t<A>> || ...);
template<class T, class R, class... A> constexpr bool TakesNumber(R (T::*)(A...)) { return HAS_NUMBER<A...>; }
template<class R, class... A> constexpr bool TakesNumber(R (*)(A...)) { return HAS_NUMBER<A...>; }

template<auto HANDLER> Handler MakeHandler(std::string_view name) {
	return {name, [](Component& target, const Argument& argument) { CallHandler(HANDLER, target, argument); },
			TakesNumber(HANDLER)};
}
