/*
 * Checks ZupRes from its start through downloads to the release of assets, along with the legacy
 * interface and the patches that travel as resources. Most tests build on PackagedGame and first
 * await InitAsync: with true it starts from what was shipped and asks no server, with false it
 * looks for a newer version and fetches its install bundles. Tests that need bundles beyond the
 * shipped ones then ask for them by tag and run frames until they are there. The last tests
 * replace the simulated server by a real socket, where frames have to be short because the answers
 * take real time.
 */
#include <filesystem>

#include "engine/assets/package_manifest.h"
#include "engine/base/http.h"
#include "engine/base/http_transport.h"
#include "engine/draw/atlas.h"
#include "engine/patches/patches.h"
#include "game/assets/hot_patch_manager.h"
#include "game/assets/package/buildin_shipping.h"
#include "game/assets/package/zup_res_legacy.h"
#include "game/assets/path_manager.h"
#include "game/core/settings/configuration_controller.h"
#include "tests/assets/packaged_game.h"
#include "tests/engine/patches/till.h"
#include "tests/support/loopback_server.h"

namespace assets::zup_res_test {

using ZupResTest = PackagedGame;

// Matches a text that contains `part`. The empty description makes gMock derive one from the
// matcher's name.
MATCHER_P(Says, part, "") { return Contains(arg, part); }

TEST(ZupRes, ThePlainContentFolderHasEverythingAndAsksNobody) {
    TestGame game;
    // Before the start nothing exists, not even what lies in the content folder.
    EXPECT_FALSE(ZupRes::Exists<TextAsset>("Settings/AssetConfigController"));
    EXPECT_TRUE(ZupRes::InitAsync(false).Result());
    EXPECT_TRUE(ZupRes::Ready());
    // A leading slash, doubled and mixed separators and capitals are all cleaned away; the answer
    // is the full path in lower case with its extension.
    EXPECT_EQ(ZupRes::FindLocation("/Settings\\/AssetConfigController", AssetClass::Of<TextAsset>()),
              "assets/export/settings/assetconfigcontroller.json");
    EXPECT_TRUE(ZupRes::LoadDetached<Sprite>("ASSETS/Export/food/burger"));
    EXPECT_FALSE(ResourcesManager::Instance().LoadResource<TextAsset>("no/such"));
    bool hasArrived = false;
    // No frame runs here: with everything present, the download is finished and its callback has
    // come when the call returns, even for a tag that nobody declared.
    EXPECT_TRUE(ZupRes::Download({"act-xmas"}, [&](bool arrived) { hasArrived = arrived; })->Finished);
    EXPECT_TRUE(hasArrived);
    EXPECT_TRUE(game.server.requests.empty());
    EXPECT_THAT(game.log, testing::IsEmpty());
}

TEST(BundleKeys, EveryByteComesBackAndTheKeysDependOnTheLength) {
    Bytes all;
    // Covers all 256 byte values, as bundles are binary.
    for (int value = 0; value < 256; ++value) all += char(value);
    Bytes stored = BundleKeys::Enciphered("0123456789abcdef", all);
    // The same 256 bytes are stored differently when one more byte follows them, because the
    // length goes into the keys. Whoever deciphers therefore has to give the length of the whole
    // bundle, as the next line does.
    EXPECT_NE(stored, BundleKeys::Enciphered("0123456789abcdef", all + "x").substr(0, 256));
    BundleKeys("0123456789abcdef", 256).Decrypt(stored.data(), stored.size());
    EXPECT_EQ(stored, all);
    // The secret above has 16 characters; this one has nine and is refused.
    EXPECT_THROW(BundleKeys("too short", 1), Error);
}

TEST_F(ZupResTest, StartsOnceAndOfflineHasWhatWasShipped) {
    EXPECT_TRUE(Await(ZupRes::InitAsync(true)));
    // The second call answers from the first start, so even with false it asks no server.
    EXPECT_TRUE(Await(ZupRes::InitAsync(false)));
    EXPECT_TRUE(game.server.requests.empty());
    EXPECT_EQ(TextAt("Base\\Sign"), "base/sign");
    // The manifest knows b/text, so it exists, but its bundle is not on the device, so it is not
    // available and loading it fails with an error.
    EXPECT_TRUE(ZupRes::Exists<TextAsset>("b/text"));
    EXPECT_FALSE(ZupRes::IsAvailable<TextAsset>("b/text"));
    EXPECT_TRUE(TextAt("b/text").IsNone());
    EXPECT_THAT(game.errors, testing::ElementsAre(Says("加载失败 assets/export/b/text.txt")));
}

TEST_F(ZupResTest, OnlyAFailedInstallDownloadFailsTheStartAndANewBuildDropsOldManifests) {
    Write("base/sign.txt", "new");
    Publish("2");
    // base was shipped in version 1, but version 2 has a new one that is tagged Install. Without
    // it the start must not count as a success.
    game.server.Answer("/base", {.status = 500});
    EXPECT_FALSE(Await(ZupRes::InitAsync(false)));
    // Replaces the failing answer with the real content, without any delay.
    Delay("/base", 0);
    EXPECT_TRUE(Await(ZupRes::RetryInstallDownload()));
    EXPECT_EQ(TextAt("base/sign"), "new");

    // A new run over the same files. The server no longer tells the version, so the downloaded
    // version 2 has to do.
    game.Restart();
    game.server.Answer("Main.version", {.status = 500});
    EXPECT_TRUE(Await(ZupRes::InitAsync(false)));
    EXPECT_EQ(ZupRes::Package()->Version(), "2");

    // The build now calls itself version 3, so it is a different build from the one that version 2
    // was downloaded for. That manifest is dropped, and the shipped one, Main_1, counts again.
    game.assets.Put("ZupBuildin.txt", "#version\t3");
    game.Restart();
    Await(ZupRes::InitAsync(true));
    EXPECT_EQ(ZupRes::Package()->Version(), "1");
}

TEST_F(ZupResTest, ABuildFromThePackageMakerStartsWithoutADownload) {
    // Replaces the fixture's package: base needs b, and a takes in the decoration folder. No
    // bundle is declared for the folder c.
    Write("package.xml", R"(<package>
        <plain files="Base/sign."/>
        <bundle folder="base" tags="Install" needs="b"/> <bundle folder="b" tags="b"/>
        <bundle folder="a" with="prefabs/Decoration/" tags="a"/>
    </package>)");
    Publish("2", BuildinShipping("data/build", ZupRes::PackageName));
    // Installs the result as the package maker left it, by copying its tree into the built-in
    // folder.
    for (const FileEntry& entry : game.files.ListAll("data/build"))
        if (!entry.isFolder)
            game.files.Place(Replace(entry.path, "data/build", BuiltInFolder), *game.files.Read(entry.path));
    // The list has to change together with the files, as the fixture's own still names version 1.
    game.assets.Put("ZupBuildin.txt", game.files.Read("data/build/ZupBuildin.txt").value());

    EXPECT_TRUE(Await(ZupRes::InitAsync(true)));
    EXPECT_EQ(ZupRes::BuildinVersion(), "2");
    // b/text is there because base needs its bundle, and c/text although no bundle names its
    // folder.
    for (const char* path : {"base/sign", "b/text", "c/text"}) EXPECT_EQ(TextAt(path), path);
    EXPECT_TRUE(ZupRes::NeedDownload({"a"}));
    EXPECT_FALSE(ZupRes::IsAvailable<TextAsset>("prefabs/decoration/building/101/inn"));
    // The file named as plain lies readable in the build, outside of any bundle.
    EXPECT_EQ(game.files.Read("built-in/base/sign.txt"), "base/sign");
    EXPECT_TRUE(game.server.requests.empty());
}

TEST_F(ZupResTest, ABrokenPackageAnswersTrueAndIsNotReady) {
    // Damages the shipped manifest, so no usable one is left.
    game.files.Place(ZupRes::BuildinRoot() + "/Main/Main_1.manifest", "torn");
    // The answer is true even though nothing can be loaded, so a caller has to look at Ready as
    // well.
    EXPECT_TRUE(Await(ZupRes::InitAsync(false)));
    EXPECT_FALSE(ZupRes::Ready());
    EXPECT_THAT(game.errors, testing::Contains(Says("初始化失败")));
}

TEST_F(ZupResTest, UrgentDownloadsPassTheQueueWhichWaitsForTheLastOfThem) {
    Await(ZupRes::InitAsync(true));
    // b takes 5 and c 10 seconds, which makes the order of arrival certain.
    Delay("/b_", 5);
    Delay("/c_", 10);
    std::string order;
    // Writes the given letter on success and an exclamation mark on failure, so `order` shows both
    // the sequence and the outcome.
    auto note = [&order](char name) { return [&order, name](bool arrived) { order += arrived ? name : '!'; }; };
    auto first = ZupRes::Download({"a", "sprites"}, note('a'));
    // The same tags in another order are the same download. A callback that throws must not keep
    // the others from being called.
    EXPECT_EQ(ZupRes::Download({"sprites", "a"}, [](bool) { throw Error("a careless caller"); }), first);
    ZupRes::Download({"a", "sprites"}, note('A'));
    ZupRes::Download({"c"}, note('c'));
    ZupRes::Download({"b"}, note('b'), true);
    // Asking again urgently moves the waiting download of c ahead, together with the callback that
    // it already has.
    EXPECT_TRUE(ZupRes::Download({"c"}, note('C'), true)->Urgent);
    RunUntil([&] { return first->Finished; });
    // b is there after 5 seconds and c after 10, when c and C are called in the order of asking.
    // Only then does the queue go on, with a and A.
    EXPECT_EQ(order, "bcCaA");
    EXPECT_FALSE(ZupRes::NeedDownload({"a", "b", "c"}));
    EXPECT_EQ(TextAt("c/text"), "c/text");
}

TEST_F(ZupResTest, AFailedDownloadIsForgottenAndCanBeAskedForAgain) {
    Await(ZupRes::InitAsync(true));
    game.server.Answer("/b_", {.status = 500});
    SharedDownload failed = ZupResLegacy::Download({"b"}, {}, {});
    RunUntil([&] { return failed->isFinished; });
    EXPECT_EQ(failed->result, DownloadResult::Failed);
    // The failed task is no longer known, so the next request starts a new one instead of getting
    // the old failure.
    EXPECT_FALSE(ZupRes::GetTask({"b"}));

    Delay("/b_", 1);
    // Asked for while b is still missing. It has to agree with the final size and with the total
    // that the progress callback is told.
    int size = int(ZupRes::DownloadBytes({"b"})), toldSize = 0, ends = 0;
    SharedDownload again = ZupResLegacy::Download(
        {"b"}, "b.ab", [&](DownloadInfo&) { ++ends; }, [&](int, int total) { toldSize = total; });
    // The end is to be reported exactly once, which `ends` counts.
    RunUntil([&] { return again->isFinished; });
    EXPECT_EQ(std::tuple(again->result, again->downloadedSize, toldSize, ends),
              std::tuple(DownloadResult::Success, size, size, 1));
}

TEST_F(ZupResTest, AMissingAtlasIsFetchedOnceBehindTheGame) {
    Await(ZupRes::InitAsync(true));
    ResourcesManager& resources = ResourcesManager::Instance();
    // The condition asks for the sprite in each frame, and the misses meanwhile must neither start
    // further downloads nor log errors.
    RunUntil([&] { return bool(resources.GetSpriteVariant("Xmas", "tree", false, true)); });
    EXPECT_EQ(game.server.requests.size(), 1u);
    EXPECT_THAT(game.errors, testing::IsEmpty());
}

TEST_F(ZupResTest, KeptAssetsOutliveTheSweepUntilTheyAreReleased) {
    Await(ZupRes::InitAsync(true));
    ResourcesManager::Instance();  // which sweeps
    // The Ref<Object> does not hold the asset; it lives on because ZupRes::Load keeps it.
    Ref<Object> kept = ZupRes::Load<TextAsset>("base/sign");
    game.Run(21, 0.25f);
    EXPECT_TRUE(kept);

    // Unloads it by force, so `kept` turns false and can only be set again by the callback below.
    Assets::Current().Unload(ZupRes::Load<TextAsset>("base/sign"));
    // No frame runs before the check, so for a shipped bundle the callback has to come during the
    // call.
    ZupRes::LoadAsync<TextAsset>("base/sign", [&](Ref<TextAsset> loaded) { kept = loaded; });
    EXPECT_TRUE(kept);
    // The beginning of a path is enough, in any case and even in the middle of a folder's name.
    ZupRes::ReleaseUnder("Bas");
    EXPECT_FALSE(kept);

    // A detached load leaves the asset to the sweep, which takes it within the 21 seconds as
    // nobody holds it. It can be loaded again afterwards.
    Ref<Object> detached = ZupRes::LoadDetached<TextAsset>("base/sign");
    game.Run(21, 0.25f);
    EXPECT_FALSE(detached);
    EXPECT_EQ(TextAt("base/sign"), "base/sign");
}

TEST_F(ZupResTest, WithBundlesThereIsNoSecondSource) {
    game.assets.Put("loose/text.txt", "loose");
    EXPECT_EQ(TextAt("loose/text"), "loose");
    // Empties the cache, so that the last check really searches again and does not find the text
    // loaded before.
    ResourcesManager::Instance().Clear();
    Await(ZupRes::InitAsync(true));
    EXPECT_TRUE(TextAt("loose/text").IsNone());
}

TEST(ZupResLegacy, OnlyBundlesThatAreNotShippedHaveTags) {
    TestGame game;
    // Maps/Two is marked as part of the initial packet and Maps/One is not, so only the latter has
    // to be fetched.
    AssetConfigController::Instance().Groups = {{.Paths = {{"Maps/One"}, {"Maps/Two", true}}}};
    // Capitals, the backslash, the extension and the slash at the end all disappear before the tag
    // is made.
    EXPECT_EQ(ZupResLegacy::OnDemandTagOf("MAPS\\One.AB/"), "res:maps/one");
    EXPECT_TRUE(ZupResLegacy::OnDemandTagOf("maps/two.ab").IsNone());
    EXPECT_EQ(PathManager::GetRoom3DResAB(12), "rooms/room12.ab");
}

// The content server on a real socket. The first answer for the large bundle breaks off in its middle.
class ZupResOnLoopback : public PackagedGame {
protected:
    // Builds the engine anew with a real transport but keeps the game's clock, files and content.
    // The members below are already there at this point, so the server's address is known.
    ZupResOnLoopback() {
        game.engine.emplace(Surroundings{.clock = &game.clock,
                                         .files = &game.files,
                                         .content = &game.assets.Source(),
                                         .network = network.get(),
                                         .isDevelopment = true});
        ConfigurationController::Instance().Res_Server_URL_Beta = server.base + "/";
    }
    // The engine has a plain pointer to `network`, which is destroyed before the base class with
    // its game. Restarting here renews the engine while the transport still exists.
    ~ZupResOnLoopback() override { game.Restart(); }

    void Answer(int connection, const std::string& request) {
        // Takes what stands between "GET " and the next space: "GET /a_1 HTTP/1.1" gives /a_1.
        std::string path = request.substr(4, request.find(' ', 4) - 4);
        Bytes file = Served(path).value_or("");
        // "bytes=300-" gives 300, as stoul stops at the minus sign. Without a range the answer
        // starts at 0.
        size_t range = request.find("bytes="), from = range == Bytes::npos ? 0 : std::stoul(request.substr(range + 6));
        // For a file of 600 bytes and a start at 300 this says "bytes 300-599/600", and the length
        // announced below is the remaining 300.
        Text part =
            Format("206 Partial Content\r\nContent-Range: bytes {0}-{1}/{2}", from, file.size() - 1, file.size());
        SendAll(connection, Format("HTTP/1.1 {0}\r\nConnection: close\r\nContent-Length: {1}\r\n\r\n",
                                   from ? part : "200 OK", file.size() - from));
        if (from) resumedAt = from;
        // The exchange is evaluated for the large bundle alone, so exactly its first answer breaks
        // off: the header promises the whole file, but half of it follows.
        bool breaksOff = Contains(path, "/a_") && !std::exchange(hasBroken, true);
        SendAll(connection, BytesView(file).substr(from, breaksOff ? file.size() / 2 : Bytes::npos));
    }

    static constexpr float Step = 0.005f;  // the socket counts real time, and time-outs must not overtake it
    bool hasBroken = false;
    std::atomic<size_t> resumedAt = 0;
    std::unique_ptr<HttpTransport> network = NetworkTransport();
    // Stays the last member: it is built when all that Answer uses exists, and it goes first,
    // before any of that is destroyed.
    LoopbackServer server{[this](int connection, const std::string& request) { Answer(connection, request); }};
};

TEST_F(ZupResOnLoopback, ATagArrivesWithProgressAndGoesOnWhereItBrokeOff) {
    ASSERT_TRUE(Await(ZupRes::InitAsync(false), Step));
    auto task = ZupRes::Download({"a"}, {});
    bool wasPartlyThere = false;
    RunUntil(
        [&] {
            // Collects over all frames, since the task is only briefly between nothing and all.
            wasPartlyThere |= task->DownloadedBytes > 0 && task->DownloadedBytes < task->TotalBytes;
            return task->Finished;
        },
        Step);
    EXPECT_TRUE(task->Succeed);
    EXPECT_TRUE(wasPartlyThere);
    EXPECT_EQ(task->DownloadedBytes, task->TotalBytes);
    // The second request asked for a range, so the half that had arrived was not fetched again.
    EXPECT_GT(resumedAt, 0u);
    // Compared inside EXPECT_TRUE, because EXPECT_EQ would print both long texts on a failure.
    EXPECT_TRUE(TextAt("a/text").View() == large);
}

TEST_F(ZupResOnLoopback, AManifestWhosePathLeadsOutIsRefused) {
    Publish("2");
    Bytes sealed = *Served("/Main_2.manifest");
    // A manifest file starts with the MD5 of the rest, which takes 16 bytes.
    PackageManifest manifest = *Decode<PackageManifest>(BytesView(sealed).substr(16));
    for (BundleEntry& bundle : manifest.bundles) bundle.file = "../../../" + bundle.file;
    // Seals the changed manifest with a matching hash, so that it can be refused for its paths
    // alone and not as a damaged file.
    game.files.Place("data/server/Main_2.manifest", Md5(manifest.Encode()) + manifest.Encode());

    // The start succeeds all the same, with the shipped version 1 in place of the refused one.
    EXPECT_TRUE(Await(ZupRes::InitAsync(false), Step));
    EXPECT_THAT(game.log, testing::Contains(Says("更新清单失败")));
    EXPECT_EQ(ZupRes::Package()->Version(), "1");
    // Nothing of the refused version may have been written; the preferences are all that the
    // persistent folder holds.
    for (const FileEntry& file : game.files.ListAll(PersistentFolder)) EXPECT_THAT(file.path, Says("preferences"));
}

TEST_F(ZupResOnLoopback, APatchArrivesWithTheResourcesAndAForgedOneIsNeverOpened) {
    // The patch libraries lie in a folder next to the test program, which Linux names through this
    // link.
    Text folder = (std::filesystem::read_symlink("/proc/self/exe").parent_path() / "patches").string();
    auto built = MachineFiles({.persistent = folder, .temporary = folder, .data = folder, .builtIn = folder});
    Bytes key = SecretBytes(32);
    // The game accepts patches signed with this fresh key, whose public half it gets here.
    ConfigurationController::Instance().PatchPublicKey = Base64(*PublicKeyOf(key));
    // The list also has an empty line and a patch that has no file. Neither these nor the forged
    // one may keep the last patch from being applied.
    Write("Patches/patchlist.txt", "forged.patch\n\nlost.patch\ntill.patch\n");
    // Signed properly, but with a different key.
    Write("Patches/forged.patch.bytes", *SignedPatch(SecretBytes(32), *built->Read("data/forged.so")));
    Write("Patches/till.patch.bytes", *SignedPatch(key, *built->Read("data/new_till.so")));
    Publish("2");
    // Taken before the start, to show later that no forged module was opened and that the old
    // price comes back.
    int price = Till::Price(3), modulesOpened = Till::modulesOpened;
    ASSERT_TRUE(Await(ZupRes::InitAsync(false), Step));

    // The second Init must not apply the patch on top of itself; the price stays 300.
    for (int round = 0; round < 2; ++round) {
        HotPatchManager::Init();
        EXPECT_EQ(Till::Price(3), 300);
    }
    EXPECT_EQ(Till::modulesOpened, modulesOpened);
    EXPECT_THAT(game.errors, testing::AllOf(testing::Contains(Says("forged")), testing::Contains(Says("lost.patch"))));
    // Clearing takes the patch back, so the original function answers again.
    HotPatchManager::Clear();
    EXPECT_EQ(Till::Price(3), price);
}

}  // namespace assets::zup_res_test
