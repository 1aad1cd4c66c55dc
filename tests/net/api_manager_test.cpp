#include "game/net/api_manager.h"

#include <gmock/gmock.h>

#include "game/net/messages/others.h"
#include "tests/support/fake_device.h"
#include "tests/support/test_game.h"

namespace net {

TEST(APIManager, WithoutANetworkOneRequestFailsInEachFrame) {
    TestGame game;
    game.device.reach = Reachability::None;
    List<Text> heard;
    auto onError = [&](ErrorCode code, const Text& text, const auto&) { heard.push_back(NameOf(code) + ": " + text); };
    for (int i = 0; i < 2; ++i) APIManager::Instance().Send<CHeartBeat, SHeartBeat>({}, nullptr, onError);
    EXPECT_TRUE(heard.empty());
    game.Tick();
    EXPECT_THAT(heard, testing::ElementsAre("NetworkError: no network"));
    game.Tick();
    EXPECT_EQ(heard.size(), 2);

    APIManager::Instance().Send<CHeartBeat, SGetConfig>({}, nullptr, onError);
    EXPECT_EQ(heard.back(), "ParameterError: request and response type not match");
}

TEST(APIManager, NoticesALostNetworkWithinASecond) {
    TestGame game;
    EXPECT_TRUE(APIManager::Instance().HasNetwork());
    game.device.reach = Reachability::None;
    game.Run(1.1f);
    EXPECT_FALSE(APIManager::Instance().HasNetwork());
}

TEST(APIManager, ABuildWithoutASecretSaysSoAndStaysOffline) {
    TestGame game;
    game.assets.Put("Settings/ConfigurationController.json", R"({"API_Server_URL_Beta": "http://127.0.0.1"})");
    APIManager& api = APIManager::Instance();
    game.Run(1.1f);
    EXPECT_FALSE(api.HasNetwork());
    EXPECT_THAT(game.errors, testing::ElementsAre(testing::HasSubstr("no server secret")));
}

TEST(APIManager, TheServersTimeRunsOnUnlessTheDevicesClockJumps) {
    TestGame game;
    APIManager& api = APIManager::Instance();
    game.clock.utcMs = 9'000'000;
    EXPECT_EQ(api.GetServerTime(), 9'000'000u);
    api.SaveServerTime(5'000'000);
    for (auto [passed, serverTime] : {std::pair{7'200'000, 12'200'000u}, {7'200'001, 5'000'000}, {-1, 5'000'000}}) {
        game.clock.utcMs = 9'000'000 + passed;
        EXPECT_EQ(api.GetServerTime(), serverTime);
    }
}

}  // namespace net
