// How the score sheet tells the rest of the game, and analytics, of an attempt.
#include "game/analytics/bi_util.h"
#include "game/config/cooking/level_ids.h"
#include "game/config/time_conversions.h"
#include "game/cooking/level/game_bi_manager.h"
#include "game/cooking/level/game_helper.h"
#include "game/cooking/level/in_level_events.h"
#include "game/cooking/level/level_collection.h"
#include "game/core/events/cooking_events.h"
#include "game/live/activity_type.h"
#include "game/progress/upgrade_queries.h"

namespace cooking {

using live::EActivityType;

// Runs from the constructor, before any event buff is granted. It fills the start fields of the
// shared LevelInfo, which ReportEnd later completes and sends.
void LevelResult::ReportStart() const {
    Ref<ComboMasterInLevel> master = InLevelEvents::Instance().ComboMaster.OpenOrNot();
    // Told of the start even if the activity is not open; only the report below asks for that and
    // for whether it applies to this level.
    if (master) master->OnLevelStart();
    LevelInfo& info = GameBIManager::Instance().LevelInfo;
    info.levelStartTime = CommonUtils::GetTimeStamp();
    info.comboMaster = master && master->IsActivityOpened() && master->AppliesTo(LevelId);
    info.comboMasterStage = info.comboMaster ? master->GetStage4BI(LevelId) : 0;
}

void LevelResult::SendEvent(bool isFromQuit) {
    // The flag is set before anything goes out, so a listener that calls back in here does not
    // repeat the events.
    if (std::exchange(isSent, true)) return;
    // The experience is stored before the events are raised, so their listeners find the kitchen
    // already updated.
    CookerExp();
    RaiseEndEvents();
    ReportEnd(isFromQuit);
}

void LevelResult::RaiseEndEvents() const {
    EventDispatcher& bus = EventDispatcher::Instance();
    // Only a win raises this one; the events below also go out for a loss and carry IsSuccess.
    if (IsSuccess) bus.DispatchEvent(PassCheckPointEvent(CommonUtils::GetSubLevelFromLevelId(LevelId)));
    bus.DispatchEvent(LevelResultEvent(LevelId, IsSuccess));
    bus.DispatchEvent(AddComboCoinEvent(ComboCoin, IsSuccess));
    bus.DispatchEvent(ServeCustomerEvent(ServeCustomerCount, IsSuccess));
    bus.DispatchEvent(GetComboEvent(ComboCountMap, IsSuccess));
    bus.DispatchEvent(DishSentEvent(ServeFoodCountMap, IsSuccess));
    // The score is a number of likes only in like levels, and TipCoin grows only in coin levels,
    // so each event is tied to its pass type.
    if (PassType == LevelPassType::Like) bus.DispatchEvent(LikeReceivedEvent(CurrentScore, IsSuccess));
    if (PassType == LevelPassType::Coin) bus.DispatchEvent(AddTipCoinEvent(TipCoin, IsSuccess));
}

// The texts are part of the report and differ from the enum's names: Like is sent as E_Happy. A
// value outside the four goes out as its number.
static Text ReportedName(LevelPassType passType) {
    switch (passType) {
        case LevelPassType::Coin:
            return "E_Coin";
        case LevelPassType::Dish:
            return "E_Dish";
        case LevelPassType::Like:
            return "E_Happy";
        case LevelPassType::Combocoins:
            return "E_ComboCoin";
    }
    return ToText(int(passType));
}

static Text ReportedName(FailedType failure) {
    switch (failure) {
        case FailedType::Throw:
            return "throw";
        case FailedType::Scorch:
            return "burn";
        case FailedType::Angry:
            return "customer_leave";
        // Covers Non too, which is a level lost by missing its target without any failure.
        default:
            return "target";
    }
}

// Which level it was, and with what kitchen.
static void DescribeLevel(const LevelCollection& level, LevelInfo& info) {
    // Levels of other activity types are reported under their ActivityLevelId.
    bool hasOwnId = level.ActivityType == EActivityType::NONE ||
                    level.ActivityType == EActivityType::OPS_EVENT_TYPE_SPRING_DAY ||
                    level.ActivityType == EActivityType::OPS_EVENT_TYPE_SUMMER_DAY;
    const CopyConfig& row = level.CopyConfig;
    info.levelId = hasOwnId ? level.LevelId : level.ActivityLevelId;
    info.mapId = level.MapId;
    info.keyLevel = row.UnlockFragment > 0;
    info.levelMode = ReportedName(row.LevelPassType);
    // Only the first fail type of the row is reported; an empty list counts as Non.
    info.levelRequirement = NameOf(row.LevelFailType.empty() ? FailedType::Non : row.LevelFailType.front());
    info.levelTime = row.TimeOut;
    info.enterTime = GameHelper::GetLevelEnterTime(level.LevelId);

    CommonUtils::UpgradeTotals upgrades = CommonUtils::GetUpgradeTotalLevelInMap(level.MapId);
    info.upgradeFood = upgrades.dishes;
    info.upgradeKitchenware = upgrades.cookers;
}

void LevelResult::ReportEnd(bool isFromQuit) const {
    // This is the object that ReportStart wrote to, so its start time and combo master fields go
    // out with the rest.
    LevelInfo& info = GameBIManager::Instance().LevelInfo;
    DescribeLevel(*LevelCollection, info);
    info.boostNoBurn = UseSupperCookBoost();
    info.boostDoubleCoins = UseDoubleCoinBoost();
    info.boostInstanctCook = UseInstantBoost();
    info.boostComboUsed = UseAutoServeBoost();

    info.levelEndTime = CommonUtils::GetTimeStamp();
    info.levelScore = CurrentScore;
    info.comboScore = ComboCoin;
    info.comboBreakTimes = LevelCollection->ComboBreakTimes;
    info.customerComplete = ServeCustomerCount;
    // The average share per fully served customer: 2.4 over 3 customers gives 0.8. With nobody
    // served it is 0, which avoids a division by zero.
    info.customerPatience = ServeCustomerCount > 0 ? TotalPatience / float(ServeCustomerCount) : 0;

    bool isEndless = LevelCollection->ActivityType == EActivityType::OPS_EVENT_TYPE_ENDLESS;
    // RewardCoins is worked out for losses and endless levels as well, so the report has to leave
    // it out for both.
    info.coin = IsSuccess && !isEndless ? RewardCoins : 0;
    info.tips = IsSuccess ? TipCoin : 0;
    // Quitting outranks the result here, while the reason below stays empty for a success.
    // Quitting a level already won reports quit without a reason.
    info.levelResult = isFromQuit ? "quit" : IsSuccess ? "pass" : "fail";
    info.failReason = IsSuccess ? "" : isFromQuit ? "quit" : ReportedName(TriggeredFailedType);
    analytics::BiUtil::SendEvent(info);
}

}  // namespace cooking
