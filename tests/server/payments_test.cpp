#include "game/net/messages/payment.h"
#include "tests/server/server_test.h"

namespace server {

struct Payments : ServerTest {
    static constexpr const char *Gems = "com.lumacrest.tavelo.diamond1", *MoreGems = "com.lumacrest.tavelo.diamond2";

    Payments() { ann.LogIn(), bob.LogIn(); }

    static Told<SPreparePayment> Prepare(const Phone& phone, const Text& product) {
        CPreparePayment request;
        request.productId = product;
        return phone.Ask<SPreparePayment>(request);
    }
    Told<SVerifyPayment> Verify(const Phone& phone, const Text& payment, const PaidProduct& paid) {
        CVerifyPayment request;
        request.paymentId = payment;
        request.transactionId = paid.transactionId;
        request.receipt = server.setup.signer.Receipt(paid);
        return phone.Ask<SVerifyPayment>(request);
    }
    static ErrorCode Fulfil(const Phone& phone, const Text& payment) {
        CFulfillPayment request;
        request.paymentId = payment;
        return phone.Ask<SFulfillPayment>(request).code;
    }
};

TEST_F(Payments, AreVerifiedOnlyForTheirPlayerWithAnUnusedReceiptOfTheirProduct) {
    EXPECT_EQ(Prepare(ann, "moon").code, ErrorCode::ParameterError);
    Text first = Prepare(ann, Gems)->payment->paymentId, second = Prepare(ann, Gems)->payment->paymentId;
    EXPECT_EQ(Verify(bob, first, {Gems, "t1"}).code, ErrorCode::PaymentNotExistsError);
    EXPECT_EQ(Verify(ann, first, {MoreGems, "t1"}).code, ErrorCode::PaymentVerifyError);

    Told<SVerifyPayment> verified = Verify(ann, first, {Gems, "t1"});
    EXPECT_EQ(verified->payment->priceUS, "1.99");
    EXPECT_FALSE(verified->payment->isDuplicate);
    EXPECT_TRUE(Verify(ann, first, {Gems, "t1"})->payment->isDuplicate);
    EXPECT_EQ(Verify(ann, first, {Gems, "t2"}).code, ErrorCode::PaymentVerifyError);
    EXPECT_EQ(Verify(ann, second, {Gems, "t1"}).code, ErrorCode::PaymentVerifyError);
    EXPECT_EQ(Verify(bob, Prepare(bob, Gems)->payment->paymentId, {Gems, "t1"}).code, ErrorCode::PaymentVerifyError);

    auto listed = [&] { return ann.Ask<SListUnfulfilledPayments>(CListUnfulfilledPayments{})->payments; };
    ASSERT_EQ(listed().size(), 1);
    EXPECT_EQ(listed()[0].paymentId, first);
    EXPECT_EQ(Fulfil(bob, first), ErrorCode::PaymentNotExistsError);
    EXPECT_EQ(Fulfil(ann, first), ErrorCode::Success);
    EXPECT_EQ(Fulfil(ann, first), ErrorCode::Success);
    EXPECT_EQ(Verify(ann, first, {Gems, "t1"}).code, ErrorCode::PaymentAlreadyFulfilledError);
    EXPECT_EQ(listed()[0].paymentId, second);
}

TEST_F(Payments, OwnForGoodOnlyWhatIsNotUsedUp) {
    server.content.Put("Configs/GlobalAndDecoration/shop.json",
                       R"([{"product_id": "gems"}, {"product_id": "cookbook", "purchaseType": 1}])");
    for (Text product : {"gems", "cookbook"})
        Verify(ann, Prepare(ann, product)->payment->paymentId, {product, product});
    auto owned = ann.Ask<SCheckSubPayments>(CCheckSubPayments{})->subscriptions;
    ASSERT_EQ(owned.size(), 1);
    EXPECT_EQ(owned[0].productId, "cookbook");

    CCheckSubPayments forged;
    forged.productId = "cookbook";
    forged.receipt = Signer().Receipt({"cookbook", "t9"});
    EXPECT_TRUE(bob.Ask<SCheckSubPayments>(forged)->subscriptions.empty());
}

}  // namespace server
