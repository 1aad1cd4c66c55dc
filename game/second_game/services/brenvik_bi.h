// The second game reports in its own words, without knowing who listens. The host translates some of them
// (bridge/brenvik_bi_mapper.h) and drops the rest.
//
//     BrenvikBi::SendGameEvent(BrenvikEvent::GameEventNoadPage, "home_click");
#pragma once

#include "engine/base/enum.h"
#include "engine/base/function.h"
#include "engine/base/text.h"
#include "game/core/singletons.h"

namespace second_game {

namespace BiEventBrenvikDornix3D1 {

// Some belong to features that this game doesn't have.
enum class GameEventType {
    // An entry without a number is one more than the entry above it, so this run goes from 1 to 14
    // and GameEventReliveSuccess is 14. An entry put into the middle of a run moves those after
    // it, up to the next written number, and whoever translates by number would then read them as
    // other events. Give a new entry a free number of its own.
    GameEventConsumption = 1,
    GameEventCoordDecision,
    GameEventAddItemRvSuccess,
    GameEventStarMultipleRvShow,
    GameEventStarMultipleRvClick,
    GameEventStarMultipleRvSuccess,
    GameEventLackCoinShop,
    GameEventLackCoinShopBuy,
    GameEventDornixLackCoinShopBuy,
    GameEventLackCoinShopMore,
    GameEventDornixLackCoinShopMore,
    GameEventRelivePop,
    GameEventRelive,
    GameEventReliveSuccess,
    GameEventFunnelBootMagnet = 43,
    GameEventFunnelBootBroom = 52,
    GameEventFunnelBootWindmill = 61,
    GameEventFunnelBootFrozen = 70,
    GameEventDailyGiftShow = 121,
    GameEventDailyGiftGet,
    GameEventClickTopPlayers = 147,
    GameEventBpEntermain = 165,
    GameEventBpClaimrewards,
    GameEventBpPopGoldpass,
    GameEventBpGoldpassPurchase,
    // 170 is written out because the entry above is 168 and 169 is left free. The five entries
    // below count on from here, 171 to 175.
    GameEventBpLoop = 170,
    GameEventLavaQuestIcon,
    GameEventLavaQuestStart,
    GameEventLavaQuest,
    GameEventLavaQuestReward,
    GameEventLavaIconPop,
    GameEventGetHead = 191,
    GameEventWinStreakIcon = 203,
    GameEventWinStreakFirst,
    GameEventWinStreak,
    GameEventWinStreakReward,
    GameEventWinStreakPop,
    GameEventLavaQuestFirstPage = 210,
    GameEventTriplegiftPage,
    GameEventTriplegiftPurchase,
    GameEventGetAvatarFrame = 253,
    GameEventUseAvatarFrame,
    GameEventUseHead,
    GameEventBuyItemPop = 295,
    GameEventBpUpgrade = 368,
    GameEventGuideStart = 378,
    GameEventGuideEnd,
    // Counted from 378, this is 380. Since 381 is left free, the next entry has to name its number
    // again.
    GameEventNoadPage,
    GameEventAdsRoulettePage = 382,
    GameEventAdsRouletteTurn,
    GameEventAdsRouletteReward,
    GameEventMergePage = 390,
    GameEventMergeReward,
    GameEventMergeMerge,
    GameEventMergeGuideReward,
    GameEventMergeBattlePassReward = 395,
    GameEventMergeBpBox,
    GameEventMergePackPage,
    GameEventLevelAbandon = 10001,
};

// AddOrder is 2 and Ads is 3, by counting on. The spelling matters as well as the number:
// BrenvikItem::Bag::Reason writes the name into the reason text, so renaming an entry changes what
// analytics reads. None is 0, which Bag::Reason takes as "no code given".
ENUM(ItemChangeReason, PlayLevel = 1, AddOrder, Ads, DailyBonus = 15)

enum class MonetizationIAPEventType {
    // These count from 0, so a value left at its default reads as a click on a purchase. The two
    // enums below differ there: their 0 means unknown or none.
    MonetizationEventIapPurchaseClick,
    MonetizationEventIapPurchaseSuccess,
    MonetizationEventIapPurchaseNotSuccess,
    MonetizationEventIapPurchaseDisplay,
};
enum class MonetizationIAPEventPlacement {
    PlacementUnknown,
    PlacementLobbyClickCoin,
    PlacementLobbyClickShop,
    PlacementRemoveAdBundle,
    PlacementCoinNotEnough,
    PlacementBuyPiggyBank,
};
enum class MonetizationIAPEventReason {
    // Goes with each purchase event, also one that has not failed; this entry is for those.
    MonetizationEventReasonIapNone,
    MonetizationEventReasonIapCancel,
    MonetizationEventReasonIapFail,
};

// One play of a level. No level reports itself this way yet.
struct LevelInfo {
    // The empty braces start the numbers at 0 and the flags at false, here and in the fields
    // below, so a sender may fill just what it knows. A listener can't tell a field left out from
    // a true 0.
    uint32_t LevelCount{}, LevelId{}, AreaId{}, LevelDifficulty{}, LevelTime{}, Magent{}, Windmill{}, Frozen{}, Broom{};
    bool Lightning{}, Clock{};
    Text LevelResult;
    uint32_t BuffWin{}, LightningBuff{}, TimingBuff{}, InitialThingCount{}, RemoveThingCount{};
    bool LightningUse{}, TimingUse{}, EnergyInfinite{};
    uint32_t LevelScore{}, EnterTime{}, RespawnCount{}, RvRespawnCount{}, Toolbox{}, RvToolbox{}, RvMagent{},
        RvWindmill{}, RvFrozen{}, RvBroom{}, BuyMagent{}, BuyWindmill{}, BuyFrozen{}, BuyBroom{};
    Text StorageNoilCount;
    uint32_t BatterCount{};
    Text LevelDifficultType;
    uint32_t TensionPeakOccupancy{}, TensionReleaseCnt{}, PickSlotMgmt{}, PickAvgDecideMs{}, PickInvalidCnt{},
        OrderTotal{}, OrderCurveMatched{}, OrderOverCnt{}, OrderUnderCnt{}, OrderRandFallback{}, NearMissRemovePct{},
        NearMissMinRemaining{};
    Text NearMissDesc;
    uint32_t DdaGrade{}, DdaBehaviorState{}, DdaEngagementTier{}, ConsecutiveWins{}, ConsecutiveLosses{};
    Text LevelOrderAll, LevelOrderFailFinish, LevelOrderFailPoint;
    uint32_t NoGridRespawnCount{}, FirstRespawnNoilThing{}, FirstRespawnOrderThing{}, LevelGroup{};
};

}  // namespace BiEventBrenvikDornix3D1

using BrenvikEvent = BiEventBrenvikDornix3D1::GameEventType;

// Each Send method hands its arguments, in the same order, to one hook of the shared instance, and
// returns when that hook has returned. Nothing is queued or kept here, so a hook sees just what is
// sent after it was filled.
class BrenvikBi : public Singleton<BrenvikBi> {
public:
    using IapType = BiEventBrenvikDornix3D1::MonetizationIAPEventType;
    using IapPlacement = BiEventBrenvikDornix3D1::MonetizationIAPEventPlacement;
    using IapReason = BiEventBrenvikDornix3D1::MonetizationIAPEventReason;
    using LevelInfo = BiEventBrenvikDornix3D1::LevelInfo;

    // This host fills only the first.
    Function<void(BrenvikEvent, TextView data1, TextView data2, TextView data3, TextView data4, TextView status)>
        OnGameEvent;
    Function<void(const LevelInfo&)> OnLevelInfo;
    Function<void(IapType, IapPlacement, IapReason, TextView productId)> OnIapEvent;
    Function<void(int globalShopId, TextView price, bool isFirstPay, TextView biScene)> OnPurchaseSucceeded;
    // The one hook that gives an answer. No Send method asks it: SendPurchaseSucceeded takes
    // isFirstPay as an argument, so the caller settles that before it reports.
    Function<bool()> IsFirstPay;
    Function<void(TextView eventName)> OnThirdPartyTracking;

    // The texts go by position. To give a status, a caller has to pass all four data texts before
    // it, empty ones where there is nothing to say.
    static void SendGameEvent(BrenvikEvent type, TextView data1 = {}, TextView data2 = {}, TextView data3 = {},
                              TextView data4 = {}, TextView status = {}) {
        Instance().OnGameEvent(type, data1, data2, data3, data4, status);
    }
    static void SendLevelInfo(const LevelInfo& info) { Instance().OnLevelInfo(info); }
    static void SendIapEvent(IapType type, IapPlacement placement, IapReason reason, TextView productId) {
        Instance().OnIapEvent(type, placement, reason, productId);
    }
    // A purchase has two ways out of here: this one carries shop id, price and scene, while
    // SendIapEvent carries the step reached and the product. Neither calls the other.
    static void SendPurchaseSucceeded(int globalShopId, TextView price, bool isFirstPay, TextView biScene) {
        Instance().OnPurchaseSucceeded(globalShopId, price, isFirstPay, biScene);
    }
    static void SendThirdPartyTracking(TextView eventName) { Instance().OnThirdPartyTracking(eventName); }
};

using BISystem = BrenvikBi;

}  // namespace second_game
