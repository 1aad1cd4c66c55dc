// The store service: the only one who talks to the platform's store. Reach it as the plugin hub's `iapManager`, which
// may be missing. Features don't: they sell through StoreUIModel.
//
// A purchase is prepared by the server, paid at the platform, verified by the server, granted by the caller, written to
// the disk, and only then fulfilled and confirmed. Its record shows how far it has come, so whatever breaks off is
// taken up again by RequestUnfulfilledPaymentsAndTryVerify.
#pragma once

#include "engine/base/map.h"
#include "engine/outside/store.h"
#include "game/core/singletons.h"
#include "game/net/messages/error_code.h"
#include "game/store/service/unfulfilled_payment.h"

namespace net {
struct Payment;
}

namespace store {

ENUM(EProductType, UNKNOWN = -1, CONSUMABLE, NONCONSUMABLE, SUBSCRIPTION)

// Called once for each purchase. On success it gives the goods and answers true; with false they stay owed.
using PurchaseCallback =
    Function<bool(bool success, const Text& productId, const StoreProduct* product, StorePurchaseFailure reason)>;

class IAPManager : public Singleton<IAPManager> {
public:
    using ProductIds = List<Text>;
    using IdsCallback = Function<void(const ProductIds&)>;

    static constexpr const char* UNFULFILLED_PAYMENTS_KEY = "unfulfilled_payments";

    IAPManager();

    // The catalogue: iap_manager.cpp.

    // A list that is none keeps the one given before. A start that fails is tried again by itself.
    void Init(const ProductIds& consumable, const ProductIds& nonconsumable, const ProductIds& subscriptions);
    bool IsInitialized() const { return isInitialized; }
    // Null until it is initialised.
    const List<StoreProduct>* GetAllProductInfo() const;
    EProductType GetProductTypeByProductId(TextView productId) const;

    // Buying: purchase_flow.cpp.

    // For a product that is paid and still owed, it finishes that payment instead.
    void PurchaseProduct(const Text& productId, PurchaseCallback cb, const Text& attribution, const Text& userData);
    // The platform waits for somebody's approval, as a parent's. The purchase then comes unasked, or never.
    static void OnDeferred(const StoreProduct& product);

    // Payments that have broken off: unfulfilled_payments.cpp.

    // Paid for, and not given yet.
    bool IsProductAlreadyOwned(TextView productId) const;
    // Any that is paid for, and not closed.
    bool HasOpenPayments() const;
    // Empty without a record.
    Text GetUserData(TextView productId) const;
    std::optional<Text> GetPaymentId(TextView productId) const;
    void SetUnfulfilledPaymentId(const Text& productId, const Text& paymentId);
    const UnfulfilledPayment* CheckPendingPurchase() const;
    // Both finish one payment that is owed, of this product or of any. With none, they fail without a product.
    void VerifyUnfulfilledPayment(PurchaseCallback cb, const Text& productId);
    void RequestUnfulfilledPaymentsAndTryVerify(PurchaseCallback cb, const Text& checkProductId);

    // What the player owns: ownership.cpp.

    // None until it is initialised.
    Map<Text, EProductType> GetOwnedProducts() const;
    bool HasOwnedProduct(TextView productId) const { return GetOwnedProducts().contains(productId); }
    Text GetOwnedProductsFormatString() const;
    std::optional<SubscriptionFacts> GetAvailableSubscriptionInfo(TextView productId) const;
    // Milliseconds.
    double GetRemainingTime(TextView productId) const;
    bool IsSubscribed(TextView productId) const { return GetAvailableSubscriptionInfo(productId).has_value(); }
    // Asks the server what is owned for good: with each receipt, or in general. Unasked, the last answer holds.
    void CheckSubscriptionAndNonConsumableState(bool ignoreReceipt, IdsCallback checkCompleted);
    // False if a request of the last check has failed.
    bool DidCheckSubscribeState() const { return didCheckSubscribeState; }
    void RestorePurchases(IdsCallback completed);

private:
    using Done = Function<void(bool)>;

    void Update(float delta);
    void TryInit();
    void OnInitialized();
    void OnInitializeFailed(StoreStartFailure reason, const Text& message);
    ProductIds& CatalogueOf(EProductType type) { return catalogue[int(type)]; }

    bool IsBusy() const;
    void Begin(PurchaseCallback cb);
    void StartAtPlatform(const StoreProduct& product, PurchaseCallback cb, const Text& newAttribution);
    void PreparePayment(const Text& productId, Done done, const Text& userData, bool hasNewToken = false);
    StoreDelivery ProcessPurchase(const StoreProduct& product);
    void KeepReceipt(const StoreProduct& product);
    void OnPurchaseFailed(const StoreProduct& product, StorePurchaseFailure reason);
    void FinishOwedPayment(const Text& productId);
    void VerifyPayment(const Text& productId, Done done, int leftRetryCount);
    void OnVerified(const StoreProduct& product, const Payment& payment);
    void OnVerifyError(UnfulfilledPayment& record, ErrorCode code, const Text& message);
    void DoConfirmPendingPurchaseByID(const Text& productId);
    void DoConfirmPurchaseFailedByID(const Text& productId);
    void ClosePayment(const Text& productId, Done done);
    void FulfillPayment(const Text& productId, Done done);
    bool Report(bool success, const Text& productId, const StoreProduct* product);
    void EndPurchase();
    StoreProduct ProductOf(const UnfulfilledPayment& record) const;

    void LoadUnfulfilledPayments();
    void SaveUnfulfilledPayments();
    void AdoptPaymentIds(const List<Payment>& listed);

    List<StoreProduct> GetAvailableSubscriptionAndNonConsumableProducts() const;
    void CheckInGeneral(IdsCallback checkCompleted);
    void CheckWithReceipts(IdsCallback checkCompleted);

    ProductIds catalogue[3];        // by EProductType
    Map<Text, bool> ownedFlags[3];  // likewise
    bool isInitializing = false, isInitialized = false;
    float retryClock = 0, checkPendingPurchaseClock = 0;

    bool isPurchaseInProgress = false;  // or a payment is being finished
    Text purchasingProductId;           // while the platform's answer is awaited
    double askedTime = 0;               // the platform, by the real clock
    PurchaseCallback callback;
    StorePurchaseFailure failureReason = StorePurchaseFailure::Unknown;
    Text attribution;
    Map<Text, UnfulfilledPayment> unfulfilledPayments;  // by product
    List<Text> closedTransactions;                      // in this run

    ProductIds checkProductIds = {};
    bool isCheckRequestLocked = false, didCheckSubscribeState = false;
    IdsCallback restoreCompleted;
};

}  // namespace store
