/*
 * Plays through the offers that pay for a watched video, and through the promotion of other games,
 * by pressing the buttons of their windows in a running game. The usual path is to make the offer
 * appear, break the video off once where that matters, watch it whole, and then compare resources,
 * reports and the save. Time-bound rules are tested by moving the game's clock forward, so the
 * order of clock changes and homecomings decides what each step proves.
 */
#include "engine/base/random.h"
#include "game/ads/offers/free_reward_windows.h"
#include "game/ads/offers/mysterious_gift_ad_c_model.h"
#include "game/ads/offers/mysterious_gift_ad_controller.h"
#include "game/ads/offers/promo_controller.h"
#include "game/cooking/video_buff/ad_unlimited_life_controller.h"
#include "game/progress/energy_model.h"
#include "game/ui/common_text_ui_controller.h"
#include "game/ui/popup_manager.h"
#include "game/ui/rewards/common_get_reward_controller.h"
#include "tests/ads/ad_game.h"
#include "tests/support/fake_device.h"
#include "tests/support/real_server.h"

namespace ads {

using GiftWindow = MysteriousGiftAdController;

// The columns complete a JSON row that is already open, so they must supply reward, rewardNum and
// weights without a closing brace. The player's past level equals the 1031 in openTypeParam, and
// the interval is in seconds: the tests move the clock by 600'000 milliseconds to let it pass.
static HomePlan WithGiftRow(TextView columns) {
    return {.pastLevel = 1031,
            .around = WithAdTable("configmysteriousgift",
                                  Text(R"([{"showInterval": 600, "openTypeParam": [1031], )") + columns + "}]")};
}

TEST(TheFreeReward, IsPaidOnceForAWholeVideoBeforeItIsShown) {
    AdGame game;
    int gems = Held(ResourceId::Gem);
    game.Run(1.1f);
    game.Tap(home::Home()->node->FindDescendant("VideoButton", false)->Path());
    EXPECT_FALSE(IsUp<CommonTextUIController>());
    // Without any connection the press ends in a notice instead of a video. The connection is put
    // back before the next press, or the same would happen again.
    game.device.reach = Reachability::None;
    game.PressIn<RVFreeRewardController>("notice/RVButton");
    EXPECT_TRUE(IsUp<CommonTextUIController>()) << "he is told that there is no video";
    game.device.reach = Reachability::LocalNetwork;
    game.PressIn<RVFreeRewardController>("notice/RVButton");
    // A video that is broken off pays nothing and leaves the window open, so its button can be
    // pressed a second time.
    EndVideo(game, false);
    EXPECT_EQ(Held(ResourceId::Gem), gems);
    game.PressIn<RVFreeRewardController>("notice/RVButton");
    EndVideo(game);
    EXPECT_FALSE(IsUp<RVFreeRewardController>());
    // The gems are in the save as soon as the video ends, before the reward window is confirmed.
    // The bar at the top is only checked after ContinueButton and 3 more seconds.
    EXPECT_EQ(Held(ResourceId::Gem), gems + 2);
    game.PressIn<RVGetRewardController>("Root/MiddleGroup/ButtonGroup/ContinueButton");
    game.Run(3);
    EXPECT_EQ(game.BarText("DiamondNum"), ToText(gems + 2));
    EXPECT_TRUE(game.TakesTaps());
    EXPECT_EQ(Reported("Ads data1=2").size(), 1);
    EXPECT_EQ(AdLogicManager::GetLeftTimes(VideoPosition::VideoGemButton), 4);
}

TEST(TheMysteryGift, ComesOnAQuietWayHomeAsksTwiceAndPaysAfterItsVideo) {
    AdGame game(WithGiftRow(R"("reward": "201", "rewardNum": "70", "weights": "1")"));
    int coins = Held(ResourceId::Coin);
    // Moves the clock by exactly the row's showInterval, so the gift may appear on the next way
    // home.
    game.clock.utcMs += 600'000;
    game.ComeHomeFromALevel(false);
    ASSERT_TRUE(IsUp<GiftWindow>());
    // The first close only makes the window ask again; the second one really closes it.
    game.PressIn<GiftWindow>("Root/close");
    ASSERT_TRUE(IsUp<GiftWindow>());
    game.PressIn<GiftWindow>("Root/close");
    game.ComeHomeFromALevel(false);
    EXPECT_FALSE(IsUp<GiftWindow>()) << "its pause began when it opened";

    // A full interval has to pass again, because coming home without any wait brought no gift.
    game.clock.utcMs += 600'000;
    game.ComeHomeFromALevel(false);
    game.PressIn<GiftWindow>("Root/ClaimBtn");
    EXPECT_FALSE(IsUp<GiftWindow>());
    // Claiming closes the window but pays nothing yet. The coins depend on the end of the video.
    EXPECT_EQ(Held(ResourceId::Coin), coins);
    EndVideo(game);
    EXPECT_TRUE(IsUp<CommonGetRewardController>());
    EXPECT_EQ(Reported("GameEventMysterygiftReward"), Lines{"GameEvent GameEventMysterygiftReward data1=201 data2=70"});
    // The restart reads the save anew, which proves that the 70 coins were stored although nobody
    // confirmed the reward window.
    game.Restart();
    EXPECT_EQ(Held(ResourceId::Coin), coins + 70);
}

TEST(TheMysteryGift, IsDrawnByWeightAndNotOfferedFromARowThatDoesNotFit) {
    // Makes the draws predictable: a draw that starts at 1 gives the chosen pick, and every other
    // draw gives its upper end. The weighted choice is thereby steered by pick, and the amount is
    // the highest possible.
    struct Highest : Random {
        int pick = 1;
        int DrawInt(int low, int high) override { return low == 1 ? pick : high; }
    } dice;
    {
        // With weights 1 and 3, a pick of 1 falls on the first reward and a pick of 2 already on
        // the second. A semicolon separates the amounts of the rewards, so the gem reward has 5
        // and the coin reward has 100,200, of which the dice take 200. The inner block ends this
        // game and the replaced dice before the next game is made.
        AdGame game(WithGiftRow(R"("reward": "101,201", "rewardNum": "5;100,200", "weights": "1,3")"));
        ReplacedRandom replaced(dice);
        EXPECT_EQ(MysteriousGiftAdCModel::Instance().GetRandomReward(), (UIItemData{ResourceId::Gem, 5}));
        dice.pick = 2;
        EXPECT_EQ(MysteriousGiftAdCModel::Instance().GetRandomReward(), (UIItemData{ResourceId::Coin, 200}));
    }
    // One reward with two weights does not fit together, so the gift stays closed instead of being
    // drawn from a broken row.
    AdGame game(WithGiftRow(R"("reward": "101", "rewardNum": "5", "weights": "1,3")"));
    EXPECT_FALSE(MysteriousGiftAdCModel::Instance().IsOpen());
}

TEST(EndlessLives, AreOfferedForAVideoToWhoComesHomeWithoutAny) {
    using Offer = cooking::AdUnlimitedLifeController;
    AdGame game;
    progress::EnergyModel& lives = progress::EnergyModel::Instance();
    // Leaves exactly one life, the edge at which the offer must not come yet.
    lives.CostEnergy(lives.EnergyNumber() - 1, {});
    game.ComeHomeFromALevel(false);
    EXPECT_FALSE(IsUp<Offer>());
    lives.CostEnergy(1, {});
    game.ComeHomeFromALevel(false);
    ASSERT_TRUE(IsUp<Offer>());
    game.PressIn<Offer>("notice/RVButton");
    EndVideo(game, false);
    EXPECT_FALSE(lives.IsEnergyUnlimited());
    game.PressIn<Offer>("notice/RVButton");
    EndVideo(game);
    game.Run(3);
    EXPECT_TRUE(game.TakesTaps());
    // The unlimited lives outlast the absence but are over one minute of clock time later, which
    // pins their end to within that minute.
    game.ComeBackAfter(0.24);
    EXPECT_TRUE(progress::EnergyModel::Instance().IsEnergyUnlimited());
    game.clock.utcMs += 60'000;
    EXPECT_FALSE(progress::EnergyModel::Instance().IsEnergyUnlimited());
}

TEST(PromotedGames, TakeTurnsWithinTheirLimitsOnceTheirPicturesHaveCome) {
    RealServer server;
    // Only A and B can be shown. Lost has a host that gives no picture, Late asks for level 2011
    // while the player is at 1011, and Other is for another platform. The lower priority number
    // goes first, so A comes before B.
    server.data.Put("config/crossPromo.json", R"({"cooldownMinutes": 10, "maxPopTimes": 2, "apps": [
        {"priority": 3, "appName": "B", "iconURL": "https://p.example/b", "url": "file:///b", "platforms": [3], "minLevel": 1011},
        {"priority": 2, "appName": "A", "iconURL": "https://p.example/a", "url": "https://s.example/a", "platforms": [3], "minLevel": 1011},
        {"priority": 1, "appName": "Lost", "iconURL": "https://lost.example/", "platforms": [3], "minLevel": 1011},
        {"priority": 0, "appName": "Late", "iconURL": "https://p.example/l", "platforms": [3], "minLevel": 2011},
        {"priority": 0, "appName": "Other", "iconURL": "https://p.example/o", "platforms": [2], "minLevel": 1011}]})");
    AdGame game({.pastLevel = 1011, .around = server.Serving()});
    game.server.Answer("p.example", {.body = Texture(3, 3).Png()});
    // Nothing can pop before the configuration has been requested and the pictures have arrived.
    EXPECT_FALSE(PromotionManager::TryPopPromotion(false));
    PromotionManager::Instance().RequestPromotionConfig();
    game.Run(100, 0.25f);
    EXPECT_EQ(std::ranges::count(game.server.requests, Text("https://lost.example/"), &HttpRequest::address), 6);

    Text shown = "";
    // Each number is the wait in minutes before a try. A and B pop at minute 0 without a pause
    // between them, and the third try gets nothing. A returns at minute 10 and B at minute 20, and
    // at minute 30 both have used up their maxPopTimes of 2.
    for (int minutes : {0, 0, 0, 10, 0, 10, 10}) {
        game.clock.utcMs += minutes * 60'000;
        bool hasPopped = PromotionManager::TryPopPromotion(false);
        shown = shown + (hasPopped ? Text(GetStorage<StorageGlobal>().LastPromotionPopAppName) : "-");
        if (!hasPopped) continue;
        game.PressIn<PromoController>("Promotion/Play");
        game.PressIn<PromoController>("Promotion/close");
    }
    EXPECT_EQ(shown, "AB-A-B-");
    // Play was pressed in all four windows, yet only A's address was opened, twice. B's file
    // address is never handed to the device.
    EXPECT_EQ(game.device.openedAddresses, List<Text>({"https://s.example/a", "https://s.example/a"}));
}

}  // namespace ads
