/*
 * Buys from the demo store with each answer its sheet offers, and follows a purchase through
 * restarts. What is delivered stays pending until Confirm, so the next start delivers it again.
 */
#include "stand_ins/store.h"

#include <gtest/gtest.h>

#include "tests/support/running_game.h"

namespace stand_ins {

TEST(TheDemoStore, DeliversWhatWasBoughtAtEveryStartUntilItIsConfirmed) {
    const Text gems = "com.lumacrest.tavelo.diamond1";
    Signer signer;
    DemoStore store(signer);
    RunningGame game;
    List<Text> heard;
    // Stands for a launch of the game: the store lets go of the old run before it gets new
    // callbacks.
    auto start = [&] {
        store.EngineEnded();
        store.Start({{.id = gems}},
                    {.delivered =
                         [&](const StoreProduct& product) {
                             heard.push_back(signer.PaidBy(product.receipt)->productId);
                             return StoreDelivery::Pending;
                         },
                     .purchaseFailed = [&](const StoreProduct&,
                                           StorePurchaseFailure reason) { heard.emplace_back(NameOf(reason)); }});
        game.Run(0.1f);
    };
    auto choose = [&](TextView choice) {
        store.Buy(gems);
        game.Run(0.5f);
        game.Tap(Text("StandIn/Root/Choices/") + choice);
        game.Run(0.5f);
    };
    start();
    EXPECT_EQ(store.Product(gems)->texts->price, "$1.99");
    // "Deliver later" first reports a failure like the other two, but the purchase is made and
    // arrives at the next start.
    for (TextView choice : {"Cancel", "Decline", "Deliver later"}) choose(choice);
    EXPECT_EQ(heard, (List<Text>{"UserCancelled", "PaymentDeclined", "ExistingPurchasePending"}));

    heard.clear();
    game.files.CrashNow();
    game.Restart();
    start();
    EXPECT_EQ(heard, List<Text>{gems});
    // After this the next start delivers nothing, so the second entry in the list comes from the
    // new purchase alone.
    store.Confirm(*store.Product(gems));
    game.Restart();
    start();
    choose("Buy");
    EXPECT_EQ(heard, (List<Text>{gems, gems}));
}

}  // namespace stand_ins
