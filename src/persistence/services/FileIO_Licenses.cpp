#include "persistence/services/FileIO_Licenses.h"

#include "core/containers/Strings.h"
#include "engine/resources/Resources.h"
#include "persistence/FileIO.h"
#include "persistence/GameRuntimeSetup.h"

void FileIO_Licenses::initLicenses() {
	for (const char* name : {"Exo2", "LibLZF"}) {
		const std::string file = STR::Fast(name, ".txt");
		if (FileIO::ExistsPersistent(file)) continue;
		const auto text = LoadText(STR::FastPath(GameRuntimeSetup::currentGameName(), "Licenses", name));
		if (text) FileIO::WritePersistent(file, {reinterpret_cast<const uint8_t*>(text->data()), text->size()});
	}
}
