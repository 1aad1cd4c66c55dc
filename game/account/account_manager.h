// The player's account at the game server. Nothing logs in yet.
#pragma once

#include "game/core/singletons.h"
#include "game/net/login_state.h"

namespace account {

class AccountManager : public Manager<AccountManager> {
    COMPONENT(AccountManager)
public:
    LoginStatus loginStatus = LoginStatus::LOGOUT;

    // Reads the stored login, once.
    void Init() {}
    bool HasLogin() const { return loginStatus == LoginStatus::LOGIN; }
    bool HasBindFacebook() const { return false; }
};

}  // namespace account
