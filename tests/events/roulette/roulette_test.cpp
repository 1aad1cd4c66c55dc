/*
 * Checks two prize wheels, from the arithmetic of a draw to the taps in their windows. The first
 * is paid for with coins at a rising price. The newer one gives a free spin after enough wins,
 * then sells one more and locks itself again. The tests fix a draw through Debug_Weight on the
 * model before they spin, and compare gems, coins and saved state with what the wheel shows. Both
 * models are reached through global functions, so an EventGame has to be running before they are
 * used.
 */
#include "engine/base/listed_random.h"
#include "engine/ui/pointer.h"
#include "game/events/roulette/windows/roulette_draw_controller.h"
#include "game/events/roulette/windows/roulette_draw_new_controller.h"
#include "game/framework/user_data_moudule.h"
#include "game/live/activity_type.h"
#include "game/save/storage_common.h"
#include "game/save/storage_manager.h"
#include "game/store/store_ui_model.h"
#include "game/ui/notice_controller.h"
#include "tests/support/event_game.h"
#include "tests/support/fake_store.h"
#include "tests/support/reports.h"

#include <gmock/gmock.h>

namespace events::roulette::roulette_test {

using enum EActivityType;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

constexpr ResourceId Coin = ResourceId::RouletteDrawDiamondCoin;

// The amount that the wheel shows at its top.
Text UnderThePointer(Ref<Wheel> wheel) {
    // The wheel may have turned, so a slot's number does not tell whether it is at the top; the
    // height of its CountText does. Each slot must have such a node, as it is used unchecked.
    Ref<Node> highest = wheel->SlotAt(0)->Find("CountText");
    for (int position = 1; position < SlotsOnAWheel; ++position)
        if (Ref<Node> count = wheel->SlotAt(position)->Find("CountText"); count->Position().y > highest->Position().y)
            highest = count;
    return highest->Get<Label>()->text;
}

// The angle of the node's right axis in the world, in radians from -pi to pi, with the turns of
// its parents included.
float Turn(const Node& node) { return std::atan2(node.ToWorld().right.y, node.ToWorld().right.x); }

// Each prize with its colour, which is known by how far the disc is turned against it.
std::vector<std::string> PrizesOnTheirColours(Ref<Wheel> wheel) {
    std::vector<std::string> all;
    for (int position = 0; position < SlotsOnAWheel; ++position) {
        Ref<Node> slot = wheel->SlotAt(position), colours = wheel->node->Find("Disc/Colours");
        // The difference of the two angles in eighths of a turn. It lies between -8 and 8, and
        // adding 16 keeps the remainder from being negative: a difference of -pi/2 is -2 eighths,
        // then 14, then 6.
        int eighths = int(std::lround((Turn(*colours) - Turn(*slot)) / M_PI * 4) + 16) % 8;
        all.push_back(std::string(slot->Find("CountText")->Get<Label>()->text->View()) + " " + std::to_string(eighths));
    }
    // Sorting drops the slots' order, so two wheels are equal when each prize has kept its colour,
    // wherever it lies.
    std::ranges::sort(all);
    return all;
}

TEST(AWheel, StopsOnTheFirstSlotThatReachesTheNumber) {
    struct {
        // The slot is the first whose running sum of weights reaches r. For 50, 30, 20 the sums
        // are 50, 80, 100, so 50 still falls on slot 0 and 51 on slot 1. A slot of weight 0 is
        // passed over, also at the end: 95 is beyond the sum of 90, yet gives slot 1 and not the
        // empty slot 2.
        List<int> weights;
        int r, slot;
    } cases[] = {
        {{50, 30, 20}, 50, 0}, {{50, 30, 20}, 51, 1}, {{50, 30, 20}, 100, 2}, {{0, 100}, 1, 1}, {{50, 40, 0}, 95, 1}};
    for (auto [weights, r, slot] : cases) EXPECT_EQ(SlotReaching(weights, r), slot) << r;
    EXPECT_EQ(DisplayPosition(1, 4, 6), 3);
}

TEST(TheRoulette, ClimbsItsPricesAndTiersAndBeginsItsWeightsAnewAfterTheBigReward) {
    EventGame game(OPS_EVENT_TYPE_ROULETTE_DRAW_DIAMOND);
    // The seven spins cost 0 + 10 + 15 + 20 + 25 + 30 + 30 = 130, which leaves the 5 coins that
    // are too few for an eighth.
    UserDataMoudule::AddRes(Coin, 135, {});
    struct {
        // The price climbs to 30 and stays there, also after the 100 gems of the fifth spin. That
        // win sets only the weight step back to 0. The step decides with r where the wheel stops:
        // r = 1 gives position 1 at first, and position 7 at step 4.
        int r, cost, gems, position, weightStep;
    } spins[] = {{1, 0, 3, 1, 1},    {5, 10, 5, 0, 2}, {5, 15, 8, 0, 3},   {5, 20, 8, 0, 4},
                 {1, 25, 100, 7, 0}, {1, 30, 8, 1, 1}, {100, 30, 15, 6, 2}};
    for (auto [r, cost, gems, position, weightStep] : spins) {
        SCOPED_TRACE(cost);
        int gemsBefore = Gems(), coinsBefore = Roulette().GetCoinNum();
        Roulette().Debug_Weight = r;
        EXPECT_EQ(Roulette().OnSpin().value().position, position);
        EXPECT_EQ(coinsBefore - Roulette().GetCoinNum(), cost);
        EXPECT_EQ(Gems() - gemsBefore, gems);
        EXPECT_EQ(*Roulette().GetStorageActivityData().PlaySpinWeightIndex, weightStep);
    }
    EXPECT_FALSE(Roulette().OnSpin()) << "five coins are left";
    EXPECT_EQ(Roulette().GetCoinNum(), 5);
}

TEST(TheRoulette, IsSpunPaidByWinsAndLosesNothingToAKill) {
    EventGame game(OPS_EVENT_TYPE_ROULETTE_DRAW_DIAMOND);
    int gems = Gems();
    game.Use("RouletteDrawButton(Clone)");
    Roulette().Debug_Weight = 100;
    game.Use("SpinButton");
    // Close is pressed while the wheel turns. The window must stay, because the wheel is read
    // after the next 2.9 seconds.
    game.Use("Root/Close");
    game.Run(2.9f, 0.1f);
    EXPECT_EQ(UnderThePointer(game.Seen("DiamondGroup")->Get<Wheel>()), "15");
    game.CloseRewards();
    game.RunUntil([&] { return bool(game.Seen("ep_Common_click")); });
    EXPECT_EQ(game.Reads("item1/CountText"), "15");
    // The button goes on from the tier just spun to the next, whose first item is 20 and no longer
    // 15. That is the prize of the second spin below.
    game.Use("LackButton");
    EXPECT_EQ(game.Reads("item1/CountText"), "20");
    EXPECT_EQ(Gems(), gems + 15);

    game.Use("StartButton");
    game.Run(1, 0.1f);
    game.Use("/close");
    game.Use("Root/Close");
    game.StartLevel();
    game.WinLevel();
    EXPECT_TRUE(game.Seen("TurntablesCoin"));
    game.GoHomeFromWin();
    game.Run(1, 0.1f);
    // The first spin was free, so these 10 coins are the won level's, and just the price of the
    // second spin.
    EXPECT_EQ(Roulette().GetCoinNum(), 10);

    game.Restart();
    // Read anew, so that anything the level paid stays out of the count.
    gems = Gems();
    game.Use("RouletteDrawButton(Clone)");
    Roulette().Debug_Weight = 100;
    game.Use("SpinButton");
    // The game is killed as soon as the coins are spent, before the reward window has been closed.
    // The 20 gems must be there after the restart all the same.
    game.RunUntil([] { return Roulette().GetCoinNum() == 0; });
    game.files.CrashNow();
    game.Restart();
    game.errors.clear();  // of the dying game, which could write nothing
    EXPECT_EQ(Gems(), gems + 20);
    EXPECT_FALSE(Roulette().CanSpin());
    // ElementsAre asks for just these five reports in this order, so the entry is reported once,
    // however often the wheel is opened, and the kill neither loses nor doubles a win.
    EXPECT_THAT(Reported("RouletteDraw "), ElementsAre(HasSubstr("ShowEntry"), HasSubstr("Play"), HasSubstr("101,15"),
                                                       HasSubstr("Play"), HasSubstr("101,20")));

    game.Use("RouletteDrawButton(Clone)");
    game.Use("LackButton");
    // The end must close both the wheel and the tip box that lies over it. After BeginAgain a spin
    // is possible with no coins, as the first one is free again.
    game.End();
    game.Run(2, 0.1f);
    EXPECT_FALSE(OpenedWindow<RouletteDrawController>() || OpenedWindow<RouletteDrawTipBoxController>());
    game.BeginAgain();
    EXPECT_TRUE(Roulette().CanSpin());
    EXPECT_THAT(game.errors, IsEmpty());
}

TEST(TheRoulette, ComesBackWithoutAWordThoughTheBackKeyIsPressedMeanwhile) {
    EventGame game(OPS_EVENT_TYPE_ROULETTE_DRAW_DIAMOND);
    game.Use("RouletteDrawButton(Clone)");
    // Looked up at each call, because the window that stands there after the reward need not be
    // the one from before.
    auto wheel = [] { return OpenedWindow<RouletteDrawController>()->node->GetBelow<Wheel>(); };
    std::vector<std::string> before = PrizesOnTheirColours(wheel());
    game.Use("SpinButton");
    game.CloseRewards();
    game.PressBack();
    game.RunUntil([] { return bool(OpenedWindow<RouletteDrawController>()); });
    EXPECT_EQ(PrizesOnTheirColours(wheel()), before) << "which the prizes keep when the wheel rests elsewhere";
    EXPECT_FALSE(OpenedWindow<NoticeController>()) << "which asks whether to quit";
}

TEST(TheRoulette, PaysForOneSpinOnTwoFastTaps) {
    EventGame game(OPS_EVENT_TYPE_ROULETTE_DRAW_DIAMOND);
    // This uses up the free spin, so the next one costs 10 and leaves 30 of the 40 coins. Were
    // both taps paid for, 10 + 15 would leave 15.
    Roulette().OnSpin();
    UserDataMoudule::AddRes(Coin, 40, {});
    game.Use("RouletteDrawButton(Clone)");
    // While touches are locked a tap could be lost, and the test would pass without two taps
    // having arrived.
    game.RunUntil([&] { return !TouchLock::IsHeld(); });
    game.Use("SpinButton");
    game.Use("SpinButton");
    game.CloseRewards();
    EXPECT_EQ(Roulette().GetCoinNum(), 30);
}

TEST(TheNewRoulette, GivesItsPrizesAsTheirWeightsSay) {
    EventGame game(OPS_EVENT_TYPE_ROULETTE_DRAW_NEW);
    // A fixed seed makes the 1000 draws the same on each run, so the tolerance of 35 cannot fail
    // by chance. A slot is expected ten times its weight: a weight of 20 would mean 200 wins, give
    // or take 35.
    Random seeded(7);
    ReplacedRandom draws(seeded);
    NewRoulette().Debug_PlaySpinCount = 1000;
    NewRoulette().Debug_OnSpin();
    for (const auto* slot : NewRoulette().GetCurrentRewardConfigs(false))
        EXPECT_NEAR(NewRoulette().GetStorageActivityData().RewardStage.Get(slot->Id), slot->Weight * 10, 35)
            << slot->Id;
}

TEST(TheNewRoulette, OpensAfterItsLastWinSpinsForFreeAndThenSellsOneSpin) {
    EventGame game(OPS_EVENT_TYPE_ROULETTE_DRAW_NEW);
    RouletteDrawNewController::Open();
    game.Run(0.3f, 0.05f);
    game.Seen("LackButton")->Get<Button>()->clicked();  // just before the balloon opens by itself
    game.Run(0.6f, 0.05f);
    EXPECT_EQ(game.Reads("Text2"), "Win 3 more to spin for free!");
    game.Tap(Vec2{5, 5});
    game.Use("Root/Close");
    // Two wins are added by hand and the third is played, since it is the way home from a real win
    // that has to open the wheel.
    NewRoulette().AddProgress();
    NewRoulette().AddProgress();
    game.StartLevel();
    game.WinLevel();
    game.GoHomeFromWin();
    game.Run(1, 0.1f);

    int gems = Gems();
    NewRoulette().Debug_Weight = 100;
    game.Use("SpinButton");
    game.Use("Root/Close");
    game.CloseRewards();
    // Set again for the second spin, the one that is bought. Close first brings up a question, and
    // RetryButton is the answer that keeps the offer.
    NewRoulette().Debug_Weight = 100;
    game.Use("Root/Close");
    game.Use("ButtonObject/RetryButton");
    game.Use("BuyButton");
    // The free spin gave 40 gems. More than that means that the bought one is already paid, while
    // the wheel still has to turn to its 600.
    game.RunUntil([&] { return Gems() > gems + 40; });
    game.Run(3.6f, 0.1f);
    EXPECT_EQ(UnderThePointer(game.Seen("SpecialGroup/DiamondGroup")->Get<Wheel>()), "600");
    game.CloseRewards();
    game.Restart();
    EXPECT_EQ(Gems(), gems + 40 + 600);
    EXPECT_EQ(NewRoulette().GetRouletteDrawState(), RouletteDrawState::Locked);
    EXPECT_EQ(NewRoulette().GetPlayLevels(), 3);
    EXPECT_THAT(game.errors, IsEmpty());
}

TEST(TheNewRoulette, LetsItsOfferBeGivenUpYetPaysOneThatIsDeliveredLate) {
    EventGame game(OPS_EVENT_TYPE_ROULETTE_DRAW_NEW);
    NewRoulette().Refresh(RouletteDrawState::Purchase);
    // The note is taken while the offer stands, as a real purchase would have it. It must still be
    // good after the offer is given up and another event has begun.
    Text note = NewRoulette().NoteForPayment();
    game.Use("RouletteDrawNewButton(Clone)");
    game.Use("Root/Close");
    game.Use("ButtonObject/MapButton");
    EXPECT_EQ(NewRoulette().GetRouletteDrawState(), RouletteDrawState::Locked);

    // The changed revenue would choose another shop entry, but the choice holds for the running
    // event: 2001 stays until BeginAgain, and only then comes 2002.
    GetStorage<StorageCommon>().RevenueUSDCents = 5000;
    GetStorage<StorageCommon>().RevenueCount = 5;
    EXPECT_EQ(NewRoulette().GetActivedActivityConfig()->ShopId, 2001) << "the variant stays";
    game.BeginAgain();
    EXPECT_EQ(NewRoulette().GetActivedActivityConfig()->ShopId, 2002);

    int gems = Gems();
    NewRoulette().AddProgress();
    NewRoulette().Debug_Weight = 1;
    EXPECT_TRUE(StoreUIModel::Instance().GetIPAReward(*StoreUIModel::GetShopConfigById(2001), "late", note));
    EXPECT_EQ(Gems(), gems + 60);
    // The late payment gives its 60 gems but leaves the new event's one win as it is.
    EXPECT_EQ(NewRoulette().GetCurrentProgress(), 1);
}

TEST(TheNewRoulette, ShowsThePlatformsPriceAlsoWhenItsStoreStartsLate) {
    EventGame game(OPS_EVENT_TYPE_ROULETTE_DRAW_NEW,
                   {.pastLevel = PastAllEventConditions, .around = [](TestGame& around) {
                        around.store.startFailure = StoreStartFailure::PurchasingUnavailable;
                    }});
    NewRoulette().Refresh(RouletteDrawState::Purchase);
    game.Use("RouletteDrawNewButton(Clone)");
    // The price is put in before the failure is lifted, so that it is there when the store first
    // starts. The window stays open throughout and has to change its button by itself.
    game.store.texts[StoreUIModel::GetShopConfigById(2001)->product_id] = {"2,19 €", "", "", "EUR", 2.19};
    game.store.startFailure.reset();
    game.RunUntil([&] { return game.Reads("BuyButton/Text") == "2,19 €"; });
}

TEST(TheNewRoulette, KeepsASpinOwedUntilItIsKnownWhichWheelRunsSoThatItsOfferEnds) {
    EventGame game(OPS_EVENT_TYPE_ROULETTE_DRAW_NEW);
    NewRoulette().Refresh(RouletteDrawState::Purchase);
    Text note = NewRoulette().NoteForPayment();
    game.RestartWithoutList();
    // False means that nothing was given and the payment is still owed. The same payment is handed
    // in again once the list of events is back, and only then ends the offer.
    EXPECT_FALSE(StoreUIModel::Instance().GetIPAReward(*StoreUIModel::GetShopConfigById(2001), "early", note));
    game.Restart();
    EXPECT_TRUE(StoreUIModel::Instance().GetIPAReward(*StoreUIModel::GetShopConfigById(2001), "early", note));
    EXPECT_EQ(NewRoulette().GetRouletteDrawState(), RouletteDrawState::Locked);
}

}  // namespace events::roulette::roulette_test
