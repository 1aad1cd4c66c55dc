#include <gtest/gtest.h>

#include "game/net/messages/payment.h"
#include "game/store/service/iap_manager.h"
#include "tests/support/fake_store.h"
#include "tests/support/saved_game.h"
#include "tests/support/server_stand_in.h"

namespace store {

TEST(ARestore, AsksForWhatLastsAndKeepsWhatWasConfirmedWhenAnotherRequestFails) {
    SavedGame game;
    const std::pair<Text, Text> bought[] = {{"gems", "AppleAppStore"},
                                            {"cookbook", "Elsewhere"},
                                            {"club", "AppleAppStore"},
                                            {"lapsed", "AppleAppStore"},
                                            {"unreadable", "GooglePlay"}};
    for (const auto& [id, where] : bought)
        game.store.purchases.push_back(
            {id, "of " + id, R"({"Store":")" + where + R"(","Payload":")" + id + R"("})", true});
    game.store.subscriptions["club"] =
        game.store.subscriptions["unreadable"] = {.isSubscribed = true, .remainingSeconds = 60};
    game.store.subscriptions["lapsed"] = {.isSubscribed = true, .isExpired = true};
    ServerStandIn server;
    IAPManager& service = IAPManager::Instance();
    // Before Init the answer is "not known", which differs from an empty list.
    EXPECT_TRUE(service.GetOwnedProducts().IsNone());
    service.Init({"gems"}, {"cookbook"}, {"club", "lapsed", "unreadable"});
    game.Run(1);
    // Consumables are used up, so a receipt for gems doesn't make them owned.
    EXPECT_FALSE(service.HasOwnedProduct("gems"));
    EXPECT_TRUE(service.HasOwnedProduct("cookbook"));
    // The store counts in seconds and the service in milliseconds.
    EXPECT_EQ(service.GetRemainingTime("club"), 60'000);
    EXPECT_FALSE(service.IsSubscribed("lapsed"));
    // The store calls it subscribed with 60 seconds left, just like the club, but its receipt
    // doesn't pass.
    EXPECT_FALSE(service.IsSubscribed("unreadable"));

    List<List<Text>> restored;
    service.RestorePurchases([&](const List<Text>& ids) { restored.push_back(ids); });
    game.Tick();
    SCheckSubPayments active;
    active.subscriptions.emplace_back();
    active.subscriptions[0].productId = "any";
    active.subscriptions[0].remainingTime = 1;
    // The restore sends two requests. One is confirmed and the other fails, yet the callback still
    // comes, once, with the cookbook that was confirmed.
    ASSERT_EQ(server.Waiting(), 2);
    server.Answer(active);
    server.Fail(ErrorCode::HttpError);
    game.Run(0.1f);
    EXPECT_EQ(restored, List<List<Text>>{{"cookbook"}});
    EXPECT_FALSE(service.DidCheckSubscribeState());
}

}  // namespace store
