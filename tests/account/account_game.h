// A saved game with its plugins and its account, whose server is the test.
#pragma once

#include "game/account/account_manager.h"
#include "game/analytics/plugins/sdk.h"
#include "game/net/messages/account.h"
#include "game/net/messages/profile.h"
#include "game/save/storage_common.h"
#include "tests/support/fake_services.h"
#include "tests/support/saved_game.h"
#include "tests/support/server_stand_in.h"

namespace account {

// Sets up a game in which the test itself answers the requests to the server. A test begins an
// action, often with Noted() as its callback, answers through api, and reads the outcome from
// results.
struct AccountGame : SavedGame {
    ServerStandIn api;
    List<bool> results;  // of all that was begun with Noted()

    AccountGame() {
        services.systemSignIn.isSupported = true;
        SDK::GetInstance().Initialize(false);
        Run(0.3f, 0.1f);
    }
    // The restarted game has to be connected to api again before the test can answer it.
    void Restart() {
        SavedGame::Restart();
        api.Connect();
    }

    static AccountManager& Account() { return AccountManager::Instance(); }
    static StorageCommon& Common() { return GetStorage<StorageCommon>(); }
    // Results stand in the order in which actions finish, not in which they began. The callback
    // points at this game and must not outlive it.
    AccountManager::Done Noted() {
        return [this](bool result) { results.push_back(result); };
    }

    static SLogin Welcome(uint64_t playerId = 7) {
        SLogin answer;
        answer.playerId = playerId;
        answer.token = "secret-token";
        answer.refreshToken = "secret-refresh";
        answer.expire = 60'000;
        return answer;
    }
    // The answers follow the order of the requests: first the login, then the profile. Uploads
    // still waiting are failed, so a test starts with no open request, and results stays untouched
    // because the callback is empty.
    void LogIn() {
        Account().LoginWithDeviceId("phone", {});
        api.Answer(Welcome());
        api.Answer(SGetProfile());
        Tick();
        while (api.Waiting() > 0) api.Fail(ErrorCode::NetworkError);  // the first upload
    }
};

}  // namespace account
