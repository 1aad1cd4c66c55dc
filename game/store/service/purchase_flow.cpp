// The road of a purchase. A record is looked up anew after every wait, since it may be gone by then.
#include <cmath>

#include "engine/base/numbers.h"
#include "engine/base/preferences.h"
#include "engine/scene/engine.h"
#include "game/ads/max_tracking_manager.h"
#include "game/core/debug_util.h"
#include "game/core/device/device_helper.h"
#include "game/core/events/event_dispatcher.h"
#include "game/core/events/event_enum.h"
#include "game/net/api_manager.h"
#include "game/net/messages/payment.h"
#include "game/save/storage_common.h"
#include "game/save/storage_manager.h"
#include "game/store/service/iap_manager.h"
#include "game/store/service/service_reports.h"

namespace store {

// Counts repeats after the first request: with 3, VerifyPayment runs with 3, 2, 1 and 0 left, so
// four requests at most.
constexpr int VerifyRetries = 3;
constexpr float HighestPriceUSD = 10'000;     // above it the server's word is no price
constexpr double LongestAnswerSeconds = 120;  // as long as the player is shown that he waits

// Answers a caller whose callback was never stored by Begin, so a purchase that is already running
// keeps its own callback and failure reason.
static void Refuse(const PurchaseCallback& cb, const Text& productId, StorePurchaseFailure reason,
                   const StoreProduct* product = nullptr) {
    if (cb) cb(false, productId, product, reason);
}

// Adds an accepted payment to the player's totals in memory. The caller has to save afterwards.
static void CountRevenue(const Payment& payment) {
    if (!StorageManager::Instance().Inited()) return;
    float price = ParseFloat(payment.priceUS).value_or(0);
    // Rounding is needed because 4.99 as a float times 100 falls just below 499, and a bare cast
    // would count 498 cents. Zero, negative, unreadable or too high prices add 0 cents, yet the
    // time and the count below still move.
    auto cents = uint64_t(price > 0 && price <= HighestPriceUSD ? std::nearbyint(price * 100.0f) : 0);
    StorageCommon& player = GetStorage<StorageCommon>();
    player.RevenueUSDCents = player.RevenueUSDCents + cents;
    player.ActiveData.ActiveRevenueUSDCents = player.ActiveData.ActiveRevenueUSDCents + cents;
    player.LastRevenueTime = DeviceHelper::CurrentTimeMillis();
    player.RevenueCount = player.RevenueCount + 1;
}

// --- until it is paid ------------------------------------------------------------------------------------------------

// A platform that never answers, as to who pays in cash, holds up nothing else. What it delivers then comes unasked.
bool IAPManager::IsBusy() const {
    // Only the wait for the platform can run out, as purchasingProductId is set just for that
    // stretch. Asked at second 50, the purchase blocks others at 169 and no longer at 170.
    // Verifying and granting run with an empty id and block until EndPurchase.
    bool isForgotten =
        !purchasingProductId.IsEmpty() && Engine::Current().clock.realTime - askedTime >= LongestAnswerSeconds;
    return isPurchaseInProgress && !isForgotten;
}

// Takes the single place for a running purchase, so callers check IsBusy first. The product id is
// emptied because a purchase taken up from a kept record asks the platform for nothing, and a late
// delivery of a forgotten one must not count as awaited.
void IAPManager::Begin(PurchaseCallback cb) {
    isPurchaseInProgress = true;
    purchasingProductId = {};
    callback = std::move(cb);
    failureReason = StorePurchaseFailure::Unknown;
}

// Checks what can be known at once, then lets the server prepare the payment before the platform
// is asked. Nothing is marked as running during the preparation, which is why StartAtPlatform
// looks at IsBusy again.
void IAPManager::PurchaseProduct(const Text& productId, PurchaseCallback cb, const Text& newAttribution,
                                 const Text& userData) {
    ReportStep(IapStep::Start, {productId});
    if (!isInitialized) {
        DebugUtil::LogError("IAPManager: PurchaseProduct {0} failed. Not initialized.", productId);
        return Refuse(cb, productId, StorePurchaseFailure::PurchasingUnavailable);
    }
    if (IsBusy()) return Refuse(cb, productId, StorePurchaseFailure::DuplicateTransaction);
    // What is paid for but not granted is finished with this callback instead of being sold a
    // second time.
    if (IsProductAlreadyOwned(productId)) return RequestUnfulfilledPaymentsAndTryVerify(cb, productId);
    std::optional<StoreProduct> product = Outside<PlatformStore>().Product(productId);
    if (!product || !product->isAvailable) {
        DebugUtil::LogError(
            "IAPManager: PurchaseProduct: FAILED. Not purchasing product, either is not found or is not available for "
            "purchase productId = {0}",
            productId);
        return Refuse(cb, productId, StorePurchaseFailure::ProductUnavailable);
    }

    DebugUtil::Log("IAPManager: Purchasing product asychronously: '{0}'", productId);
    // Runs after the server's answer, so it holds copies of the product, the callback and the
    // texts. The pointer given to Refuse leads to the lambda's own copy.
    Done prepared = [=, this](bool success) {
        if (success) return StartAtPlatform(*product, cb, newAttribution);
        DebugUtil::LogError("IAPManager: prepare product {0} failed", productId);
        Refuse(cb, productId, StorePurchaseFailure::ProductUnavailable, &*product);
    };
    // The server must have closed the last payment of this product before a new one takes its record.
    const UnfulfilledPayment* last = unfulfilledPayments.Find(productId);
    // A settled record is still here when an earlier closing failed, for example when the goods
    // were granted but the server could not be told. If closing fails again, the new purchase is
    // refused.
    if (!last || !last->IsSettled()) return PreparePayment(productId, prepared, userData);
    ClosePayment(productId,
                 [=, this](bool closed) { closed ? PreparePayment(productId, prepared, userData) : prepared(false); });
}

void IAPManager::StartAtPlatform(const StoreProduct& product, PurchaseCallback cb, const Text& newAttribution) {
    // Another purchase may have begun while the server was preparing this one.
    if (IsBusy()) return Refuse(cb, product.id, StorePurchaseFailure::DuplicateTransaction);
    Begin(std::move(cb));
    // An empty attribution keeps the one from before. It goes out with the verify request.
    if (!newAttribution.IsEmpty()) attribution = newAttribution;
    if (IsProductAlreadyOwned(product.id)) return FinishOwedPayment(product.id);  // it came during the preparation
    // Both are set before Buy, so that an answer finds its product awaited and the waiting time is
    // counted from the request.
    purchasingProductId = product.id;
    askedTime = Engine::Current().clock.realTime;
    Outside<PlatformStore>().Buy(product.id);
    ReportStep(IapStep::Initiate, {product.id});
}

// After a night the token may have run out. Asked again, the request waits for the new one.
void IAPManager::PreparePayment(const Text& productId, Done done, const Text& userData, bool hasNewToken) {
    // An expired token is tried once more: the second call passes true for hasNewToken, so a
    // second expiry ends here as a failure like any other code.
    auto failed = [=, this](ErrorCode code, const Text& message, const Maybe<SPreparePayment>&) {
        if (code == ErrorCode::TokenExpireError && !hasNewToken) return PreparePayment(productId, done, userData, true);
        DebugUtil::LogError("IAPManager: prepare purchase failed with errno = {0} errmsg = {1}", NameOf(code), message);
        ReportStep(IapStep::Prepare, {.productId = productId, .data = message});
        done(false);
    };
    auto answered = [=, this](const SPreparePayment& answer) {
        // An answer without a payment id is of no use for verifying, so it takes the path of a
        // failure, and with this code it is not repeated.
        if (!answer.payment || answer.payment->paymentId.IsEmpty())
            return failed(ErrorCode::UnknownError, "the answer has no payment", {});
        const Text& paymentId = answer.payment->paymentId;
        DebugUtil::Log("prepare purchase with productId = {0} paymentId = {1}", productId, paymentId);
        // A record that is paid for, or being paid, is never replaced.
        UnfulfilledPayment& record = unfulfilledPayments[productId];
        // Only a record without a receipt that the platform is not being asked about starts afresh
        // with the new user data. One with a receipt keeps its transaction, status and user data.
        if (record.Receipt.IsEmpty() && productId != purchasingProductId)
            record = {.ProductId = productId, .UserData = userData};
        // Empty after the reset above, or when the platform delivered without a preparation. An id
        // that is already there stays, and the new one is dropped.
        if (record.PaymentId.IsEmpty()) record.PaymentId = paymentId;
        // The record is saved before done leads on to the platform, so the payment id and user
        // data are kept ahead of the receipt.
        SaveUnfulfilledPayments();
        ReportStep(IapStep::Prepare, {.productId = productId, .paymentId = paymentId, .data = "success"});
        done(true);
    };
    CPreparePayment request;
    request.productId = productId;
    APIManager::Instance().Send<CPreparePayment, SPreparePayment>(request, answered, failed);
}

// Nothing is complete before it is granted. What has to wait here comes again at the next start.
StoreDelivery IAPManager::ProcessPurchase(const StoreProduct& product) {
    const Text& id = product.id;
    DebugUtil::Log("IAPManager: Purchase OK: {0}", id);
    // A closed transaction may be delivered again. Without this it would open a new record for
    // goods that were already granted.
    if (closedTransactions.Contains(product.transactionId)) return StoreDelivery::Complete;
    if (EProductType type = GetProductTypeByProductId(id); type != EProductType::UNKNOWN)
        ownedFlags[int(type)][id] = true;
    ReportStep(IapStep::Callback, {.productId = id, .transactionId = product.transactionId});

    // Kept in a variable, since purchasingProductId is emptied below before the method ends.
    bool isAwaited = id == purchasingProductId;
    // Both branches only report. An unexpected delivery is kept like an awaited one, because it
    // has a receipt.
    if (!isAwaited && !purchasingProductId.IsEmpty()) {
        ReportStep(IapStep::Callback,
                   {.productId = id,
                    .transactionId = product.transactionId,
                    .data = Format("purchasingProductId:{0} not equal productId:{1}", purchasingProductId, id)});
    } else if (!unfulfilledPayments.contains(id)) {
        ReportStep(IapStep::Callback, {.productId = id, .data = "purchase_not_in_progress"});
    }

    // Must come before purchasingProductId is emptied: KeepReceipt compares with it and would
    // otherwise mark an awaited purchase as pending.
    KeepReceipt(product);
    if (isAwaited) {
        // Ends the wait for the platform, so the time limit in IsBusy no longer applies.
        // isPurchaseInProgress stays true until the payment is verified and granted or refused.
        purchasingProductId = {};
        FinishOwedPayment(id);
    }
    // Verifying has only just begun, if at all. The platform gets its confirmation later, from
    // ClosePayment.
    return StoreDelivery::Pending;
}

// Puts the platform's receipt into the product's record, making one if the purchase was never
// prepared.
void IAPManager::KeepReceipt(const StoreProduct& product) {
    UnfulfilledPayment& record = unfulfilledPayments[product.id];
    // The first receipt stays until its record is closed. A second delivery of the same product
    // must not replace a transaction that is still to be verified or granted.
    if (record.Receipt.IsEmpty()) {
        DebugUtil::Log("IAPManager: 新补单 {0}", product.id);
        record.ProductId = product.id;
        record.TransactionId = product.transactionId;
        record.Receipt = product.receipt;
    }
    // Marks what came while nobody waited for it, so that CheckPendingPurchase finds it. A settled
    // record is not marked, as nothing is owed for it.
    if (product.id != purchasingProductId && record.IsOwed()) record.pending = true;
    SaveUnfulfilledPayments();
}

void IAPManager::OnPurchaseFailed(const StoreProduct& product, StorePurchaseFailure reason) {
    const StoreError& error = Outside<PlatformStore>().LastError();
    Text text =
        Format("OnPurchaseFailed product = {0} reason = {1} error_code = {2}", product.id, NameOf(reason), error.code);
    if (!error.message.IsEmpty()) text = text + " description = " + error.message;
    DebugUtil::LogError("{0}", text);
    ReportStep(IapStep::Failure,
               {.productId = product.id,
                .data = Text(NameOf(reason)) + (reason == StorePurchaseFailure::Unknown ? text : "")});
    // A failure of some other product is logged and reported but must not end the purchase that is
    // running.
    if (product.id != purchasingProductId) return;

    // The platform still holds an earlier purchase of it, which is the player's if the server says so.
    if (reason == StorePurchaseFailure::DuplicateTransaction && product.kind == ProductKind::Consumable &&
        !product.receipt.IsEmpty()) {
        ReportStep(IapStep::Failure, {.productId = product.id, .data = "duplicate_transaction_not_owned_confirm"});
        // The same order as in ProcessPurchase: the receipt is kept while the product still counts
        // as awaited, and only then is the wait ended.
        KeepReceipt(product);
        purchasingProductId = {};
        return FinishOwedPayment(product.id);
    }
    // The purchase ends before the callback runs, so the callback may start another one. The
    // reason is set in between because Report hands it over and resets it.
    EndPurchase();
    failureReason = reason;
    Report(false, product.id, &product);
}

void IAPManager::OnDeferred(const StoreProduct& product) {
    DebugUtil::LogError("Purchase deferred: {0}", product.id);
    ReportDeferral();
}

// --- verifying -------------------------------------------------------------------------------------------------------

void IAPManager::FinishOwedPayment(const Text& productId) {
    // Takes the result of verifying to the grant or to the failure. The id is held by value, since
    // this runs after the waits.
    Done settle = [this, productId](bool verified) {
        Post(
            [=, this] { verified ? DoConfirmPendingPurchaseByID(productId) : DoConfirmPurchaseFailedByID(productId); });
    };
    // Enters at the step that is still open: a VERIFIED record needs only the grant, one with a
    // payment id is verified, and one without is prepared first. That preparation finds a receipt
    // and so only fills in the missing id. The record must exist, or at fails.
    const UnfulfilledPayment& record = unfulfilledPayments.at(productId);
    if (record.Status == PaymentStatus::VERIFIED) return settle(true);
    if (!record.PaymentId.IsEmpty()) return VerifyPayment(productId, settle, VerifyRetries);
    PreparePayment(
        productId,
        [=, this](bool prepared) { prepared ? VerifyPayment(productId, settle, VerifyRetries) : settle(false); },
        record.UserData);
}

void IAPManager::VerifyPayment(const Text& productId, Done done, int leftRetryCount) {
    UnfulfilledPayment& record = unfulfilledPayments.at(productId);
    // Only a record with a receipt, a transaction and no verdict yet may be sent. BEFORE_VERIFIED
    // passes, which lets a repeat, or a new try after a restart, go through.
    if (record.TransactionId.IsEmpty() || !record.AwaitsVerification()) {
        DebugUtil::LogError("IAPManager: verify purchase productId {0} wrong status {1} unfulfilledPayments", productId,
                            NameOf(record.Status));
        return done(false);
    }
    record.Status = PaymentStatus::BEFORE_VERIFIED;
    SaveUnfulfilledPayments();

    // A copy that the answer can use without the record.
    StoreProduct product = ProductOf(record);
    CVerifyPayment request;
    request.paymentId = record.PaymentId;
    request.transactionId = record.TransactionId;
    request.receipt = record.Receipt;
    // Price and currency come from the platform's texts, so they are left out when it no longer
    // knows the product.
    if (product.texts) {
        request.isoCurrencyCode = product.texts->currencyCode;
        request.localizedPrice = Format("{0}", product.texts->amount);
    }
    request.attribution = attribution;

    auto failed = [=, this](ErrorCode code, const Text& message, const Maybe<SVerifyPayment>&) {
        UnfulfilledPayment& refused = unfulfilledPayments.at(productId);
        // Comes before the test, as it may set VERIFYFAILED. That is a final refusal and stops the
        // repeats. Any other error is sent again while retries are left.
        OnVerifyError(refused, code, message);
        if (leftRetryCount < 1 || refused.Status == PaymentStatus::VERIFYFAILED) return done(false);
        VerifyPayment(productId, done, leftRetryCount - 1);
    };
    auto answered = [=, this](const SVerifyPayment& answer) {
        if (!answer.payment) return failed(ErrorCode::UnknownError, "the answer has no payment", {});
        OnVerified(product, *answer.payment);
        done(true);
        ReportRevenue(product, *answer.payment);
    };
    APIManager::Instance().Send<CVerifyPayment, SVerifyPayment>(request, answered, failed);
}

void IAPManager::OnVerified(const StoreProduct& product, const Payment& payment) {
    UnfulfilledPayment& record = unfulfilledPayments.at(product.id);
    // A duplicate becomes VERIFIED below as well, so its goods can still be granted. It is only
    // not tracked as a new purchase here.
    if (payment.isDuplicate) {
        DebugUtil::LogError("IAPManager: verify purchase duplicate productId = {0} paymentId = {1}", product.id,
                            record.PaymentId);
    } else {
        DebugUtil::Log("IAPManager: verify purchase success productId = {0} paymentId = {1}", product.id,
                       record.PaymentId);
        MaxTrackingManager::Instance().TrackPurchase();
    }
    ReportStep(IapStep::Verify, record, payment.isDuplicate ? "duplicate" : "success");
    record.Status = PaymentStatus::VERIFIED;
    CountRevenue(payment);
    StorageManager::Instance().SaveToLocal();  // both reach the disk in one write
    SaveUnfulfilledPayments();
    EventDispatcher::Instance().DispatchEvent(EventEnum::OnIAPItemPaid);
}

// Sorts the errors. The first four are final: VERIFYFAILED makes the record settled, so it will be
// closed without a grant. The rest leave the status alone, and the payment stays owed.
void IAPManager::OnVerifyError(UnfulfilledPayment& record, ErrorCode code, const Text& message) {
    DebugUtil::LogError("IAPManager: verify purchase productId {0} failed with errno = {1} errmsg = {2}",
                        record.ProductId, NameOf(code), message);
    ReportStep(IapStep::Verify, record, message);
    switch (code) {
        case ErrorCode::PaymentNotExistsError:
        case ErrorCode::PaymentAlreadyFulfilledError:
        case ErrorCode::PaymentVerifyError:
        case ErrorCode::PaymentVerifyPurchaseCanceled:
            failureReason = code == ErrorCode::PaymentVerifyPurchaseCanceled ? StorePurchaseFailure::UserCancelled
                                                                             : StorePurchaseFailure::PaymentDeclined;
            record.Status = PaymentStatus::VERIFYFAILED;
            return SaveUnfulfilledPayments();
        case ErrorCode::PaymentVerifyPurchasePending:
            failureReason = StorePurchaseFailure::ExistingPurchasePending;
            // CheckPendingPurchase no longer offers it, but the record still awaits verification
            // and can be taken up later.
            record.pending = false;
            return;
        default:
            return;
    }
}

// --- granting and closing --------------------------------------------------------------------------------------------

void IAPManager::DoConfirmPendingPurchaseByID(const Text& productId) {
    StoreProduct product = ProductOf(unfulfilledPayments.at(productId));
    // The callback's return value says whether the goods are in the save. Without a callback
    // nothing is granted, and the record stays VERIFIED and owed.
    bool granted = Report(true, productId, &product);

    // Copied after the callback has run, because erasing destroys the original. With records A and
    // B, an A that can't be granted moves behind B, and the next search meets B first.
    UnfulfilledPayment record = unfulfilledPayments.at(productId);
    record.Granted = granted;
    record.pending = false;
    unfulfilledPayments.erase(productId);
    unfulfilledPayments[productId] = record;  // last: one that can't be granted keeps no other waiting
    StorageManager::Instance().SaveToLocal();
    SaveUnfulfilledPayments();
    // The record is still owed, so it must not be closed. Only the running purchase ends.
    if (!granted) return EndPurchase();
    // The purchase ends whether or not closing succeeds. A granted record that stays open is
    // settled and is closed on a later occasion.
    ClosePayment(productId, [this](bool) { EndPurchase(); });
}

void IAPManager::DoConfirmPurchaseFailedByID(const Text& productId) {
    const UnfulfilledPayment& record = unfulfilledPayments.at(productId);
    StoreProduct product = ProductOf(record);
    // A final refusal is closed at the platform and the server too. After a mere failure to reach
    // a verdict the record is kept, to be verified again.
    if (record.IsSettled()) {
        ClosePayment(productId, [this](bool) { EndPurchase(); });
    } else {
        EndPurchase();
    }
    // Does not wait for the closing. The product was copied above, since the record may be erased
    // by then.
    Report(false, productId, &product);
}

// The platform forgets a purchase that is confirmed, so the goods must be safe from a loss of power before.
void IAPManager::ClosePayment(const Text& productId, Done done) {
    Engine::Current().preferences.WriteSoon([=, this](FileResult written) {
        if (!written) DebugUtil::LogError("IAPManager: {0} stays open, since the save is not written", productId);
        const UnfulfilledPayment* record = unfulfilledPayments.Find(productId);
        // If anything is missing the platform is not told, and a record that exists stays for
        // another try.
        if (!written || !record || !record->IsSettled()) return done(false);
        Outside<PlatformStore>().Confirm(ProductOf(*record));
        // Remembered so that ProcessPurchase answers a repeated delivery with Complete.
        closedTransactions.push_back(record->TransactionId);
        // A consumable can be bought again, so its flag is cleared. Other types keep theirs.
        if (GetProductTypeByProductId(productId) == EProductType::CONSUMABLE)
            ownedFlags[int(EProductType::CONSUMABLE)][productId] = false;
        FulfillPayment(productId, done);
    });
}

// Tells the server that the payment is done with, and drops the record once there is nothing more
// to tell.
void IAPManager::FulfillPayment(const Text& productId, Done done) {
    UnfulfilledPayment sent = unfulfilledPayments.at(productId);
    auto forget = [=, this] {
        const UnfulfilledPayment* record = unfulfilledPayments.Find(productId);
        // Compared with the copy that was sent, so that a record which has got another payment id
        // during the wait is not erased.
        if (record && record->PaymentId == sent.PaymentId) unfulfilledPayments.erase(productId);
        SaveUnfulfilledPayments();
        done(true);
    };
    auto answered = [=](const SFulfillPayment&) {
        DebugUtil::Log("IAPManager: fulfill purchase success productId = {0} paymentId = {1}", productId,
                       sent.PaymentId);
        ReportStep(IapStep::Fulfill, sent, "success");
        forget();
    };
    auto failed = [=](ErrorCode code, const Text& message, const Maybe<SFulfillPayment>&) {
        DebugUtil::LogError("IAPManager: fulfill purchase productId {0} failed with errno = {1} errmsg = {2}",
                            productId, NameOf(code), message);
        ReportStep(IapStep::Fulfill, sent, message);
        // With these codes another request would gain nothing, and a refused payment has no goods
        // to account for, so both are forgotten. After other errors a granted record stays and is
        // sent again later.
        bool isHopeless = code == ErrorCode::PaymentNotExistsError || code == ErrorCode::PaymentAlreadyFulfilledError;
        isHopeless || sent.Status == PaymentStatus::VERIFYFAILED ? forget() : done(false);
    };
    CFulfillPayment request;
    request.paymentId = sent.PaymentId;
    APIManager::Instance().Send<CFulfillPayment, SFulfillPayment>(request, answered, failed);
}

// Callback and reason are taken out before the call. So each callback is called once at most, and
// one that begins a new purchase does not have its state overwritten afterwards.
bool IAPManager::Report(bool success, const Text& productId, const StoreProduct* product) {
    PurchaseCallback waiting = std::exchange(callback, {});
    StorePurchaseFailure reason = std::exchange(failureReason, StorePurchaseFailure::Unknown);
    bool granted = false;
    if (waiting) Guarded("the end of a purchase", [&] { granted = waiting(success, productId, product, reason); });
    return granted;
}

// Leaves callback and failureReason alone, because some callers run Report only after this.
void IAPManager::EndPurchase() {
    purchasingProductId = {};
    isPurchaseInProgress = false;
}

// What has been paid for counts, also when the platform no longer sells it.
StoreProduct IAPManager::ProductOf(const UnfulfilledPayment& record) const {
    // A product the platform doesn't know is left with its id only. Transaction and receipt always
    // come from the record, as the platform may hold those of another purchase.
    StoreProduct product =
        Outside<PlatformStore>().Product(record.ProductId).value_or(StoreProduct{.id = record.ProductId});
    product.transactionId = record.TransactionId;
    product.receipt = record.Receipt;
    return product;
}

}  // namespace store
