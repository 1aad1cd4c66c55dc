/*
 * Checks the rules that turn settings into paths, bundle groups, download addresses and enciphered
 * texts. Tests that touch files or shared controllers first make a TestGame, put files or settings
 * into it, and then compare what the code derives from them. No download takes place; addresses
 * are only compared as text.
 */
#include <gtest/gtest.h>

#include "game/assets/file_path_tools.h"
#include "game/assets/legacy/home_room_config_controller.h"
#include "game/assets/spare/asset_config_prototype.h"
#include "game/core/ciphers/encrypt_decrypt.h"
#include "game/core/settings/configuration_controller.h"
#include "tests/support/test_game.h"

namespace assets {
namespace {

TEST(FilePaths, FallIntoTheirParts) {
    using namespace FilePathTools;
    // The parts are the folder without and with its last slash, the file name, and the extension
    // from the last dot on: "a/b/c.d.ab" ends in ".ab", not ".d.ab". A path that ends in a slash
    // has an empty file name.
    for (auto [path, parts] : {std::pair{"a/b/c.d.ab", "a/b|a/b/|c.d.ab|.ab"}, {"name", "||name|"}, {"a/", "a|a/||"}})
        EXPECT_EQ(
            Join({GetDirectoryName(path), GetDirectoryPath(path), GetFileName(path), GetFileExtension(path)}, "|"),
            parts);
    EXPECT_EQ(NormalizeDirectory("a\\b"), "a/b/");
    // An empty path stays empty; a slash added to it would point to the root.
    EXPECT_EQ(NormalizeDirectory(""), "");
}

TEST(FilePaths, FoldersAreCopiedSearchedAndDeleted) {
    using namespace FilePathTools;
    TestGame game;
    for (Text name : {"a.txt", "a.meta", "z/B.TXT"}) game.files.Place("data/from/" + name, "content");
    EXPECT_TRUE(CopyDirectory("data/from", "data/to"));
    // Subfolders are listed too, and a.meta does not turn up after the copy.
    EXPECT_EQ(GetFiles("data/to"), (List<Text>{"data/to/z/B.TXT", "data/to/a.txt"}));
    // The pattern is held against the file name alone and ignores case, so ^b\.txt$ finds z/B.TXT.
    EXPECT_EQ(GetFiles("data/to", "^b\\.txt$", SearchOption::AllDirectories), List<Text>{"data/to/z/B.TXT"});
    // A pattern that is no valid expression finds nothing instead of throwing.
    EXPECT_TRUE(GetFiles("data/to", "(", SearchOption::AllDirectories).empty());
    // Without the recursive flag a folder that still has content is refused.
    EXPECT_FALSE(DeleteDirectory("data/to", false));
    EXPECT_TRUE(DeleteDirectory("data/to", true));
    EXPECT_FALSE(game.files.Exists("data/to"));
}

TEST(BundleGroups, AreFoundByPatternsAndAskedByBundleNames) {
    TestGame game;
    for (Text file : {"UI/Shop/a", "UI/Start/a", "UI/Easter/a", "UI/Hidden/.a", "UI/Nest/Deep/a", "Lent/Art/a",
                      "Maps/One/Kitchen/a", "Maps/One/Street/a"})
        game.files.Place("data/Export/" + file, "content");
    AssetConfigPrototype prototype{{{.GroupName = "All",
                                     .Paths = {{.Path = "UI/start", .InInitialPacket = true},
                                               {.Path = "UI/.*"},
                                               {.Path = "Maps/.*\\/Kitchen"},
                                               {.Path = "Lent/.*", .FromOutside = true, .PathOutside = "lib/{0}"}}}}};
    // Gone is an inner path that no pattern yields, so it must vanish. Kept comes from outside and
    // may change only when Modify is told to renew outside paths as well.
    AssetConfigController config{.Groups = {{.Paths = {{.Path = "Gone"}, {.Path = "Kept", .FromOutside = true}}}},
                                 .ActivityResPaths = {"UI/Easter"}};
    // The reference relies on Modify changing the group in place, and must not be used once Groups
    // has grown at the end of the test.
    const BundleGroup& group = config.Groups[0];

    prototype.Modify(config, false);
    // Easter is missing as an activity's folder, Hidden because it holds just a dot file, Nest
    // because its file lies one folder deeper, and Street because no pattern fits it.
    EXPECT_EQ(group.GetBundlePaths(true), (List<Text>{"Maps/One/Kitchen", "UI/Shop", "UI/Start"}));
    EXPECT_EQ(group.GetBundlePaths(false), List<Text>{"Kept"});
    // UI/Start fits both UI patterns, yet keeps the initial packet mark of the first. Case does
    // not matter, neither in the pattern nor in the question.
    EXPECT_TRUE(group.IsInInitialPacket("ui/start.ab"));
    EXPECT_FALSE(group.IsInInitialPacket("ui/shop.ab"));
    EXPECT_FALSE(group.IsInInitialPacket("ab"));

    prototype.Modify(config, true);
    EXPECT_EQ(group.GetBundlePaths(false), List<Text>{"Lent/Art"});
    // The folder's name fills {0} of PathOutside, so Lent/Art is asked for as lib/art.ab.
    EXPECT_TRUE(group.GetBundleByPathOutside("lib/art.ab"));
    EXPECT_TRUE(config.IsPathsNoRepetition());
    config.Groups.push_back({.Paths = {{.Path = "UI/Shop"}}});
    EXPECT_FALSE(config.IsPathsNoRepetition());
}

TEST(CookingBundles, LieUnderTheirVersionOnTheirOwnServer) {
    TestGame game;
    game.assets.Put("Settings/CookingGameConfigController.json",
                    R"({"Res_Server_URL_Release": "R/", "Res_Server_URL_Beta": "B/", "ResVersionCode": 7})");
    ConfigurationController::Instance().version = VersionStatus::RELEASE;
    CookingGameFakeInfo map(false, "maps/map1", "Maps/Map21");
    EXPECT_EQ(map.LocalABPath, "maps/map1.ab");
    // The address is made of server, platform, version code and the remote path in lower case. The
    // initial download goes to the beta server even in a release build.
    EXPECT_EQ(map.GetDownLoadUrl(), "R/android/7/maps/map21.ab");
    EXPECT_EQ(map.GetDownLoadUrlForInitial(), "B/android/7/maps/map21.ab");
}

TEST(RoomBundles, KnowTheirPathsWhatTheyNeedAndTheirDigests) {
    TestGame game;
    HomeRoomConfigController& rooms = HomeRoomConfigController::Instance();
    rooms.ResVersionCode = 7;
    for (const Text& child : rooms.RoomChildFolders)
        rooms.FakeVersionInfos.push_back(RoomResFakeInfo({"Rooms/Bar"}, child));
    // Both entries aim at the same file, but only the one whose version code equals
    // ResVersionCode, 7, counts. With isIos set it fills Md5Ios and leaves Md5 empty, hence "|new"
    // below.
    rooms.RefreshMd5({{"older", {.targetPath = "7/rooms/bar/room.ab", .md5 = "old", .versionCode = 6}},
                      {"fitting", {.targetPath = "7/rooms/bar/room.ab", .md5 = "new", .versionCode = 7}}},
                     /*isIos=*/true);

    RoomResFakeInfo room = *rooms.GetRoomResInfoByABPath("ROOMS/bar/room.ab");
    EXPECT_EQ(room.GetDownLoadUrl(), rooms.AssetBundleDownloadPath() + "/7/rooms/bar/room.ab");
    EXPECT_EQ(room.DependenciesBundleNames, (List<Text>{"dummymaterial.ab", "rooms/bar/item.ab"}));
    EXPECT_EQ(room.Md5 + "|" + room.Md5Ios, "|new");
    EXPECT_TRUE(rooms.GetRoomResInfoByABPath("rooms/bar/2dres.ab")->DependenciesBundleNames.empty());
    // A room's folder alone is no bundle; the child folder and the extension belong to the key.
    EXPECT_FALSE(rooms.GetRoomResInfoByABPath("rooms/bar"));
    EXPECT_TRUE(game.errors.empty());
}

TEST(ConfigurationTexts, AreEncipheredAndRefusedWhenDamaged) {
    using namespace EncryptDecrypt;
    TestGame game;
    EXPECT_EQ(Decrypt(Encrypt("Crème brûlée")), "Crème brûlée");
    // Sixteen bytes fill a cipher block exactly, so the padding adds a whole further block.
    EXPECT_EQ(EncryptBytes("sixteen letters!").size(), 32u);
    EXPECT_TRUE(Encrypt("").IsNone());
    // The first text fails as Base64. The second decodes to three bytes, which are no whole cipher
    // block.
    for (TextView damaged : {"no Base64!", "AAAA"}) EXPECT_THROW(Decrypt(damaged), Error);
}

}  // namespace
}  // namespace assets
