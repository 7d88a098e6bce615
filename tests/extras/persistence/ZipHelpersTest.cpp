#include "extras/persistence/ZipHelpers.h"

#include "engine/resources/Resources.h"
#include "support/TempFolder.h"

#include <gtest/gtest.h>

#include <fstream>

using Bytes = std::vector<uint8_t>;

TEST(ZipHelpersTest, DataRoundTripsAndDamageIsDetected) {
	Bytes data;
	for (int i = 0; i < 5000; i++) data.push_back(uint8_t(i * i >> 3));
	for (const Bytes& original : {Bytes(), Bytes{7}, data}) {
		const Bytes archive = ZipHelpers::compressMemory(original);
		EXPECT_EQ(ZipHelpers::decompressMemory(archive), original);
	}
	Bytes archive = ZipHelpers::compressMemory(data);
	for (size_t length = 0; length < 60; length++) {
		EXPECT_FALSE(ZipHelpers::decompressMemory(std::span(archive).first(length)));
		Bytes changed = archive;
		changed[length] ^= 0x55;
		EXPECT_EQ(ZipHelpers::decompressMemory(changed).value_or(data), data);
	}
}

TEST(ZipHelpersTest, StreamedArchivesAreRead) {
	// A streamed archive: the sizes follow the data.
	constexpr std::string_view STREAMED = "504b0304140008000800000021000000000000000000000000000100000061cbc94ccf2851c8"
										  "412701504b07086f70a2150a00000017000000";
	Bytes archive;
	for (size_t i = 0; i < STREAMED.size(); i += 2)
		archive.push_back(uint8_t(std::stoi(std::string(STREAMED.substr(i, 2)), nullptr, 16)));
	const auto data = ZipHelpers::decompressMemory(archive);
	ASSERT_TRUE(data);
	EXPECT_EQ(std::string(data->begin(), data->end()), "light light light light");
}

TEST(ZipHelpersTest, OnlyAFileThatIsReadToItsEndIsArchived) {
	const TempFolder folder;
	const std::string file = folder.path / "file", archive = folder.path / "archive";
	for (const std::string text : {"", " light\n"}) {
		std::ofstream(file) << text;
		EXPECT_TRUE(ZipHelpers::compressFilename(file, archive));
		const std::string written = Resources::ReadFile(archive).value();
		EXPECT_EQ(ZipHelpers::decompressMemory(Bytes(written.begin(), written.end())), Bytes(text.begin(), text.end()));
	}
	for (const auto& unreadable : {folder.path, folder.path / "missing"})
		EXPECT_FALSE(ZipHelpers::compressFilename(unreadable, archive)) << unreadable;
}
