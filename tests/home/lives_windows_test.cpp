/*
 * Plays the lives notice and the discounted bundle through the home screen, then compares what is
 * shown with what the energy model and the held gems say. The notice tests share one path:
 * OpenLivesNotice fixes the number of lives and presses the life bar, the test presses a button,
 * and ShownButtons tells which choices are left. Videos have to be offered before the notice
 * opens. The bundle is bought through a server in one test, and in the other only its
 * configuration is read.
 */
#include "game/ads/ad_logic_manager.h"
#include "game/ads/offers/promo_controller.h"
#include "game/cooking/level/game_static_member_manager.h"
#include "game/home/lives/buy_energy_bundle_model.h"
#include "game/home/lives/buy_energy_controller.h"
#include "game/progress/energy_model.h"
#include "game/progress/energy_notice_controller.h"
#include "tests/config/cooking/cooking_tables.h"
#include "tests/home/at_home.h"
#include "tests/support/fake_device.h"
#include "tests/support/real_server.h"
#include "tests/support/reports.h"
#include "tests/support/videos.h"

namespace home {
namespace {

const Text LivesNotice = Windows + "EnergyNotice(Clone)/notice/";
const Text BuyLives = Windows + "BuyEnergy(Clone)/BuyEnergy/";

EnergyModel& Lives() { return EnergyModel::Instance(); }

// Filling up first makes the result independent of earlier spending: for 2 lives, 5 - 2 = 3 are
// taken from a full 5. The argument must lie between 0 and 5.
void OpenLivesNotice(AtHome& game, int lives) {
    Lives().SetEnergyFull();
    Lives().CostEnergy(5 - lives, {});
    game.Press(BarsPath + "LifeNum");
}

// Joins the last character of each active button's name in child order, so Button1 and Button2
// give "12". This works only while the names end in a single digit.
std::string ShownButtons(AtHome& game) {
    std::string digits;
    for (Ref<Node> button : game.Find(LivesNotice + "ButtonObject")->Children())
        if (button->IsActive()) digits += button->Name().View().back();
    return digits;
}

TEST(LivesNotice, ShowsWhatSuitsTheLives) {
    struct Case {
        int lives;
        bool hasVideo, isUnlimited;
        const char *title, *buttons, *timer;
        int promotions;
    };
    // The timer is a prefix, because the seconds depend on how long the game ran: "19:5" accepts
    // 19:50 to 19:59. A null timer means that the countdown must be hidden.
    const Case cases[] = {{5, true, false, "Lives", "3", nullptr, 0},
                          {2, true, false, "Lives", "3", "19:5", 0},
                          {0, true, false, "Out of Lives", "12", "19:5", 1},
                          {0, false, false, "Out of Lives", "4", "19:5", 1},
                          {0, true, true, "Endless Lives", "3", "29:5", 0}};
    for (const Case& c : cases) {
        SCOPED_TRACE(c.buttons);
        AtHome game({.pastLevel = 1011});
        if (c.hasVideo) OfferVideos(game);
        PromotionManager::Instance().PromotionTextures["Fair"] = nullptr;
        // The promoted app's minimum level equals the level passed, so only the lives decide
        // whether the promotion appears.
        PromotionManager::Instance().TakeConfig(
            R"({"apps": [{"appName": "Fair", "platforms": [3], "minLevel": 1011}]})");
        OpenLivesNotice(game, c.lives);
        // Endless lives start while the notice is already open, so it has to change its title,
        // button and timer by itself.
        if (c.isUnlimited) Lives().SetEnergyUnlimitedTime(30 * 60'000, {});
        game.Run(1.2f);
        EXPECT_EQ(game.TextOf(LivesNotice + "TitleText"), c.title);
        EXPECT_EQ(ShownButtons(game), c.buttons);
        EXPECT_EQ(game.Find(LivesNotice + "MiddleGroup")->Find("CountDownGroup")->IsActive(), c.timer != nullptr);
        if (c.timer)
            EXPECT_THAT(game.TextOf(LivesNotice + "MiddleGroup/CountDownGroup/TimerBg/Timer").View(),
                        testing::StartsWith(c.timer));
        game.Press(LivesNotice + "CloseButton");
        EXPECT_EQ(IsUp<PromoController>(), c.promotions > 0);
        // At zero lives, closing the notice brings up a promotion, which must go before home takes
        // taps again.
        if (c.promotions > 0) game.Back();
        EXPECT_TRUE(game.TakesTaps());
    }
}

// A refill costs 12 gems: the first leaves 20 - 12 = 8, too few for the second, which therefore
// leads to the store.
TEST(LivesNotice, RefillsForGemsOrLeadsToTheStore) {
    AtHome game;
    List<StoreVisit> visits;
    Doors::Store.Enter([&](const StoreVisit& visit) { visits.push_back(visit); });
    UserDataMoudule::SetRes(ResourceId::Gem, 20);
    OpenLivesNotice(game, 0);
    game.Press(LivesNotice + "ButtonObject/Button4");
    game.Run(1);
    EXPECT_EQ(Lives().EnergyNumber(), 5);
    EXPECT_EQ(game.BarText("DiamondNum"), "8");
    EXPECT_TRUE(game.TakesTaps());

    OpenLivesNotice(game, 0);
    game.Press(LivesNotice + "ButtonObject/Button4");
    ASSERT_EQ(visits.size(), 1);
    EXPECT_EQ(visits[0].lit, ItemEffectType::Diamond);
    EXPECT_EQ(visits[0].purchaseData1, "1011");
    EXPECT_TRUE(IsUp<EnergyNoticeController>());
    // Twenty minutes bring back one life, so the notice still on screen must swap its refill
    // button for the one shown with lives left.
    game.clock.utcMs += 20 * 60'000;
    game.Run(1.1f);
    EXPECT_EQ(ShownButtons(game), "3");
}

// The notice is gone before the video ends, so the reward must not depend on the window that
// started it.
TEST(LivesNotice, AVideoThatHasOutlastedItStillGivesItsLife) {
    AtHome game;
    OfferVideos(game);
    OpenLivesNotice(game, 0);
    game.Press(LivesNotice + "ButtonObject/Button1");
    UIManager::CloseWindow<EnergyNoticeController>();
    game.Run(0.5f);
    EndVideo(game);
    EXPECT_EQ(Lives().EnergyNumber(), 1);
}

TEST(LivesNotice, AVideoGivesOneLifeAndClosesItOnlyOverARetry) {
    for (bool isRetry : {false, true}) {
        AtHome game;
        OfferVideos(game);
        GameStaticMemberManager::Instance().IsRetryUINow = isRetry;
        OpenLivesNotice(game, 0);
        game.Press(LivesNotice + "ButtonObject/Button1");
        // Starting the video gives nothing yet; the life comes with its end.
        EXPECT_EQ(Lives().EnergyNumber(), 0);
        EndVideo(game);
        EXPECT_EQ(Lives().EnergyNumber(), 1);
        EXPECT_EQ(IsUp<EnergyNoticeController>(), !isRetry);
        EXPECT_EQ(Reported("RewardVideoTap"), Lines{"GameEvent GameEventRewardVideoTap data1=Energy"});
    }
}

TEST(LivesBundle, IsSoldSoOftenADay) {
    RealServer server;
    AtHome game({.around =
                     [&](TestGame& around) {
                         server.Serve(around);
                         around.clock.utcMs += DayMs;  // the first day counts as that of no purchase
                         around.assets.Put(
                             "Configs/Cooking/CommonConfig/buyenergybundle.json",
                             R"({"config": [{"IsOpen": 1, "MaxBuyCount": 2, "ShopItemId": 2901, "Discount": "-50%",
                              "RewardItemList": [101, 1, 2, 3, 10, 302], "RewardItemCountList": [20, 2, 2, 2, 1, 60]}]})");
                     },
                 .logsIn = true});
    // Opens the window afresh for each question, after Back has removed what was up before.
    auto isOffered = [&] {
        UIManager::Instance().Back();
        game.Run(4, 0.1f);
        UIManager::OPEN_WINDOW_WITH_PATH("UICommon/BuyEnergy");
        game.Run(0.5f);
        return UIManager::GetOpenedWindow<BuyEnergyController>()->FindObj("BuyEnergy/__SpecialOfferGroup")->IsActive();
    };
    int gems = Held(ResourceId::Gem);
    for (int bought = 0; bought < 2; ++bought) {
        ASSERT_TRUE(isOffered());
        game.Press(BuyLives + "__SpecialOfferGroup/BottomGroup/PriceButton");
        game.Run(1.5f);
    }
    EXPECT_FALSE(isOffered());
    game.clock.utcMs += DayMs;
    ASSERT_TRUE(isOffered());
    // Without a connection the purchase must give nothing: the gems stay at the two earlier
    // purchases' 2 × 20 = 40.
    game.device.reach = Reachability::None;
    game.Press(BuyLives + "__SpecialOfferGroup/BottomGroup/PriceButton");
    EXPECT_EQ(Held(ResourceId::Gem), gems + 40);
}

// The remote row has another shop item and no MaxBuyCount, yet the bundle must still count as
// open.
TEST(LivesBundle, StaysWhereTheRemoteRowsAreOfAnotherBundle) {
    TestGame game;
    StorageManager::Instance().Init();
    game.assets.Put("Configs/Cooking/CommonConfig/buyenergybundle.json",
                    R"({"config": [{"IsOpen": 1, "MaxBuyCount": 2, "ShopItemId": 2901}]})");
    config::SetRemoteText(game, "config", R"({"config": [{"IsOpen": 1, "OriginalItem": 4, "ShopItemId": 2301}]})");
    EXPECT_TRUE(BuyEnergyBundleModel::Instance().GetOpenState());
}

}  // namespace
}  // namespace home
