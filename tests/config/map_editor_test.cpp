/*
 * Checks the map editor's regions, which are given by two corners, and the loading of its
 * documents, one for each of four maps, where a document that can't be found costs a log line but
 * keeps its place in the list.
 */
#include <gtest/gtest.h>

#include "game/config/spare/game_editor_config_manager.h"
#include "tests/support/test_game.h"

namespace config {

TEST(MapEditor, ARegionTakesItsCornersInAnyOrder) {
    MapRegion region{4, 5, 0, 1};
    EXPECT_EQ(region.GetMin(), (Vec2{0, 1}));
    EXPECT_EQ(region.getSize(), (Vec2{4, 4}));
    // The rectangle's y is the middle between 1 and 5.
    EXPECT_EQ(region.GetRect().y, 3);
    EXPECT_TRUE(region.Contains(4, 1));
    region.DoOffset(-1, 0);
    // Moved one to the left, the region spans -1 to 3, and its edges still belong to it.
    EXPECT_FALSE(region.Contains(4, 1));
    EXPECT_TRUE(region.Contains(-1, 5));
}

TEST(MapEditor, AMapWithoutADocumentGetsAnEmptySet) {
    TestGame game;
    game.assets.Put("Configs/Cooking/MapEditor/map2.json",
                    R"({"supplyAreas": [{"anchorTile": {"coordX": 1.5, "coordY": 2}}]})");
    auto& editor = GameEditorConfigManager::Instance();
    editor.InitConfigs();
    ASSERT_EQ(editor.GameEditorConfigSets.size(), 4);
    // Map 2 has index 1; the other three maps log one line each.
    EXPECT_EQ(editor.GameEditorConfigSets[1].SupplyAreas[0].AnchorTile.ToString(), "x:1.5 y:2");
    EXPECT_EQ(game.log, std::vector<Text>(3, "Load map config error!"));
}

}  // namespace config
