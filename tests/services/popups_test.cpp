/*
 * Checks when prompts fall due, in which order they show and when mail counts as new.
 * GameWithPrompts starts a game with its own small prompt table and counts the prompts that have
 * ended. PopupSubSystem decides what is due and UIPopupManager shows what is queued; both are
 * shared instances, so a test builds its game before it uses them.
 */
#include <gmock/gmock.h>

#include "engine/base/strings.h"
#include "game/net/messages/mail.h"
#include "game/save/storage_global.h"
#include "game/services/ui_popup_manager.h"
#include "game/ui/spare/red_spot_system.h"
#include "tests/support/running_game.h"
#include "tests/support/saved_game.h"

namespace services::popups_test {

namespace {

using PromptKind = services::PopupSubSystem::PopupType;

struct GameWithPrompts : RunningGame, Object {
    services::PopupSubSystem& prompts = services::PopupSubSystem::Instance();
    int ends = 0;

    GameWithPrompts() {
        // The table goes in before OnGameResReady, so that it is there when the prompts hear that
        // the resources are ready.
        assets.Put("Configs/GlobalAndDecoration/global_popup.json", R"([
            {"type": "rate_us", "priority": 2, "first_show_level": 4, "show_every_level": 3},
            {"type": "fb_reward", "priority": 1, "first_show_level": 0, "show_every_level": 0},
            {"type": "like_us", "priority": 3, "first_show_level": 0, "show_every_level": 1}])");
        prompts.OnGameResReady();
        services::UIPopupManager::Instance().RegisterOnPopingEnd(this, &GameWithPrompts::OnEnd);
    }
    void OnEnd() { ++ends; }

    // What was queued is read from the log: a line with "Enqueue" gives the word between "type:"
    // and the next comma. Clearing the log first keeps out the lines of earlier calls.
    Text QueuedAfter(int levels, int levelsToday) {
        log.clear();
        prompts.OnWordLevelFinished(levels, levelsToday);
        List<Text> kinds;
        for (const Text& line : log)
            if (Contains(line, "Enqueue")) kinds.push_back(Split(Split(line, "type:")[1], ",")[0]);
        return Join(kinds, " ");
    }
};

}  // namespace

TEST(Prompts, AreDueAtTheirFirstLevelAndThenEverySoManyOfADay) {
    GameWithPrompts game;
    // The cases share one game, so their order counts. RateUs stays away at 3 levels, below its
    // first level 4. It comes at 5, not at 6 with 2 today, and again at 7, where 3 today is a full
    // step of 3.
    const std::tuple<int, int, const char*> cases[] = {
        {1, 1, "BindFacebook"}, {3, 3, ""}, {5, 1, "RateUs"}, {6, 2, ""}, {7, 3, "RateUs"}};
    for (auto [levels, today, queued] : cases) EXPECT_EQ(game.QueuedAfter(levels, today), queued) << levels;

    game.prompts.Finished(PromptKind::RateUs);
    EXPECT_EQ(game.QueuedAfter(7, 3), "");
}

TEST(Prompts, WaitForTheirTimeOnTheLocalClock) {
    GameWithPrompts game;
    game.clock.zoneMinutes = 120;
    for (PromptKind kind : {PromptKind::RateUs, PromptKind::BindFacebook}) {
        // Two hours ahead of UTC, 13:29 is 15:29 on the local clock, one minute short of the time
        // set below.
        game.clock.utcMs = DateTime::Of(2030, 5, 1, 13, 29).ms;
        game.prompts.SetNextPopupTime(kind, DateTime::Of(2030, 5, 1, 15, 30));
        EXPECT_FALSE(game.prompts.CanPopUp({kind}));
        game.clock.Advance(60);
        EXPECT_TRUE(game.prompts.CanPopUp({kind}));

        game.prompts.SetNextPopupTime(kind, DateTime::Of(2031, 1, 1));
        game.prompts.ClearPopupIntervalTime();
        EXPECT_TRUE(game.prompts.CanPopUp({kind}));
    }
    auto& savedTime = GetStorage<StorageGlobal>().CommonData.LastPopupConnectFacebook;
    EXPECT_EQ(Text(savedTime), "0001-01-01 00:00:00");
    // A saved time that can't be read must not hold the prompt back.
    savedTime = "soon";
    EXPECT_TRUE(game.prompts.CanPopUp({PromptKind::BindFacebook}));
}

TEST(Prompts, ShowOneAtATimeAndOneOfAPriority) {
    GameWithPrompts game;
    services::UIPopupManager& queue = services::UIPopupManager::Instance();
    // All three have the same kind, so it is the priority that drops the second 5: three are
    // added, two end.
    for (int priority : {5, 3, 5}) queue.Add({.type = PromptKind::LikeUs, .priority = priority});
    for (int ends : {1, 2, 2}) {
        queue.TryPopup();
        queue.TryPopup();
        game.Run(0.1f);
        EXPECT_EQ(game.ends, ends);
    }
}

TEST(Prompts, TheLowestPriorityNumberShowsFirst) {
    GameWithPrompts game;
    services::UIPopupManager& queue = services::UIPopupManager::Instance();
    queue.Add({.type = PromptKind::BindFacebook, .priority = 2});
    queue.Add({.type = PromptKind::LikeUs, .priority = 1});
    for (bool hasAskedToBind : {false, true}) {
        queue.TryPopup();
        game.Run(0.1f);
        // Once shown, the request to bind has to wait again, so CanPopUp turning false tells that
        // its turn came in the second pass.
        EXPECT_EQ(!game.prompts.CanPopUp({PromptKind::BindFacebook}), hasAskedToBind);
    }
}

TEST(RedSpots, MailIsNewUntilItIsClaimed) {
    SavedGame game;
    List<bool> heard;
    RedSpotSystem spots;
    spots.DlgtHasRedSpotEmail = [&](bool isNew) { heard.push_back(isNew); };
    auto& states = GetStorage<StorageGlobal>().Mail.MailState;
    states.Set("claimed", 1);
    states.Set("listed", 0);

    // One claimed mail doesn't hide an unclaimed one beside it. A mail without a saved state
    // counts as new, just like one with state 0.
    for (const char* id : {"unknown", "claimed", "listed"}) spots.SetEmailRedSpot({{"claimed", {}}, {id, {}}});
    spots.GetEmailRedSpot();
    EXPECT_THAT(heard, testing::ElementsAre(true, false, true, true));
}

}  // namespace services::popups_test
