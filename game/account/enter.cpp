// How this room is tied into those below it.
#include "game/account/account_manager.h"
#include "game/net/login_state.h"

namespace account {

void EnterFeature() {
    LoginState::Status.Enter([] { return AccountManager::Instance().loginStatus; });
}

}  // namespace account
