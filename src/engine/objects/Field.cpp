#include "engine/objects/Field.h"

#include <algorithm>
#include <sstream>

std::string_view NextItem(std::string_view& list, char separator) {
	const size_t cut = list.find(separator);
	const std::string_view item = list.substr(0, cut);
	list.remove_prefix(cut == list.npos ? list.size() : cut + 1);
	return item;
}

bool ReadNumber(std::string_view text, double& value) {
	std::istringstream stream{std::string(text)}; // libc++ 19 has no from_chars for floating point
	return stream >> std::noskipws >> value && stream.eof();
}

bool ReadNumbers(std::string_view text, float* values, int least, int most) {
	int count = 0;
	while (!text.empty()) {
		double value;
		if (count == most || !ReadNumber(NextItem(text, ','), value)) return false;
		values[count++] = float(value);
	}
	return count >= least;
}

bool ReadColor(std::string_view text, Color& color) {
	float channels[4] = {0, 0, 0, 1};
	if (!ReadNumbers(text, channels, 3, 4)) return false;
	if (std::ranges::any_of(channels, [](float channel) { return channel < 0 || channel > 1; })) return false;
	color = {channels[0], channels[1], channels[2], channels[3]};
	return true;
}

bool ReadBool(std::string_view text, bool& value) {
	value = text == "yes" || text == "true" || text == "1";
	return value || text == "no" || text == "false" || text == "0";
}

bool ReadCurve(std::string_view text, Curve& curve) {
	std::vector<Curve::Key> keys;
	while (!text.empty()) {
		float v[4] = {};
		if (!ReadNumbers(NextItem(text, ';'), v, 2, 4)) return false;
		keys.push_back({v[0], v[1], v[2], v[3]});
	}
	curve = Curve(std::move(keys));
	return true;
}

void VisitReferences(Object& object, const Class& type, RefVisitor& visitor) {
	type.ForEachField([&](const Field& field) {
		if (field.kind->visit) field.kind->visit(FieldIn(object, field), visitor);
	});
}
