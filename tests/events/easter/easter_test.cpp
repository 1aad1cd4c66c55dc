/*
 * Plays a hunt in which won levels move the player along two tracks of prizes, a free one and a
 * golden one that has to be bought. Wins and AddProgress raise the progress, Easter() derives the
 * state of each prize from it, and a claim marks the prize as paid. States() shows both tracks as
 * digits, so a test can see a purchase, a claim or the event's end change one and leave the other.
 * EasterGame begins with the main window open.
 */
#include <gmock/gmock.h>

#include "game/events/easter/easter_day_main_controller.h"
#include "game/events/shared/town_prizes.h"
#include "game/live/activity_type.h"
#include "game/store/store_ui_model.h"
#include "tests/events/town_buildings.h"
#include "tests/home/at_home.h"
#include "tests/support/event_game.h"
#include "tests/support/fake_store.h"
#include "tests/support/reports.h"

namespace events::easter::easter_test {

struct EasterGame : EventGame {
    // Through announcement and help.
    EasterGame() : EventGame(EActivityType::OPS_EVENT_TYPE_EASTERDAY2022) {
        Use("EasterDayNotice(Clone)/Root/PlayButton");
        Use("BottomBtn");
    }
    // The rows are told apart by their index alone, so they get names that a path can use. The
    // main window has to be open.
    void NameRows() {
        for (Ref<TrackRow> row : OpenedWindow<EasterDayMainController>()->node->AllBelow<TrackRow>())
            row->node->SetName(Format("Level{0}", row->index + 1));
    }
    void TapPrize(int level, bool isFree) {
        // Lets the window settle first and names the rows afresh for every tap, as the window may
        // have been rebuilt since the last.
        Run(0.1f);
        NameRows();
        Use(Format("Level{0}/{1}", level, isFree ? "FreeTicketGroup" : "GoldTicketGroup"));
    }
};

// The first five of a track as digits: 0 locked, 1 reached, 2 to claim, 3 claimed.
Text States(bool isFree) {
    Text digits = "";
    for (int index = 0; index < 5; ++index)
        digits = digits + ToText(int(Easter().RewardOf(EasterDayModel::Levels()[index], isFree).State));
    return digits;
}

TEST(TheEggHunt, CountsAWinShowsItsLevelAndPaysThatOnce) {
    EasterGame game;
    game.Use("TopGroup/CloseButton");
    game.StartLevel();
    game.WinLevel();
    game.Run(1, 0.1f);
    EXPECT_EQ(game.Reads("EasterDayScheduleUI(Clone)/Root/Bar/Text"), "1/1");
    // One win reads 21000 in the win itself and 22000 once the player is back home.
    EXPECT_EQ(States(true), "21000");
    game.GoHomeFromWin();
    game.RunUntil([] { return States(true) == "22000"; });

    int rockets = StoreUIModel::Instance().BoostCount(int(ResourceId::InstantCook));
    game.TapPrize(2, true);
    game.Run(1, 0.1f);
    game.Tap(Vec2{5, 5});
    game.RunUntil([&] { return bool(game.Seen("EasterDayMain(Clone)")); });
    // The second tap on the same prize must not pay again. The boost is counted after a restart
    // and has grown by one, not two.
    game.TapPrize(2, true);
    game.Restart();
    EXPECT_EQ(StoreUIModel::Instance().BoostCount(int(ResourceId::InstantCook)), rockets + 1);
    EXPECT_EQ(States(true), "23000");
    EXPECT_EQ(States(false), "00000");

    game.End();
    // Progress made after the end counts for nothing, so the digits stay as they were.
    Easter().AddProgress(9);
    EXPECT_EQ(States(true), "23000");
    EXPECT_THAT(game.errors, testing::IsEmpty());
}

TEST(TheEggHunt, SellsItsGoldenTrackWithItsBuildings) {
    EasterGame game;
    Easter().AddProgress(6);
    EXPECT_FLOAT_EQ(Easter().GetLevelProgressToValue(), 3.5f);
    game.Use("GoActivateButton");
    // The purchase opens at once what the progress had already reached: four golden prizes to
    // claim, the fifth still locked.
    game.RunUntil([] { return States(false) == "22220"; });
    EXPECT_TRUE(Easter().IsPlayActivedTicketAnimation());
    game.TapPrize(4, false);
    EXPECT_TRUE(TownPrizes::OwnsBuilding(1010046));
    game.CloseRewards();
    game.RunUntil([] { return StandsInTown(1010046); });

    // As when the store delivers it once more.
    Easter().PurchasedSuccessfully("");
    Easter().AddProgress(1);
    // The claimed fourth prize stays at 3 though the ticket came twice, and one more step of
    // progress takes the fifth from locked to reached.
    EXPECT_EQ(States(false), "22231");
    EXPECT_THAT(game.errors, testing::IsEmpty());
}

TEST(TheEggHunt, GivesNothingAwayBeforeItsTicketIsSeenToCount) {
    EasterGame game;
    game.Use("GoActivateButton");
    game.RunUntil([] { return Easter().IsPurchased(); });
    // The ticket is bought, but its animation has not yet counted as played. A tap on a free prize
    // in this gap is ignored, and the prize stays to be claimed.
    game.Run(0.3f);
    game.NameRows();
    game.Tap(game.PixelOf(game.Seen("Level1/FreeTicketGroup")->Path()));
    game.Run(0.3f);
    EXPECT_EQ(States(true), "20000");
    game.RunUntil([] { return Easter().IsPlayActivedTicketAnimation(); });
}

TEST(TheEggHunt, PaysAGoldenTrackThatIsPaidForTooLate) {
    EasterGame game;
    Easter().AddProgress(5);
    // The store answers so late that the event ends first. There is no track left to tap, so the
    // payment itself has to hand out the four golden prizes reached, which then read 33330.
    game.store.delay = 10;
    game.Use("GoActivateButton");
    game.End();
    int gems = Held(ResourceId::Gem);
    game.CloseRewards();
    EXPECT_EQ(Held(ResourceId::Gem), gems + 25);
    EXPECT_TRUE(TownPrizes::OwnsBuilding(1010046));
    EXPECT_EQ(States(false), "33330");
}

TEST(TheEggHunt, LeadsToALevel) {
    EasterGame game;
    game.Use("BottomGroup/PlayButton");
    EXPECT_TRUE(game.Seen("State1/PlayButton"));
}

TEST(TheEggHunt, KeepsABuildingToClaimThatTheTownLacks) {
    EasterGame game;
    EasterDayActivityLevelConfig& first = EasterDayConfigManager::Instance().ActivityLevelConfigs[0];
    // Building 77 is unknown to the town. The claim must fail without marking the prize as paid,
    // so it stays at 2.
    first.NormalRewards = "77";
    first.NormalRewardType = int(EasterDayRewardType::Deco);
    Easter().Claim(Easter().RewardOf(first, true));
    EXPECT_EQ(States(true), "20000");
}

}  // namespace events::easter::easter_test
