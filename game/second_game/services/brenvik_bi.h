// The second game reports in its own words, without knowing who listens. The host translates some of them
// (bridge/brenvik_bi_mapper.h) and drops the rest.
//
//     BrenvikBi::SendGameEvent(BrenvikEvent::GameEventNoadPage, "home_click");
#pragma once

#include "engine/base/enum.h"
#include "engine/base/function.h"
#include "game/core/singletons.h"

namespace second_game {

namespace BiEventBrenvikDornix3D1 {

enum class GameEventType {
    GameEventAddItemRvSuccess = 3,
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
    GameEventDailyGiftShow = 121,
    GameEventDailyGiftGet,
    GameEventGetHead = 191,
    GameEventGetAvatarFrame = 253,
    GameEventUseAvatarFrame,
    GameEventUseHead,
    GameEventBuyItemPop = 295,
    GameEventGuideStart = 378,
    GameEventGuideEnd,
    GameEventNoadPage,
    GameEventLevelAbandon = 10001,
};

ENUM(ItemChangeReason, PlayLevel = 1, AddOrder, Ads, DailyBonus = 15)

enum class MonetizationIAPEventType {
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
    MonetizationEventReasonIapNone,
    MonetizationEventReasonIapCancel,
    MonetizationEventReasonIapFail,
};

}  // namespace BiEventBrenvikDornix3D1

using BrenvikEvent = BiEventBrenvikDornix3D1::GameEventType;

class BrenvikBi : public Singleton<BrenvikBi> {
public:
    using IapType = BiEventBrenvikDornix3D1::MonetizationIAPEventType;
    using IapPlacement = BiEventBrenvikDornix3D1::MonetizationIAPEventPlacement;
    using IapReason = BiEventBrenvikDornix3D1::MonetizationIAPEventReason;

    // This host fills only the first.
    Function<void(BrenvikEvent, TextView data1, TextView data2, TextView data3, TextView data4, TextView status)>
        OnGameEvent;
    Function<void(IapType, IapPlacement, IapReason, TextView productId)> OnIapEvent;
    Function<void(int globalShopId, TextView price, bool isFirstPay, TextView biScene)> OnPurchaseSucceeded;
    Function<bool()> IsFirstPay;

    static void SendGameEvent(BrenvikEvent type, TextView data1 = {}, TextView data2 = {}, TextView data3 = {},
                              TextView data4 = {}, TextView status = {}) {
        Instance().OnGameEvent(type, data1, data2, data3, data4, status);
    }
    static void SendIapEvent(IapType type, IapPlacement placement, IapReason reason, TextView productId) {
        Instance().OnIapEvent(type, placement, reason, productId);
    }
    static void SendPurchaseSucceeded(int globalShopId, TextView price, bool isFirstPay, TextView biScene) {
        Instance().OnPurchaseSucceeded(globalShopId, price, isFirstPay, biScene);
    }
};

using BISystem = BrenvikBi;

}  // namespace second_game
