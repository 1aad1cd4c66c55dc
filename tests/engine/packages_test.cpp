/*
 * Takes packages through their whole life: MakePackage turns a source folder into bundles and a
 * manifest, a fake server hands these out, and a Package starts, updates its manifest, downloads
 * and reads. Everything lives in memory files, and game time moves only when Step runs, so waiting
 * and timeouts pass quickly. A test starts the package before anything else, and updates the
 * manifest before it fetches what was published later. Further down, bundles and the lifetime of
 * loaded assets are tested on their own.
 */
#include "engine/assets/packages.h"

#include <gtest/gtest.h>

#include <thread>

#include "engine/assets/asset_handle.h"
#include "engine/assets/bundle.h"
#include "engine/assets/package_maker.h"
#include "engine/assets/package_manifest.h"
#include "engine/base/ciphers.h"
#include "engine/base/fake_http.h"
#include "engine/base/http.h"
#include "engine/base/memory_files.h"
#include "engine/base/threads.h"
#include "engine/scene/engine.h"

using namespace engine;

namespace {

// A game with a package, and a server that has what MakePackage put into the folder "data/server".
class PackagesTest : public testing::Test {
protected:
    // The sources have capitals in their names although they are read in lower case. The two
    // numbered map folders are bundles of their own and both need the bundle of the folder around
    // them, which brings the floor.
    PackagesTest() {
        files.Place("data/source/package.xml", R"(<package>
            <bundle folder="shop" tags="Install"/>
            <bundle folder="maps/1" tags="map1;all" needs="maps"/>
            <bundle folder="maps/2" tags="map2;all" needs="maps"/>
            <bundle folder="maps"/>
        </package>)");
        files.Place("data/source/Shop/Sign.txt", "sign");
        files.Place("data/source/maps/1/Stove.txt", Bytes(300000, 's'));
        files.Place("data/source/maps/2/sink.txt", "sink");
        files.Place("data/source/maps/floor.txt", "floor");
        files.Place("data/source/rules.json", "{}");
        // The server looks into its folder at the time of the request, so a later Publish shows at
        // once. The name is what follows the last slash, without a query; a file that is not there
        // gives 404.
        server.Answer("/cdn/", [this](const HttpRequest& request) {
            std::string name = request.address.ToString().substr(request.address.View().rfind('/') + 1);
            std::optional<Bytes> content = files.Read("data/server/" + name.substr(0, name.find('?')));
            return content ? HttpReply::File(request, *content) : HttpReply{.status = 404};
        });
        host.remoteAddress = [](TextView file) { return Text("https://game.test/cdn/") + file; };
        // Has to come before the copying below, which ships whatever this has made.
        Publish("1");
        // The application was shipped with the first manifest and the bundle of the shop.
        for (const FileEntry& entry : files.List("data/server"))
            files.Place(Text("built-in/Main/") + entry.path.View().substr(12), *files.Read(entry.path));
        // All files were copied, but only names that start with "shop_" are declared as shipped,
        // so the maps have to be downloaded.
        host.isBuiltIn = [](TextView file, TextView) { return file.starts_with("shop_"); };
    }

    void Publish(TextView version, Function<Bytes(Bytes)> encipher = {}) {
        // A failed ASSERT leaves only this function; the test that called it goes on.
        ASSERT_TRUE(MakePackage(files, {"Main", version, "data/source", "data/server", encipher}));
    }

    // Moves the game's clock by a tenth of a second and runs what the workers have posted. The
    // short real sleep gives the workers time to do their part.
    void Step() {
        threads.RunPosted(now += 0.1);
        std::this_thread::sleep_for(std::chrono::microseconds(200));  // workers count real time
    }
    // Gives up after 20000 steps, which are 2000 seconds of game time, and returns an empty
    // result, so a task that hangs fails the test instead of stopping it.
    template <class T>
    T Wait(const Task<T>& task) {
        for (int i = 0; i < 20000 && !task.IsDone(); ++i) Step();
        return task.IsDone() ? task.Result() : T();
    }
    // Keeps the error text in a member, so that a test can show or check it after the download
    // itself is gone.
    bool FetchAll(Package& package, const List<Text>& tags, DownloadLimits limits = {}) {
        Downloader download = package.Fetch(tags, limits);
        download.Begin();
        bool arrived = Wait(download.End());
        error = download.Error();
        return arrived;
    }
    // Counts all requests since the list was last cleared, repeated ones included.
    int Requests(TextView part) {
        return static_cast<int>(std::count_if(server.requests.begin(), server.requests.end(), [&](auto& request) {
            return request.address.View().find(part) != TextView::npos;
        }));
    }

    // The order counts: http refers to the server and the files, and the package to the files and
    // http, so they must be made in this order and go in the reverse one.
    Threads threads;
    Assets assets;
    MemoryFiles files;
    FakeHttp server;
    Http http{server, files};
    PackageHost host;
    Package package{"Main", files, http};
    Text error;
    double now = 0;
};

}  // namespace

// The plain template names food/pie, whose picture is food/1.webp, and food/jam, an alias for
// tins/red, whose picture is tins/1.webp. Only the later map names food/bun, and that file is not
// among the plain ones, so food/2.webp stays out of the build.
TEST_F(PackagesTest, APlainAtlasBringsOnlyThePicturesThatPlainFilesName) {
    files.Place(
        "data/source/package.xml",
        R"(<package><plain files="Start/" named="sprites/food;sprites/tins"/><bundle folder="sprites"/></package>)");
    files.Place("data/source/start/first.xml",
                R"(<template><icon sprite="food/pie"/><icon sprite="food/jam"/></template>)");
    files.Place("data/source/sprites/tins.atlas", R"(<atlas><sprite name="red" file="tins/1.webp"/></atlas>)");
    files.Place("data/source/sprites/tins/1.webp", "picture");
    files.Place("data/source/maps/later.xml", R"(<template><icon sprite="food/bun"/></template>)");
    files.Place("data/source/sprites/food.atlas",
                R"(<atlas><sprite name="pie" file="food/1.webp"/><sprite name="bun" file="food/2.webp"/>
                    <alias name="jam" is="tins/red"/></atlas>)");
    for (const char* file : {"food/1.webp", "food/2.webp"}) files.Place(Text("data/source/sprites/") + file, "picture");
    PackageRecipe::Shipping shipping{"", "data/build/Main", "data/build/list.txt", "data/build"};
    ASSERT_TRUE(MakePackage(files, {"Main", "2", "data/source", "data/server", {}, shipping}));
    EXPECT_TRUE(files.Exists("data/build/start/first.xml") && files.Exists("data/build/sprites/food.atlas"));
    EXPECT_TRUE(files.Exists("data/build/sprites/food/1.webp") && files.Exists("data/build/sprites/tins/1.webp"));
    EXPECT_FALSE(files.Exists("data/build/sprites/food/2.webp") || files.Exists("data/build/maps/later.xml"));
}

TEST_F(PackagesTest, HasWhatWasShippedAndFetchesTheRest) {
    ASSERT_TRUE(package.Start(host)) << package.Error().View();
    // Taken before any download: the same source must find files that arrive afterwards.
    std::unique_ptr<AssetSource> source = package.Source();
    EXPECT_EQ(source->Read("shop/sign.txt"), "sign");
    // Paths are known in any case and with either slash. Knows asks the manifest, NeedsDownload
    // whether the bundle is still missing, and Has of the source only what can be read now.
    EXPECT_TRUE(package.Knows("Maps\\1/stove.TXT"));
    EXPECT_TRUE(package.NeedsDownload("maps/1/stove.txt"));
    EXPECT_FALSE(package.NeedsDownload("shop/sign.txt"));
    EXPECT_FALSE(package.Knows("maps/3/stove.txt"));
    EXPECT_FALSE(source->Has("maps/1/stove.txt"));
    EXPECT_TRUE(package.HasTag("map1"));
    EXPECT_FALSE(package.HasTag("map3"));

    // The shop's bundle also has a tag asked for, but it is there already and so is not counted.
    Downloader download = package.Fetch({"map1", "Install"});
    EXPECT_EQ(download.FileCount(), 2) << "the map's own bundle and the one that it needs";
    int64_t lastCurrent = 0;
    download.OnProgress([&](int64_t total, int64_t current) {
        EXPECT_EQ(total, download.TotalBytes());
        // Progress may stand still but must not go back, and it has to end exactly at the total.
        EXPECT_GE(current, lastCurrent);
        lastCurrent = current;
    });
    download.Begin();
    EXPECT_TRUE(Wait(download.End()));
    EXPECT_EQ(lastCurrent, download.TotalBytes());
    EXPECT_EQ(source->Read("maps/floor.txt"), "floor");
    EXPECT_EQ(source->Read("maps/1/stove.txt")->size(), 300000u);
    EXPECT_EQ(source->List("maps/"), (std::vector<Text>{"maps/1/stove.txt", "maps/floor.txt"}));

    // A second package on the same files plays the part of the next start of the game.
    Package next("Main", files, http);
    ASSERT_TRUE(next.Start(host));
    EXPECT_FALSE(next.NeedsDownload("maps/1/stove.txt")) << "after a restart it is still there";
    Downloader nothing = next.Fetch({"map1"});
    EXPECT_EQ(nothing.FileCount(), 0);
    nothing.Begin();
    EXPECT_TRUE(nothing.End().IsDone() && nothing.End().Result()) << "nothing to fetch ends at once";
}

TEST_F(PackagesTest, GoesByANewManifest) {
    ASSERT_TRUE(package.Start(host));
    EXPECT_TRUE(FetchAll(package, {"map2"}));
    files.Place("data/source/maps/2/sink.txt", "golden sink");
    Publish("2");
    EXPECT_EQ(Wait(package.AskRemoteVersion()).version, "2");
    EXPECT_TRUE(Wait(package.UpdateManifest("2")));
    EXPECT_EQ(package.Version(), "2");
    // The floor's bundle is unchanged and keeps counting as present; only the one with the new
    // sink is due.
    EXPECT_EQ(package.Fetch({"map2"}).FileCount(), 1) << "only what has changed";
    EXPECT_TRUE(FetchAll(package, {"map2"}));
    EXPECT_EQ(package.Source()->Read("maps/2/sink.txt"), "golden sink");

    // The manifest fetched last has to win over the one that was shipped.
    Package next("Main", files, http);
    ASSERT_TRUE(next.Start(host));
    EXPECT_EQ(next.Version(), "2");

    // These answers must go before the general one for "/cdn/", which fits the same addresses. A
    // version becomes part of a file name, so one that contains a path is refused. After all the
    // failed updates the package still stands at version 2.
    server.Answer(".version", {.body = "../../evil"});
    EXPECT_FALSE(Wait(package.AskRemoteVersion()));
    server.Answer(".version", {.status = 304});
    EXPECT_FALSE(Wait(package.AskRemoteVersion()));
    server.Answer("Main_3.manifest", {.body = "damaged"});
    EXPECT_FALSE(Wait(package.UpdateManifest("3")));
    EXPECT_FALSE(Wait(package.UpdateManifest("4"))) << "there is none on the server";
    EXPECT_EQ(package.Version(), "2");
}

// Once the new bundle is there, loading gives a new asset. The old object stays usable for whoever
// holds it, and an asset from an unchanged bundle remains the very same object.
TEST_F(PackagesTest, ANewBundleReplacesWhatWasLoadedFromTheOld) {
    ASSERT_TRUE(package.Start(host));
    assets.AddSource(package.Source());
    EXPECT_TRUE(FetchAll(package, {"map2"}));
    Ref old = assets.Load<TextAsset>("maps/2/sink"), floor = assets.Load<TextAsset>("maps/floor");

    files.Place("data/source/maps/2/sink.txt", "golden sink");
    Publish("2");
    EXPECT_TRUE(Wait(package.UpdateManifest("2")));
    EXPECT_TRUE(FetchAll(package, {"map2"}));
    EXPECT_EQ(assets.Load<TextAsset>("maps/2/sink")->content, "golden sink");
    EXPECT_EQ(old->content, "sink");
    EXPECT_EQ(assets.Load<TextAsset>("maps/floor"), floor);
}

TEST_F(PackagesTest, RefusesSizesWhoseSumWouldOverflow) {
    ASSERT_TRUE(package.Start(host));
    PackageManifest manifest;
    manifest.format = 1;
    manifest.package = "Main";
    manifest.version = "huge";
    for (const char* file : {"a", "b"}) {
        manifest.bundles.emplace_back().file = file;
        // Two sizes of 2^62 add up to 2^63, one more than a signed 64-bit number can hold. The sum
        // would turn negative and upset checks of total and free space.
        manifest.bundles.back().size = int64_t(1) << 62;
    }
    Bytes packed = manifest.Encode();
    // A manifest file is its MD5 sum followed by the encoded message. The sum is right here, so
    // the refusal can only come from what the manifest says.
    server.Answer("Main_huge.manifest", {.body = Md5(packed) + packed});
    EXPECT_FALSE(Wait(package.UpdateManifest("huge")));
}

TEST_F(PackagesTest, FollowsAChainOfNeedsOfAnyLength) {
    constexpr int Length = 100'000;
    ASSERT_TRUE(package.Start(host));
    PackageManifest manifest;
    manifest.format = 1;
    manifest.package = "Main";
    manifest.version = "long";
    for (int i = 0; i < Length; ++i) {
        manifest.bundles.emplace_back().file = Format("b{0}", i);
        // The remainder makes the last bundle need the first, so the chain is also a circle.
        // Collecting it must neither recurse once per bundle, which would exhaust the stack, nor
        // take a bundle twice.
        manifest.bundles.back().needs.push_back((i + 1) % Length);
    }
    manifest.bundles[0].tags.push_back("first");
    Bytes packed = manifest.Encode();
    server.Answer("Main_long.manifest", {.body = Md5(packed) + packed});
    EXPECT_TRUE(Wait(package.UpdateManifest("long")));
    EXPECT_EQ(package.Fetch({"first"}).FileCount(), Length);
}

// A bundle's file name is used to store it, so it must be a bare name: one with a slash of either
// kind, a drive, a step upwards or nothing in it makes the whole manifest unacceptable.
TEST_F(PackagesTest, RefusesAManifestThatLeadsOut) {
    ASSERT_TRUE(package.Start(host));
    for (const char* file : {"../save.json", "/etc/passwd", "C:boot", "a/b.bundle", "a\\..\\b", ""}) {
        PackageManifest manifest;
        manifest.format = 1;
        manifest.package = "Main";
        manifest.version = "evil";
        manifest.bundles.emplace_back().file = file;
        Bytes packed = manifest.Encode();
        server.Answer("Main_evil.manifest", {.body = Md5(packed) + packed});
        EXPECT_FALSE(Wait(package.UpdateManifest("evil"))) << file;
    }
}

TEST_F(PackagesTest, ContinuesFilesThatBroke) {
    ASSERT_TRUE(package.Start(host));
    int tries = 0;
    server.Answer("maps-1_", [&](const HttpRequest& request) {
        std::string name = request.address.ToString().substr(request.address.View().rfind('/') + 1);
        HttpReply reply = HttpReply::File(request, *files.Read("data/server/" + name));
        // The break counts from the start of the reply. The first try brings bytes 0 to 99999 and
        // the second the next 100000, so the third has to ask from 200000 on. Two retries make
        // three tries in all.
        if (++tries < 3) reply.breaksAfter = 100000;
        return reply;
    });
    EXPECT_TRUE(FetchAll(package, {"map1"}, {.retries = 2})) << error.View();
    EXPECT_EQ(tries, 3);
    EXPECT_EQ(server.requests.back().headers.at(0).value, "bytes=200000-");

    // A server that knows no parts sends all of it anew.
    tries = 0;
    // New contents give a new bundle, so the one already downloaded does not serve.
    files.Place("data/source/maps/1/Stove.txt", Bytes(300000, 't'));
    Publish("2");
    Wait(package.UpdateManifest("2"));
    server.Answer("maps-1_", [&](const HttpRequest& request) {
        std::string name = request.address.ToString().substr(request.address.View().rfind('/') + 1);
        // The whole body comes back whatever part was asked for. The second reply must replace the
        // 100000 bytes kept from the first; added to them, they would make a damaged file.
        return HttpReply{.body = *files.Read("data/server/" + name), .breaksAfter = ++tries < 2 ? 100000 : -1};
    });
    EXPECT_TRUE(FetchAll(package, {"map1"})) << error.View();
    EXPECT_EQ(package.Source()->Read("maps/1/stove.txt")->at(0), 't');
}

// Whatever goes wrong, there is one try and two retries, then an error text, and the bundle still
// counts as missing.
TEST_F(PackagesTest, GivesUpAfterItsRetries) {
    ASSERT_TRUE(package.Start(host));
    struct {
        TextView what;
        HttpReply reply;
        int requests;
    } cases[] = {
        {"missing", {.status = 404}, 3},
        {"led nowhere", {.status = 302}, 3},
        {"silent", {.delay = 10000}, 3},
        {"too long", {.body = Bytes(200000, 'x')}, 3},
        {"damaged", {}, 3},
    };
    for (auto& [what, reply, requests] : cases) {
        server.requests.clear();
        // The body should have the right length, so that only its contents give it away.
        // TotalBytes covers all that is still missing, so it fits this one bundle only once the
        // shared maps bundle has arrived in an earlier case.
        if (what == "damaged") reply.body = Bytes(size_t(package.Fetch({"map2"}).TotalBytes()), 'x');
        server.Answer("maps-2_", reply);
        EXPECT_FALSE(FetchAll(package, {"map2"}, {.retries = 2})) << what;
        EXPECT_FALSE(error.IsEmpty()) << what;
        EXPECT_EQ(Requests("maps-2_"), requests) << what;
        EXPECT_TRUE(package.NeedsDownload("maps/2/sink.txt")) << what;
    }
    // Less than the 300000 bytes of the stove.
    files.SetFreeSpace(100000);
    EXPECT_FALSE(FetchAll(package, {"map1"}));
    EXPECT_EQ(Requests("maps-1_"), 1) << "a full disk is no reason to try again";
}

// Both downloads want the first map's bundle. A paused one does not end, even when the other has
// brought its files; after Resume it finds them there and ends without a request of its own.
TEST_F(PackagesTest, DownloadsShareFilesAndMayPause) {
    ASSERT_TRUE(package.Start(host));
    Downloader first = package.Fetch({"map1"}), second = package.Fetch({"all"});
    first.Begin();
    second.Begin();
    first.Pause();
    EXPECT_TRUE(Wait(second.End()));
    EXPECT_FALSE(first.End().IsDone());
    EXPECT_EQ(Requests("maps-1_"), 1);
    first.Resume();
    EXPECT_TRUE(Wait(first.End()));
    EXPECT_EQ(Requests("maps-1_"), 1) << "the other one has brought it";
}

TEST_F(PackagesTest, OpensEncipheredBundlesThroughTheGamesStream) {
    struct Masked : DecipheringStream {
        using DecipheringStream::DecipheringStream;
        // The mask is the same for all bytes, so the position, the last argument, is not needed
        // here. A cipher that changes along the file would need it, because reading may start
        // anywhere.
        void Decipher(char* bytes, size_t count, int64_t) override {
            for (size_t i = 0; i < count; ++i) bytes[i] ^= 42;
        }
    };
    Publish("2", [](Bytes bytes) {
        for (char& byte : bytes) byte ^= 42;
        return bytes;
    });
    // The stream given back has to yield the plain bundle; the package reads through it without
    // knowing of the cipher.
    host.openBundle = [this](const BundleFile& bundle) -> std::unique_ptr<ByteStream> {
        return std::make_unique<Masked>(files.Open(bundle.path));
    };
    ASSERT_TRUE(package.Start(host));
    Wait(package.UpdateManifest("2"));
    EXPECT_TRUE(FetchAll(package, {"map2"}));
    EXPECT_EQ(package.Source()->Read("maps/2/sink.txt"), "sink");
}

// Each of the two bundles needs the other, so collecting them has to stop at one that is already
// in the list: two files, not an endless walk.
TEST_F(PackagesTest, FetchDamagedFilesAgainAndSurviveBundlesInACircle) {
    files.Place("data/source/package.xml", R"(<package>
        <bundle folder="maps/1" needs="maps/2"/><bundle folder="maps/2" needs="maps/1"/></package>)");
    Publish("2");
    ASSERT_TRUE(package.Start(host));
    Wait(package.UpdateManifest("2"));
    Downloader download = package.FetchAddress("maps/1/stove.txt");
    EXPECT_EQ(download.FileCount(), 2);
    download.Begin();
    EXPECT_TRUE(Wait(download.End()));

    for (const FileEntry& entry : files.List("persistent/Main/BundleFiles")) {
        Bytes content = *files.Read(entry.path);
        // Changes one bit and leaves the length as it was, so only a look at the contents can find
        // the damage.
        content.back() ^= 1;
        files.Place(entry.path, content);
    }
    // The damaged bundle yields nothing instead of wrong bytes, and from then on it counts as
    // missing, so a download brings it again.
    EXPECT_FALSE(package.Source()->Read("maps/2/sink.txt"));
    EXPECT_TRUE(package.NeedsDownload("maps/2/sink.txt"));
}

// Started on a source folder, the package is ready at once without manifest or bundles. The usual
// calls still answer, so code that asks for a version or fetches by tag runs unchanged, and the
// server hears nothing.
TEST_F(PackagesTest, APlainFolderNeedsNothing) {
    package.Start("data/source");
    EXPECT_TRUE(package.IsReady());
    EXPECT_EQ(package.Source()->Read("shop/sign.txt"), "sign");
    EXPECT_TRUE(package.Knows("Shop/Sign.txt"));
    EXPECT_FALSE(package.NeedsDownload("shop/sign.txt"));
    EXPECT_EQ(Wait(package.AskRemoteVersion()).version, package.Version());
    EXPECT_TRUE(FetchAll(package, {"map1"}));
    EXPECT_TRUE(server.requests.empty());
}

TEST(Bundle, OpensOnlyWhatIsWhole) {
    Bytes bytes = PackBundle({{"UI/a.txt", "first"}, {"ui/b.txt", ""}});
    std::unique_ptr<AssetSource> bundle = OpenBundle(StreamOf(bytes), Hex(Md5(bytes)));
    ASSERT_TRUE(bundle);
    EXPECT_EQ(bundle->Read("ui/a.txt"), "first");
    // An empty file is still a file: it reads as an empty text, while a name that is not there
    // gives no value.
    EXPECT_EQ(bundle->Read("ui/b.txt"), "");
    EXPECT_FALSE(bundle->Read("ui/c.txt"));

    EXPECT_FALSE(OpenBundle(nullptr)) << "a missing file";
    EXPECT_FALSE(OpenBundle(StreamOf(bytes), Hex(Md5("other"))));
    // No checksum is passed here, so the bundle's own form has to show that its end is missing,
    // whichever byte it was cut at.
    for (size_t size = 0; size < bytes.size(); ++size)
        EXPECT_FALSE(OpenBundle(StreamOf(bytes.substr(0, size)))) << size;
}

// RemoveSource only stops further loading and leaves loaded assets alive. UnloadFrom destroys them
// even while a Ref points to them, and the Ref then reads as null.
TEST(Bundle, LeavesWithOrWithoutItsAssets) {
    Engine game;
    Assets& assets = Assets::Current();
    auto open = [&] { return assets.AddSource(OpenBundle(StreamOf(PackBundle({{"ui/a.txt", "first"}})))); };
    AssetSource* bundle = open();
    Ref<TextAsset> text = assets.Load<TextAsset>("ui/a");
    assets.RemoveSource(bundle);
    EXPECT_EQ(text->content, "first");

    bundle = open();
    // The text was loaded through the earlier bundle, now removed, and still goes with this one,
    // which has the same file. This must come before RemoveSource, which ends the use of the
    // pointer.
    assets.UnloadFrom(bundle);
    assets.RemoveSource(bundle);
    EXPECT_FALSE(text);
    EXPECT_FALSE(assets.Load<TextAsset>("ui/a"));
}

// A Ref to an asset type and a handle keep an asset loaded; a Ref<Object> only watches it.
// Unloading takes what nobody holds.
TEST(Assets, StayWhileARefOrAHandlePointsToThem) {
    Engine game;
    Assets& assets = Assets::Current();
    assets.AddSource(MemorySource({{"ui/a.txt", "a"}, {"ui/b.txt", "b"}}));
    AssetHandle<TextAsset> held("UI/A"), missing("ui/c");
    List<Ref<Asset>> copies{assets.Load<TextAsset>("ui/b"), assets.Load<TextAsset>("ui/b")};
    Ref<Object> a = held.Get(), b = copies[0];  // these two hold nothing
    EXPECT_FALSE(missing);
    EXPECT_FALSE(missing.Error().IsEmpty());

    // One of the two Refs to the same asset goes; the other must still keep it.
    copies.pop_back();
    assets.UnloadUnused();
    EXPECT_TRUE(a && b);

    held.Release();
    copies[0] = nullptr;
    // Both assets are free to go now, but unloading is limited to another place, so they stay
    // until the call without a limit.
    assets.UnloadUnused("elsewhere");
    EXPECT_TRUE(a && b);
    assets.UnloadUnused();
    EXPECT_FALSE(a || b);
    EXPECT_TRUE(assets.Load<TextAsset>("ui/a")) << "and loads again";
}
