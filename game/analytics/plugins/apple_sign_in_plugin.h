// The login plugin of the account that the device's system has. Its answers are events of the hub's
// AppleLoginDispatcher (user_login.h).
#pragma once

#include "engine/outside/sign_in.h"
#include "game/analytics/plugins/user_login.h"

namespace analytics {

class AppleSignInPlugin : public IUserLogin {
public:
    static constexpr const char* AppleUserIdKey = "AppleUserId";  // the preference that says who signed in last

    void Initialize();
    void DisposePlugin(const Text&) override { pluginDefine = {}; }

    void Login(const List<int>&) override { AttemptNormalLogin(); }
    Task<> AttemptNormalLogin();
    // Goes on with the normal one, unless it succeeds or the player turns it down.
    Task<> AttemptQuickLogin();
    void Logout() override;

    const UserInfo* GetUserInfo() const override { return userInfo ? &*userInfo : nullptr; }
    bool CheckLoggedIn() const override { return userInfo.has_value(); }

    // This account has none of these: they raise an error.
    void ReauthToken(const List<int>&) override { RaiseNotImplemented(); }
    void RefreshUserInfo() override { RaiseNotImplemented(); }
    void ChangePermission(const List<int>&) override { RaiseNotImplemented(); }
    void LogAdEvent(AD_Type, AD_Event_Type) override { RaiseNotImplemented(); }
    void LogPurchaseEvent(double, const Text&, const Text&) override { RaiseNotImplemented(); }

private:
    [[noreturn]] static void RaiseNotImplemented() { throw Error("not implemented"); }
    void OnAppleLoginSuccuss(const SystemCredential& credential);
    void OnAppleLoginFailure(const SystemCredential& refusal);

    std::optional<UserInfo> userInfo;
};

}  // namespace analytics
