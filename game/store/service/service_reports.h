// What the store service tells analytics and the outside services. Never a receipt.
#pragma once

#include "engine/outside/store.h"
#include "game/net/messages/common_events.h"
#include "game/store/service/unfulfilled_payment.h"

namespace net {
struct Payment;
}

namespace store {

struct StepDetails {
    Text productId{}, paymentId{}, transactionId{}, data{};
};

void ReportStep(IapStep step, const StepDetails& details = {});
void ReportStep(IapStep step, const UnfulfilledPayment& record, const Text& data);
void ReportDeferral();
// The server has accepted this payment.
void ReportRevenue(const StoreProduct& product, const Payment& payment);

}  // namespace store
