// What the player owns for good: products that are not used up, and subscriptions that run.
#include "engine/base/json.h"
#include "engine/outside/device.h"
#include "game/core/debug_util.h"
#include "game/net/api_manager.h"
#include "game/net/messages/payment.h"
#include "game/store/service/iap_manager.h"

namespace store {

constexpr const char* GeneralCheckLog = "IAPManager: CheckSubscriptionState调用时机触发了";
constexpr const char* RestoreLog = "IAPManager: OnRestoreClick调用时机触发了";

// Whether the platform can tell a subscription's details from this receipt.
static bool CheckIfProductIsAvailableForSubscriptionManager(TextView receipt) {
    // The receipt is JSON with the store's name and a Payload. For the Apple and Amazon stores the
    // name is enough, while a Google Play receipt must also carry the trial details deep inside
    // its payload.
    Json outer = Json::Parse(receipt);
    if (outer["Payload"].GetKind() != Json::Kind::Text) return false;
    Text store = outer["Store"].AsText();
    if (store != "GooglePlay") return store == "AppleAppStore" || store == "AmazonApps" || store == "MacAppStore";

    Json inner = Json::Parse(outer["Payload"].AsText());
    // Each level is JSON packed as text in the one above, so it is parsed anew: Payload, then its
    // json, then the developerPayload in that.
    for (TextView member : {"json", "developerPayload"}) inner = Json::Parse(inner[member].AsText());
    // Only the presence of the two members counts; a value of false passes as well.
    return !inner["is_free_trial"].IsNone() && !inner["has_introductory_price_trial"].IsNone();
}

// None if the receipt can't be read, the platform knows no details, or the subscription is off or
// expired.
static std::optional<SubscriptionFacts> RunningSubscription(const StoreProduct& product) {
    if (!CheckIfProductIsAvailableForSubscriptionManager(product.receipt)) return {};
    std::optional<SubscriptionFacts> facts = Outside<PlatformStore>().SubscriptionOf(product.receipt);
    if (!facts) return {};
    DebugUtil::Log("IAPManager: isSubscribed = {0}, isExpired = {1}, productId = {2}", facts->isSubscribed,
                   facts->isExpired, product.storeId);
    return facts->isSubscribed && !facts->isExpired ? facts : std::nullopt;
}

// Only a remaining time of exactly 0 means that it is over; any other value, even a negative one,
// counts as active.
static bool IsActive(const SCheckSubPayments::SubscriptionResult& result) {
    return !result.productId.IsEmpty() && result.remainingTime != 0;
}

Map<Text, EProductType> IAPManager::GetOwnedProducts() const {
    Map<Text, EProductType> owned;
    if (!isInitialized) return owned;
    // Makes an empty answer differ from none: empty says that nothing is owned, none that the
    // store has not started.
    owned.MakePresent();
    // The index is the type's number, from CONSUMABLE at 0. A product owned under two types ends
    // up with the later one.
    for (int type = 0; type < std::ssize(ownedFlags); ++type)
        for (const auto& [id, isOwned] : ownedFlags[type])
            if (isOwned) owned[id] = EProductType(type);
    return owned;
}

Text IAPManager::GetOwnedProductsFormatString() const {
    Text lines = "";
    for (const auto& [id, type] : GetOwnedProducts()) lines = lines + Format("{0} : {1}\n", id, NameOf(type));
    return lines;
}

List<StoreProduct> IAPManager::GetAvailableSubscriptionAndNonConsumableProducts() const {
    if (!isInitialized) return {};
    // A copy, so that removing entries leaves the platform's list whole.
    List<StoreProduct> owned = *GetAllProductInfo();
    // What stays has a receipt and is either a lasting product or a subscription still running.
    // Consumables go even with a receipt, as they are not owned for good.
    owned.RemoveIf([](const StoreProduct& product) {
        return product.receipt.IsEmpty() || product.kind == ProductKind::Consumable ||
               (product.kind == ProductKind::Subscription && !RunningSubscription(product));
    });
    return owned;
}

std::optional<SubscriptionFacts> IAPManager::GetAvailableSubscriptionInfo(TextView productId) const {
    for (const StoreProduct& product : GetAvailableSubscriptionAndNonConsumableProducts()) {
        if (product.id != productId) continue;
        std::optional<SubscriptionFacts> facts = RunningSubscription(product);
        if (!facts) break;
        DebugUtil::Log("IAPManager: ExpireDate = {0}", facts->expiresUtcMs);
        DebugUtil::Log("IAPManager: FreeTrialPerio = {0}", facts->freeTrialSeconds);
        DebugUtil::Log("IAPManager: SubscriptionPeriod = {0}", facts->periodSeconds);
        return facts;
    }
    return {};
}

// Seconds become milliseconds, so 90 gives 90000. Without a running subscription the defaults of
// SubscriptionFacts are used.
double IAPManager::GetRemainingTime(TextView productId) const {
    return GetAvailableSubscriptionInfo(productId).value_or(SubscriptionFacts{}).remainingSeconds * 1000.0;
}

void IAPManager::CheckSubscriptionAndNonConsumableState(bool ignoreReceipt, IdsCallback checkCompleted) {
    // Replaces a missing callback with one that does nothing, so the paths below can call it
    // without a test.
    if (!checkCompleted) checkCompleted = [](const ProductIds&) {};
    bool isOffline = Outside<HostDevice>().Reach() == Reachability::None;
    if (isOffline || isCheckRequestLocked) {
        DebugUtil::Log(
            "IAPManager: CheckSubscriptionState或者OnRestoreClick调用时机触发了, 无网 = {0}, isCheckRequestLocked = "
            "{1}",
            isOffline, isCheckRequestLocked);
        // The caller is answered at once with the last known list, and didCheckSubscribeState
        // keeps its value.
        return checkCompleted(checkProductIds);
    }
    ignoreReceipt ? CheckInGeneral(checkCompleted) : CheckWithReceipts(checkCompleted);
}

void IAPManager::CheckInGeneral(IdsCallback checkCompleted) {
    isCheckRequestLocked = true;
    DebugUtil::Log("{0}, 开始普通check请求...", GeneralCheckLog);
    // Both outcomes end here. The lock is released before the callback runs, so the callback may
    // start another check.
    auto end = [=, this](bool answered) {
        didCheckSubscribeState = answered;
        isCheckRequestLocked = false;
        checkCompleted(checkProductIds);
    };
    APIManager::Instance().Send<CCheckSubPayments, SCheckSubPayments>(
        {},
        [=, this](const SCheckSubPayments& answer) {
            DebugUtil::Log("{0}, 结束普通check，subscriptions = {1}", GeneralCheckLog, answer.subscriptions.size());
            // Cleared only when an answer has come; after a failed request the former list still
            // holds.
            checkProductIds.clear();
            for (const auto& result : answer.subscriptions) {
                if (!IsActive(result)) continue;
                DebugUtil::Log("{0}, 结束普通check，productId = {1}, RemainingTime = {2}", GeneralCheckLog,
                               result.productId, result.remainingTime);
                if (!checkProductIds.Contains(result.productId)) checkProductIds.push_back(result.productId);
            }
            end(true);
        },
        [=](ErrorCode code, const Text& message, const Maybe<SCheckSubPayments>&) {
            DebugUtil::Log("{0}, check errno = {1}, errmsg = {2}, ignoreReceipt = True", GeneralCheckLog, NameOf(code),
                           message);
            end(false);
        });
}

// A product whose request fails counts as it did before.
void IAPManager::CheckWithReceipts(IdsCallback checkCompleted) {
    List<StoreProduct> products = GetAvailableSubscriptionAndNonConsumableProducts();
    DebugUtil::Log("{0}--1，products = {1}", RestoreLog, products.size());
    // With no receipts there is nothing to ask. The check counts as made, and the last list is
    // handed back unchanged.
    if (products.empty()) {
        didCheckSubscribeState = true;
        DebugUtil::Log("{0}--7，_checkProductIds = {1}", RestoreLog, checkProductIds.size());
        return checkCompleted(checkProductIds);
    }

    // Shared by the answers of all requests, which may come in any order; the last one to arrive
    // closes the check.
    struct Tally {
        int open;
        ProductIds confirmed = {};
        bool allAnswered = true;
    };
    // Starts at the full number of products, so that an early answer can't end the check while
    // requests are still to be sent.
    auto tally = std::make_shared<Tally>(products.size());
    for (const StoreProduct& product : products) {
        DebugUtil::Log("{0}--2，productId = {1}", RestoreLog, product.id);
        // With three products, two confirmed and one failed that was on the former list, all three
        // end up in the new list, but didCheckSubscribeState is false.
        auto count = [this, tally, checkCompleted, id = product.id](bool isOwned) {
            if (isOwned) tally->confirmed.push_back(id);
            if (--tally->open > 0) return;
            didCheckSubscribeState = tally->allAnswered;
            // Replaced only after the last answer, because a failed request still looks its
            // product up in the former list.
            checkProductIds = tally->confirmed;
            DebugUtil::Log("{0}--5，_checkProductIds = {1}", RestoreLog, checkProductIds.size());
            checkCompleted(checkProductIds);
        };
        CCheckSubPayments request;
        request.productId = product.id;
        request.receipt = product.receipt;
        // Two types are enough, since consumables have been filtered out before.
        request.purchaseType = product.kind == ProductKind::Lasting ? CCheckSubPayments::PurchaseType::Nonconsumable
                                                                    : CCheckSubPayments::PurchaseType::Subscription;
        APIManager::Instance().Send<CCheckSubPayments, SCheckSubPayments>(
            request,
            [count](const SCheckSubPayments& answer) { count(std::ranges::any_of(answer.subscriptions, IsActive)); },
            [this, tally, count, id = product.id](ErrorCode code, const Text& message,
                                                  const Maybe<SCheckSubPayments>&) {
                DebugUtil::Log("{0}--6，check errno = {1}, errmsg = {2}, ignoreReceipt = False", RestoreLog,
                               NameOf(code), message);
                // Must be set before count, which may be the last one and then reads it.
                tally->allAnswered = false;
                count(checkProductIds.Contains(id));
            });
    }
}

void IAPManager::RestorePurchases(IdsCallback completed) {
    // A call without a callback keeps the one given before. The member is read when the answer
    // comes, so with two restores under way both answer the latest callback.
    if (completed) restoreCompleted = std::move(completed);
    Post([this] {
        CheckSubscriptionAndNonConsumableState(false, [this](const ProductIds& ids) {
            if (restoreCompleted) restoreCompleted(ids);
        });
    });
}

}  // namespace store
