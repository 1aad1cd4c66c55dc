/*
 * Follows map files from the queue of AutoResDownloader to the disk, and checks what
 * LevelResVisiter reports as ready or lacking. A server in the test publishes one music file for
 * each of the maps 1 to 5. Tests set up further files and failing answers first, then call
 * LoadVersions, fill the queue and let Work run the downloads. The order in which files end is the
 * main evidence.
 */
#include <gtest/gtest.h>

#include "game/config/texts/localization_manager.h"
#include "game/core/routine_manager.h"
#include "game/framework/downloads/download_recorder.h"
#include "game/progress/client_mgr.h"
#include "game/progress/spare/auto_res_downloader.h"
#include "game/ui/notice_controller.h"
#include "game/ui/ui_msg_box_controller.h"
#include "tests/assets/legacy/legacy_game.h"
#include "tests/support/fake_device.h"
#include "tests/support/registered.h"

namespace progress::level_downloads_test {
namespace {

struct LevelDownloads : testing::Test {
    LegacyGame game;
    Registered<RoutineManager> routines;
    Registered<DownloadRecorder> recorder;
    Registered<progress::LevelResVisiter> levels;
    progress::AutoResDownloader ahead;
    // File names in the order their downloads ended, failures included: a file answered with 404
    // is listed too.
    List<Text> ended;

    LevelDownloads() {
        // The packaged game knows the group but has none of its files, so a map's music has to
        // come from the server.
        game.packaged.ResGroups["MapRes"] = {};
        for (int map = 1; map <= 5; ++map) game.Publish("MapRes", Music(map), Music(map).ToString());
    }
    static Text Music(int map) { return Format("audios/bgm/bgm_map{0}.ab", map); }
    void Work() {
        ahead.downloader.StartWork([this](DownloadInfo& info) { ended.push_back(info.fileName); });
        game.Run(4);
    }
};

TEST_F(LevelDownloads, AnOldFileMakesAMapReadyAndIsStillFetched) {
    game.LoadVersions();
    EXPECT_FALSE(levels.IsCookingResReady(2));
    // An outdated file is enough to play with, so the map counts as ready. It still enters the
    // queue, and progress goes from 0 to 1 once the published content has replaced it.
    game.PlaceDownloaded(Music(2), "old");
    EXPECT_TRUE(levels.IsCookingResReady(2));
    ahead.TryTinyGameEnterQueue(2);
    EXPECT_EQ(ahead.downloader.GetProcess(), 0);
    Work();
    EXPECT_EQ(ahead.downloader.GetProcess(), 1);
    EXPECT_TRUE(levels.GetCookingNeedDownloadRes(2, true).empty());
}

TEST_F(LevelDownloads, TheCurrentMapComesFirstThenTheNextThenTheEarlierOnes) {
    game.LoadVersions();
    // Level 3004 belongs to map 3. The queue then runs 3, 4, 2, 1: the current map, the one after
    // it, then backwards. Map 5 is published but not fetched, and the second UpdateQueue makes no
    // file end twice.
    progress::ClientMgr::Instance().MainCurrentLevelId = 3004;
    ahead.UpdateQueue();
    ahead.UpdateQueue();
    Work();
    EXPECT_EQ(ended, (List{Music(3), Music(4), Music(2), Music(1)}));
}

TEST_F(LevelDownloads, AFileThatFailsIsTriedAgainBehindTheOthers) {
    game.server.Answer(Music(1), {.status = 404, .delay = 0});
    game.LoadVersions();
    for (int map : {1, 2}) ahead.TryTinyGameEnterQueue(map);
    Work();
    // Map 1 was queued first, yet ends last and is reported a single time, after its 16 HEAD
    // requests have failed.
    EXPECT_EQ(ended, (List{Music(2), Music(1)}));
    EXPECT_EQ(game.RequestsFor(Music(1), "HEAD"), 4 * 4);
}

TEST_F(LevelDownloads, ThePlayerIsToldWhetherTheNetworkIsToBlame) {
    const std::tuple<Reachability, TextView, TextView> cases[] = {
        {Reachability::Carrier, "UI_download_resources_error", "UI_POPUP_RESERROR_Content"},
        {Reachability::None, "UI_no_internet_tips", "UI_NTWORKOVERTIME_Content"}};
    game.Publish("Scene", "rooms/room2.ab", "room");
    game.LoadVersions();
    LocalizationManager& texts = LocalizationManager::Instance();
    // With a carrier connection the resources are to blame, with none the network is. Each case
    // has its own text for the passing notice and for the message box.
    for (auto [reach, tip, lack] : cases) {
        game.device.reach = reach;
        // Gives the game time to take up the changed connection before it is asked for a text.
        game.Run(1.5f, 0.5f);
        levels.TipDownLoadError();
        EXPECT_TRUE(levels.TryShowHomeLackRes(2));
        game.Run(0.5f, 0.1f);
        EXPECT_EQ(game.TextOf("UI/Canvas/Root/Notice(Clone)/notice/Text/Text"), texts.GetLocalizedString(tip));
        EXPECT_EQ(game.TextOf("UI/Canvas/Root/UIMsgBox(Clone)/GeneralPopupContent/Text"),
                  texts.GetLocalizedString(lack));
        // Both windows are closed so that the next case reads its own texts and not those still on
        // the screen.
        ui::UIManager::CloseWindow<ui::NoticeController>();
        ui::UIManager::CloseWindow<ui::UIMsgBoxController>();
    }
    // The answer true meant that the room lacked a file and the box was shown. With the file on
    // the disk there is nothing to tell.
    game.PlaceDownloaded("rooms/room2.ab", "room");
    EXPECT_FALSE(levels.TryShowHomeLackRes(2));
}

TEST_F(LevelDownloads, AreTimedInWholeSeconds) {
    recorder.Start("map");
    game.Run(2.5f, 0.5f);
    // 2.5 seconds are cut to 2. End also closes the entry, so a second End under the same name
    // gives 0.
    EXPECT_EQ(recorder.End("map"), 2);
    EXPECT_EQ(recorder.End("map"), 0);
}

}  // namespace
}  // namespace progress::level_downloads_test
