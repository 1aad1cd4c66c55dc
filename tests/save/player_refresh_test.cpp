/*
 * Checks the refresh of the player's record as frames go by: when it comes, and what it writes
 * into StorageCommon. The tests build a SavedGame, set up its device, native side or services, let
 * frames pass and read the record or the events back.
 */
#include <gtest/gtest.h>

#include "game/analytics/plugins/sdk.h"
#include "game/core/events/sdk_events.h"
#include "game/save/storage_common.h"
#include "tests/support/fake_device.h"
#include "tests/support/fake_services.h"
#include "tests/support/saved_game.h"

namespace save {

TEST(PlayerRefresh, ComesAtWaitsThatDoubleUpToAboutAMinute) {
    SavedGame game;
    StorageCommon& common = GetStorage<StorageCommon>();
    std::vector<int> waits;
    for (int frames = 1; waits.size() < 8 && frames < 100; ++frames) {
        common.Platform = 0;
        game.Tick(1);
        // The refresh shows by setting the cleared Platform to 3 again. The loop's increment
        // follows the reset to 0, so what is noted is the number of frames without a refresh: one
        // in the second frame gives 1.
        if (common.Platform == 3) waits.push_back(std::exchange(frames, 0) - 1);
    }
    EXPECT_EQ(waits, (std::vector{1, 2, 4, 8, 16, 32, 64, 64}));
}

TEST(PlayerRefresh, TellsOfANewVersionButNotOfTheFirst) {
    struct Listener : Object {
        void OnChanged(const NativeVersionChanged& event) { heard = heard + event.OldVersion + ">" + event.NewVersion; }
        Text heard = "";
    } listener;
    SavedGame game;
    game.native.isPresent = false;
    // The first start knows no earlier version and the second finds the same one, so only the
    // third may add to heard.
    for (int version : {5, 5, 6}) {
        game.device.facts.versionCode = version;
        game.Restart();
        EventManager::Instance().Subscribe(&listener, &Listener::OnChanged);
        game.Run(4, 1);
    }
    EXPECT_EQ(listener.heard, "5>6");
}

TEST(PlayerRefresh, TradesIdsWithTheAttributionServiceAndKeepsTheFirstOrigin) {
    SavedGame game;
    StorageCommon& common = GetStorage<StorageCommon>();
    common.PlayerId = 77;
    game.services.push.token = "this phone";
    common.Marketing.Network = "a friend";
    game.services.attribution.ownId = "known";
    analytics::SDK::GetInstance().Initialize(false);
    game.services.attribution.ReportOrigin({.network = "a poster", .campaign = "spring", .installReferrer = "a link"});
    game.Run(0.5f);
    // Emptied after the origin has come in, so that "known" below can only stem from a later
    // refresh.
    common.AdjustId = "";

    game.Run(2, 1);
    EXPECT_EQ(common.Marketing.FbInstallReferrer, "a link");
    EXPECT_EQ(common.AdjustId, "known");
    EXPECT_EQ(common.Marketing.Network, "a friend");
    EXPECT_EQ(common.Marketing.Campaign, "spring");
    EXPECT_FALSE(common.Idfa->IsNone());
    EXPECT_EQ(game.services.attribution.callbackParameters.Get("playerId"), "77");
    EXPECT_EQ(game.services.attribution.pushToken, "this phone");
}

}  // namespace save
