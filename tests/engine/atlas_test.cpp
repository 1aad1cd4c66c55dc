/*
 * Loads a small atlas from memory and checks its sprites, from their measures and outline to what
 * happens when they are missing, replaced or unloaded. The fixture catches log lines, so that the
 * tests can count how often a fault is told. The last test does the same for single pictures from
 * a folder.
 */
#include "engine/draw/atlas.h"

#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "engine/base/memory_files.h"

using namespace engine;

namespace {

// The two names differ in the case of one letter, and each must lead to its own sprite.
constexpr const char* SmallAtlas = R"(<atlas>
 <sprite name="burger" file="food/1.webp" stored="20 10" size="40 20" margin="10 6" scale="2" pivot="0.5 0" border="1 2 3 4">
  <outline>10 6 30 6 20 16</outline>
 </sprite>
 <sprite name="Burger" file="food/2.webp" stored="20 20" size="20 20" scale="1" pivot="0.5 0.5"/>
</atlas>)";

class AtlasTest : public testing::Test {
protected:
    AtlasTest() {
        assets.AddSource(MemorySource({{"sprites/food.atlas", SmallAtlas}, {"sprites/bad.atlas", "<atlas"}}));
    }
    // The target points to this fixture, so it has to go before the fixture does.
    ~AtlasTest() override { SetLogTarget(previous); }
    Assets assets;
    // Stands before the member that sets the log target, which writes into it.
    std::vector<std::string> lines;
    LogTarget previous = SetLogTarget(
        {[](void* test, LogLevel, TextView line) { static_cast<AtlasTest*>(test)->lines.emplace_back(line); }, this});
};

}  // namespace

TEST_F(AtlasTest, SpritesAreFoundByExactNameAndTellTheirFactsWithoutAScreen) {
    Ref<Sprite> burger = assets.Load<Sprite>("food/burger");
    ASSERT_TRUE(burger);
    EXPECT_EQ(burger, assets.Load<Atlas>("sprites/food")->Find("burger"));
    EXPECT_NE(burger, assets.Load<Sprite>("food/Burger"));
    EXPECT_FALSE(burger->IsMissing());
    // The 40 by 20 pixels are drawn at scale 2, which makes 20 by 10; at 200 pixels to the unit
    // they measure 0.2 by 0.1.
    EXPECT_EQ(burger->NativeSize(), (Vec2{20, 10}));
    EXPECT_EQ(burger->Size(), (Vec2{0.2f, 0.1f}));
    EXPECT_EQ(burger->pivot, (Vec2{0.5f, 0}));
    EXPECT_EQ(burger->region.margin, (Vec2{10, 6}));
    EXPECT_EQ(burger->border.top, 4);
    // The triangle stands 6 pixels above the pivot, of 200 to the unit.
    EXPECT_TRUE(burger->Contains({0, 0.05f}));
    // Four pixels above the pivot, below the triangle's base at 6.
    EXPECT_FALSE(burger->Contains({0, 0.02f}));
    // This is pixel 11 14. At that height the triangle reaches only from 18 to 22, though the
    // point lies within the sprite's rectangle.
    EXPECT_FALSE(burger->Contains({-0.045f, 0.07f}));
    EXPECT_TRUE(lines.empty());
}

TEST_F(AtlasTest, WhatIsMissingIsNoneWithOneLine) {
    EXPECT_FALSE(assets.Load<Atlas>("sprites/food")->Find("pizza"));
    EXPECT_FALSE(assets.Load<Atlas>("sprites/food")->Find("pizza"));
    // The second search for the same name adds no line; another name gets its own.
    EXPECT_EQ(lines.size(), 1u);
    EXPECT_FALSE(assets.Load<Sprite>("food/burgers"));
    EXPECT_EQ(lines.size(), 2u);
    EXPECT_FALSE(assets.Load<Sprite>("nowhere/burger"));
    EXPECT_FALSE(assets.Load<Atlas>("sprites/bad"));
}

TEST_F(AtlasTest, ReplacedSpritesReachWhoHoldsThem) {
    Ref<Atlas> atlas = assets.Load<Atlas>("sprites/food");
    Ref<Sprite> burger = atlas->Find("burger");
    Sprite better;
    better.region = Texture(8, 8);
    // The sprite object stays the same and takes over the new contents, so those who hold it see
    // the change. It keeps its name, and an unknown name adds a sprite.
    EXPECT_EQ(atlas->Replace("burger", better), burger);
    EXPECT_EQ(burger->NativeSize(), (Vec2{8, 8}));
    EXPECT_EQ(burger->name, "burger");
    EXPECT_EQ(atlas->Replace("pizza", better), atlas->Find("pizza"));
}

TEST_F(AtlasTest, UnloadedAtlasTakesItsSpritesAlongAndLoadsAgain) {
    Ref<Sprite> burger = assets.Load<Sprite>("food/burger");
    TextureRegion kept = burger->region;
    assets.Unload(assets.Load<Atlas>("sprites/food"));
    EXPECT_FALSE(burger);
    // The copied region outlives its sprite but has no picture any more.
    EXPECT_TRUE(kept.IsNone());
    EXPECT_TRUE(assets.Load<Sprite>("food/burger"));
}

TEST_F(AtlasTest, PicturesAreSpritesToo) {
    MemoryFiles files;
    files.Place("built-in/signs/open.png", Texture(6, 4).Png());
    files.Place("built-in/signs/torn.png", Texture(6, 4).Png().substr(0, 40));
    assets.AddSource(FolderSource(files, BuiltInFolder));
    // Found despite the capitals, unlike sprites within an atlas.
    Ref<Sprite> sign = assets.Load<Sprite>("Signs/Open");
    ASSERT_TRUE(sign);
    EXPECT_EQ(sign->NativeSize(), (Vec2{6, 4}));
    EXPECT_FALSE(assets.Load<Sprite>("signs/torn"));

    Ref<Sprite> corner = MakeSprite({sign->region.texture, {0, 0, 2, 2}}, {0, 0}, 200, {1, 1, 1, 1});
    EXPECT_EQ(corner->Size(), (Vec2{0.01f, 0.01f}));
    // The corner shares the sign's texture. Once that is released it counts as missing, but the
    // object itself lasts until it is unloaded.
    sign->region.texture.Release();
    EXPECT_TRUE(corner->IsMissing());
    assets.Unload(corner);
    EXPECT_FALSE(corner);
}
