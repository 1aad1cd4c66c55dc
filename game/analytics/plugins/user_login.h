// Logging in with an outside account. Every operation of a plugin is answered by one event of its dispatcher:
//
//     SDK& hub = SDK::GetInstance();
//     hub.loginDispatcher->onLoginOver.Add(this, &Wrapper::OnLogin);
//     if (hub.loginService) hub.loginService->Login({Constants::kUserPermissionBasicInfo});
//
//     void Wrapper::OnLogin(const Text& pluginId, const UserInfo* user, const SDKError& error);
#pragma once

#include "engine/scene/callbacks.h"
#include "game/analytics/plugins/service_provider.h"
#include "game/core/singletons.h"

namespace analytics {

class IUserLogin : public IServiceProvider {
public:
    // Null while nobody is logged in.
    virtual const UserInfo* GetUserInfo() const = 0;
    virtual int GetUserLoginStatus() const;
    virtual void Login(const List<int>& allPermission) = 0;
    virtual void ReauthToken(const List<int>& allPermission) = 0;
    virtual bool CheckLoggedIn() const = 0;
    virtual void RefreshUserInfo() = 0;
    virtual void ChangePermission(const List<int>& allPermission) = 0;
    virtual void Logout() = 0;
    virtual void LogAdEvent(AD_Type adType, AD_Event_Type eventType) = 0;
    virtual void LogPurchaseEvent(double price, const Text& currency, const Text& productID) = 0;
};

// The user is null when there is none, and holds for the call. An error whose code is 0 is a success.
using UserLoginCallbacks = Callbacks<const Text& /*pluginId*/, const UserInfo*, const SDKError&>;

class UserLoginDispatcher {
public:
    UserLoginCallbacks onLoginOver, onLogoutOver, onRefreshUserInfoOver, onChangePermissionOver,
        onReauthAccessTokenOver;

    // Not one of the hub's two.
    static UserLoginDispatcher& GetInstance();

    // The user is taken as a copy: a listener may log out.
    using User = std::optional<UserInfo>;
    void ProcessLoginOver(const Text& pluginId, User user, const SDKError& error) const;
    void ProcessLogoutOver(const Text& pluginId, User user, const SDKError& error) const;
    void ProcessRefreshUserInfoOver(const Text& pluginId, User user, const SDKError& error) const;
    void ProcessChangePermissionOver(const Text& pluginId, User user, const SDKError& error) const;
    void ProcessReauthAccessTokenOver(const Text& pluginId, User user, const SDKError& error) const;
};

// Thirteen small letters and digits that nobody can guess. They tie an answer to its request.
Text MakeLoginNonce();

}  // namespace analytics
