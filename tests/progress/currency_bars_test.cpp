/*
 * Sends change events to the currency and lives bars of a running game and reads back the numbers
 * they show. The amount is stored first and the event raised after it, because the bars take their
 * number from the save, less whatever the event says is still on its way. A bar either jumps to
 * the new number or counts towards it for a second, so tests of a count run the game for 1.1
 * seconds before they read the end. Later tests cover refills, flying gems and the top bar.
 */
#include <gmock/gmock.h>

#include "engine/assets/template.h"
#include "game/config/time_conversions.h"
#include "game/framework/fsm_param_decoration.h"
#include "game/framework/user_data_moudule.h"
#include "game/progress/bars/top_ui_controller.h"
#include "game/progress/client_mgr.h"
#include "game/progress/energy_model.h"
#include "game/save/storage_cook.h"
#include "game/save/storage_currency.h"
#include "game/save/storage_manager.h"
#include "game/store/store_ui_controller.h"
#include "game/ui/notice_controller.h"
#include "game/ui/rewards/effect_manager.h"
#include "game/ui/rewards/fly_effect_manager.h"
#include "tests/ui/bar_host.h"

namespace progress::currency_bars_test {

using enum ResourceId;

struct CurrencyBars : testing::Test {
    RunningGame game;
    Ref<BarHost> host;

    void SetUp() override {
        GameConfigManager::Instance().InitConfigs();
        // Set before the host opens its bars, so that the counts below start from 1,000.
        UserDataMoudule::SetRes(Coin, 1000);
        host = BarHost::Open(game);
    }
    // The tick lets the bars take in the event before a test reads them.
    void Raise(auto event) {
        EventDispatcher::Instance().DispatchEvent(event);
        game.Tick();
    }
    // With counts the bar runs to the new number, without it the bar jumps there. The ignored part
    // is taken off what is shown, not off what is saved.
    void Change(ResourceId id, int amount, ResHostUI by, int ignored, bool counts) {
        UserDataMoudule::SetRes(id, amount);
        Raise(ResChangeEvent(id, by, ignored, counts));
    }
    Text Coins() { return host->NumberOf("HomeCoinNum"); }
};

TEST_F(CurrencyBars, EachShowsItsOwnResourceLessWhatIsOnItsWay) {
    std::pair<const char*, ResourceId> bars[] = {{"HomeCoinNum", Coin},
                                                 {"DiamondNum", Gem},
                                                 {"DiamondRedNum", RedGem},
                                                 {"GachaNum", GachaCoin},
                                                 {"KeyNum", Key},
                                                 {"NewKeyNum", NewKey},
                                                 {"ModelPieceNum", ModelPiece},
                                                 {"SummerDayCurrencyNum", SummerDayCoin}};
    // The id is part of each amount, so a bar that listens to the wrong resource shows a wrong
    // number. For id 3 it would be 10,010 less 7, shown as 10,003. All events go out before the
    // first check, so a later one may not disturb an earlier bar.
    for (auto [bar, id] : bars) Change(id, 10'007 + int(id), ResHostUI::None, 7, false);
    for (auto [bar, id] : bars) EXPECT_EQ(host->NumberOf(bar), Format("{0:N0}", 10'000 + int(id)));
}

TEST_F(CurrencyBars, ACountTakesASecondAndTellsOnlyTheHostThatWasNamed) {
    Change(Coin, 2000, ResHostUI::MainUI, 0, true);
    game.Run(0.5f);
    // Half the time is over but about three quarters of the way is done, 1,750 of 2,000: the count
    // starts fast and slows down. The way down below does the same, near 1,925 between 2,000 and
    // 1,900.
    EXPECT_THAT(std::string(Coins()), testing::StartsWith("1,7"));
    EXPECT_EQ(host->countsEnded, 0);
    game.Run(0.6f);
    EXPECT_EQ(Coins(), "2,000");
    EXPECT_EQ(host->countsEnded, 1);

    // No host is named this time, so the number of ended counts must stay at 1.
    Change(Coin, 1900, ResHostUI::None, 0, true);
    game.Run(0.5f);
    EXPECT_THAT(std::string(Coins()), testing::StartsWith("1,92"));
    game.Run(0.6f);
    EXPECT_EQ(host->countsEnded, 1);
}

TEST_F(CurrencyBars, AHiddenBarHearsNothingAndCatchesUpWithoutThePendingBox) {
    host->coins->node->SetActive(false);
    Change(Coin, 1250, ResHostUI::MainUI, 0, true);
    game.Run(1.1f);
    EXPECT_EQ(host->countsEnded, 0);

    auto& entry = progress::ClientMgr::Instance().EnterWorldParm = std::make_shared<framework::FsmParamDecoration>();
    // Box rewards still to be handed out are held back when the bar reappears: 1,250 saved less 50
    // shows 1,200.
    entry->LevelCompletedBoxRewardDict[Coin] = 50;
    host->coins->node->SetActive(true);
    EXPECT_EQ(Coins(), "1,200");
}

TEST_F(CurrencyBars, LivesShowTheirTimeAndOfferMoreOnlyWhenNoneAreLeft) {
    struct Case {
        int lives, unlimitedSeconds;
        const char* time;
        bool offersMore;
    };
    Case cases[] = {{99, 0, "Full", false},
                    {1, 0, "1:30", false},
                    {0, 0, "1:30", true},
                    {0, 3 * 3500, "3h", false},
                    {0, 200'000, "2d", false}};
    LifeNumView view;
    view.Bind(host->lives->node);
    for (Case given : cases) {
        StorageCurrency& saved = GetStorage<StorageCurrency>();
        int64_t now = CommonUtils::GetTimeStamp();
        saved.Energy = given.lives;
        // Places the last refill so that the next is due in 90.5 seconds. The spare half second
        // keeps the text at 1:30 while the tick passes. This time is in milliseconds, the end of
        // unlimited lives below in seconds.
        saved.LastAddEnergyTime = now + 90'500 - GameConfigManager::Instance().GlobalConfig.EnergyRefillTime * 1000;
        saved.UnlimitEnergyEndUTCTimeInSeconds = now / 1000 + given.unlimitedSeconds;
        Raise(EnergyChangedEvent(false, given.lives, 0));

        EXPECT_EQ(*view.number->text, ToText(given.lives));
        EXPECT_EQ(view.timer->GetText(), given.time);
        EXPECT_EQ(view.add->IsActive(), given.offersMore);
        EXPECT_EQ(view.unlimited->IsActive(), given.unlimitedSeconds > 0);
    }
}

TEST_F(CurrencyBars, ATapOnTheLivesOffersARefillThatBothBarsShow) {
    const auto& rules = GameConfigManager::Instance().GlobalConfig;
    // Three gems more than the price, so the 3 left over shows that it was paid exactly once.
    Change(Gem, rules.EnergyGemPrice + 3, ResHostUI::None, 0, false);
    game.Tap(host->lives->node->Path());
    game.Run(0.5f);
    game.Tap("Main/UI/Canvas/Root/EnergyNotice(Clone)/notice/ButtonObject/Button4");
    game.Run(1.5f);
    EXPECT_EQ(host->NumberOf("DiamondNum"), "3");
    LifeNumView view;
    view.Bind(host->lives->node);
    EXPECT_EQ(*view.number->text, ToText(rules.MaxUserEnergy));
}

TEST_F(CurrencyBars, TheOldKeysHideOnceNewOnesArePlayedFor) {
    host->keys->CanShow();
    EXPECT_TRUE(host->keys->node->IsActive());
    // GetOrAdd creates the entries it doesn't find, and a result for a level of map 24 in the save
    // is enough to hide the old keys. The bar changes only when CanShow is called again.
    GetStorage<StorageCook>().UpgradeData.MapUpgradeData.GetOrAdd("24").LevelResults.GetOrAdd("24011");
    host->keys->CanShow();
    EXPECT_FALSE(host->keys->node->IsActive());
}

TEST_F(CurrencyBars, AnIconOfAnAtlasWithCapitalsInItsNameHasPixels) {
    Ref<Sprite> redGem = host->node->GetBelow<progress::DiamondRedNum>()->Icon()->sprite;
    // Having a sprite does not prove that its picture was loaded, so the pixels are searched for a
    // byte other than zero.
    EXPECT_TRUE(std::ranges::any_of(redGem->region.texture.Pixels(), [](uint8_t value) { return value != 0; }));
}

TEST_F(CurrencyBars, ALabelCountsByAChange) {
    Ref<Label> label = Node::Create("Coins")->Add<Label>();
    bool done = false;
    // The new label holds no number of its own; the count ends at the saved 1,000 less 1.
    FlyEffectManager::Instance().PlayNumReduceAnim(label, {Coin, 1}, [&] { done = true; });
    game.Run(1.1f);
    EXPECT_EQ(*label->text, "999");
    EXPECT_TRUE(done);
}

TEST_F(CurrencyBars, TheTopBarShowsWhatItsEventsBringAndGemsThatFlyToIt) {
    Ref<Node> top = CreateFromTemplate(progress::TopUIView::TemplatePath, host->node);
    progress::TopUIView view;
    view.Bind(top);
    game.Tick();
    Raise(CoinChangedEvent(5, 0, false));
    // The bar shows the saved coins and not the 5 from the event, and writes them without the
    // comma that the home bars use.
    EXPECT_EQ(view.coinText->GetText(), "1000");
    EXPECT_TRUE(view.gems->State().IsEmpty());

    UserDataMoudule::SetRes(Gem, 1234);
    // The test raises no event for the gems: the new number is expected once the flight has
    // reached the icon.
    CommonUtils::AotuFlyDiamonds(host->node, 5, progress::TopUIController::InsUi()->DiamondIcon()->node, {}, 0.2f);
    game.Run(0.4f);
    EXPECT_EQ(view.gemText->GetText(), "1234");
    EXPECT_EQ(view.gems->State(), "MainUI_Top_diamond");
    game.Tap(view.moreGems.node->Path());
    EXPECT_TRUE(store::StoreUIController::GetUI());

    top->DestroyNow();
    // The controller must not be found any more once its node is destroyed.
    EXPECT_FALSE(progress::TopUIController::InsUi());
}

}  // namespace progress::currency_bars_test
