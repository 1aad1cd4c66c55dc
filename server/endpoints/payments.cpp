// Purchases. A payment is prepared for a product, verified with the store's receipt, and fulfilled when the game has
// granted it. A transaction of the store pays for one payment, ever: also once its player has deleted his account.
#include "engine/base/ciphers.h"
#include "engine/base/format.h"
#include "engine/base/record.h"
#include "game/net/messages/payment.h"
#include "server/endpoint.h"

namespace server {

TABLES(R"(
    CREATE TABLE IF NOT EXISTS payments (id TEXT PRIMARY KEY, player INTEGER NOT NULL REFERENCES players ON DELETE CASCADE,
                                         product TEXT NOT NULL, status INTEGER NOT NULL DEFAULT 0,
                                         transaction_id TEXT NOT NULL DEFAULT '');
    CREATE INDEX IF NOT EXISTS payments_of_player ON payments (player);
    CREATE TABLE IF NOT EXISTS used_transactions (id TEXT PRIMARY KEY))")

// Of a row of the shop's table.
struct SoldProduct {
    Text product_id;
    float price = 0;
    int purchaseType = 0;
};
RECORD(SoldProduct)

using Stage = Payment::PaymentStatus;

constexpr uint64_t ForGood = INT64_MAX;

static std::optional<SoldProduct> ProductOnSale(Call& call, const Text& productId) {
    for (const SoldProduct& product : call.content.ReadJson<List<SoldProduct>>("Configs/GlobalAndDecoration/shop.json"))
        if (product.product_id == productId) return product;
    return {};
}

static Payment PaymentIn(Call& call, const Database::Row& row) {
    Payment payment;
    payment.paymentId = row.Content(0);
    payment.productId = row.Content(1);
    payment.status = Stage(row.Int(2));
    payment.transactionId = row.Content(3);
    payment.playerId = call.player;
    payment.priceUS = Format("{0}", ProductOnSale(call, payment.productId).value_or(SoldProduct{}).price);
    payment.isTest = true;  // no money moves here
    return payment;
}

static Payment OwnPayment(Call& call, const Text& paymentId) {
    auto row = call.db.First("SELECT id, product, status, transaction_id FROM payments WHERE id = ? AND player = ?",
                             paymentId, call.player);
    if (!row) throw Refusal{ErrorCode::PaymentNotExistsError, "the player has no such payment"};
    return PaymentIn(call, *row);
}

ENDPOINT(PreparePayment) {
    if (!ProductOnSale(call, request.productId)) throw Refusal{ErrorCode::ParameterError, "no such product"};
    Text id = Hex(SecretBytes(12));
    call.db.Run("INSERT INTO payments (id, player, product) VALUES (?, ?, ?)", id, call.player, request.productId);
    SPreparePayment answer;
    answer.payment = OwnPayment(call, id);
    return answer;
}

// The game grants on a duplicate too, so that is answered only to one who may have missed the first answer.
ENDPOINT(VerifyPayment) {
    Payment payment = OwnPayment(call, request.paymentId);
    if (payment.status == Stage::Fulfilled)
        throw Refusal{ErrorCode::PaymentAlreadyFulfilledError, "the payment is closed"};
    std::optional<PaidProduct> paid = call.signer.PaidBy(request.receipt);
    if (!paid || paid->productId != payment.productId || paid->transactionId != request.transactionId)
        throw Refusal{ErrorCode::PaymentVerifyError, "the receipt is not for this payment"};

    bool isDuplicate = payment.transactionId == paid->transactionId;
    if (!isDuplicate) {
        if (payment.status != Stage::Prepared)
            throw Refusal{ErrorCode::PaymentVerifyError, "the payment has another receipt"};
        if (call.db.Run("INSERT OR IGNORE INTO used_transactions VALUES (?)", paid->transactionId) == 0)
            throw Refusal{ErrorCode::PaymentVerifyError, "the receipt has been used"};
        call.db.Run("UPDATE payments SET status = ?, transaction_id = ? WHERE id = ?", int(Stage::Verified),
                    paid->transactionId, payment.paymentId);
    }
    SVerifyPayment answer;
    answer.payment = OwnPayment(call, request.paymentId);
    answer.payment->isDuplicate = isDuplicate;
    return answer;
}

// It may be repeated, and also closes a payment that was declined.
ENDPOINT(FulfillPayment) {
    call.db.Run("UPDATE payments SET status = ? WHERE id = ? AND player = ?", int(Stage::Fulfilled), request.paymentId,
                call.player);
    SFulfillPayment answer;
    answer.payment = OwnPayment(call, request.paymentId);
    return answer;
}

// One for each product: a verified one, else the newest.
ENDPOINT(ListUnfulfilledPayments) {
    SListUnfulfilledPayments answer;
    List<Text> listed;
    for (const Database::Row& row : call.db.Rows("SELECT id, product, status, transaction_id FROM payments "
                                                 "WHERE player = ? AND status < ? ORDER BY status DESC, rowid DESC",
                                                 call.player, int(Stage::Fulfilled))) {
        if (listed.Contains(row.Content(1))) continue;
        listed.push_back(row.Content(1));
        answer.payments.push_back(PaymentIn(call, row));
    }
    return answer;
}

// What isn't used up: that of the receipt, or without one all that the player has paid for.
ENDPOINT(CheckSubPayments) {
    List<PaidProduct> paid;
    if (request.productId.IsEmpty()) {
        for (const Database::Row& row : call.db.Rows(
                 "SELECT product, transaction_id FROM payments WHERE player = ? AND transaction_id != ''", call.player))
            paid.push_back({row.Content(0), row.Content(1)});
    } else if (auto shown = call.signer.PaidBy(request.receipt); shown && shown->productId == request.productId) {
        paid.push_back(*shown);
    }

    SCheckSubPayments answer;
    for (const auto& [productId, transactionId] : paid) {
        if (ProductOnSale(call, productId).value_or(SoldProduct{}).purchaseType == 0) continue;
        SCheckSubPayments::SubscriptionResult result;
        result.productId = productId;
        result.transactionId = transactionId;
        result.remainingTime = ForGood;
        answer.subscriptions.push_back(result);
    }
    return answer;
}

}  // namespace server
