// Signing in with the account that the device's system has. AccountManager turns that into a binding.
#pragma once

#include "game/account/sign_in_wrapper.h"

namespace account {

class AppleLoginManager : public Manager<AppleLoginManager> {
    COMPONENT(AppleLoginManager)
public:
    static bool IsCurrentPlatformSupported();
    // It is supported, and no such account is bound yet.
    static bool CanShowAppleLogin();

    bool IsLoggedIn() const;
    // While nobody is signed in it begins a sign-in, and answers null.
    const UserInfo* GetUserInfo();
    // One who is signed in already is answered here, and the callback is not called.
    const UserInfo* Login(SignInDone callback);
    void LogOut(SignInDone callback);

private:
    void InitImmediately() override;
    void OnLoginOver(const Text& pluginId, const UserInfo* user, const SDKError& error);
    void OnLogoutOver(const Text& pluginId, const UserInfo* user, const SDKError& error);

    PendingSignIn request;
};

}  // namespace account
