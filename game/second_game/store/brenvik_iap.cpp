/*
 * Starts one store purchase at a time and carries its answer back to the caller. A purchase of a
 * shop row is noted in `pending` and also sent to the store as an encoded order, so that whoever
 * delivers the goods can tell which row was meant, even after a restart. Both overloads of
 * Purchase end in Begin, which sets the time guard, numbers the purchase, reports it and, on
 * failure, tells the player after the caller has been answered.
 */
#include "game/second_game/store/brenvik_iap.h"

#include "engine/base/numbers.h"
#include "engine/scene/engine.h"
#include "game/core/debug_util.h"
#include "game/second_game/services/brenvik_text.h"
#include "game/second_game/views/notices.h"
#include "game/store/store_ui_model.h"

namespace second_game {

using IapType = BrenvikBi::IapType;
using IapReason = BrenvikBi::IapReason;

void BrenvikIap::Purchase(const Brenvik::Shop* shop, OnFinish onFinish, IapPlacement placement, const Text& tag,
                          const Text& biScene) {
    if (!shop) {
        DebugUtil::LogError("[BrenvikIap] 商品配置为空，无法购买");
        return onFinish(false, {});
    }
    if (RejectIfPurchasing(shop->GetProductId(), onFinish)) return;
    // Read before the purchase begins, so that the report describes the player as he was before
    // this payment.
    bool isFirstPay = BrenvikBi::Instance().IsFirstPay();
    // This must precede Begin, because the delivery looks up the tapped row through PendingShopId.
    // The refusal above must come earlier still, or a refused tap would overwrite the order of the
    // purchase that is under way.
    Instance().pending = {shop->Id, tag};
    // The row is copied, so the answer does not depend on the caller's pointer still being valid.
    // On success `pending` is left alone here, as the delivery consumes it; on failure it is
    // dropped only if it still names this row, since a late failure must not erase the order of
    // another one.
    auto complete = [row = *shop, isFirstPay, biScene, onFinish](bool success, const Text& productId) {
        if (success)
            BrenvikBi::SendPurchaseSucceeded(row.GlobalId, row.Price, isFirstPay, biScene);
        else if (PendingShopId() == row.Id)
            ConsumePendingShopId();
        onFinish(success, productId);
    };
    Instance().Begin(shop->GetProductId(), EncodeOrderContext(Instance().pending), complete, placement);
}

void BrenvikIap::Purchase(const Text& productId, OnFinish onFinish, IapPlacement placement) {
    if (!RejectIfPurchasing(productId, onFinish)) Instance().Begin(productId, "", onFinish, placement);
}

bool BrenvikIap::IsPurchasing() {
    std::optional<double> start = Instance().startTime;
    // The guard expires by itself, in case the store never answers: after 119 seconds a new
    // purchase is still refused, from 120 on it may begin.
    return start && Engine::Current().clock.realTime - *start < PurchaseTimeoutSeconds;
}

bool BrenvikIap::RejectIfPurchasing(const Text& productId, const OnFinish& onFinish) {
    if (!IsPurchasing()) return false;
    DebugUtil::LogWarning("[BrenvikIap] 上一笔购买还没回调，忽略本次购买 {0}", productId);
    onFinish(false, productId);
    return true;
}

static void TellOfFailure(const Text& productId, StorePurchaseFailure failure) {
    Text term = StoreUIModel::FailureTerm(productId, failure);
    // None and empty differ here: none means that the player is told nothing, while an empty term
    // falls back to one of the two general messages.
    if (term.IsNone()) return;
    bool isOutOfReach = failure == StorePurchaseFailure::PurchasingUnavailable;
    BrenvikNoticePopup::ShowMessage(!term.IsEmpty() ? BrenvikText::Localize(term)
                                    : isOutOfReach  ? BrenvikText::CannotConnectStore()
                                                    : BrenvikText::PurchaseFailed());
}

void BrenvikIap::Begin(const Text& productId, const Text& userData, OnFinish onFinish, IapPlacement placement) {
    using enum IapType;
    using enum IapReason;
    if (productId.IsEmpty()) {
        DebugUtil::LogError("[BrenvikIap] 商品号为空，无法购买");
        return onFinish(false, productId);
    }
    BrenvikBi::SendIapEvent(MonetizationEventIapPurchaseClick, placement, MonetizationEventReasonIapNone, productId);
    // Set before the store is called, so that an answer given within that call finds the guard and
    // clears it.
    startTime = Engine::Current().clock.realTime;
    // The number is fixed when the closure is made. If purchase 1 runs into the time limit and
    // purchase 2 begins, a late answer to 1 compares 1 with 2 and leaves `startTime` as it is, but
    // still reports and calls its own `onFinish`.
    auto answer = [=, this, number = ++purchaseNumber](bool success, StorePurchaseFailure failure) {
        if (number == purchaseNumber) startTime.reset();  // a late answer leaves a newer purchase its guard
        IapReason why = failure == StorePurchaseFailure::UserCancelled ? MonetizationEventReasonIapCancel
                                                                       : MonetizationEventReasonIapFail;
        BrenvikBi::SendIapEvent(success ? MonetizationEventIapPurchaseSuccess : MonetizationEventIapPurchaseNotSuccess,
                                placement, success ? MonetizationEventReasonIapNone : why, productId);
        onFinish(success, productId);
        if (!success) TellOfFailure(productId, failure);
    };
    IAPTool::Purchase(productId, answer, userData);
}

Text BrenvikIap::EncodeOrderContext(const Order& order) {
    // Row 1003 without a tag becomes "brenvik:1003", and with the tag "gift" it becomes
    // "brenvik:1003:gift". DecodeOrderContext must stay the exact reverse, since open payments
    // keep such texts.
    return Format(order.tag.IsEmpty() ? "{0}{1}" : "{0}{1}:{2}", OrderContextPrefix, order.shopId, order.tag);
}

std::optional<BrenvikIap::Order> BrenvikIap::DecodeOrderContext(TextView context) {
    if (!context.starts_with(OrderContextPrefix)) return std::nullopt;
    context.remove_prefix(OrderContextPrefix.size());
    // Only the first colon divides, so a tag may contain colons itself. Without one, the whole
    // rest is the number; a number that is unreadable or not positive makes the context invalid.
    size_t colon = context.find(':');
    int shopId = ParseInt(context.substr(0, colon)).value_or(0);
    if (shopId <= 0) return std::nullopt;
    return Order{shopId, colon == TextView::npos ? Text() : Text(context.substr(colon + 1))};
}

std::optional<BrenvikIap::Order> BrenvikIap::TryReadOrderContext(TextView productId) {
    return DecodeOrderContext(IAPTool::GetUserData(productId));
}

Text BrenvikIap::GetLocalizedPrice(TextView productId, const Text& fallbackPrice) {
    const StoreProduct* product = IAPTool::FindProduct(productId);
    return product && product->texts && !product->texts->price.IsEmpty() ? product->texts->price : fallbackPrice;
}

double BrenvikIap::GetLocalizedPriceValue(TextView productId, double fallbackPrice) {
    const StoreProduct* product = IAPTool::FindProduct(productId);
    return product && product->texts && product->texts->amount > 0 ? product->texts->amount : fallbackPrice;
}

}  // namespace second_game
