/*
 * Keeps the payment records on the device and takes up those that were left unfinished. The usual
 * path starts by asking the server for its list, which corrects the payment ids, then closes what
 * is settled and sends one owed payment through FinishOwedPayment. If the list can't be had, a
 * payment that is already verified can still be granted. The map of records is shared with the
 * purchase itself, so a running purchase stops both the correction and the retry.
 */
#include "engine/base/json.h"
#include "engine/base/record.h"
#include "game/core/debug_util.h"
#include "game/core/utils/utils.h"
#include "game/net/api_manager.h"
#include "game/net/messages/payment.h"
#include "game/store/service/iap_manager.h"

namespace store {

RECORD(UnfulfilledPayment)

void IAPManager::LoadUnfulfilledPayments() {
    Text stored = Utils::ReadFromLocal(UNFULFILLED_PAYMENTS_KEY), error;
    if (stored.IsEmpty()) return;
    // Read into a map of its own, so that unreadable text leaves the present records as they were.
    Map<Text, UnfulfilledPayment> read;
    if (!ReadJson(stored, read, {}, &error))
        return DebugUtil::LogError("IAPManager: the unfulfilled payments can't be read");
    for (auto& [productId, record] : read) {
        DebugUtil::Log("IAPManager: LoadUnfulfilledPayments : {0} {1}", productId, record.PaymentId);
        unfulfilledPayments[productId] = record;
    }
}

void IAPManager::SaveUnfulfilledPayments() {
    unfulfilledPayments.MakePresent();
    Utils::SaveToLocal(UNFULFILLED_PAYMENTS_KEY, ToJson(unfulfilledPayments, JsonNone::Null));
}

// Owned here means paid for and not yet granted. Once the goods are granted this is false, and the
// product can be bought again.
bool IAPManager::IsProductAlreadyOwned(TextView productId) const {
    const UnfulfilledPayment* record = unfulfilledPayments.Find(productId);
    return record && record->IsOwed();
}

// Counts every record with a receipt, also a settled one that is still to be closed.
bool IAPManager::HasOpenPayments() const {
    for (const auto& [productId, record] : unfulfilledPayments)
        if (!record.Receipt.IsEmpty()) return true;
    return false;
}

Text IAPManager::GetUserData(TextView productId) const {
    const UnfulfilledPayment* record = unfulfilledPayments.Find(productId);
    return record ? record->UserData : "";
}

// No value means no record. An empty text means a record that has not been prepared.
std::optional<Text> IAPManager::GetPaymentId(TextView productId) const {
    const UnfulfilledPayment* record = unfulfilledPayments.Find(productId);
    return record ? std::optional(record->PaymentId) : std::nullopt;
}

void IAPManager::SetUnfulfilledPaymentId(const Text& productId, const Text& paymentId) {
    if (productId.IsEmpty() || paymentId.IsEmpty())
        return DebugUtil::LogError("IAPManager: SetUnfulfilledPaymentId error productId : {0} paymentId: {1}",
                                   productId, paymentId);
    UnfulfilledPayment* record = unfulfilledPayments.Find(productId);
    if (!record || record->PaymentId == paymentId) return;
    record->PaymentId = paymentId;
    SaveUnfulfilledPayments();
}

// The pointer leads into the map, so it must not be kept beyond a change of the records.
const UnfulfilledPayment* IAPManager::CheckPendingPurchase() const {
    for (const auto& [productId, record] : unfulfilledPayments)
        if (record.pending) return &record;
    return nullptr;
}

void IAPManager::VerifyUnfulfilledPayment(PurchaseCallback cb, const Text& productId) {
    // Holds references and the callback itself, so it is of use only within this call and before
    // cb is moved into Begin.
    auto refuse = [&](StorePurchaseFailure reason) {
        if (cb) cb(false, productId, nullptr, reason);
    };
    const List<StoreProduct>* products = GetAllProductInfo();
    if (!products || products->empty() || unfulfilledPayments.empty())
        return refuse(StorePurchaseFailure::SignatureInvalid);
    if (IsBusy()) return refuse(StorePurchaseFailure::DuplicateTransaction);

    Text owed;
    List<Text> settled;
    for (const auto& [id, record] : unfulfilledPayments) {
        // Settled records are gathered whichever product was asked for, but just the first fitting
        // owed one is taken, as one purchase runs at a time.
        if (record.IsSettled()) settled.push_back(id);
        if (record.IsOwed() && owed.IsEmpty() && (productId.IsEmpty() || id == productId)) owed = id;
    }
    // Done after the loop, because closing may erase records from the map being walked.
    for (const Text& id : settled) ClosePayment(id, [](bool) {});
    if (owed.IsEmpty()) return refuse(StorePurchaseFailure::Unknown);

    DebugUtil::Log("尝试重新验证Product : {0}", owed);
    Begin(std::move(cb));
    FinishOwedPayment(owed);
}

// A payment that the server doesn't list belongs to another account, and one with another transaction to another
// purchase. Either would be declined, and the money lost: so the first is prepared anew, and the second not taken.
void IAPManager::AdoptPaymentIds(const List<Payment>& listed) {
    if (IsBusy()) return;
    for (auto& [productId, record] : unfulfilledPayments) {
        // A verified or settled payment no longer needs its id corrected for verifying.
        if (!record.AwaitsVerification()) continue;
        const Payment* payment = std::ranges::find(listed, productId, &Payment::productId);
        if (payment == listed.end()) {
            // FinishOwedPayment sees the empty id and prepares the payment anew.
            record.PaymentId = "";
        } else if (payment->transactionId.IsEmpty() || payment->transactionId == record.TransactionId) {
            SetUnfulfilledPaymentId(productId, payment->paymentId);
        }
    }
}

void IAPManager::RequestUnfulfilledPaymentsAndTryVerify(PurchaseCallback cb, const Text& checkProductId) {
    APIManager::Instance().Send<CListUnfulfilledPayments, SListUnfulfilledPayments>(
        {},
        [=, this](const SListUnfulfilledPayments& answer) {
            DebugUtil::Log("CListUnfulfilledPayments success !");
            // Must come first, since verifying sends the payment id that is corrected here.
            AdoptPaymentIds(answer.payments);
            VerifyUnfulfilledPayment(cb, checkProductId);
        },
        [=, this](ErrorCode code, const Text& message, const Maybe<SListUnfulfilledPayments>&) {
            DebugUtil::Log("补单: CListUnfulfilledPayments error : {0}  {1}", NameOf(code), message);
            // What the server has accepted already can be granted without it.
            for (const auto& [id, record] : unfulfilledPayments)
                if (record.IsOwed() && !record.AwaitsVerification() &&
                    (checkProductId.IsEmpty() || id == checkProductId))
                    return VerifyUnfulfilledPayment(cb, Text(id));
            if (cb) cb(false, checkProductId, nullptr, StorePurchaseFailure::Unknown);
        });
}

}  // namespace store
