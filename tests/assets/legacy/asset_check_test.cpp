/*
 * Lets AssetCheck go over bundles shipped with the game and bundles on the server, then reads the
 * log it shows on screen. Tests first set up sound or faulty bundles, then LogOfCheck writes the
 * version file and runs the check. The last test covers the hidden entry that opens the check by
 * taps.
 */
#include "game/assets/spare/asset_check.h"

#include <gtest/gtest.h>

#include "engine/assets/package_maker.h"
#include "engine/scene/scene.h"
#include "game/assets/asset_config_controller.h"
#include "game/assets/package/bundle_keys.h"
#include "game/core/settings/configuration_controller.h"
#include "tests/assets/legacy/legacy_game.h"

namespace assets {
namespace {

struct TheAssetCheck : testing::Test {
    LegacyGame game;
    // Stands after game, since packing asks a shared controller for its secret and needs the game
    // to be up.
    Bytes sound = Pack({{"shop/sign.xml", "<template><node name='Sign'><label/></node></template>"}});

    // Enciphers with the secret the controller holds, so that the bundle can be opened again when
    // it is loaded.
    static Bytes Pack(const std::vector<std::pair<Text, Bytes>>& files) {
        return BundleKeys::Enciphered(AssetConfigController::Instance().EnhancedEncryptionSecret, PackBundle(files));
    }
    // The digest comes from listed and the file from content. Different values give a wrong
    // digest, and no content gives a listed file that is missing. Call it before LogOfCheck, which
    // writes the list out.
    void Ship(const Text& path, BytesView listed, std::optional<Bytes> content) {
        AssetConfigController::Instance().Groups.push_back({.GroupName = "UI", .Paths = {{path, true}}});
        game.packaged.ResGroups["UI"].Add(path + ".ab", game.Entry(path + ".ab", listed));
        if (content) game.files.Place("built-in/assetpack/" + path + ".ab", *content);
    }
    Text LogOfCheck() {
        game.Ship();
        AssetCheck::CheckStart();
        game.Run(2);
        return Scene::Current().First<AssetCheck>()->text->text;
    }
    static bool IsOpen() { return bool(Scene::Current().First<AssetCheck>()); }
    static void TapBoth(EnterAssetCheck& entry) {
        for (int i = 0; i < EnterAssetCheck::RequiredTaps; ++i) entry.LeftOnClick();
        for (int i = 0; i < EnterAssetCheck::RequiredTaps; ++i) entry.RightOnClick();
    }
};

TEST_F(TheAssetCheck, PassesSoundBundles) {
    Ship("start", sound, sound);
    game.Publish("UI", "shop.ab", sound);
    // No list names this file, so the check has to delete it.
    game.PlaceDownloaded("stale.ab", "stale");
    Text log = LogOfCheck();
    EXPECT_TRUE(Contains(log, "download progress：0.0%\ndownload progress：100.0%\ndownload all")) << log.View();
    EXPECT_TRUE(EndsWith(log, "success!!!</color>\n")) << log.View();
    EXPECT_FALSE(game.Downloaded("stale.ab"));
}

TEST_F(TheAssetCheck, NamesEveryFault) {
    Ship("absent", "absent", std::nullopt);
    Ship("start", sound, sound);
    Ship("swapped", "other", sound);
    // Its digest is right, so it downloads well and fails only when it is opened as a bundle.
    game.Publish("UI", "junk.ab", "junk");
    // One template names an unknown component, the other is broken XML; each must be reported
    // under its own file name.
    game.Publish("UI", "flawed.ab",
                 Pack({{"a.xml", "<template><node><Unheard/></node></template>"}, {"b.xml", "<template"}}));
    // Listed but not served, so its download fails.
    game.remote.ResGroups["UI"].Add("unserved.ab", {});
    Text log = LogOfCheck();
    for (TextView fault : {"can not copy file : built-in/assetpack/absent.ab", "swapped.ab md5 not equal",
                           "can not download : ", "can not load bundle file : junk.ab",
                           "a.xml prefab exist null component", "b.xml convert Prefab fail", "fail!!!"})
        EXPECT_TRUE(Contains(log, fault)) << fault;
    // A sound bundle among faulty ones is not named.
    EXPECT_FALSE(Contains(log, "start.ab"));
    EXPECT_GT(game.Find("Paper")->GetBelow<ScrollView>()->content->Size().y, 750) << "the log grows with its lines";
}

TEST_F(TheAssetCheck, OpensToTheRightTapsInDevelopmentBuildsOnly) {
    auto newEntry = []() -> EnterAssetCheck& { return *Node::Create("Entry")->Add<EnterAssetCheck>(); };
    // One tap too many on the left spoils the count, and further full rounds do not mend it.
    EnterAssetCheck& overshot = newEntry();
    overshot.LeftOnClick();
    for (int i = 0; i < 3; ++i) TapBoth(overshot);
    EXPECT_FALSE(IsOpen());

    // The release build goes first, because once the check is open, IsOpen stays true for the rest
    // of the test.
    for (VersionStatus build : {VersionStatus::RELEASE, VersionStatus::DEBUG}) {
        ConfigurationController::Instance().version = build;
        EnterAssetCheck& entry = newEntry();
        TapBoth(entry);
        EXPECT_FALSE(IsOpen());
        TapBoth(entry);
        EXPECT_EQ(IsOpen(), build == VersionStatus::DEBUG);
    }
}

}  // namespace
}  // namespace assets
