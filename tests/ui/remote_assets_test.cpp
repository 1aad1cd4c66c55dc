/*
 * Fetches files and pictures from a fake server and follows them through the download queue, the
 * picture cache, the decoration store and the objects that hold loaded assets. Tests set the
 * server's answers first, then ask and run the clock, since results arrive through callbacks in
 * later frames. The number of requests tells a cached result from a fetched one.
 */
#include <gtest/gtest.h>

#include "engine/assets/template.h"
#include "engine/base/ciphers.h"
#include "game/assets/custom_download_subsystem.h"
#include "game/assets/file_path_tools.h"
#include "game/ui/global.h"
#include "game/ui/remote_assets/new_deco_asset_manager.h"
#include "game/ui/spare/online_img_manager.h"
#include "tests/support/running_game.h"

namespace ui {

TEST(DownloadQueue, HasFourOnTheirWayAtMostAndStartsOneAFrame) {
    RunningGame game;
    game.server.Answer("https://pictures.example/", {.delay = 1});
    // Requests made while the game was starting would otherwise be counted below.
    game.server.requests.clear();
    CustomDownloadSubsystem& queue = CustomDownloadSubsystem::Instance();
    int done = 0;
    auto ask = [&] {
        // The address is the same ten times, yet each call is queued by itself; the requests are
        // not merged.
        for (int i = 0; i < 10; ++i) queue.Download("https://pictures.example/a", [&](bool, auto) { ++done; });
    };
    ask();
    game.Tick();
    game.Tick();
    EXPECT_EQ(game.server.requests.size(), 2u);
    // Answers take a second, so the four slots are still taken and six downloads wait.
    game.Run(0.5f);
    EXPECT_EQ(game.server.requests.size(), 4u);

    queue.CancelAllDownloading();
    game.Run(2);
    // Cancelling drops the six that wait, while the four already under way still call back.
    EXPECT_EQ(done, 4);
    ask();
    game.Run(0.5f);
    // Four new requests on top of the first four show that the slots were given back.
    EXPECT_EQ(game.server.requests.size(), 8u);
}

TEST(DownloadQueue, EndsEveryFailureInTheCallbackAndKeepsNoSlot) {
    RunningGame game;
    // The file really exists, so the two local addresses below must fail for being local and not
    // for want of a file.
    ASSERT_TRUE(game.files.Write("persistent/secret", "mine"));
    game.server.Answer("/empty", {.status = 204});
    game.server.Answer("/gone", {.status = 404});
    game.server.Answer("/slow", {.delay = 11});
    for (Text address : {"https://a.example/empty", "https://a.example/gone", "https://a.example/slow",
                         "https://a.example/nobody", "", "persistent/secret", "file:///persistent/secret"}) {
        List<bool> answers;
        CustomDownloadSubsystem::Instance().Download(address, [&](bool success, const HttpAnswer* response) {
            EXPECT_EQ(success, response != nullptr);
            answers.push_back(success);
        });
        // Runs past the 11 seconds of the slow answer, so a late reply would show up as a second
        // entry in answers.
        game.Run(12, 0.5f);
        // Status 204 with no body still counts as success; the other six addresses must report one
        // failure each.
        EXPECT_EQ(answers, List<bool>{EndsWith(address, "empty")}) << address.View();
        EXPECT_EQ(CustomDownloadSubsystem::Instance().CurrentDownloadCount(), 0);
    }
}

TEST(OnlineImages, AreFetchedOnceEachUnlessForcedOrLost) {
    RunningGame game;
    game.server.Answer("https://a.example/face.png", {.body = Texture(3, 3).Png()});
    game.server.Answer("https://b.example/face.png", {.body = Texture(5, 5).Png()});
    game.server.Answer("https://c.example/face.png", {.body = "no picture"});
    game.server.requests.clear();
    // Gives the picture's width and the requests so far, as in "3 after 1". A width of 0 stands
    // for a reported failure, and -1 for a callback that did not come.
    auto load = [&](const char* host, bool force = false) {
        float width = -1;
        OnlineImgManager::Instance().LoadImage(
            Format("https://{0}.example/face.png", host),
            [&](bool success, Ref<Sprite> sprite) { width = success ? sprite->region.size.x : 0; }, force);
        game.Run(0.5f);
        return Format("{0} after {1}", width, game.server.requests.size());
    };
    EXPECT_EQ(load("a"), "3 after 1");
    // Both addresses end in the same file name, so the widths 3 and 5 show that the cache keeps
    // the hosts apart.
    EXPECT_EQ(load("b"), "5 after 2");
    EXPECT_EQ(load("a"), "3 after 2");
    EXPECT_EQ(load("a", true), "3 after 3");
    // With the stored files deleted, a picture that was loaded before has to be fetched again.
    game.files.Delete(FilePathTools::GetBundleLoadPath("room_img"));
    EXPECT_EQ(load("b"), "5 after 4");
    EXPECT_EQ(load("c"), "0 after 5");
    EXPECT_EQ(load("d"), "0 after 6");
}

TEST(RemoteDecorations, AreFetchedByTheirDigestOnce) {
    RunningGame game;
    ASSERT_TRUE(game.files.Write("persistent/ui/remotedyn/old", "old"));
    NewDecoAssetManager manager;
    manager.Init();
    // Init clears what an earlier run left in this folder.
    EXPECT_FALSE(game.files.Exists("persistent/ui/remotedyn"));
    GlobalData::Instance().g_pathFile.DicPathFile = {{"lamp", {.path = "deco/lamp.png"}},
                                                     {"bench", {.path = "deco/bench.png"}},
                                                     {"well", {.path = "deco/well.png"}}};
    game.server.Answer("/DynRes/deco/", [](const HttpRequest& request) { return HttpReply::File(request, "picture"); });
    // The digest is published beside the picture as a text file. The line break at its end must
    // not spoil the comparison.
    game.server.Answer("/android/DynRes/deco/lamp.txt", {.body = Hex(Md5("picture")).ToString() + "\n"});
    game.server.Answer("/bench.txt", {.body = Hex(Md5("another")).ToString()});
    game.server.Answer("/well.txt", {.status = 404});
    auto download = [&](const char* key) {
        List<bool> answers;
        manager.Download(key, [&](bool success) { answers.push_back(success); });
        game.Run(20, 0.1f);
        return answers;
    };
    // Three ways to fail: a digest that does not match, a digest that cannot be had, and a key
    // that is not in the table.
    for (const char* key : {"bench", "well", "unknown"}) EXPECT_EQ(download(key), List<bool>{false}) << key;
    // The table says "lamp", so keys are matched regardless of case.
    EXPECT_EQ(download("Lamp"), List<bool>{true});
    EXPECT_EQ(game.files.Read(FilePathTools::GetBundleLoadPath("deco/lamp.png")), "picture");
    game.server.Answer("/lamp.txt", {.status = 404});
    // The digest can no longer be fetched, so success here relies on the copy already stored.
    EXPECT_EQ(download("lamp"), List<bool>{true});
}

TEST(RemoteDecorations, StayWhileHeldAndThreeLonger) {
    RunningGame game;
    NewDecoAssetManager manager;
    manager.Init();
    List<Ref<Object>> sprites;
    // A deque, because adding at either end leaves the existing elements in place and needs no
    // move or copy of them.
    std::deque<ResObject> holds;
    for (int i = 0; i < 6; ++i) {
        Ref<AssetData> record = manager.BuildAssetData(ToText(i), manager.LoadSpriteFromByte("a", Texture(4, 4).Png()));
        holds.emplace_back([&](Ref<Object> sprite) { sprites.push_back(sprite); }).Load(record);
        // Sprite 0 gets a second holder at the front, so holds[0] and holds[1] share it and
        // holds[i + 1] belongs to sprite i.
        if (i == 0) holds.emplace_front(nullptr).Load(record);
    }
    // Disposing holds[0] twice must release it once, as holds[1] still needs sprite 0. Sprites 5,
    // 1, 2, 3 and 4 are then let go in that order.
    for (int i : {0, 0, 6, 2, 3, 4, 5}) {
        holds[i].Dispose();
        game.Tick();
    }
    game.Run(3.1f);
    std::string alive;
    for (Ref<Object> sprite : sprites) alive += sprite ? 'x' : '-';
    // Sprite 0 is still held, and 2, 3 and 4 were the last three released; 5 and 1 have been
    // dropped.
    EXPECT_EQ(alive, "x-xxx-");
    EXPECT_FALSE(static_cast<Sprite&>(*holds[1].GetInstance()).IsMissing());

    game.assets.Put("deco/lamp.xml", R"(<template><node name="Lamp"/></template>)");
    Ref<Object> copy;
    ResObject lamp([&](Ref<Object> instance) { copy = instance; });
    lamp.Load(manager.BuildAssetData("lamp", Assets::Current().Load<Template>("deco/lamp")));
    // Loading a template hands over a node made from it, and that copy goes a frame after its
    // holder is disposed.
    EXPECT_TRUE(dynamic_cast<Node*>(copy.Get()));
    lamp.Dispose();
    game.Tick();
    EXPECT_FALSE(copy);
}

}  // namespace ui
