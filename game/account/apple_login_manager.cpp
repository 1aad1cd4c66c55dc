/*
 * Hands sign-in and sign-out to the SDK's plugin and passes its answers on. Login and LogOut give
 * their callback to the one request they share, and call the plugin only when Begin agrees. The
 * plugin answers through the dispatcher's callbacks, which end in request.Finish, so
 * InitImmediately has to run before an answer can arrive.
 */
#include "game/account/apple_login_manager.h"

#include "engine/outside/sign_in.h"
#include "game/account/account_manager.h"
#include "game/analytics/plugins/sdk.h"

namespace account {

static IUserLogin* ApplePlugin() { return SDK::GetInstance().AppleLoginService; }

bool AppleLoginManager::IsCurrentPlatformSupported() { return Outside<SystemSignIn>().IsSupported(); }

bool AppleLoginManager::CanShowAppleLogin() {
    return IsCurrentPlatformSupported() && !AccountManager::Instance().HasBindApple();
}

void AppleLoginManager::InitImmediately() {
    UserLoginDispatcher* answers = SDK::GetInstance().AppleLoginDispatcher.get();
    if (!answers) return;
    answers->onLoginOver.Add(this, &AppleLoginManager::OnLoginOver);
    answers->onLogoutOver.Add(this, &AppleLoginManager::OnLogoutOver);
}

bool AppleLoginManager::IsLoggedIn() const { return ApplePlugin() && ApplePlugin()->CheckLoggedIn(); }

const UserInfo* AppleLoginManager::GetUserInfo() {
    // This can't go round in circles with Login: Login comes back here only when somebody is
    // signed in, and this line calls Login only when nobody is.
    if (!IsLoggedIn()) Login({});
    return ApplePlugin() ? ApplePlugin()->GetUserInfo() : nullptr;
}

const UserInfo* AppleLoginManager::Login(SignInDone callback) {
    if (IsLoggedIn()) return GetUserInfo();
    if (request.Begin(ApplePlugin(), callback)) ApplePlugin()->Login({});
    return nullptr;
}

void AppleLoginManager::LogOut(SignInDone callback) {
    if (request.Begin(ApplePlugin(), callback)) ApplePlugin()->Logout();
}

void AppleLoginManager::OnLoginOver(const Text& pluginId, const UserInfo* user, const SDKError& error) {
    if (error.err != Constants::kErrorSuccess)
        DebugUtil::Log("apple登录失败{0}", error.errmsg);
    else if (user)
        DebugUtil::Log("{0} signed in {1} {2}", pluginId, user->userId, user->userName);
    // Finish gets failures as well as successes; the error tells them apart.
    request.Finish(pluginId, user, error);
}

void AppleLoginManager::OnLogoutOver(const Text& pluginId, const UserInfo* user, const SDKError& error) {
    DebugUtil::Log(error.err != Constants::kErrorSuccess ? "解绑apple失败{0}" : "解绑apple成功", error.errmsg);
    request.Finish(pluginId, user, error);
}

}  // namespace account
