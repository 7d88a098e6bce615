/*
 * Finds files under the assets folder and caches what is made from them, per app. Readers register
 * by type and extension in one table for the whole process, and LoadAsset goes through it in
 * order, while LoadTemplate builds templates from object files. Assets can be released when
 * nothing else refers to them, but templates stay until EndTemplates.
 */
#include "engine/resources/Resources.h"

#include "engine/base/PerApp.h"
#include "engine/objects/Lifecycle.h"
#include "engine/platform/AssetFolder.h"
#include "engine/resources/Builder.h"

#include <algorithm>
#include <fstream>
#include <sstream>
#include <unordered_map>

namespace {
struct KnownKind {
	std::type_index type;
	std::string_view extension;
	AssetKind::Reader reader;
};
} // namespace

// A local static, so that it exists when the first static AssetKind registers itself, in whatever
// order the source files are initialised.
static std::vector<KnownKind>& Kinds() {
	static std::vector<KnownKind> kinds;
	return kinds;
}

AssetKind::AssetKind(std::type_index type, std::string_view extension, Reader reader) {
	Kinds().push_back({type, extension, reader});
}

namespace {
struct AssetCache {
	std::string root = FindAssetFolder();
	std::unordered_map<std::string, Ref<SceneObject>> templates;
	std::unordered_map<std::string, Ref<Object>> assets; // by file name
};
} // namespace

namespace Resources {
void SetRoot(std::string folder) { PerApp<AssetCache>().root = std::move(folder); }
const std::string& Root() { return PerApp<AssetCache>().root; }

std::string FileOf(std::string_view path, std::string_view extension) {
	return PerApp<AssetCache>().root + "/" + std::string(path) + "." + std::string(extension);
}

std::optional<std::string> ReadFile(const std::string& file) {
	std::ifstream stream(file, std::ios::binary);
	if (!stream) return {};
	std::ostringstream text; // a read error gives a truncated text, not an exception
	text << stream.rdbuf();
	return std::move(text).str();
}

Ref<SceneObject> LoadTemplate(std::string_view path) {
	const auto [entry, isNew] = PerApp<AssetCache>().templates.try_emplace(std::string(path));
	// A reference, unlike the iterator, survives a rehash, which can happen if BuildObjects loads
	// further templates.
	Ref<SceneObject>& made = entry->second;
	if (!isNew) return made; // null while it is being built, if it refers to itself
	const std::vector<Ref<SceneObject>> built = BuildObjects(path);
	if (!built.empty()) made = built.front();
	return made;
}

void EndTemplates() {
	auto& templates = PerApp<AssetCache>().templates;
	for (const auto& [path, made] : templates)
		if (Alive(made)) DestroyNow(*made);
	templates.clear();
}

Ref<Object> LoadAsset(std::type_index type, std::string_view path) {
	auto& assets = PerApp<AssetCache>().assets;
	for (const KnownKind& kind : Kinds()) {
		if (kind.type != type) continue;
		const std::string file = FileOf(path, kind.extension);
		if (const auto found = assets.find(file); found != assets.end()) return found->second;
		// A missing file isn't cached, so it is looked for again next time, and the type's next
		// extension gets its turn.
		if (!std::ifstream(file)) continue;
		// A null from the reader is cached too: the file isn't read again, and IsDamaged can tell
		// it from a missing one.
		return assets.emplace(file, kind.reader(file, path)).first->second;
	}
	return nullptr;
}

bool IsDamaged(std::type_index type, std::string_view path) {
	const auto& assets = PerApp<AssetCache>().assets;
	return std::ranges::any_of(Kinds(), [&](const KnownKind& kind) {
		const auto found = assets.find(FileOf(path, kind.extension));
		return kind.type == type && found != assets.end() && found->second == nullptr;
	});
}
} // namespace Resources

std::optional<std::string> LoadText(std::string_view path) {
	std::optional<std::string> text = Resources::ReadFile(Resources::FileOf(path, "txt"));
	if (text && text->empty()) text.reset();
	return text;
}

void ReleaseUnused() {
	AssetCache& cache = PerApp<AssetCache>();
	// A count of 1 is the cache's own reference.
	std::erase_if(cache.assets, [](const auto& asset) { return asset.second.Count() == 1; });
	Lifecycle::Get().mustSweep = true;
}
