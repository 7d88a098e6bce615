#include "persistence/FileIO.h"

#include "engine/base/Log.h"
#include "engine/base/PerApp.h"
#include "engine/platform/FileDescriptor.h"
#include "persistence/SaveFile.h"

#include <algorithm>
#include <cerrno>
#include <cstdlib>
#include <cstring>
#include <fcntl.h>
#include <filesystem>
#include <pwd.h>
#include <set>
#include <sys/stat.h>
#include <unistd.h>
#include <utility>

namespace fs = std::filesystem;

namespace {
constexpr std::string_view SAVE_FOLDER = "GameData";
constexpr size_t MAX_NAME_LENGTH = 100;
constexpr size_t INITIAL_DOCUMENT_CAPACITY = 9000;

struct Files {
	std::string folder = FileIO::DefaultDataFolder();
	std::vector<uint8_t> document;
	size_t documentCapacity = INITIAL_DOCUMENT_CAPACITY;
	bool isWritable = true;                        // whether the last write succeeded
	std::set<std::string, std::less<>> unreadable; // records whose files may be intact, and must not be replaced

	Files() { document.reserve(INITIAL_DOCUMENT_CAPACITY); }
};

std::string SaveFileName(std::string_view recordName) {
	return std::string(SAVE_FOLDER) + "/" + std::string(recordName) + ".savegame";
}

// Opens the folder that holds `path`, creating it if necessary.
FileDescriptor OpenFolderOf(const std::string& path) {
	const fs::path folder = fs::path(path).parent_path();
	std::error_code ignored;
	fs::create_directories(folder, ignored);
	return FileDescriptor(open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC));
}

// After a failed read: whether the cause may be a permission or an I/O error, rather than what the path holds.
bool MayBeIntact(const std::string& path) {
	std::error_code error;
	const fs::file_status status = fs::status(path, error);
	if (!fs::status_known(status)) return true;
	return fs::is_regular_file(status) && fs::file_size(path, error) <= SaveFile::MAX_SIZE;
}

// Why the last write failed. That a folder is missing only follows from what keeps it from being created.
std::string WriteError(const std::string& path) {
	const int lastError = errno;
	std::error_code folderError;
	fs::create_directories(fs::path(path).parent_path(), folderError);
	return folderError ? folderError.message() : std::strerror(lastError);
}

bool MayReplace(std::string_view recordName) {
	return FileIO::IsUsableName(recordName) && !PerApp<Files>().unreadable.contains(recordName);
}

// Fails for anything but a regular file, and for one that is too large for a save.
std::optional<std::vector<uint8_t>> ReadAll(const std::string& path) {
	// O_NONBLOCK, so that a FIFO at this path can't hang the game.
	const FileDescriptor in(open(path.c_str(), O_RDONLY | O_NONBLOCK | O_CLOEXEC));
	struct stat status;
	if (!in.IsOpen() || fstat(in.Get(), &status) != 0 || !S_ISREG(status.st_mode)) return std::nullopt;
	if (size_t(status.st_size) > SaveFile::MAX_SIZE) return std::nullopt;

	std::vector<uint8_t> bytes(static_cast<size_t>(status.st_size));
	size_t filled = 0;
	while (filled < bytes.size()) {
		const ssize_t got = read(in.Get(), bytes.data() + filled, bytes.size() - filled);
		if (got < 0 && errno == EINTR) continue;
		if (got < 0) return std::nullopt;
		if (got == 0) break;
		filled += size_t(got);
	}
	bytes.resize(filled);
	return bytes;
}

// Compares the documents, since packing the same one twice may give different files.
bool IsSaved(std::string_view recordName, const std::vector<uint8_t>& document) {
	const auto file = ReadAll(FileIO::persistentRootPath() + SaveFileName(recordName));
	return file && SaveFile::Unpack(*file) == document;
}

bool WriteAll(int file, std::span<const uint8_t> bytes) {
	while (!bytes.empty()) {
		const ssize_t written = write(file, bytes.data(), bytes.size());
		if (written < 0 && errno == EINTR) continue;
		if (written <= 0) return false;
		bytes = bytes.subspan(size_t(written));
	}
	return true;
}
} // namespace

namespace FileIO {
std::string DefaultDataFolder() {
	const char* data = std::getenv("XDG_DATA_HOME");
	if (data && data[0] == '/') return std::string(data) + "/pellucor";
	const char* home = std::getenv("HOME");
	if (!home || home[0] != '/') {
		const passwd* user = getpwuid(getuid());
		home = user ? user->pw_dir : ".";
	}
	return std::string(home) + "/.local/share/pellucor";
}

void SetDataFolder(std::string_view folder) { PerApp<Files>().folder = folder; }

std::string persistentRootPath() { return PerApp<Files>().folder + "/"; }
std::string PersistentGameSavePath() { return persistentRootPath() + std::string(SAVE_FOLDER); }

bool IsUsableName(std::string_view recordName) {
	const auto isForbidden = [](uint8_t c) { return c == '/' || c == '\\' || c < ' ' || c == 127; };
	return !recordName.empty() && recordName.size() <= MAX_NAME_LENGTH && recordName.find("..") == recordName.npos &&
		   std::ranges::none_of(recordName, isForbidden);
}

std::vector<uint8_t>& DocumentBuffer() { return PerApp<Files>().document; }

bool SaveDocument(std::string_view recordName) {
	auto& files = PerApp<Files>();
	if (const size_t capacity = files.document.capacity(); capacity > files.documentCapacity) {
		Log::Error("MemoryStream capacity resized: " + std::to_string(files.documentCapacity) + " -> " +
				   std::to_string(capacity));
		files.documentCapacity = capacity;
	}
	if (!MayReplace(recordName)) return false;
	if (IsSaved(recordName, files.document)) return true; // a slow disk takes half a second for each write
	const auto file = SaveFile::Pack(files.document);
	return file && WritePersistent(SaveFileName(recordName), *file);
}

std::optional<std::vector<uint8_t>> LoadDocument(std::string_view recordName) {
	if (!IsUsableName(recordName)) return std::nullopt;
	auto& unreadable = PerApp<Files>().unreadable;
	if (const auto file = ReadPersistentBytes(SaveFileName(recordName))) {
		unreadable.erase(std::string(recordName));
		return SaveFile::Unpack(*file);
	}
	const std::string reason = std::strerror(errno);
	const std::string path = persistentRootPath() + SaveFileName(recordName);
	if (MayBeIntact(path) && unreadable.emplace(recordName).second)
		Log::Warning("the file can't be read (" + reason + "); playing on without saving it", path);
	return std::nullopt;
}

void SetAside(std::string_view recordName) {
	if (!MayReplace(recordName)) return;
	const std::string path = persistentRootPath() + SaveFileName(recordName);
	const std::string kept = path + ".bad";
	std::error_code error;
	if (!fs::exists(path, error) || (fs::is_regular_file(path, error) && fs::file_size(path, error) == 0)) return;
	fs::remove_all(kept, error);
	fs::rename(path, kept, error);
	Log::Warning(error ? "the file is damaged" : "the file is damaged; it is kept as " + kept, path);
}

bool WritePersistent(std::string_view file, std::span<const uint8_t> bytes) {
	const std::string path = persistentRootPath() + std::string(file);
	const std::string temporary = path + ".tmp";
	const FileDescriptor folder = OpenFolderOf(path);
	// Never write through a leftover: it may be a symlink to another file.
	std::error_code ignored;
	fs::remove_all(temporary, ignored);
	bool written = false;
	{
		const FileDescriptor out(open(temporary.c_str(), O_WRONLY | O_CREAT | O_EXCL | O_CLOEXEC, 0644));
		written = out.IsOpen() && WriteAll(out.Get(), bytes) && fsync(out.Get()) == 0;
	}
	if (!written || rename(temporary.c_str(), path.c_str()) != 0) {
		if (std::exchange(PerApp<Files>().isWritable, false)) // warn once, not at every retry
			Log::Warning("progress can't be saved: " + WriteError(path), path);
		unlink(temporary.c_str());
		return false;
	}
	PerApp<Files>().isWritable = true;
	fsync(folder.Get()); // makes the rename durable
	return true;
}

std::optional<std::vector<uint8_t>> ReadPersistentBytes(std::string_view file) {
	const std::string path = persistentRootPath() + std::string(file);
	OpenFolderOf(path);
	// O_EXCL, so that a dangling symlink doesn't create a file elsewhere.
	{
		const FileDescriptor missing(open(path.c_str(), O_WRONLY | O_CREAT | O_EXCL | O_CLOEXEC, 0644));
	}
	return ReadAll(path);
}

bool ExistsPersistent(std::string_view file) {
	std::error_code ignored;
	return fs::exists(persistentRootPath() + std::string(file), ignored);
}
} // namespace FileIO
