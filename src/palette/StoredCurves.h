#pragma once

#include "engine/base/Curve.h"
#include "engine/base/Log.h"
#include "engine/objects/Field.h"
#include "engine/resources/Resources.h"

#include <string>
#include <vector>

// Loads a store's curves, in the order of its described fields. Missing curves are empty and evaluate to 0.
template<class Store> std::vector<Curve> StoredCurves(std::string_view folder = "Pellucor/") {
	const Class& described = Store::StaticClass();
	const std::string path = std::string(folder) + std::string(described.name);
	const Ref<Store> store = Load<Store>(path);
	if (store == nullptr) Log::Error("Curve store not found", path);
	std::vector<Curve> curves;
	for (const Field& field : described.fields)
		curves.push_back(store != nullptr ? *static_cast<const Curve*>(FieldIn(*store, field)) : Curve());
	return curves;
}
