// Where every purchase for money begins. By the time the buyer hears of a success, the goods are in the bag
// (shop_recharge_system.h): he only shows them.
//
//     BrenvikIap::Purchase(row, [](bool success, const Text&) { … }, IapPlacement::PlacementLobbyClickShop);
#pragma once

#include <optional>
#include "game/second_game/bridge/iap_tool.h"
#include "game/second_game/config/game_rows.h"
#include "game/second_game/services/brenvik_bi.h"

namespace second_game {

using IapPlacement = BrenvikBi::IapPlacement;

class BrenvikIap : public Singleton<BrenvikIap> {
public:
    static constexpr double PurchaseTimeoutSeconds = 120;
    static constexpr TextView OrderContextPrefix = "brenvik:";

    // Called exactly once.
    using OnFinish = Function<void(bool success, const Text& productId)>;
    // Which row is meant, as several may sell one product. With a tag, its offer hands out the goods itself.
    struct Order {
        int shopId = 0;
        Text tag{};
    };

    // Refused while another is unanswered.
    static void Purchase(const Brenvik::Shop* shop, OnFinish onFinish, IapPlacement placement, const Text& tag = {},
                         const Text& biScene = {});
    static void Purchase(const Text& productId, OnFinish onFinish, IapPlacement placement);
    static bool IsPurchasing();

    // Of the purchase that was begun last, until it is claimed or has failed; 0 for none.
    static int PendingShopId() { return Instance().pending.shopId; }
    static Order ConsumePendingShopId() { return std::exchange(Instance().pending, {}); }
    // What was kept with the open payment of that product, also over a restart.
    static std::optional<Order> TryReadOrderContext(TextView productId);
    static Text EncodeOrderContext(const Order& order);
    static std::optional<Order> DecodeOrderContext(TextView context);

    static Text GetLocalizedPrice(TextView productId, const Text& fallbackPrice);
    static double GetLocalizedPriceValue(TextView productId, double fallbackPrice);
    static void RestorePurchases(Function<void(const List<Text>&)> onFinish) { IAPTool::RestorePurchases(onFinish); }
    static bool IsReady() { return IAPTool::IapIsInit(); }

private:
    static bool RejectIfPurchasing(const Text& productId, const OnFinish& onFinish);
    void Begin(const Text& productId, const Text& userData, OnFinish onFinish, IapPlacement placement);

    Order pending;
    std::optional<double> startTime;
    int purchaseNumber = 0;
};

}  // namespace second_game
