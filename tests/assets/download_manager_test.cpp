/*
 * Drives DownloadManager against the test server: a HEAD request asks for the size, GET requests
 * fill a .temp file, and a fitting digest turns it into the finished file. The fixture notes each
 * result handed to a callback and each stage told as an event. Requests move on only while
 * game.Run lets time pass, so a test can change a download right after asking for it, and short
 * runs stop it halfway.
 */
#include "game/assets/download_manager.h"

#include <gtest/gtest.h>

#include "game/core/events/event_manager.h"
#include "tests/assets/legacy/legacy_game.h"

namespace assets {
namespace {

struct FileDownloads : testing::Test {
    LegacyGame game;
    // The halves differ, so bytes joined at a wrong place show up in the content as well as in the
    // digest.
    Bytes content = Bytes(15000, 'a') + Bytes(15000, 'b');
    Text md5 = Hex(Md5(content));
    List<DownloadResult> results;
    List<Text> stages;

    FileDownloads() {
        Serve([](HttpReply&) {});
        EventManager::Instance().Subscribe<DownloadFileEvent>(
            [this](const DownloadFileEvent& event) { stages.push_back(event.stage); });
    }
    // The answers to GET pass through `spoil`.
    void Serve(Function<void(HttpReply&)> spoil) {
        // A later Serve takes the place of an earlier one. HEAD answers stay untouched, so the
        // size is right even when the content is spoiled.
        game.server.Answer(".ab", [this, spoil](const HttpRequest& request) {
            HttpReply reply = HttpReply::File(request, content);
            if (request.method == "GET") spoil(reply);
            return reply;
        });
    }
    DownloadInfo::OnComplete Note() {
        return [this](DownloadInfo& info) { results.push_back(info.result); };
    }
    SharedDownload Request(TextView name = "maps/one.ab") {
        // The digest is read at the time of the call; a test that changes md5 first asks for
        // another version of the same file.
        return DownloadManager::Instance().DownloadInSeconds("files", name, md5, Note(), {});
    }
    Text LastRange() { return HttpAnswer{.headers = game.server.requests.back().headers}.Header("Range"); }
};

using enum DownloadResult;

TEST_F(FileDownloads, ContinueWhereTheyBrokeOff) {
    // The first GET breaks off after 20480 bytes; -1 lets the later ones run to their end.
    Serve(
        [isFirst = true](HttpReply& reply) mutable { reply.breaksAfter = std::exchange(isFirst, false) ? 20480 : -1; });
    List<int> progress;
    SharedDownload info = Request("maps\\one.ab");
    info->onProgressChange = [&](int downloaded, int) { progress.push_back(downloaded); };
    game.Run(1);
    EXPECT_EQ(results, List{Success});
    // The range starts at the size of the partial file. Its end is the file's size, one past the
    // last byte 29999, which HTTP lets a server cut to what is there.
    EXPECT_EQ(LastRange(), "bytes=20480-30000");
    // Progress counts the bytes of the whole file, including those kept from the first attempt.
    EXPECT_EQ(progress, (List{20480, 30000}));
    EXPECT_EQ(game.Downloaded("maps/one.ab"), content);
    EXPECT_FALSE(game.Downloaded("maps/one.ab.temp"));
    EXPECT_EQ(stages, List<Text>{"finish"});
    EXPECT_EQ(info->currProgress, 1);
}

TEST_F(FileDownloads, StartAnewWhenTheServerIgnoresTheRange) {
    game.PlaceDownloaded("maps/one.ab.temp", content.substr(0, 100));
    // The whole file comes back instead of the missing part. Appended to the 100 bytes already
    // there, it would give 30100 bytes and a wrong digest.
    Serve([this](HttpReply& reply) { reply = {.body = content}; });
    Request();
    game.Run(1);
    EXPECT_EQ(game.Downloaded("maps/one.ab"), content);
    EXPECT_EQ(game.RequestsFor("one.ab"), 1);
}

TEST_F(FileDownloads, DropAPartialFileThatCannotBeContinued) {
    // The partial file is as long as the whole, so no rest is left to ask for. One attempt is lost
    // on it, then it is dropped and the second GET fetches everything.
    game.PlaceDownloaded("maps/one.ab.temp", Bytes(content.size(), 'x'));
    Request();
    game.Run(1);
    EXPECT_EQ(game.Downloaded("maps/one.ab"), content);
    EXPECT_EQ(game.RequestsFor("one.ab"), 2);
}

TEST_F(FileDownloads, FailAfterFourAttemptsAndLeaveTheOldFile) {
    struct Case {
        Function<void(HttpReply&)> spoil;
        DownloadResult result;
    };
    for (const auto& [spoil, result] : {
             // One changed byte keeps the size right, so only the digest can tell.
             Case{[](HttpReply& reply) { reply.body[7] = '?'; }, Md5Error},
             Case{[](HttpReply& reply) { reply = {.status = 503}; }, Failed},
             Case{[](HttpReply& reply) { reply.state = HttpState::Error; }, ServerUnreachable},
         }) {
        // The old file must outlast the failure, so a new one may take its place only after
        // passing its check.
        game.PlaceDownloaded("maps/one.ab", "old");
        game.server.requests.clear();
        results.clear();
        Serve(spoil);
        Request();
        game.Run(2);
        EXPECT_EQ(results, List{result});
        EXPECT_EQ(game.RequestsFor("one.ab"), 4);
        EXPECT_EQ(game.Downloaded("maps/one.ab"), "old");
        EXPECT_TRUE(stages.empty()) << "nothing was finished";
    }
}

TEST_F(FileDownloads, FetchNothingWithoutASize) {
    // A 404, an answer without a length and a broken connection all leave the size unknown. Only
    // the last counts as an unreachable server.
    for (const HttpReply& head : {HttpReply{.status = 404}, HttpReply{}, HttpReply{.state = HttpState::Error}}) {
        game.server.Answer(".ab", head);
        Request();
        game.Run(1);
    }
    EXPECT_EQ(results, (List{Failed, Failed, ServerUnreachable}));
    EXPECT_EQ(game.RequestsFor("one.ab"), 0);
}

TEST_F(FileDownloads, TellOfAFullDisk) {
    game.files.SetFreeSpace(100);
    Request()->retry = 0;
    game.Run(1);
    EXPECT_EQ(results, List{Failed});
    // The callback hears a plain failure; the event alone names the full disk.
    EXPECT_EQ(stages, List<Text>{"DiskFullException"});
}

TEST_F(FileDownloads, RefuseNamesThatLeadOutOfTheirFolderAndFilesWithoutAnAddress) {
    DownloadManager& downloads = DownloadManager::Instance();
    game.Ship();
    for (TextView name : {"../../one.ab", "maps\\..\\..\\one.ab", "/one.ab", "c:/one.ab"}) Request(name);
    // Underscores in an activity's file name stand for slashes, so this one would lead to
    // ../../one.ab.
    downloads.DownloadInSeconds("easter", ".._.._one_7_" + md5 + ".ab", ActivityResType::Activity, Note());
    downloads.DownloadInSeconds("easter", "one_7_" + md5 + ".ab", ActivityResType::Non, Note());
    downloads.DownloadInSeconds("unlisted.ab", md5, Note());
    // Refusals too are reported later, not inside the call, so a caller gets its callback the same
    // way in every case here.
    EXPECT_TRUE(results.empty());
    game.Run(1);
    EXPECT_EQ(results, List(7, Failed));
    EXPECT_TRUE(game.server.requests.empty());
}

TEST_F(FileDownloads, OfEventsCarryPathAndDigestInTheirName) {
    // The name splits into path, version and digest: ui_shop_sign becomes ui/shop/sign.ab, 7 is
    // the version, and the rest is what the content is checked against.
    Text name = "ui_shop_sign_7_" + md5 + ".ab";
    SharedDownload info =
        DownloadManager::Instance().DownloadInSeconds("easter", name, ActivityResType::Bundle, Note());
    game.Run(1);
    EXPECT_EQ(info->url, Format("{0}/bundles/easter/{1}", game.ServerRoot, name));
    EXPECT_EQ(game.Downloaded("ui/shop/sign.ab"), content);
}

TEST_F(FileDownloads, OfOneFileAreSharedAndOthersWaitTheirTurn) {
    DownloadManager::Instance().SetMaxDownloadsCount(1);
    Request();
    Request("two.ab");
    game.Run(0.05f);
    // Joins the running download: three callbacks come in the end, but one.ab is fetched once.
    SharedDownload again = Request();
    EXPECT_EQ(game.server.requests.size(), 1u);
    game.Run(1);
    EXPECT_EQ(results, List(3, Success));
    EXPECT_EQ(game.RequestsFor("one.ab"), 1);
    EXPECT_EQ(again->downloadedSize, 30000);
}

TEST_F(FileDownloads, OfAnotherVersionOfAFileWaitForTheFirst) {
    Request();
    // Same path, other digest: this cannot share the first download, and both would write the same
    // file, so it waits. Its failure leaves the first content in place.
    md5 = "another";
    Request()->retry = 0;
    game.Run(1);
    EXPECT_EQ(results, (List{Success, Md5Error}));
    EXPECT_EQ(game.Downloaded("maps/one.ab"), content);
}

TEST_F(FileDownloads, ThatAreAbortedEndWithoutAnotherAttempt) {
    // After 0.05 seconds just the HEAD request is out, and the abort looks like an unreachable
    // server. After 0.18 seconds the content is on its way, and the result is ForceAbort.
    for (float secondsBefore : {0.05f, 0.18f}) {
        Request();
        game.Run(secondsBefore);
        DownloadManager::Instance().AbortDownloadTask("maps/one.ab");
        game.Run(1);
    }
    EXPECT_EQ(results, (List{ServerUnreachable, ForceAbort}));
    EXPECT_EQ(game.RequestsFor("one.ab", "HEAD"), 2);
}

TEST_F(FileDownloads, AllCallBackWhenAllAreAborted) {
    DownloadManager::Instance().SetMaxDownloadsCount(2);
    // Aborts from inside a callback of a running download, while the manager is still busy with
    // it.
    Request()->onProgressChange = [](int, int) { DownloadManager::Instance().AbortAllDownloadTask(); };
    game.Run(0.15f);
    // The first joins the running download, the second takes the free slot and the third waits.
    // With the original request that makes four callbacks, and the waiting one has sent nothing.
    for (TextView name : {"maps/one.ab", "asked.ab", "waiting.ab"}) Request(name);
    game.Run(1);
    EXPECT_EQ(results, List(4, ForceAbort));
    EXPECT_EQ(game.RequestsFor("waiting.ab", "HEAD"), 0);
}

TEST_F(FileDownloads, AreWantedWhereTheDigestDiffers) {
    for (TextView name : {"spaced.ab", "upper.ab"}) game.PlaceDownloaded(name, content);
    // Blanks around a listed digest are ignored, but case is not, so the upper case one counts as
    // different. A file that is not there is wanted even with an empty digest.
    Map<Text, Text> files{{"spaced.ab", " " + md5 + "\n"}, {"upper.ab", ToUpper(md5)}, {"missing.ab", ""}};
    EXPECT_EQ(DownloadManager::FiterUpdateFiles(files).Keys(), (List<Text>{"upper.ab", "missing.ab"}));
}

TEST_F(FileDownloads, CopiesEndAlsoWhenSomeFail) {
    game.files.Place("built-in/pack/ui/shop.ab", "shop");
    game.files.Place("built-in/secret.ab", "secret");
    game.PlaceDownloaded("stale.ab", "stale");
    // The -1 tells a callback that never came from one that reported no failures.
    int failures = -1, errors = 0;
    // One name has no file and one leads out of the source folder, though its file exists. Each
    // calls the error callback, and the copy still ends with the count of 2. The final true clears
    // the target first, which removes stale.ab.
    DownloadManager::Instance().CopyBundleToDownloadFolder(
        "built-in/pack", FilePathTools::persistentDataPath_Platform, {"missing", "../secret", "ui/shop"},
        [&](int count) { failures = count; }, [&](FileResult) { ++errors; }, true);
    game.Run(0.2f);
    EXPECT_EQ(failures, 2);
    EXPECT_EQ(errors, 2);
    EXPECT_EQ(FilePathTools::GetFiles(FilePathTools::downLoadPath),
              List{FilePathTools::GetBundleLoadPath("ui/shop.ab")});
}

}  // namespace
}  // namespace assets
