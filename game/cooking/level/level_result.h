// The score sheet of one attempt at a level. The play object feeds it what is served, it decides whether the level is
// won and what that pays, and the window that closes the attempt has it tell the rest of the game.
#pragma once

#include "engine/base/map.h"
#include "engine/scene/object.h"
#include "game/config/cooking/boost_type.h"
#include "game/config/cooking/level_rows.h"

namespace cooking {

class Customer;
class LevelCollection;

// What counts of a customer who has got everything, or leaves with a part of it.
struct FinishedOrder {
    List<int> ServedFoods;
    float Patience = 1;  // the share that is left
    bool IsHappy = true;
    bool IsProvideAll = true;
};

class LevelResult : public Object {
public:
    static constexpr int NoStars = -1;

    LevelResult() = default;
    // Begins an attempt, and takes its chosen boosts from the player's stock.
    explicit LevelResult(cooking::LevelCollection& level);
    // Puts them back, for a level that could not be started.
    void RefundBoosts();
    // Takes over the boosts that the event's buff grants, once that has been applied.
    void InitActivityBuff();

    void OnProvideFood(int foodId);
    // Books the order, and lets collecting events have their items.
    void OnOrderFinish(const Customer& customer);
    void BookOrder(const FinishedOrder& order);
    void OnCombo(int comboCount);
    // The most that serving this order can add to the score.
    int MostFromOrder(const List<int>& foods) const;
    // Resurgence takes the failure back.
    void OnUseBoost(BoostTypeEnum boostType);

    // Bought, or granted by the event's buff.
    bool UseSupperCookBoost() const { return bought.supperCook || granted.supperCook; }
    bool UseInstantBoost() const { return bought.instant || granted.instant; }
    bool UseAutoServeBoost() const { return bought.autoServe || granted.autoServe; }
    bool UseDoubleCoinBoost() const { return bought.doubleCoin; }
    bool UsedAnyBuff() const;
    // For boosts that are taken during the level.
    void SetUseSupperCookBoost(bool use) { bought.supperCook = use; }
    void SetUseInstantBoost(bool use) { bought.instant = use; }
    void SetUseAutoServeBoost(bool use) { bought.autoServe = use; }
    void SetUseDoubleCoinBoost(bool use) { bought.doubleCoin = use; }
    void SetInLevelUsedBuffState() { useInLevelBuff = true; }

    // Whether the target is reached and nothing has failed, which it notes in IsSuccess.
    bool IsLevelSuccess();
    // It is won, and has no further star to play for: kitchen and customers stop.
    bool IsPlayedOut();
    // The final decision. The rewards are worked out also for a loss.
    bool OnGameEnd();
    // Doubles the coins of a won level.
    void OnWatchVideo();
    // Gives the upgrades on offer their experience for a won level.
    void CookerExp();
    int CookerExpGain() const;
    // Raises the events of the level's end and reports it to analytics. Only the first call of an attempt does.
    void SendEvent(bool isFromQuit);
    // Only the report.
    void ReportEnd(bool isFromQuit) const;
    // Development builds only; the star counts in the summer day's restaurant.
    void DebugForceSuccess(int star = 0);

    Ref<cooking::LevelCollection> LevelCollection;
    int LevelId = 0;

    bool IsSuccess = false;
    FailedType TriggeredFailedType = FailedType::Non;
    LevelPassType PassType = LevelPassType::Coin;
    int NeedScore = 0, CurrentScore = 0;  // in the unit of the pass type

    int ServeCustomerCount = 0;  // who got all that they ordered
    float TotalPatience = 0;     // the shares that those had left, added by the customers
    int ComboCoin = 0;
    int TipCoin = 0;                   // in coin levels only
    Map<Text, int> ServeFoodCountMap;  // by the food's name
    Map<int, int> ComboCountMap;       // how often each count was reached

    int RewardCoins = 0, RewardDiamond = 0, RewardFragment = 0;

    int CurrentSmileCount = 0;            // for the collection challenge
    Map<Text, int> CurrentActivityCount;  // by the name of a collecting event's type
    int AddSummerDayCoinNum = 0;          // stars that this play has earned anew
    int SummerDayStarLevel = NoStars;     // 0 to 2
    int SummerDayStarLevelFrom = NoStars, SummerDayStarLevelTo = NoStars;

private:
    struct Boosts {
        bool supperCook = false, doubleCoin = false, instant = false, autoServe = false;
    };

    // Whether it was chosen; then it is paid for, unless it is free.
    bool TakeBoost(BoostTypeEnum boost);
    int ProfitFactor() const { return UseDoubleCoinBoost() ? 2 : 1; }
    bool IsSummerDayLevel() const;
    void GradeSummerDay();
    int CoinsEarned() const;
    void SetGemsAndKeys();
    void RaiseEndEvents() const;
    void ReportStart() const;

    Boosts bought, granted;
    List<BoostTypeEnum> paidBoosts;
    bool useInLevelBuff = false;
    int newOrderFoodPrices = 0, newTips = 0;
    bool isSent = false;
};

}  // namespace cooking
