/*
 * Signs the player in with the system's account and reports the result through
 * AppleLoginDispatcher. Both kinds of login get their credential from one helper and end in the
 * same success or failure method. Success keeps the user in memory and the user id in the
 * preferences, where Initialize finds it at the next start and has it checked.
 */
#include "game/analytics/plugins/apple_sign_in_plugin.h"

#include "engine/base/preferences.h"
#include "engine/scene/engine.h"
#include "game/analytics/plugins/sdk.h"

namespace analytics {

// Takes the id by value, because the coroutine may go on after Initialize has returned. Without an
// answer the preference stays; only a definite state other than Authorised deletes it.
static Task<> CheckCredentialStatusForUserId(Text userId) {
    std::optional<CredentialState> state = co_await Outside<SystemSignIn>().StateOf(userId);
    if (state && *state != CredentialState::Authorised)
        Engine::Current().preferences.Delete(AppleSignInPlugin::AppleUserIdKey);
}

// A credential that was made for another request, and is played back, is a failure.
static Task<SystemCredential> AskForCredential(bool isQuick) {
    SignInRequest request{.nonce = MakeLoginNonce(), .state = MakeLoginNonce(), .isQuick = isQuick};
    SystemCredential credential = co_await Outside<SystemSignIn>().SignIn(request);
    bool isOurs = credential.nonce == request.nonce && credential.state == request.state;
    // Only a successful answer is checked. Others pass unchanged, so that the callers can still
    // tell a cancel from a failure.
    if (credential.outcome == SocialAnswer::Done && !isOurs)
        co_return SystemCredential{.error = "the credential answers another request"};
    co_return credential;
}

void AppleSignInPlugin::Initialize() {
    pluginDefine = {"", Constants::Apple, "1.0"};
    const Preferences& preferences = Engine::Current().preferences;
    if (Outside<SystemSignIn>().IsSupported() && preferences.Has(AppleUserIdKey))
        CheckCredentialStatusForUserId(preferences.GetText(AppleUserIdKey));
}

Task<> AppleSignInPlugin::AttemptNormalLogin() {
    SystemCredential credential = co_await AskForCredential(false);
    if (credential.outcome == SocialAnswer::Done)
        OnAppleLoginSuccuss(credential);
    else
        OnAppleLoginFailure(credential);
}

// A failure other than a cancel goes on to the normal login without an event, so listeners hear
// one result per attempt.
Task<> AppleSignInPlugin::AttemptQuickLogin() {
    SystemCredential credential = co_await AskForCredential(true);
    if (credential.outcome == SocialAnswer::Done)
        OnAppleLoginSuccuss(credential);
    else if (credential.outcome == SocialAnswer::Cancelled)
        OnAppleLoginFailure(credential);
    else
        co_await AttemptNormalLogin();
}

void AppleSignInPlugin::OnAppleLoginSuccuss(const SystemCredential& credential) {
    Engine::Current().preferences.SetText(AppleUserIdKey, credential.userId);
    // Set before the dispatcher is called, so that listeners already find CheckLoggedIn true.
    userInfo = UserInfo{.userId = credential.userId,
                        .userName = credential.fullName,
                        .userToken = credential.userId,
                        .email = credential.email,
                        .status = Constants::kLoginStatusUserLogin,
                        .appleIdentityToken = credential.identityToken.View(),
                        .appleAuthorizationCode = credential.authorisationCode.View()};
    DebugUtil::Log("AppleSignInPlugin----- userId {0}", credential.userId);
    SDK::GetInstance().AppleLoginDispatcher->ProcessLoginOver(pluginDefine.pluginName, userInfo, {.errmsg = ""});
}

// Leaves userInfo alone: a failed attempt keeps an earlier login, and listeners get that user, or
// null when nobody is signed in.
void AppleSignInPlugin::OnAppleLoginFailure(const SystemCredential& refusal) {
    bool isCancelled = refusal.outcome == SocialAnswer::Cancelled;
    DebugUtil::Log("AppleSignInPlugin----- errCode {0} {1}", isCancelled ? "Canceled" : "Failed", refusal.error);
    SDKError error{isCancelled ? Constants::kErrorUserCanceled : Constants::kErrorUnknown, 0, refusal.error};
    SDK::GetInstance().AppleLoginDispatcher->ProcessLoginOver(pluginDefine.pluginName, userInfo, error);
}

// Forgets the user only in memory. AppleUserIdKey stays, so the next Initialize still checks that
// id.
void AppleSignInPlugin::Logout() {
    userInfo.reset();
    SDK::GetInstance().AppleLoginDispatcher->ProcessLogoutOver(pluginDefine.pluginName, {}, {.errmsg = ""});
}

}  // namespace analytics
