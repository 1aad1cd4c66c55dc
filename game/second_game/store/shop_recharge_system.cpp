/*
 * Turns a paid product into goods. TryHandlePurchase first resolves which shop row was bought,
 * then either delivers its rewards or leaves them to the feature that sold it, and last announces
 * the purchase by an event. Payments left open from earlier take the same path through
 * TakeUpOwedPayment, marked as verified late; when such a delivery's reward window closes, it
 * looks for the next one. From ResolveShop on, the claim's own `isVerify` counts and not the
 * argument, because a late payment may prove to be the current purchase.
 */
#include "game/second_game/store/shop_recharge_system.h"

#include "game/core/debug_util.h"
#include "game/second_game/config/brenvik_config.h"
#include "game/second_game/config/game_events.h"
#include "game/second_game/framework/event_bus.h"
#include "game/second_game/services/brenvik_item.h"
#include "game/second_game/store/reward_flights.h"
#include "game/second_game/store/shop_model.h"

namespace second_game {

using Brenvik::Shop;

static TextView Spelled(bool value) { return value ? "True" : "False"; }

// Their features hand out the goods.
static bool IsActivityDeliveredType(const Shop& shop) {
    ShopTypeEnum type = shop.GetShopType();
    // The test is a range, so it depends on the order of the values in ShopTypeEnum: a type
    // inserted between these two is treated as delivered by its feature unless it is excepted like
    // LimitPack.
    return type >= ShopTypeEnum::MergeShopPack && type <= ShopTypeEnum::MergeEndlessPack &&
           type != ShopTypeEnum::LimitPack;
}

bool ShopRechargeSystem::IsRemoveAdProduct(const Text& productId) {
    const Config<Shop>* table = BrenvikConfig::GameConfig().ShopConfig();
    return table && !productId.IsEmpty() && table->Find([&](const Shop& row) {
        return row.GetShopType() == ShopTypeEnum::NoAdPack && row.GetProductId() == productId;
    });
}

bool ShopRechargeSystem::TryHandlePurchase(const Text& productId, bool isVerify) {
    Claim claim = ResolveShop(productId, isVerify);
    // Without a row nothing is granted or counted, and the caller learns that the payment was not
    // claimed.
    if (!claim.shop) return false;
    const Shop& shop = *claim.shop;
    DebugUtil::Log("[Brenvik 商城] 认领商品 {0} (shopId={1}, 补单={2})", productId, shop.Id, Spelled(claim.isVerify));
    // Only a fresh purchase says what the player pays now; the price of an owed one must not
    // replace a newer one.
    if (!claim.isVerify) UserSegmentationModel::RecordPurchase(shop);
    if (claim.tag.IsEmpty() && !IsActivityDeliveredType(shop)) {
        Deliver(shop, claim.isVerify);
    } else {
        // The goods come from elsewhere, but the count must still be kept here, since limits and
        // `PreShop` conditions are judged by it.
        ShopModel::CountOnShopBoughtTimes(shop.Id);
        ShopModel::UpdatePlayerPayLastTime();
        DebugUtil::Log("[Brenvik 商城] 商品 {0} 由业务自行发货（标记={1}），跳过统一发货", productId, claim.tag);
    }
    NotifyPurchase(productId, claim);
    return true;
}

void ShopRechargeSystem::TakeUpOwedPayment() {
    const Config<Shop>* table = BrenvikConfig::GameConfig().ShopConfig();
    if (!table) return;
    for (const Shop& row : *table) {
        const Text& id = row.GetProductId();
        // The id is captured by value, so the callback does not lean on the loop's reference. The
        // first payment that is taken up ends the search, which keeps the reward windows from
        // opening on top of each other.
        if (IAPTool::FinishOwedPayment(id, [this, id] { return TryHandlePurchase(id, true); })) return;
    }
}

// The row that has just been tapped, else the one that is kept with the payment, else the first that sells it.
ShopRechargeSystem::Claim ShopRechargeSystem::ResolveShop(const Text& productId, bool isVerify) {
    const Config<Shop>* table = BrenvikConfig::GameConfig().ShopConfig();
    if (!table) return {};
    // The product must match as well as the id, so a pending or stored order can never claim a
    // payment for a different product.
    auto selling = [&](int shopId) {
        const Shop* row = table->TryGetById(shopId);
        return row && row->GetProductId() == productId ? row : nullptr;
    };
    if (const Shop* row = selling(BrenvikIap::PendingShopId())) {
        if (isVerify)
            DebugUtil::LogWarning("[Brenvik 商城] 补单回来的是本次点击登记的商品 shopId={0}（{1}），按本次购买处理",
                                  row->Id, productId);
        // Consuming the order stops a later callback for the same product from passing as this tap
        // again. The claim becomes a fresh one even if `isVerify` was true, because the buyer is
        // still there and shows the goods himself.
        return {row, BrenvikIap::ConsumePendingShopId().tag, false};
    }
    // After a restart nothing is pending, and this stored order is what still tells apart several
    // rows that sell one product.
    if (std::optional<BrenvikIap::Order> order = BrenvikIap::TryReadOrderContext(productId)) {
        if (const Shop* row = selling(order->shopId)) return {row, order->tag, isVerify};
        DebugUtil::LogError("[Brenvik 商城] 补单上下文 shopId={0} 与商品号 {1} 对不上，回落到按商品号反查",
                            order->shopId, productId);
    }
    // The last resort knows only the product, so a tag is lost and the row may be another that
    // sells the same. It may also be null, which TryHandlePurchase checks.
    const Shop* row = BrenvikConfig::GameConfig().GetItemByProductId(productId);
    if (row)
        DebugUtil::LogWarning(
            "[Brenvik 商城] 按商品号 {0} 反查到 shopId={1}（补单={2}）—— 该号若对应多个商品，命中的是表里第一条",
            productId, row->Id, Spelled(isVerify));
    return {row, {}, isVerify};
}

void ShopRechargeSystem::Deliver(const Shop& shop, bool isVerify) {
    if (shop.GetShopType() == ShopTypeEnum::NoAdPack) {
        OnRemoveAdPurchased();
        DebugUtil::Log("[Brenvik 商城] 去广告已生效");
    }
    // The removal of ads does not end the delivery: such a row may carry ordinary rewards, too.
    List<ItemAmount> rewards = shop.GetRewards();
    for (auto [id, count] : rewards)
        BrenvikItem::Add(id, count, Format("iap,shop={0},verify={1}", shop.Id, Spelled(isVerify)));
    if (rewards.empty())
        DebugUtil::LogWarning("[Brenvik 商城] 商品 {0} 没有配任何奖励，只记一次购买", shop.Id);
    else
        DebugUtil::Log("[Brenvik 商城] 发货完成 shopId={0} 共 {1} 项", shop.Id, rewards.size());

    ShopModel::CountOnShopBoughtTimes(shop.Id);  // also a late one, or what is sold once would be offered again
    // A fresh purchase ends here, since its buyer shows the rewards. A late one has nobody to do
    // so and opens the window itself.
    if (!isVerify) return ShopModel::UpdatePlayerPayLastTime();
    // This comes last, when the goods and the count are already booked. If the rewards have
    // nothing to show, the callback runs at once, so the chain of owed payments goes on.
    Guarded("[Brenvik 商城] 补单奖励弹窗打开失败（不影响已到账的奖励）",
            [&] { BrenvikRewardPopup::Show(rewards, [this] { TakeUpOwedPayment(); }); });
}

void ShopRechargeSystem::NotifyPurchase(const Text& productId, const Claim& claim) {
    Guarded("[Brenvik 商城] 购买事件广播失败（不影响已到账的奖励）", [&] {
        // Listeners get one event or the other, never both, so those that hand out tagged goods
        // must listen to each. `claim.shop` is not null here, as TryHandlePurchase has returned
        // before otherwise.
        if (!claim.isVerify)
            return EventDispatcherExtension::Invoke(GameEvent::OnPurchaseEvent{productId, true, claim.shop, claim.tag});
        EventDispatcherExtension::Invoke(GameEvent::OnUnfulfilledPaymentsEvent{productId, claim.shop, claim.tag});
        // Its buyer, who would tell of that, is gone.
        if (claim.shop->GetShopType() == ShopTypeEnum::NoAdPack)
            EventDispatcherExtension::Invoke(GameEvent::RemoveAdsSuccessEvent());
    });
}

}  // namespace second_game
