// How this room is tied into those below it.
#include "game/account/account_manager.h"
#include "game/net/login_state.h"

namespace account {

void EnterFeature() {
    LoginState::Status.Enter([] { return AccountManager::Instance().loginStatus; });
    LoginState::Token.Enter([] { return AccountManager::Instance().Token(); });
    LoginState::OnTokenExpire.Enter([] { AccountManager::Instance().OnTokenExpire(); });
    LoginState::OnRefreshTokenExpire.Enter([] { AccountManager::Instance().OnRefreshTokenExpire(); });
}

}  // namespace account
