/*
 * Drives the gacha machine and the food model album through the running game, from a tap to what
 * is held, saved and reported. Fixed lottery tables take the place of chance, so the outcome of a
 * draw can be written down in advance. Models come from draws, from direct calls or from a trade
 * for pieces; the album then turns doubles into pieces, reveals what is new and gives a building
 * for a complete theme. Two tests restart the game to see what the save has kept.
 */
#include "game/avatar/collection/food_model_utils.h"
#include "game/avatar/collection/gachapon_controller.h"
#include "game/avatar/collection/ui_award_details_controller.h"
#include "game/avatar/collection/ui_food_model_controller.h"
#include "game/deco/debug_building.h"
#include "game/deco/deco_manager.h"
#include "game/ui/doors.h"
#include "game/ui/rewards/common_get_reward_controller.h"
#include "tests/home/at_home.h"
#include "tests/support/leave_shop.h"
#include "tests/support/reports.h"

namespace avatar {
namespace {

using namespace home;

const Text Machine = Windows + "Gachapon(Clone)/Root/", Album = Windows + "UIFoodModel(Clone)/Root/";
const Text Details = Windows + "UIAwardDetailsPopup(Clone)/Root/";
constexpr int Sweets = 101, Doughnut = 10101, Sundae = 10110, CakeHouse = 1080055;

// Two coins for sure, then a model for sure; every third model is the sundae. A second machine has three steps.
constexpr const char* SureLottery = R"([{"id": 1, "gachaId": 1, "count": 1, "rewards": [1, 2], "weights": [0, 5]},
    {"id": 2, "gachaId": 1, "count": 2, "rewards": [1, 2], "weights": [7, 0]},
    {"id": 3, "gachaId": 2, "count": 3, "rewards": [2], "weights": [1]}])";
// A weight of zero rules a choice out. Lottery row 1 can only pick reward 2, which gives two of
// item 201, and row 2 can only pick reward 1, which gives model 10101. With a baseCount of 2, the
// model after two ordinary ones is the base reward 10110.
constexpr const char* SureRewards = R"([{"id": 2, "rewardType": 1, "rewards": "101,9;201,2", "weight": [0, 1]},
    {"id": 1, "rewards": "10102;10101,1", "weight": [0, 3], "baseRewards": "10110", "baseCount": 2}])";

struct Collecting : AtHome {
    // The lambda keeps only the pointer to the reward table, so the text must live as long as the
    // game may call it. String literals do.
    explicit Collecting(TextView has, const char* rewards = SureRewards)
        : AtHome({.pastLevel = 2033, .has = has, .around = [rewards](TestGame& game) {
                      game.assets.Put("configs/globalanddecoration/lottery.json", SureLottery);
                      game.assets.Put("configs/globalanddecoration/lotteryreward.json", rewards);
                  }}) {}

    void OpenMachine() { Press(HomePath + "MainGroup/GachaButton/ButtonBg"); }
    // Goes back only if a reward window is up after three seconds. A spin that is refused shows
    // none, so this can also be called where nothing should happen.
    void Spin() {
        Press(Machine + "StartUpButton");
        Run(3);
        if (IsUp<CommonGetRewardController>() || IsUp<CommonGetSpecialRewardController>()) Back();
    }
    // Gives one each of 10101 to 10109, nine of the theme's ten models, and flushes them so that
    // only what a test adds later is new to the album.
    static void OwnAllSweetsButTheSundae() {
        for (int modelId = Doughnut; modelId < Sundae; ++modelId) FoodModelUtils::AddModel(Sweets, modelId, 1);
        FoodModelUtils::FlushWaitAnimModel(Sweets);
    }
    // Looked up at each call, so that after a restart a test asks the item now in the library and
    // not one it kept from before.
    static Ref<DecoItem> Prize() { return DecoWorld::ItemLib().at(CakeHouse); }
};

TEST(Gachapon, ItemsLeadToModelsAndEverySoManyModelsToARareOne) {
    Collecting game("");
    GachaLottery lottery;
    List<int> levels;
    for (int i = 0; i < 8; ++i) levels.push_back(int(lottery.Draw().rewardLevel));
    // Draws 1, 3, 5 and 7 give coins (0). Draws 2, 4 and 8 give a doughnut (1), three in all, and
    // draw 6 brings the third model, the sundae (2). Index 5 in the reports is that same sixth
    // draw.
    EXPECT_EQ(levels, (List<int>{0, 1, 0, 1, 0, 2, 0, 1}));
    EXPECT_EQ(FoodModelUtils::GetModelCount(Sweets, Doughnut), 3);
    EXPECT_EQ(Reported("GachaResult")[5], "GameEvent GameEventGachaResult data1=10110");

    // By its count alone, row 3 would match a stored count of 3, but it has gachaId 2. Machine 1
    // ends with row 2 and has to stay there.
    GetStorage<StorageGlobal>().Gacha.GachaCountDic.Set(1, 3);
    EXPECT_EQ(lottery.CurrentRow()->id, 2) << "that step is the other machine's";
}

TEST(Gachapon, IsFreeOnceADayAndThenTakesItsPrice) {
    Collecting game("801,20");
    int coins = Held(ResourceId::Coin), tokens = Held(ResourceId::GachaCoin);
    game.OpenMachine();
    EXPECT_EQ(game.TextOf(Machine + "StartUpButton/CastText"), "Free");
    game.Press(Machine + "StartUpButton");
    EXPECT_EQ(Held(ResourceId::Coin), coins + 2) << "before anything is shown";
    // Going back while the machine turns must not close it: Spin presses the same button next, and
    // its three seconds let the first spin finish.
    game.Back();
    game.Spin();
    EXPECT_EQ(Reported("GachaStart"), Lines{"GameEvent GameEventGachaStart data1=True"}) << "it was still turning";
    // The tip shows the weight 7 that lottery row 2 gives to the model reward, not its share of
    // the row's total.
    EXPECT_EQ(game.TextOf(Machine + "TipText"), "Your chance of a food model: 7%");

    // Only one of these two spins can be paid for: the tokens fall by 15 once, and the second
    // result is that of the paid spin after the free one.
    for (int i = 0; i < 2; ++i) game.Spin();
    EXPECT_EQ(Held(ResourceId::GachaCoin), tokens - 15);
    EXPECT_EQ(Reported("GachaResult").size(), 2);
    EXPECT_TRUE(game.Find(Machine + "FoodModelButton/TaskFinishState"));
    game.Press(Machine + "BackButton");
    game.Run(4);
    EXPECT_TRUE(game.TakesTaps());

    game.Restart();
    EXPECT_EQ(FoodModelUtils::GetModelCount(Sweets, Doughnut), 1);
    EXPECT_FALSE(GachaLottery::isFree());
    game.OpenMachine();
    EXPECT_EQ(game.TextOf(Machine + "StartUpButton/CastText"), "15");
    // The clock jumps a full day with the window open, so the label has to renew itself without
    // the machine being opened again.
    game.clock.utcMs += 24 * 3'600'000;
    game.Run(2);
    EXPECT_EQ(game.TextOf(Machine + "StartUpButton/CastText"), "Free") << "the machine has stood open overnight";
}

TEST(Gachapon, SeesTheCoinsThatWereBoughtInTheShop) {
    Collecting game("");
    game.OpenMachine();
    game.Spin();
    // The same label is kept over the visit to the shop, which shows that the open window
    // recolours its price when the coins arrive.
    Ref<Label> price = game.Find(Machine + "StartUpButton/CastText")->Get<Label>();
    EXPECT_EQ(price->colour, (Colour{1, 0, 0, 1}));
    game.Press(Machine + "GachaponNum");
    UserDataMoudule::SetRes(ResourceId::GachaCoin, 20);
    store::LeaveShop(game);
    EXPECT_NE(price->colour, (Colour{1, 0, 0, 1}));
}

TEST(Gachapon, TakesNothingWhenItsTablesCannotGive) {
    // The first step of the lottery leads to reward 2, which lists nothing here. The spin must
    // then fail before the free turn is used up.
    Collecting game("", R"([{"id": 1, "rewards": "5", "weight": [1], "baseCount": 9}, {"id": 2, "rewardType": 1}])");
    game.OpenMachine();
    game.Spin();
    EXPECT_TRUE(GachaLottery::isFree());
}

TEST(FoodModels, OpeningTakesInOldSavesTurnsDoublesIntoPiecesAndReveals) {
    Collecting game("");
    // Written straight into the storage without AddModel, so the album has to find this model by
    // itself when it opens.
    FoodModelUtils::GetThemeStorage(Sweets).ModelDic.Set(Doughnut, 3);
    FoodModelUtils::AddModel(102, 10210, 2);
    game.OpenMachine();
    game.Press(Machine + "FoodModelButton");
    // One of each model is kept. Two spare doughnuts at 10 pieces and one spare 10210 at 30 make
    // 50, so the theme on the other page is counted too.
    EXPECT_EQ(Held(ResourceId::ModelPiece), 2 * 10 + 30);
    game.Run(2);
    Ref<Image> picture = game.Find(Album + "FoodModelGrid/Model1/ModelIcon")->Get<Image>();
    EXPECT_EQ((*picture->sprite)->name, "doughnut_shadow") << "until the pieces are taken";
    game.Back();
    game.Run(5);
    EXPECT_EQ((*picture->sprite)->name, "doughnut");
    EXPECT_EQ(game.TextOf(Album + "SchedullPos/UIFoodModelSchedull/Root/ProgressBar/ProgressBarText"), "1/10");
    // A model waits for its reveal until its own theme is on show, so this one is finished only
    // after the next page has been opened.
    EXPECT_EQ(FoodModelUtils::GetWaitAnimModelCount(102), 1);

    game.Press(Album + "ButtonGroup/NextBtn");
    game.Run(1);
    EXPECT_EQ(FoodModelUtils::GetFinishAnimModelCount(102), 1);
    game.Press(Album + "SchedullPos/UIFoodModelSchedull/Root/PreviewBtn");
    EXPECT_TRUE(DecoManager::Current()->CurrentWorld->IsPreviewMode());
    // The first step back ends the preview and returns to the same album page; only the second
    // leads to the machine.
    game.Back();
    EXPECT_FALSE(DecoManager::Current()->CurrentWorld->IsPreviewMode());
    EXPECT_EQ(game.TextOf(Album + "Title"), "Lunch Counter");
    game.Back();
    EXPECT_TRUE(game.Find(Machine + "StartUpButton"));
}

TEST(FoodModels, WhoGoesOnToThePreviewFirstSeesWhatTheCompleteThemeHasBrought) {
    Collecting game("");
    game.OwnAllSweetsButTheSundae();
    // Added after the flush, so this tenth model is still waiting and completes the theme when the
    // album opens.
    FoodModelUtils::AddModel(Sweets, Sundae, 1);
    game.OpenMachine();
    game.Press(Machine + "FoodModelButton");
    game.Run(1);
    // The building is his before any window tells him so. The preview button must then bring up
    // the reward window that is still due.
    ASSERT_TRUE(game.Prize()->IsOwned());
    game.Press(Album + "SchedullPos/UIFoodModelSchedull/Root/PreviewBtn");
    EXPECT_TRUE(IsUp<CommonGetSpecialRewardController>());
}

TEST(FoodModels, TheLastModelTradedForBringsTheBuildingButBuildsNoPlace) {
    for (bool isPlaceBuilt : {false, true}) {
        Collecting game("");
        UserDataMoudule::AddRes(ResourceId::ModelPiece, 130, {});
        game.OwnAllSweetsButTheSundae();
        if (isPlaceBuilt) DebugBuildNode(*game.Prize()->Node);
        game.OpenMachine();
        game.Press(Machine + "FoodModelButton");
        game.Run(1);
        game.Press(Album + "FoodModelGrid/Model1/FG");
        EXPECT_FALSE(game.Find(Details + "ButtonGroup")->Find("ExchangeBtn")->IsActive()) << "he has that one";
        // Stepping back from the first model goes round to the last, the sundae, which is the only
        // one he can still trade for.
        game.Press(Details + "ButtonGroup/PreviouBtn");
        // Two taps in a row must count as one trade: 120 of the 130 pieces go, and a single
        // CollectReward is reported.
        for (int tap = 0; tap < 2; ++tap) game.Tap(Details + "ButtonGroup/ExchangeBtn");
        while (IsUp<UIAwardDetailsPopupController>()) game.Run(0.1f);
        if (isPlaceBuilt)
            game.Back();  // in a hurry
        else
            game.Run(4);
        EXPECT_EQ(Held(ResourceId::ModelPiece), 10);
        EXPECT_EQ(Reported("CollectReward"), Lines{"GameEvent GameEventCollectReward data1=1080055"});
        ASSERT_TRUE(IsUp<CommonGetSpecialRewardController>());
        game.Back();
        game.Run(4);
        EXPECT_TRUE(game.TakesTaps());

        game.Restart();
        EXPECT_TRUE(game.Prize()->IsOwned());
        // The building is owned in both cases, but it is put in place only where the node had
        // already been built. An unbuilt node must not be finished by the gift.
        EXPECT_EQ(game.Prize()->Node->CurrentItem() == game.Prize(), isPlaceBuilt);
        EXPECT_EQ(game.Prize()->Node->IsFinish(), isPlaceBuilt);
        EXPECT_TRUE(FoodModelUtils::GetThemeStorage(Sweets).RewardClaimed);
    }
}

}  // namespace
}  // namespace avatar
