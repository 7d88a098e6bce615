#include "extras/core/TextureHelpers.h"

#include "support/TestApp.h"

#include <gtest/gtest.h>

TEST(TextureHelpersTest, AnotherSizeKeepsTheSettings) {
	TestApp app;
	Ref<RenderTexture> texture;
	TextureHelpers::ReAllocate(texture, 8, 8);
	texture->SetFilterMode(Texture::Filter::Point);
	const Ref<RenderTexture> first = texture;
	TextureHelpers::ReAllocate(texture, 8, 8);
	EXPECT_EQ(texture, first);
	TextureHelpers::ReAllocate(texture, 8, 4);
	EXPECT_EQ(texture->FilterMode(), Texture::Filter::Point);
	app.Step();
	EXPECT_TRUE(first->IsDestroyed());
}
