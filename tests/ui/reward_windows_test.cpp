/*
 * Opens the windows that present rewards, taps them away, and follows the icons that fly from them
 * to the bars of a host window; the effect manager behind such flights is also driven directly. A
 * shared fixture starts a game, sets known balances and opens the host. Tests then open a window,
 * let time run, tap, and compare texts, balances, icons in flight and callback counts. The lengths
 * of the runs are part of what is tested, since many checks look at a moment halfway.
 */
#include <gmock/gmock.h>

#include "game/core/utils/string_utils.h"
#include "game/framework/rewards.h"
#include "game/framework/user_data_moudule.h"
#include "game/services/common_notice_controller.h"
#include "game/services/facebook_and_user_return_reward_controller.h"
#include "game/ui/res_util.h"
#include "game/ui/rewards/common_get_reward_controller.h"
#include "game/ui/rewards/effect_manager.h"
#include "game/ui/rewards/fly_transform_effect.h"
#include "game/ui/spare/common_item_controller.h"
#include "tests/ui/bar_host.h"

namespace ui::reward_windows_test {

using enum ResourceId;
using Common = CommonGetRewardController;
using Thanks = services::FacebookAndUserReturnRewardController;

struct RewardWindows : testing::Test {
    RunningGame game;
    Ref<BarHost> host;
    // Counts the runs of call, which captures this, so a test can pass call wherever a window or
    // effect takes an action.
    int calls = 0;
    Function<void()> call = [this] { ++calls; };

    void SetUp() override {
        GameConfigManager::Instance().InitConfigs();
        // These balances are the base of later numbers: a reward of 1500 coins and 2 gems must
        // lead to 2500 and 12.
        UserDataMoudule::SetRes(Coin, 1000);
        UserDataMoudule::SetRes(Gem, 10);
        host = BarHost::Open(game);
    }
    template <class Window = Common>
    Ref<Node> Child(TextView path) {
        // The window is used without a check, so it must be open when a test asks for a child of
        // it.
        return UIManager::GetOpenedWindow<Window>()->node->Find(path);
    }
    // The amounts that can be read in a row.
    static std::vector<Text> Amounts(Ref<Node> row) {
        std::vector<Text> texts;
        for (Ref<Label> label : row->AllBelow<Label>()) texts.push_back(label->text);
        return texts;
    }
    void TapAnywhere() { game.Tap(Vec2{30, 300}); }
    void WaitAndClose() {
        // A window ignores taps during its first half second, so the tap has to come after that.
        game.Run(0.6f);
        TapAnywhere();
    }
    int IconsInFlight() { return host->node->AllBelow<FlyTransformEffect>().size(); }
};

TEST_F(RewardWindows, ARewardTextIsOwnedBeforeItIsShownAndThenFliesToBarsThatCountUp) {
    // Awards are written as id,amount pairs parted by semicolons; 201 raises the coins and 101 the
    // gems. The 12 is the number of days that the text mentions.
    Thanks::Show(Thanks::RewardType::UserReturnReward, StringUtils::StringToAwards("201,1500;101,2"), 12);
    EXPECT_EQ(UserDataMoudule::GetRes(Coin), 2500);
    EXPECT_EQ(UserDataMoudule::GetRes(Gem), 12);

    game.Run(0.6f);
    EXPECT_THAT(Amounts(Child<Thanks>("ContentGroup")), testing::ElementsAre("1,500", "2"));
    EXPECT_THAT(std::string(*Child<Thanks>("DesText")->Get<Label>()->text), testing::HasSubstr("12 days"));
    EXPECT_TRUE(Child<Thanks>("CharacterPose_Back")->IsActive());
    EXPECT_FALSE(Child<Thanks>("CharacterPose_FBBind")->IsActive());
    // Taken before the tap, because the tap closes the window and the start of the flight is
    // compared with this place.
    Vec3 shownAt = Child<Thanks>("ContentGroup")->GetBelow<Image>()->node->Position();

    TapAnywhere();
    ASSERT_EQ(IconsInFlight(), 3 + 2);
    EXPECT_LT((host->node->GetBelow<FlyTransformEffect>()->node->Position() - shownAt).Length(), 0.3f);
    game.Run(0.7f);
    // The balance is 2500 since the window was shown, but the bar keeps its old number while the
    // icons are on their way.
    EXPECT_EQ(host->NumberOf("HomeCoinNum"), "1,000");

    game.Run(0.65f);
    EXPECT_EQ(IconsInFlight(), 0);
    // A value between 1,000 and 2,500 shows that the bar counts up instead of jumping.
    EXPECT_THAT(std::string(host->NumberOf("HomeCoinNum")), testing::StartsWith("2,0"));
    game.Run(0.7f);
    EXPECT_EQ(host->NumberOf("HomeCoinNum"), "2,500");
    EXPECT_EQ(host->NumberOf("DiamondNum"), "12");
    EXPECT_EQ(host->countsEnded, 2);
}

TEST_F(RewardWindows, ItStaysHalfASecondAndClosesBeforeAnythingFlies) {
    // Starts at -1 so that a closing callback that never ran cannot pass for one that saw no
    // icons.
    int flyingAtClose = -1;
    // The two coin entries are joined into one cell, 5 + 2 = 7, at the place of the first. The
    // first callback runs at closing and the second when the flights are over.
    Common::Open(
        List<UIItemData>{{Coin, 5}, {Key, 1}, {Coin, 2}}, RewardSource::Other, true,
        [&] { flyingAtClose = IconsInFlight(); }, call);
    game.Tick();
    // One tick after opening is too early: neither the tap nor Back closes the window, and the
    // amounts can still be read from it.
    TapAnywhere();
    EXPECT_TRUE(UIManager::Instance().Back());
    EXPECT_THAT(Amounts(Child("ContentGroup")), testing::ElementsAre("7", "1"));
    // This window shows rewards without granting them, unlike the one in the test above.
    EXPECT_EQ(UserDataMoudule::GetRes(Coin), 1000);

    WaitAndClose();
    EXPECT_EQ(flyingAtClose, 0);
    game.Run(1.2f);
    EXPECT_EQ(calls, 1) << "the host has no place for keys";
}

TEST_F(RewardWindows, NothingFliesUnaskedOrToAWindowThatIsNotOpen) {
    // The first round asks for no flight; the second asks for one, but from a source whose window
    // is not open.
    for (auto [source, flies] : {std::pair(RewardSource::Other, false), {RewardSource::StoreUIModel, true}}) {
        Common::Open(List<UIItemData>{{Coin, 5}}, source, flies, call);
        WaitAndClose();
        EXPECT_EQ(IconsInFlight(), 0);
    }
    // The callback passed here is the one for closing, so it runs once per window even though
    // nothing flies.
    EXPECT_EQ(calls, 2);
}

TEST_F(RewardWindows, SixRewardsTakeTheOtherRowAndUnknownOnesAreLeftOut) {
    // 777 is unknown and dropped, and the five that remain still use the second row. Some amounts
    // are seconds: 7200 reads 2h and 5400 reads 1h 30m, while 4002 shows an endless sign whatever
    // its 60.
    Common::Open(StringUtils::StringToAwards("201,1;302,7200;11,5400;4002,60;777,1;101,3"));
    EXPECT_FALSE(Child("ContentGroup/Content1")->IsActive());
    EXPECT_THAT(Amounts(Child("ContentGroup/Content2")), testing::ElementsAre("1", "2h", "1h 30m", "∞", "3"));
    EXPECT_THAT(std::string(game.errors.back()), testing::HasSubstr("Reward is null resourceId:777"));
}

TEST_F(RewardWindows, WhatComesWhileItIsOpenIsShownAfterIt) {
    // An empty list opens nothing and does not run its callback; otherwise the count below would
    // be one ahead.
    Common::Open(List<UIItemData>(), RewardSource::Other, true, call);
    for (int amount : {1, 2, 3}) Common::Open(List<UIItemData>{{Coin, amount}}, RewardSource::Other, true, call);
    for (int amount : {1, 2, 3}) {
        // Gives the next waiting window time to open after the previous one has closed.
        game.Run(0.1f);
        EXPECT_THAT(Amounts(Child("ContentGroup")), testing::ElementsAre(ToText(amount)));
        WaitAndClose();
        EXPECT_EQ(calls, amount);
    }
    game.Run(0.1f);
    EXPECT_FALSE(UIManager::GetOpenedWindow<Common>());
}

TEST_F(RewardWindows, ACustomRewardIsHandedToItsOwnerButNotWhenTheGameEnds) {
    // Adds one only if the owner is handed an item that still exists.
    List<Common::CustomReward> rewards{{ResUtil::GetIcon(Key), "x2", [this](Ref<Node> item) { calls += bool(item); }}};
    Common::OpenCustom(rewards, "UI_button_ok");
    EXPECT_EQ(*Child("TitleText")->Get<Label>()->text, "OK");
    WaitAndClose();
    EXPECT_EQ(calls, 1);

    Common::OpenCustom(rewards);
    // Restarting with the window open must not count as closing it, so the owner is not called a
    // second time.
    game.Restart();
    EXPECT_EQ(calls, 1);
}

TEST_F(RewardWindows, AModelShowsOnceWithItsCountAndAPictureWithout) {
    // Only model 4 is known, so 5 is reported as an error and gets no cell.
    game.assets.Put("configs/globalanddecoration/model.json", R"([{"id": 4, "modelIcon": "tower"}])");
    using Special = CommonGetSpecialRewardController;
    Special::Open(List<int>{4, 5});
    EXPECT_THAT(Amounts(Child<Special>("ContentGroup")), testing::ElementsAre("1"));
    EXPECT_THAT(std::string(game.errors.back()), testing::HasSubstr("Reward is null modelId:5"));
    WaitAndClose();

    // The overload for pictures has no count to show, so the cell carries the sprite and no
    // amount.
    Special::Open(List<Ref<Sprite>>{ResUtil::GetIcon(Key)});
    EXPECT_THAT(Amounts(Child<Special>("ContentGroup")), testing::IsEmpty());
    EXPECT_EQ(*Child<Special>("ContentGroup")->GetBelow<Image>()->sprite, ResUtil::GetIcon(Key));
}

TEST_F(RewardWindows, TheCommonNoticeClosesItselfAlsoInAPause) {
    Ref notice = UIManager::OpenWindow<services::CommonNoticeController>(services::CommonNoticeController::Path);
    // With the time scale at zero, a timer on scaled time would never end; the notice has to go
    // between 2.9 and 3.2 seconds all the same.
    game.engine->clock.timeScale = 0;
    notice->PopNoticeTip();
    game.Run(2.9f, 0.1f);
    EXPECT_TRUE(notice);
    game.Run(0.3f, 0.1f);
    EXPECT_FALSE(notice);
}

TEST_F(RewardWindows, ACellTakesThePlaceOfItsParentsPicture) {
    Ref<Image> slot = Node::Create("Slot", host->node)->Add<Image>();
    Ref cell = CommonUtils::GetCommonItemUI(Gem, slot->node);
    // The parent's picture is checked after a frame has passed, not straight after the cell is
    // made.
    game.Tick();
    EXPECT_FALSE(slot->IsEnabled());
    EXPECT_EQ(*cell->node->GetBelow<Image>()->sprite, ResUtil::GetIcon(Gem));
}

// Adds the effect manager to the fixture. The base is built first, so the game already runs when
// the instance is fetched, and Shown counts what hangs below the effect root.
struct RewardEffects : RewardWindows {
    EffectManager& effects = EffectManager::Instance();
    int Shown() { return effects.EffectRoot()->ChildCount(); }
};

TEST_F(RewardEffects, GemsFlyByTheirAmountAndTheActionFollowsTheLast) {
    for (auto [amount, icons] : {std::pair(9, 2), {10, 4}, {25, 8}, {100, 10}}) {
        calls = 0;
        // The returned time adds 0.03 seconds times 0 + 1 + ... + (icons - 1) to the flight: 0.68
        // for 4 icons, 1.85 for 10. The action itself comes sooner, for 10 icons between 0.77 and
        // 0.87 seconds.
        EXPECT_FLOAT_EQ(effects.FlyDiamonds({}, {3, 4}, 0.5f, amount, call), 0.5f + 0.015f * icons * (icons - 1));
        EXPECT_EQ(Shown(), icons);
        game.Run(0.47f + 0.03f * icons);
        EXPECT_EQ(calls, 0);
        game.Run(0.1f);
        EXPECT_EQ(calls, 1);
        EXPECT_EQ(Shown(), 0);
    }
}

TEST_F(RewardEffects, PooledIconsAndEffectsGoBack) {
    // The amount of 50 does not multiply the icons here: one sprite flies.
    effects.FlySprite(ResUtil::GetIcon(Key), {}, {3, 4}, 0.5f, 50, call);
    EXPECT_EQ(Shown(), 1);
    effects.FlyCoin({}, {3, 4}, 0.5f, call);
    effects.FlyReward(AddTime, 4, host->node, 0.5f, call);
    effects.FlyReward(Coin, 4, host->node, 0.5f, call);
    effects.PlayUnlockNewRestaurantEffect(5);
    EXPECT_EQ(Shown(), 1 + 10 + 4 + 1);
    game.Run(1);
    // Four actions were passed and three have run after a second; one node outlasts the flights
    // and is gone by 2.1 seconds.
    EXPECT_EQ(calls, 3);
    EXPECT_EQ(Shown(), 1);
    game.Run(1.1f);
    EXPECT_EQ(Shown(), 0);
}

TEST_F(RewardEffects, RewardedGemsAreAnnouncedBeforeAndAfterTheirFlight) {
    std::vector<int> heard;
    EventDispatcher::Instance().AddEventListener(
        host.Get(), [list = &heard](const DiamondChangedEventd& change) { list->push_back(change.CurrentNumber); });
    effects.FlyReward(Gem, 4, host->keys->node, 0.5f, call);
    game.Run(0.5f);
    // The flight grants nothing, so the balance stays 10. The first event names 10 - 4 = 6, as if
    // the gems had not arrived yet, and the second names 10 after landing.
    EXPECT_THAT(heard, testing::ElementsAre(6));
    game.Run(0.7f);
    EXPECT_THAT(heard, testing::ElementsAre(6, 10));
    EXPECT_EQ(calls, 1);
}

}  // namespace ui::reward_windows_test
