/*
 * Checks how ResourcesManager finds, caches, sweeps and unloads assets and atlases. The first
 * tests read a plain content folder, while those on DownloadedBundles turn zup mode off and load
 * from enciphered bundles that a version file lists. A Ref turns false when its object is
 * unloaded, and this is how the tests see what has gone. A Ref of a concrete kind such as Sprite
 * holds its asset against the sweep, whereas a Ref<Object> merely watches it. Game time passes
 * only while a test runs frames, so caches expire exactly when a test lets them.
 */
#include "game/assets/resources_manager.h"

#include <gmock/gmock.h>

#include <thread>

#include "engine/assets/package_maker.h"
#include "engine/draw/atlas.h"
#include "game/assets/asset_config_controller.h"
#include "game/assets/file_path_tools.h"
#include "game/assets/op_utils.h"
#include "game/assets/package/bundle_keys.h"
#include "game/assets/package/zup_res.h"
#include "game/assets/version_manager.h"
#include "game/core/settings/atlas_config_controller.h"
#include "tests/support/allocations.h"
#include "tests/support/test_game.h"

namespace assets::resources_manager_test {

TEST(ResourcesManager, MissingSpritesAreLoggedUnlessThatIsUnwanted) {
    TestGame game;
    ResourcesManager& resources = ResourcesManager::Instance();
    EXPECT_TRUE(resources.GetSpriteVariant("food", "burger"));
    // With these last two arguments a miss stays out of the log; the same miss with the defaults
    // is logged further down.
    EXPECT_FALSE(resources.GetSpriteVariant("food", "brick", false, true));
    EXPECT_FALSE(resources.GetSpriteVariant("tools", "brick", false, true));
    EXPECT_THAT(game.log, testing::IsEmpty());

    resources.GetSpriteVariant("food", "brick");
    EXPECT_THAT(game.log.back().ToString(), testing::HasSubstr("atlas : food, sprite name : brick"));
}

TEST(ResourcesManager, WhatIsCachedComesWithoutAllocationAndAsItsOwnKind) {
    TestGame game;
    ResourcesManager& resources = ResourcesManager::Instance();
    // The text shares its path with the atlas except for the extension. The cache therefore has to
    // tell kinds apart, or the last check would meet the atlas.
    game.assets.Put("sprites/food.txt", "menu");
    Ref<Sprite> coin = resources.GetSpriteVariant("CommonGameAtlas", "coin");
    Ref<Atlas> food = resources.LoadResource<Atlas>("sprites/food");
    // Counted after the first loads, which may allocate; from here to the next count nothing may.
    int64_t before = Allocations();
    EXPECT_EQ(resources.GetSpriteVariant("CommonGameAtlas", "coin"), coin);
    // Even a path in another spelling, with capitals and a backslash, has to reach the cached
    // atlas without building a new string on the heap.
    EXPECT_EQ(resources.LoadResource<Atlas>("Sprites\\Food"), food);
    EXPECT_EQ(Allocations(), before);
    EXPECT_EQ(resources.LoadResource<TextAsset>("sprites/food")->content, "menu");
}

TEST(ResourcesManager, SweepsInEveryBuildAndSparesWhatCodeHolds) {
    TestGame game;
    game.assets.Put("a/held.txt", "held");
    game.assets.Put("a/loose.txt", "loose");
    ZupRes::InitAsync(true);
    ResourcesManager& resources = ResourcesManager::Instance();
    Ref<TextAsset> held = resources.LoadResource<TextAsset>("a/held");
    Ref<Sprite> sprite = Assets::Current().Load<Sprite>("icons/check_mark");
    // A Ref<Object> does not count as a holder, so this asset may be swept while `held` and
    // `sprite` have to stay.
    Ref<Object> loose = resources.LoadResource<TextAsset>("a/loose");
    // Lasts longer than the object cache duration, with two bundle cache durations on top, so that
    // a sweep has surely come round by the end.
    game.Run(resources.objectCacheDuration + 2 * resources.bundleCacheDuration, 0.25f);
    EXPECT_TRUE(held && sprite);
    EXPECT_FALSE(loose);
}

TEST(ResourcesManager, TheLowVariantOfAnAtlasIsForWeakDevicesAndStandsInForAMissingOne) {
    TestGame game;
    ResourcesManager& resources = ResourcesManager::Instance();
    // An entry holds a name, the usual path and the low one. There is no sprites/none, so Low
    // resolves to its second path, sprites/icons, although the device is not a weak one yet.
    AtlasConfigController::Instance().AtlasPathNodeList = {{"Both", "sprites/food", "sprites/icons"},
                                                           {"Low", "sprites/none", "sprites/icons"}};
    EXPECT_EQ(resources.GetExistingSpriteAtlasPath("any/Both"), "sprites/food");
    EXPECT_EQ(resources.GetExistingSpriteAtlasPath("Low"), "sprites/icons");
    // From here on the low path is preferred. The unloading below has to make the same choice as
    // the load did, or the sprite would stay.
    resources.useSdAtlas = true;
    Ref<Sprite> coin = resources.GetSpriteVariant("Both", "coin");
    EXPECT_TRUE(coin);
    resources.UnloadSpriteAtlasImmediateVariant("Both");
    EXPECT_FALSE(coin);
}

TEST(ResourcesManager, AnAtlasWhoseNameEndsLikeABundleIsUnloadedToo) {
    TestGame game;
    // The name ends in the letters of the bundle extension .ab but has no dot. Code that cut them
    // off would look for "keb" and leave the atlas loaded.
    game.assets.Put("sprites/kebab.atlas", R"(<atlas><alias name="tree" is="town/fir"/></atlas>)");
    Ref<Atlas> atlas = ResourcesManager::Instance().LoadSpriteAtlasVariant("kebab");
    ASSERT_TRUE(atlas);
    ResourcesManager::Instance().UnloadSpriteAtlasImmediateExist("kebab");
    EXPECT_FALSE(atlas);
}

TEST(ResourcesManager, AScreensAtlasGoesWithItUnlessSomethingStillShowsIt) {
    TestGame game;
    ResourcesManager& resources = ResourcesManager::Instance();
    // The raw pointer goes into a Ref<Object>, which watches the sprite without holding it;
    // `shown` below does hold its own.
    Ref<Object> loose = resources.GetSpriteVariant("LoadingAtlas", "burger").Get();
    Ref<Sprite> shown = resources.GetSpriteVariant("food", "burger");
    ASSERT_TRUE(loose);
    OpUtils::UnloadSpriteAtlas("LoadingAtlas");
    OpUtils::UnloadSpriteAtlas("food");
    // A name that was never loaded has to pass without a trace in the log.
    OpUtils::UnloadSpriteAtlas("an atlas that nobody has drawn");
    // What nobody holds any more is gone after this at the latest, so the checks do not depend on
    // when the unloading itself takes effect.
    Assets::Current().UnloadUnused();
    EXPECT_FALSE(loose);
    EXPECT_TRUE(shown);
    EXPECT_THAT(game.log, testing::IsEmpty());
}

TEST(ResourcesManager, AnAtlasIsSoughtInAllFolders) {
    TestGame game;
    // Lets the short name "food" be found as sprites/food.
    ResourcesManager::Instance().AddAtlasPrefix("sprites/");
    std::vector<bool> answers;
    // No frame runs before the check, so both callbacks have to come during the call, the one for
    // the missing atlas with an empty Ref.
    for (const char* name : {"food", "none"})
        ResourcesManager::Instance().LoadSpriteAtlasAsync(name, [&](Ref<Atlas> one) { answers.push_back(bool(one)); });
    EXPECT_THAT(answers, testing::ElementsAre(true, false));
}

// In the download folder, a.ab and b.ab need each other. c.ab is listed but not there.
class DownloadedBundles : public testing::Test {
protected:
    DownloadedBundles() {
        // Without zup mode, loads go through the bundles that the version file lists.
        VersionManager::SetZupMode(false);
        game.assets.Put("versionfile/Version.txt", R"({"ResGroups": {"G": {"AssetBundles": {
            "a.ab": {"AssetBundleName": "a.ab", "DependenciesBundleNames": ["b.ab"]},
            "b.ab": {"AssetBundleName": "b.ab", "DependenciesBundleNames": ["a.ab"]},
            "c.ab": {"AssetBundleName": "c.ab"}}}}})");
        // Each bundle holds one text whose content is the bundle's letter: a/text in a.ab reads
        // "a". Place and cipher have to be those that the loader expects.
        for (Text name : {"a", "b"})
            game.files.Place(FilePathTools::GetBundleLoadPath(name + ".ab"),
                             BundleKeys::Enciphered(AssetConfigController::Instance().EnhancedEncryptionSecret,
                                                    PackBundle({{name + "/text.txt", name.ToString()}})));
    }
    // Counts a.ab and b.ab alone: with b.ab closed, one name comes back as not in memory and 2 - 1
    // leaves 1.
    int OpenBundles() { return 2 - resources.AssetBundleCache.GetNoOnMemoryNames({"a.ab", "b.ab"}).size(); }

    // Has to stay above `resources`, since members are initialised in this order and the manager
    // belongs to a running game.
    TestGame game;
    ResourcesManager& resources = ResourcesManager::Instance();
};

TEST_F(DownloadedBundles, ALoadOpensItsBundlesForAWhileAndItsAssetOutlivesThem) {
    Ref<TextAsset> text = resources.LoadResource<TextAsset>("A/Text");
    // The load asked for a.ab alone; b.ab was opened as its dependency, and their needing each
    // other must not keep the load from ending.
    EXPECT_EQ(OpenBundles(), 2);
    // After 21 seconds without use both bundles are closed, but the text loaded from them is still
    // held and readable.
    game.Run(21, 0.1f);
    EXPECT_EQ(OpenBundles(), 0);
    EXPECT_EQ(text->content, "a");

    EXPECT_FALSE(resources.LoadResource<TextAsset>("c/text"));
    EXPECT_THAT(game.errors, testing::ElementsAre("Asset not found at path:c/text"));
}

TEST_F(DownloadedBundles, ABundleClosesWithItsLastReferenceOrWhenANewOneHasArrived) {
    resources.LoadResource<TextAsset>("a/text");
    // Takes two references to each bundle. For a.ab, Unload gives one back and ReleaseRes the
    // other, and with that it closes while b.ab stays open.
    for (const char* name : {"a.ab", "a.ab", "b.ab", "b.ab"}) resources.AssetBundleCache.GetAssetBundle(name);
    resources.AssetBundleCache.Unload("a.ab", false);
    EXPECT_EQ(OpenBundles(), 2);
    resources.ReleaseRes("a/text");
    EXPECT_EQ(OpenBundles(), 1);
    // The news of a finished download closes b.ab although no Unload was called for it, since
    // otherwise the old content would go on being used.
    EventManager::Instance().Trigger<DownloadFileEvent>().Data("b.ab", "finish", 0).Trigger();
    EXPECT_EQ(OpenBundles(), 0);
}

TEST_F(DownloadedBundles, ANewOneReplacesTheAssetOfTheOld) {
    Ref<TextAsset> old = resources.LoadResource<TextAsset>("a/text");
    // Overwrites the bundle on disk while the old one is open. The event has to follow, because it
    // makes the next load read the new file.
    game.files.Place(FilePathTools::GetBundleLoadPath("a.ab"),
                     BundleKeys::Enciphered(AssetConfigController::Instance().EnhancedEncryptionSecret,
                                            PackBundle({{"a/text.txt", "new"}})));
    EventManager::Instance().Trigger<DownloadFileEvent>().Data("a.ab", "finish", 0).Trigger();
    EXPECT_EQ(resources.LoadResource<TextAsset>("a/text")->content, "new");
    // Whoever still holds the old asset keeps its content; the new one is a separate object.
    EXPECT_EQ(old->content, "a");
}

TEST_F(DownloadedBundles, EveryLoadWithACallbackEndsOnceAlsoAfterItsBundleWasClosed) {
    // The second round starts after everything was cleared, so it has to open the bundles afresh.
    for (int round = 0; round < 2; ++round) {
        std::string answers;
        // c.ab is listed without a file and the last path is in no bundle at all; both have to
        // answer with an empty Ref rather than stay silent.
        for (const char* path : {"a/text", "b/text", "c/text", "unlisted/text"})
            resources.LoadResourceAsync<TextAsset>(path,
                                                   [&](Ref<TextAsset> text) { answers += text ? text->content : "-"; });
        // The bundles are read aside, in real time.
        for (int frames = 0; answers.size() < 4 && frames < 20'000; ++frames) {
            game.Tick(0.001f);
            std::this_thread::sleep_for(std::chrono::microseconds(200));
        }
        // Some frames more, so that a callback that came twice would lengthen the string.
        game.Run(0.2f);
        // The order of arrival is not fixed. The minus sign sorts before letters, which gives two
        // misses and then a and b.
        std::ranges::sort(answers);
        EXPECT_EQ(answers, "--ab");
        resources.Clear();
        resources.UnLoadAllCache();
    }
}

}  // namespace assets::resources_manager_test
