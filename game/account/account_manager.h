// The player's account at the game server: it logs in, keeps the tokens over restarts, renews them, and ties the player
// to an outside account, by which another device finds the same progress.
//
//     AccountManager::Instance().Login([](bool isInStep) { ... });
//     AccountManager::Instance().BindApple(done, cancelled);
//
// A login or a binding ends with fetching the profile, and its callback gets the result of that step. Tokens are kept
// enciphered and never logged.
#pragma once

#include "engine/messages/message.h"
#include "game/net/login_state.h"

namespace net {
struct CLogin;
struct SLogin;
}  // namespace net

namespace account {

class AccountManager : public Manager<AccountManager> {
    COMPONENT(AccountManager)
public:
    static constexpr float AUTO_LOGIN_INTERVAL = 30;  // seconds
    using Done = Function<void(bool)>;
    using DoneWithError = Function<void(bool, int errorNumber)>;

    LoginStatus loginStatus = LoginStatus::LOGOUT;
    Text LastErrorMessage;  // what the server said when it last refused a binding

    // Around every Login(callback), for the ads' tracker.
    inline static Hook<void()> VerificationStarted;
    inline static Hook<void(bool isLoggedIn)> VerificationCompleted;

    // Reads the stored login, once.
    void Init();
    bool Inited() const { return inited; }
    // After the preferences have been replaced.
    void ReadAgain() { InitImmediately(); }

    bool HasLogin() const { return loginStatus == LoginStatus::LOGIN; }
    const Text& Token() const { return token; }
    const Text& RefreshToken() const { return refreshToken; }
    // The server's answer to the last login of this run.
    const Maybe<SLogin>& LoginResult() const { return loginResult; }

    // Logging in. While one login is on its way, another fails at once.

    // By the best credential at hand. From the first call on, a failed login is tried again by itself.
    void Login(Done callback, Function<void()> cancelCallback = {});
    void Relogin(const Text& refreshToken, Done callback);
    void LoginWithDeviceId(const Text& deviceId, Done callback);
    void LoginWithEmailAndPassword(const Text& email, const Text& password, Done callback);
    void LoginWithEmailAndVerifyCode(const Text& email, const Text& verifyCode, Done callback);
    void LoginWithFacebook(const Text& facebookToken, int facebookMode, Done callback);
    void LoginWithApple(const Text& identityToken, const Text& authorizationCode, Done callback);

    // The server has refused the token; it has refused the refresh token, because another device has logged in.
    void OnTokenExpire();
    void OnRefreshTokenExpire();
    // Forgets the login, also one that is on its way.
    void Clear();

    // Outside accounts (account_binding.cpp). Logged out, a binding is a login. An outside account that another player
    // has bound makes this device that player's.

    bool HasBindFacebook() const;
    bool HasBindApple() const;
    bool HasBindEmail() const;
    Text GetFacebookId() const;

    // Without a cancelCallback, cancelling counts as a failure.
    void BindFacebook(Done callback, Function<void()> cancelCallback = {});
    void BindApple(Done callback, Function<void()> cancelCallback = {});
    void BindFacebookWithServer(const Text& facebookToken, int facebookMode, Done callback);
    void BindAppleWithServer(const Text& appleToken, const Text& code, Done callback);
    void EmailAccountC2SSendAddress(const Text& emailAddress, DoneWithError callback);
    void EmailAccountBindEmailVerify(const Text& emailAddress, const Text& verifyCode, DoneWithError callback);

    // These unbind; the player stays logged in.
    void LogoutWithFacebook(Done callback);
    void LogoutWithApple(Done callback);
    void LogoutWithEmailAccount(Done callback);

    // After a failure the texts are none.
    void GetFacebookToken(Function<void(Text token, int mode)> callback, Function<void()> cancelCallback = {});
    void ReauthFacebookToken(Function<void(Text token, int mode)> callback);
    void GetAppleToken(Function<void(Text identityToken, Text code)> callback, Function<void()> cancelCallback = {});

    void Frame() override;

private:
    static constexpr uint64_t NeverExpires = UINT64_MAX;

    void InitImmediately() override;
    void Login(CLogin request, Done callback);
    void OnLoginSuccess(const SLogin& answer);
    void UpdateStorageAfterLogin(const SLogin& answer);
    Done AfterSwitchOfPlayer(Done callback);
    void DropToken();
    void AutoLogin(float seconds);
    void RefreshActiveDays();

    Text token, refreshToken;
    uint64_t tokenExpire = NeverExpires;  // by the device's clock, in milliseconds
    Maybe<SLogin> loginResult;
    int loginNumber = 0;  // only the answer to the latest login counts
    bool inited = false, loginCalled = false;
    float autoLoginTimer = 0, refreshActiveTimer = 0;
};

}  // namespace account
