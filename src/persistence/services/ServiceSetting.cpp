#include "persistence/services/ServiceSetting.h"

#include "engine/resources/Resources.h"

#include <sstream>

std::string ServiceSetting(std::string_view wanted) {
	std::istringstream lines(LoadText("Pellucor/Services").value_or(""));
	std::string name, value;
	while (lines >> name >> value)
		if (name == wanted) return value;
	return {};
}
