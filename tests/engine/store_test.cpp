/*
 * Runs purchases against a fake platform store and compares what the game hears, written as text
 * in the order of arrival. StartStore registers three products and callbacks that add to a shared
 * list. Heard first expects that list to be empty, then runs the game for two seconds and empties
 * it, so answers have to come after the call and not inside it. The answer to a delivery is shared
 * too, and a test sets it before it buys.
 */
#include <gtest/gtest.h>

#include <thread>

#include "engine/base/error.h"
#include "engine/base/strings.h"
#include "tests/support/fake_store.h"
#include "tests/support/test_game.h"

namespace engine {

class PlatformStoreTest : public testing::Test {
protected:
    void StartStore() {
        Outside<PlatformStore>().Start(
            {{"gems"}, {"coins"}, {"no_ads", ProductKind::Lasting}},
            {.started = [this] { heard.push_back("started"); },
             .startFailed = [this](StoreStartFailure reason, const Text&) { heard.push_back(NameOf(reason)); },
             .delivered =
                 [this, thread = std::this_thread::get_id()](const StoreProduct& product) {
                     // Deliveries must arrive on the thread that called StartStore, even if the
                     // platform reports from another.
                     EXPECT_EQ(std::this_thread::get_id(), thread);
                     heard.push_back(product.id + " " + product.transactionId);
                     // The delivery is noted before this, so a test hears it although the game
                     // fails to accept it.
                     if (!answer) throw Error("the game stumbles");
                     return *answer;
                 },
             .purchaseFailed =
                 [this](const StoreProduct& product, StorePurchaseFailure reason) {
                     heard.push_back(product.id + " " + NameOf(reason));
                 }});
    }
    std::string Heard() {
        EXPECT_TRUE(heard.empty()) << "an answer came inside the call";
        game.Run(2);
        return Join(std::exchange(heard, {}), ", ").ToString();
    }
    std::string HeardAfterRestart() {
        game.Restart();
        StartStore();
        return Heard();
    }
    std::string Buy(const Text& id) {
        Outside<PlatformStore>().Buy(id);
        return Heard();
    }

    TestGame game;
    List<Text> heard;
    std::optional<StoreDelivery> answer = StoreDelivery::Complete;
};

TEST_F(PlatformStoreTest, ACompletedConsumableIsGoneAndALastingProductStaysOwned) {
    HeardAfterRestart();
    EXPECT_EQ(Buy("gems"), "gems transaction-1");
    EXPECT_EQ(Buy("gems"), "gems transaction-2");
    EXPECT_EQ(Buy("no_ads"), "no_ads transaction-3");
    // The second round shows that a restart changes nothing: the lasting product keeps its receipt
    // and isn't delivered again.
    for (int run = 0; run < 2; ++run) {
        EXPECT_TRUE(game.store.Product("gems")->receipt.IsEmpty());
        EXPECT_FALSE(game.store.Product("no_ads")->receipt.IsEmpty());
        EXPECT_EQ(HeardAfterRestart(), "started");
    }
}

TEST_F(PlatformStoreTest, APurchaseComesAtEveryStartUntilItIsConfirmed) {
    HeardAfterRestart();
    // Without an answer the delivery throws, which leaves the purchase open just as Pending does.
    answer.reset();
    EXPECT_EQ(Buy("gems"), "gems transaction-1");
    answer = StoreDelivery::Pending;
    EXPECT_EQ(HeardAfterRestart(), "started, gems transaction-1");
    EXPECT_EQ(Buy("gems"), "gems DuplicateTransaction");
    EXPECT_EQ(HeardAfterRestart(), "started, gems transaction-1");
    // Confirming by hand closes the purchase, so the next start has nothing to deliver.
    game.store.Confirm(*game.store.Product("gems"));
    EXPECT_EQ(HeardAfterRestart(), "started");
}

TEST_F(PlatformStoreTest, DeliveriesComeLateTwiceUnaskedAndFromOtherThreads) {
    HeardAfterRestart();
    game.store.reportsFromAnotherThread = true;
    game.store.deliveries = 2;
    // This product isn't among those registered and Buy wasn't called, yet its payment is
    // delivered.
    game.store.PayFor("old_offer");
    EXPECT_EQ(Heard(), "old_offer transaction-1, old_offer transaction-1");
    // Longer than Heard waits, so the delivery comes after the restart.
    game.store.delay = 30;
    EXPECT_EQ(Buy("coins"), "");
    EXPECT_EQ(HeardAfterRestart(), "started, coins transaction-2");
}

TEST_F(PlatformStoreTest, EveryFailureHasItsReason) {
    game.store.startFailure = StoreStartFailure::AppNotKnown;
    EXPECT_EQ(HeardAfterRestart(), "AppNotKnown");
    EXPECT_EQ(Buy("gems"), "gems PurchasingUnavailable");

    game.store.startFailure.reset();
    game.store.unavailable = game.store.withoutTexts = {"coins"};
    // A failed start can be repeated in the same run, without a restart of the game.
    StartStore();
    EXPECT_EQ(Heard(), "started");
    EXPECT_FALSE(game.store.Product("coins")->texts);
    EXPECT_EQ(Buy("coins"), "coins ProductUnavailable");
    // Nobody registered pearls, and that fails like a product the platform doesn't offer.
    EXPECT_EQ(Buy("pearls"), "pearls ProductUnavailable");
    game.store.failure = StorePurchaseFailure::PaymentDeclined;
    EXPECT_EQ(Buy("gems"), "gems PaymentDeclined");
    EXPECT_EQ(game.store.LastError().code, "PaymentDeclined");
}

TEST_F(PlatformStoreTest, AnAbsentStoreHasNoProducts) {
    game.engine.emplace();
    StartStore();
    EXPECT_EQ(Heard(), "started");
    EXPECT_EQ(Buy("gems"), "gems ProductUnavailable");
}

}  // namespace engine
