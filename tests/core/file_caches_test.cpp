/*
 * Checks a memory cache that drops the entries unused for longest, and a file manager that looks
 * in memory, then on disk, then asks the server. The fake server counts its requests, which shows
 * when a stored copy was used. Answers come through callbacks, and the game has to run for those
 * that are not in memory.
 */
#include <gtest/gtest.h>

#include "game/core/spare/network_file_io_manager.h"
#include "tests/support/test_game.h"

namespace core {
namespace {

TEST(MemoryFileCache, LetsGoOfWhatWasUnusedLongest) {
    TestGame game;
    FileMemoryCacheManager& cache = FileMemoryCacheManager::Instance();
    // One buffer stands behind all the keys, yet it counts in full for each: ten entries make
    // 50,000,000 bytes.
    SharedBytes file = std::make_shared<Bytes>(5'000'000, 'x');
    for (int i = 1; i <= 10; ++i) cache.AddDataToMemoryCache(Format("F{0}", i), file);
    // Reading F1 makes F2 the one unused longest, so F2 has to go when G no longer fits.
    cache.GetDataFromMemoryCache("F1");
    cache.AddDataToMemoryCache("G", file);
    EXPECT_EQ(cache.CurrentMemoryCacheSize(), 50'000'000);
    EXPECT_FALSE(cache.GetDataFromMemoryCache("F2"));
    for (const char* key : {"F1", "F3", "G"}) EXPECT_TRUE(cache.GetDataFromMemoryCache(key)) << key;

    // Replacing G gives back its old size, which leaves nine files of 5,000,000 bytes plus 5. The
    // file of 5,242,880 bytes is not taken in at all.
    cache.AddDataToMemoryCache("G", std::make_shared<Bytes>("small"));
    cache.AddDataToMemoryCache("large", std::make_shared<Bytes>(5'242'880, 'x'));
    EXPECT_EQ(cache.CurrentMemoryCacheSize(), 45'000'005);

    cache.ClearMemoryCache();
    EXPECT_EQ(cache.CurrentMemoryCacheSize(), 0);
    EXPECT_FALSE(cache.GetDataFromMemoryCache("G"));
}

struct NetworkFileCache : testing::Test {
    static constexpr const char* Face = "https://pictures.test/face.png";
    TestGame game;
    std::string heard;

    // Returns the bytes at once if memory has them, otherwise null. The callback copies who,
    // because it may run long after this call has returned.
    SharedBytes Ask(char who) {
        return NetworkFileIOManager::Instance().GetFileBytesWithUrl(
            Face, [=, this](bool success, BytesView data, int status) {
                heard += Format("{0}:{1},{2},{3} ", TextView(&who, 1), success, data.size(), status);
            });
    }
};

TEST_F(NetworkFileCache, OneDownloadServesAllWhoAskThenMemoryAndDiskDo) {
    game.server.Answer(Face, {.body = Bytes(1'500'000, 'x')});
    EXPECT_FALSE(Ask('a'));
    EXPECT_FALSE(Ask('b'));
    game.Run(1);
    // Memory answers without another run of the game, and its status is 0, not 200.
    EXPECT_TRUE(Ask('c'));
    EXPECT_EQ(heard, "a:True,1500000,200 b:True,1500000,200 c:True,1500000,0 ");

    // The restart empties the memory but not the disk: the file arrives with status 200 while the
    // server has still seen one request.
    game.Restart();
    heard.clear();
    Ask('d');
    game.Run(1);
    EXPECT_EQ(heard, "d:True,1500000,200 ");
    EXPECT_EQ(game.server.requests.size(), 1u);
}

TEST_F(NetworkFileCache, TheDownloadOutlivesThoseWhoLeave) {
    game.server.Answer(Face, {.body = "face"});
    Ask('a');
    // Drops the waiting callback but not the download, which then serves the next caller.
    NetworkFileIOManager::Instance().RemoveGetFileBytesResponse(Face);
    Ask('b');
    game.Run(1);
    EXPECT_EQ(heard, "b:True,4,200 ");
    EXPECT_EQ(game.server.requests.size(), 1u);
    EXPECT_TRUE(NetworkFileIOManager::Instance().IsImageDownloaded(Face));
}

TEST_F(NetworkFileCache, FailuresAreToldAndNotKept) {
    // A failure passes on what did arrive: the 7 bytes of the 404 page, nothing, or the first
    // 1,048,576 bytes before the break. The cases share one game, so a failure that was kept would
    // spoil the next case.
    const std::pair<HttpReply, const char*> failures[] = {
        {{.status = 404, .body = "missing"}, "a:False,7,404 "},
        {{.state = HttpState::Error}, "a:False,0,0 "},
        {{.body = Bytes(1'500'000, 'x'), .breaksAfter = 1 << 20}, "a:False,1048576,0 "},
    };
    for (const auto& [reply, told] : failures) {
        heard.clear();
        game.server.Answer(Face, reply);
        EXPECT_FALSE(Ask('a'));
        game.Run(1);
        EXPECT_EQ(heard, told);
        EXPECT_FALSE(NetworkFileIOManager::Instance().IsImageDownloaded(Face));
    }
}

}  // namespace
}  // namespace core
