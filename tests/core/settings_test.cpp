/*
 * Checks which server settings a build uses, and how an atlas name leads to the paths of its two
 * definitions. Settings are put into the fake assets or files first and then read by the
 * controllers. The versions each get a new game, because their settings are reached through a
 * shared instance.
 */
#include <gmock/gmock.h>

#include "engine/draw/atlas.h"
#include "game/core/settings/atlas_config_controller.h"
#include "game/core/settings/configuration_controller.h"
#include "tests/support/test_game.h"

namespace core {

TEST(ConfigurationController, OnlyAReleaseTalksToTheReleaseServers) {
    // Any version but RELEASE gets the beta values. The file sets no timeout for beta, so 15 is
    // what applies without a setting.
    for (auto [version, expected] : {std::pair{"RELEASE", "live r 20"}, {"DEBUG", "beta  15"}, {"LOCAL", "beta  15"}}) {
        TestGame game;
        game.assets.Put("Settings/ConfigurationController.json",
                        Format(R"({{"version": "{0}", "API_Server_URL_Release": "live", "API_Server_URL_Beta": "beta",
                                    "API_Server_Secret_Release": "r", "API_Server_Timeout_Release": 20}})",
                               version));
        const ConfigurationController& build = ConfigurationController::Instance();
        EXPECT_EQ(Format("{0} {1} {2}", build.APIServerURL(), build.APIServerSecret(), build.APIServerTimeout()),
                  expected);
    }
}

TEST(AtlasConfigController, EveryShippedPathLeadsToAnAtlas) {
    TestGame game;
    for (const AtlasPathNode& node : AtlasConfigController::Instance().AtlasPathNodeList)
        for (const Text& path : {node.HdPath, node.SdPath})
            EXPECT_TRUE(Assets::Current().Load<Atlas>(path)) << path.Chars();
}

TEST(AtlasConfigController, FindsBothDefinitionsOfEachAtlasInTheExportFolder) {
    // Two layouts are recognised: folders named Hd and Sd, or a ".SD" ending beside the plain
    // name. Four files therefore make two entries.
    TestGame game;
    for (const char* name : {"UI/Hd/Foo", "UI/Sd/Foo", "UI/Bar", "UI/Bar.SD"})
        ASSERT_TRUE(game.files.Write(Format("data/Export/{0}.spriteatlas", name), "atlas"));
    AtlasConfigController atlases;
    EXPECT_FALSE(atlases.GetAtlasPath("Foo"));
    atlases.ParseAtlasPath("/Export");
    ASSERT_EQ(atlases.AtlasPathNodeList.size(), 2);
    // Only the part after the last slash is looked up, and its case matters.
    EXPECT_EQ(atlases.GetAtlasPath("Any/Where/Foo")->HdPath, "UI/Hd/Foo");
    EXPECT_EQ(atlases.GetAtlasPath("Foo")->SdPath, "UI/Sd/Foo");
    EXPECT_EQ(atlases.GetAtlasPath("Bar")->SdPath, "UI/Bar.SD");
    EXPECT_FALSE(atlases.GetAtlasPath("bar"));
}

}  // namespace core
