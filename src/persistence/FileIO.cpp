#include "persistence/FileIO.h"

#include "engine/base/Log.h"
#include "engine/base/PerApp.h"
#include "persistence/SaveFile.h"

#include <algorithm>
#include <cerrno>
#include <cstdlib>
#include <cstring>
#include <fcntl.h>
#include <filesystem>
#include <pwd.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>
#include <utility>

namespace fs = std::filesystem;

namespace {
constexpr std::string_view SAVE_FOLDER = "GameData";
constexpr size_t LONGEST_NAME = 100;
constexpr size_t USUAL_DOCUMENT = 9000;

struct Files {
	std::string folder = FileIO::DefaultDataFolder();
	std::vector<uint8_t> document;
	size_t documentRoom = USUAL_DOCUMENT;
	bool isWritable = true; // as far as the last attempt told

	Files() { document.reserve(USUAL_DOCUMENT); }
};

class Descriptor {
public:
	explicit Descriptor(int number) : number_(number) {}
	~Descriptor() {
		if (number_ >= 0) close(number_);
	}
	Descriptor(const Descriptor&) = delete;
	Descriptor& operator=(const Descriptor&) = delete;

	bool IsOpen() const { return number_ >= 0; }
	operator int() const { return number_; }

private:
	int number_;
};

std::string SaveFileName(std::string_view recordName) {
	return std::string(SAVE_FOLDER) + "/" + std::string(recordName) + ".savegame";
}

// Creates the folder of a file where it is missing.
Descriptor OpenFolderOf(const std::string& path) {
	const fs::path folder = fs::path(path).parent_path();
	std::error_code ignored;
	fs::create_directories(folder, ignored);
	return Descriptor(open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC));
}

// Two games that save at the same moment would write into each other's file. Whoever blocks the folder for good is not
// waited for.
void WaitForTurn(const Descriptor& folder) {
	for (int i = 0; i < 100 && flock(folder, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK; i++) usleep(10'000);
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
}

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
	const auto isForbidden = [](char c) { return c == '/' || c == '\\' || (c >= 0 && c < ' ') || c == 127; };
	return !recordName.empty() && recordName.size() <= LONGEST_NAME && recordName.find("..") == recordName.npos &&
		   std::ranges::none_of(recordName, isForbidden);
}

std::vector<uint8_t>& DocumentBuffer() { return PerApp<Files>().document; }

bool SaveDocument(std::string_view recordName) {
	auto& files = PerApp<Files>();
	if (const size_t room = files.document.capacity(); room > files.documentRoom) {
		Log::Error("MemoryStream capacity resized: " + std::to_string(files.documentRoom) + " -> " +
				   std::to_string(room));
		files.documentRoom = room;
	}
	if (!IsUsableName(recordName)) return false;
	const auto file = SaveFile::Pack(files.document);
	return file && WritePersistent(SaveFileName(recordName), *file);
}

std::optional<std::vector<uint8_t>> LoadDocument(std::string_view recordName) {
	if (!IsUsableName(recordName)) return std::nullopt;
	const auto file = ReadPersistentBytes(SaveFileName(recordName));
	return file ? SaveFile::Unpack(*file) : std::nullopt;
}

void SetAside(std::string_view recordName) {
	if (!IsUsableName(recordName)) return;
	const std::string path = persistentRootPath() + SaveFileName(recordName);
	std::error_code ignored;
	if (!fs::exists(path, ignored) || (fs::is_regular_file(path, ignored) && fs::file_size(path, ignored) == 0)) return;
	fs::remove_all(path + ".bad", ignored);
	fs::rename(path, path + ".bad", ignored);
}

bool WritePersistent(std::string_view file, std::span<const uint8_t> bytes) {
	const std::string path = persistentRootPath() + std::string(file), beside = path + ".tmp";
	const Descriptor folder = OpenFolderOf(path);
	WaitForTurn(folder);
	// Something else may have been put in its place, like a link to a file elsewhere.
	std::error_code ignored;
	fs::remove_all(beside, ignored);
	bool written = false;
	{
		const Descriptor out(open(beside.c_str(), O_WRONLY | O_CREAT | O_EXCL | O_CLOEXEC, 0644));
		written = out.IsOpen() && WriteAll(out, bytes) && fsync(out) == 0;
	}
	if (!written || rename(beside.c_str(), path.c_str()) != 0) {
		if (std::exchange(PerApp<Files>().isWritable, false)) // saving is tried again and again
			Log::Warning(std::string("progress can't be saved: ") + std::strerror(errno), path);
		unlink(beside.c_str());
		return false;
	}
	PerApp<Files>().isWritable = true;
	fsync(folder); // the new name lasts only once its folder has reached the disk
	return true;
}

std::optional<std::vector<uint8_t>> ReadPersistentBytes(std::string_view file) {
	const std::string path = persistentRootPath() + std::string(file);
	OpenFolderOf(path);
	// Exclusive, since a link to nowhere must not create a file elsewhere.
	{ const Descriptor missing(open(path.c_str(), O_WRONLY | O_CREAT | O_EXCL | O_CLOEXEC, 0644)); }
	// Not blocking: a pipe in the file's place must not stop the game.
	const Descriptor in(open(path.c_str(), O_RDONLY | O_NONBLOCK | O_CLOEXEC));
	struct stat about;
	if (!in.IsOpen() || fstat(in, &about) != 0 || !S_ISREG(about.st_mode)) return std::nullopt;
	if (size_t(about.st_size) > SaveFile::MAX_SIZE) return std::nullopt;

	std::vector<uint8_t> bytes(static_cast<size_t>(about.st_size));
	size_t filled = 0;
	while (filled < bytes.size()) {
		const ssize_t got = read(in, bytes.data() + filled, bytes.size() - filled);
		if (got < 0 && errno == EINTR) continue;
		if (got < 0) return std::nullopt;
		if (got == 0) break;
		filled += size_t(got);
	}
	bytes.resize(filled);
	return bytes;
}

bool ExistsPersistent(std::string_view file) {
	std::error_code ignored;
	return fs::exists(persistentRootPath() + std::string(file), ignored);
}
}
