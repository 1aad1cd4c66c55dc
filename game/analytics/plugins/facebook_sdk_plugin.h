// The login plugin of the social network. Its answers are events of the hub's loginDispatcher (user_login.h).
#pragma once

#include "engine/outside/sign_in.h"
#include "game/analytics/plugins/user_login.h"

namespace analytics {

class FacebookSDKPlugin : public IUserLogin {
public:
    // A limited login yields a signed statement of who the player is, and no access to anything. It is switched off.
    bool isLimitedLoginMode = false;
    bool IsFacebookLimitedLoginMode() const { return isLimitedLoginMode; }

    void Initialize();
    // Whether the network has started, which it tells some frames after Initialize.
    bool IsInitialized() const { return isInitialized; }
    void DisposePlugin(const Text& pluginName) override;

    // A token that is still good for all these permissions answers at once.
    void Login(const List<int>& allPermission) override;
    void ReauthToken(const List<int>& allPermission) override;
    void ChangePermission(const List<int>& allPermission) override;
    // Fetches name and e-mail.
    void RefreshUserInfo() override;
    void Logout() override;

    bool CheckLoggedIn() const override;
    const UserInfo* GetUserInfo() const override { return userInfo ? &*userInfo : nullptr; }
    std::optional<SocialToken> GetAccessToken() const;
    Text GetAppId() const;

    // These four are dropped until the network has started.
    void LogAdEvent(AD_Type adType, AD_Event_Type eventType) override;
    void LogPurchaseEvent(double price, const Text& currency, const Text& productID) override;
    void LogPurchase(double price, const Text& currency, const List<AnalyticsParameter>& parameters);
    void LogAppEvent(const SocialAppEvent& event);

private:
    Task<> InitCallback(Task<bool> start);

    using Answered = void (FacebookSDKPlugin::*)(const SocialAnswer&);
    Task<> AnswerTo(Answered callback, Task<SocialAnswer> request);
    Task<SocialAnswer> AskForLogin(const List<Text>& permissions);
    bool HasTokenFor(const List<Text>& permissions) const;
    void AuthCallback(const SocialAnswer& result);
    void ReAuthCallback(const SocialAnswer& result);
    void PermissionCallback(const SocialAnswer& result);
    void UserInfoCallback(const SocialAnswer& result);

    bool IsTokenExists() const;
    bool IsLimitedTokenExists() const;
    bool TakeUserFromToken();
    SDKError Refusal(TextView callback, const SocialAnswer& result, TextView whenCancelled) const;

    bool isInitialized = false;
    std::optional<UserInfo> userInfo;
};

}  // namespace analytics
