// Cloud saves. There is no backend: this only tracks whether a request is in progress.
#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <vector>

struct iCloudFileSaved {
	virtual void OnDataSaved(bool success) = 0;
	virtual void OnDataLoaded(bool success, std::span<const uint8_t> bytes) = 0;

protected:
	~iCloudFileSaved() = default;
};

namespace KeshCloudManager {
std::string getCloudFileName(int entryIndex); // 0..2
bool SaveBytes(int num, std::span<const uint8_t> bytes);
bool LoadBytes(int num);
inline void DeleteFile(int /*num*/) {}
inline std::vector<std::string> GetFileList() { return {}; }

void SetListener(iCloudFileSaved* listener);
void onDataSaved(bool success);
void onDataLoaded(bool success, std::span<const uint8_t> bytes);
} // namespace KeshCloudManager
