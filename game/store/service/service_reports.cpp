/*
 * Turns the steps of a purchase into analytics events and passes accepted revenue on to the
 * tracking plugins. Both forms of ReportStep end in one event, the second filling it from a
 * record. Receipts are not copied into it.
 */
#include "game/store/service/service_reports.h"

#include "engine/base/json.h"
#include "engine/base/record.h"
#include "game/analytics/bi_manager.h"
#include "game/analytics/plugins/adjust_plugin.h"
#include "game/analytics/plugins/facebook_sdk_plugin.h"
#include "game/analytics/plugins/firebase_plugin.h"
#include "game/analytics/plugins/sdk.h"
#include "game/net/messages/bi.h"
#include "game/net/messages/payment.h"

namespace store {

// The JSON text that Adjust and Firebase receive with a purchase.
struct TrackedPurchase {
    double price;
    Text currency, transactionId;
    bool isTest;
    Text productId;
};
RECORD(TrackedPurchase)

void ReportStep(IapStep step, const StepDetails& details) {
    BiEventCommon::IapDetail detail;
    detail.iapStep = step;
    detail.productId = details.productId;
    detail.paymentId = details.paymentId;
    detail.transactionId = details.transactionId;
    detail.data = details.data;
    BIManager::Instance().SendCommonEvent(detail);
}

void ReportStep(IapStep step, const UnfulfilledPayment& record, const Text& data) {
    // An empty transaction is sent as the word null.
    ReportStep(step, {record.ProductId, record.PaymentId,
                      record.TransactionId.IsEmpty() ? "null" : record.TransactionId, data});
}

void ReportDeferral() { BIManager::Instance().SendException(std::make_exception_ptr(Error("iOS延时处理，暂未实现"))); }

void ReportRevenue(const StoreProduct& product, const Payment& payment) {
    // Without platform texts the default amount and currency are sent.
    ProductTexts texts = product.texts.value_or(ProductTexts{});
    Text info =
        ToJson(TrackedPurchase{texts.amount, texts.currencyCode, payment.transactionId, payment.isTest, product.id});
    SDK& hub = SDK::GetInstance();
    if (hub.adjustPlugin) hub.adjustPlugin->TrackEvent("purchase", 0, info);
    if (hub.firebasePlugin) hub.firebasePlugin->TrackEvent("purchase", 0, info);
    // Facebook gets no test payments, since its call carries no test mark. The other two find
    // isTest in the JSON. A plugin that is not there is skipped.
    if (hub.facebookPlugin && !payment.isTest)
        hub.facebookPlugin->LogPurchase(texts.amount, texts.currencyCode,
                                        {{"transactionId", payment.transactionId}, {"productId", product.id}});
    BIManager::Instance().onThirdPartyTracking(product.id);
}

}  // namespace store
