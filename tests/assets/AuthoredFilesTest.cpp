#include "engine/render/Material.h"
#include "engine/resources/Builder.h"
#include "engine/resources/Resources.h"
#include "support/TestApp.h"

#include <filesystem>
#include <gtest/gtest.h>

// TestApp fails the test on any error line.
TEST(AuthoredFilesTest, AllLoadWithoutErrors) {
	TestApp app;
	const auto root = std::filesystem::path(Resources::FileOf("any", "object")).parent_path();
	int objects = 0, materials = 0;
	for (const auto& entry : std::filesystem::recursive_directory_iterator(root)) {
		const std::filesystem::path file = std::filesystem::relative(entry.path(), root);
		const std::string path = (file.parent_path() / file.stem()).string();
		if (file.extension() == ".object" && !path.starts_with("Kit/")) {
			EXPECT_TRUE(CanBuild(path)) << path;
			for (const Ref<SceneObject>& built : BuildObjects(path)) DestroyNow(*built);
			objects++;
		}
		if (file.extension() == ".material") {
			const Ref<Material> material = Load<Material>(path);
			EXPECT_TRUE(Alive(material)) << path;
			materials++;
		}
	}
	EXPECT_GT(objects, 20);
	EXPECT_GT(materials, 20);
}
