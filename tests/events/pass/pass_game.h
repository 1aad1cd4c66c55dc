// A player in a running pass whose levels need 0, 10, 20 and 30 coins, ten of which come with a win.
#pragma once

#include <gmock/gmock.h>

#include "engine/base/strings.h"
#include "game/events/pass/battle_pass_activity_model.h"
#include "game/events/pass/windows/battle_pass_main_controller.h"
#include "game/live/activity_type.h"
#include "game/net/messages/item_changes.h"
#include "tests/home/at_home.h"
#include "tests/support/event_game.h"
#include "tests/support/reports.h"

namespace events::pass {

constexpr ResourceId PassCoin = ResourceId::BattlePassEventCoin;

// PREWARM is a placeholder, so the text is no valid JSON until PassGame fills it in. The coins of
// a level are its own price on top of those before it: levels 2, 3 and 4 are reached at totals of
// 10, 30 and 60.
constexpr const char* SmallPass = R"({
"activityconfig": [{"Id": 1, "OpenType": [1], "OpenTypeParam": [1041], "EventCoin": 10, "PrewarmTime": PREWARM,
    "WillEndTime": 24, "ThemeId": 1, "MaxUserEnergy": 8, "EventCoinId": 2001, "ShowLevel": "2"}],
"activitylevel": [
    {"Id": 1, "NormalRewards": "201,200", "PurchaseRewards": "101,20"},
    {"Id": 2, "UpgradeNeedEventCoin": 10, "NormalRewards": "3,2", "PurchaseRewards": "101,7"},
    {"Id": 3, "UpgradeNeedEventCoin": 20, "NormalRewards": "101", "NormalRewardType": 2, "PurchaseRewardType": 1,
     "ActivityAreaStageId": 0, "ActivityAreaStageIcon": "UI_BattlePass_icon_stage_1"},
    {"Id": 4, "UpgradeNeedEventCoin": 30, "NormalRewards": "101,3", "PurchaseRewardType": 1,
     "ActivityAreaStageId": 1, "ActivityAreaStageIcon": "UI_BattlePass_icon_stage_2"}],
"ticket": [{"Id": 1, "ShopId": 601, "IsAddEnergy": true, "IsShowLevelShopId": true}, {"Id": 2, "ShopId": 1101, "EventCoin": 30}],
"bundle": [{"Id": 1, "ShopId": 1501, "Rewards": "101,60;2001,15"}, {"Id": 2, "ShopId": 1502, "Rewards": "3,4"}]})";

class PassGame : public EventGame {
public:
    // The day's announcement is still open.
    explicit PassGame(int prewarmHours = 0)
        : EventGame(EActivityType::OPS_EVENT_TYPE_BATTLE_PASS,
                    {.pastLevel = 1051, .around = [this, prewarmHours](TestGame&) {
                         // The hook captures this while the base is still being built, so it may
                         // touch base members such as realServer but no field added to PassGame.
                         realServer.data.Put("events/31.json", Replace(SmallPass, "PREWARM", ToText(prewarmHours)));
                     }}) {
        RunUntil([this] { return bool(Seen("BattlePassNotice(Clone)")); });
    }

    // From the announcement through the help.
    void EnterPass() {
        Use("BattlePassNotice(Clone)/Root/PlayButton");
        Use("BottomBtn");
    }
    void LeavePass() { Use("Root/TopGroup/CloseButton"); }
    // Changes the balance and then tells the pass, as a purchase would. The pass's current level
    // does not follow until it is refreshed or its window plays the rise.
    void Earn(int coins) {
        UserDataMoudule::AddRes(PassCoin, coins, {ItemChangeReason::PassLevel});
        Pass().EventCoinPurchasedSuccessfully(coins);
    }
    // Needs the pass window open and the row on screen. Rows are named afresh from their
    // zero-based index on each call, so index 3 answers to Level4.
    void TapPrize(int level, bool isFree) {
        Run(0.1f);
        for (Ref<TrackRow> row : OpenedWindow<BattlePassMainController>()->node->AllBelow<TrackRow>())
            row->node->SetName(Format("Level{0}", row->index + 1));
        Use(Format("Level{0}/{1}", level, isFree ? "FreeTicketGroup" : "GoldTicketGroup"));
    }
    bool IsPassShown() { return bool(Seen("BattlePassMain(Clone)")); }
};

// The states of one track as digits: 0 locked, 1 reached, 2 to claim, 3 claimed.
inline Text States(bool isFree) {
    // One digit per level in track order, taken from the numeric values of the state enum. With 15
    // coins and no refresh the free track reads 2100: level 2 is paid for but cannot be claimed
    // until the current level has moved up.
    Text digits = "";
    for (const auto& level : BattlePassActivityModel::Levels())
        digits = digits + ToText(int(Pass().RewardOf(level, isFree).State));
    return digits;
}

}  // namespace events::pass
