// AccountManager: ties the player to outside accounts, and unties them.
#include "game/account/account_manager.h"
#include "game/account/apple_login_manager.h"
#include "game/account/facebook_manager.h"
#include "game/core/debug_util.h"
#include "game/core/device/device_helper.h"
#include "game/net/api_manager.h"
#include "game/net/messages/account.h"
#include "game/save/storage_common.h"
#include "game/save/storage_manager.h"

namespace account {

// Looked up at each use, also within answers that come later, so no reference to the save is held
// while a request is on its way.
static StorageCommon& SavedAccount() { return GetStorage<StorageCommon>(); }

// What the save already has wins, and an empty answer changes nothing.
static void FillIfEmpty(auto& saved, const Text& told) {
    if (Text(saved).IsEmpty() && !told.IsEmpty()) saved = told;
}

static void UpdateStorageAfterBindFacebook(const SBindFacebook& answer) {
    FillIfEmpty(SavedAccount().FacebookId, answer.facebookId);
    FillIfEmpty(SavedAccount().FacebookName, answer.facebookName);
    FillIfEmpty(SavedAccount().FacebookEmail, answer.facebookEmail);
}

// The unbinding requests name only the device. Whose account it is doesn't stand in the request
// itself.
template <class Request>
static Request UnbindRequest() {
    Request request;
    request.deviceId = DeviceHelper::GetDeviceId();
    return request;
}

// The answer's type is needed only for the signature that Send expects. The save isn't touched
// here, so a refused unbinding leaves the account shown as bound.
template <class Answer>
static auto OnUnbindFailure(AccountManager::Done callback) {
    return [callback](ErrorCode code, const Text& text, const Maybe<Answer>&) {
        DebugUtil::Log("unbind failure errno {0} errmsg {1}", NameOf(code), text);
        callback(false);
    };
}

// Goes by the id in the save, not by whether the Facebook SDK is logged in. Before the storage is
// ready the id reads as empty, which counts as not bound.
bool AccountManager::HasBindFacebook() const { return !GetFacebookId().IsEmpty(); }

bool AccountManager::HasBindApple() const {
    return AppleLoginManager::IsCurrentPlatformSupported() && StorageManager::Instance().Inited() &&
           !Text(SavedAccount().AppleAccountId).IsEmpty();
}

bool AccountManager::HasBindEmail() const {
    return StorageManager::Instance().Inited() && !Text(SavedAccount().Email).IsEmpty();
}

Text AccountManager::GetFacebookId() const {
    return StorageManager::Instance().Inited() ? Text(SavedAccount().FacebookId) : Text();
}

// The other player's profile may have replaced the save, and with it what the login had just written there.
AccountManager::Done AccountManager::AfterSwitchOfPlayer(Done callback) {
    return [this, callback](bool isInStep) {
        // The login has done this once already; it is repeated on the save that is there now. A
        // login lost while the profile was fetched is left out.
        if (loginResult && HasLogin()) UpdateStorageAfterLogin(*loginResult);
        callback(isInStep);
    };
}

// --- the social network ----------------------------------------------------------------------------------------------

void AccountManager::BindFacebook(Done callback, Function<void()> cancelCallback) {
    // An account that is bound already counts as success, with no sign-in and no request.
    if (HasBindFacebook()) return callback(true);
    // With a login the account is tied to the present player. Without one the same token serves to
    // log in, and the server's answer tells which player that is.
    auto bind = [this, callback](Text facebookToken, int mode) {
        // An empty token is how GetFacebookToken reports a failed sign-in.
        if (facebookToken.IsEmpty()) return callback(false);
        if (HasLogin()) return BindFacebookWithServer(facebookToken, mode, callback);
        LoginWithFacebook(facebookToken, mode, callback);
    };
    GetFacebookToken(bind, cancelCallback);
}

// Turns the SDK's answer into a token and a mode. A cancelled sign-in goes to cancelCallback
// alone, if there is one. Without it, it falls through to the next check and arrives as an empty
// token, like a failure.
static SignInDone PassOnFacebookToken(Function<void(Text, int)> callback, Function<void()> cancelCallback) {
    return [callback, cancelCallback](const Text&, const UserInfo* user, const SDKError& error) {
        if (error.err == Constants::kErrorUserCanceled && cancelCallback) return cancelCallback();
        if (error.err != Constants::kErrorSuccess || !user) return callback({}, 0);
        callback(user->userToken, user->facebookMode);
    };
}

void AccountManager::GetFacebookToken(Function<void(Text, int)> callback, Function<void()> cancelCallback) {
    SignInDone passOn = PassOnFacebookToken(callback, cancelCallback);
    FacebookManager& facebook = FacebookManager::Instance();
    // A session that is still open takes the same path as a fresh answer, and the player isn't
    // asked to sign in.
    if (facebook.IsLoggedIn()) return passOn({}, facebook.GetUserInfo(), {});
    facebook.Login(passOn);
}

// No cancel callback is handed on, so here a player who backs out looks like a failure: the
// callback gets an empty token and mode 0.
void AccountManager::ReauthFacebookToken(Function<void(Text, int)> callback) {
    FacebookManager::Instance().ReauthFacebookToken(PassOnFacebookToken(callback, {}));
}

void AccountManager::BindFacebookWithServer(const Text& facebookToken, int facebookMode, Done callback) {
    auto bound = [callback](const SBindFacebook& answer) {
        UpdateStorageAfterBindFacebook(answer);
        // The id is in the save before the profile is asked for, and the outcome of that step, not
        // of the binding, is what the caller hears.
        StorageManager::Instance().GetOrCreateProfile(callback);
    };
    // Copies the token and the callback: the parameters are references, and may be gone by the
    // time the server answers.
    auto refused = [=, this](ErrorCode code, const Text& text, const Maybe<SBindFacebook>&) {
        if (code == ErrorCode::FacebookAlreadyBindedError) {
            // The account belongs to another player, so the device changes over to that one. Clear
            // has to come first: it drops the present player's tokens and sets the status to
            // LOGOUT, as a login is refused while another holds the lock.
            Clear();
            return LoginWithFacebook(facebookToken, facebookMode, AfterSwitchOfPlayer(callback));
        }
        DebugUtil::Log("bind facebook failure errno {0} errmsg {1}", NameOf(code), text);
        LastErrorMessage = text;
        callback(false);
    };
    CBindFacebook request;
    request.facebookToken = facebookToken;
    request.isFacebookLimitedMode = facebookMode == 1;
    APIManager::Instance().Send<CBindFacebook, SBindFacebook>(request, bound, refused);
}

// Name and address go with the id: a later binding fills only what is empty.
void AccountManager::LogoutWithFacebook(Done callback) {
    // Runs in three steps: the server unbinds, the SDK logs out, and only then is the save
    // emptied. A failure in either of the first two leaves the save as it was and gives false.
    auto loggedOut = [callback](const Text&, const UserInfo*, const SDKError& error) {
        if (error.err != Constants::kErrorSuccess) return callback(false);
        SavedAccount().FacebookId = "";
        SavedAccount().FacebookName = "";
        SavedAccount().FacebookEmail = "";
        callback(true);
    };
    APIManager::Instance().Send<CUnbindFacebook, SUnbindFacebook>(
        UnbindRequest<CUnbindFacebook>(),
        [loggedOut](const SUnbindFacebook&) { FacebookManager::Instance().LogOut(loggedOut); },
        OnUnbindFailure<SUnbindFacebook>(callback));
}

// --- the system's account --------------------------------------------------------------------------------------------

void AccountManager::BindApple(Done callback, Function<void()> cancelCallback) {
    // HasBindApple is also false while the storage isn't ready, and then the sign-in goes ahead.
    if (HasBindApple()) return callback(true);
    // Takes the same two ways as BindFacebook, but needs both the identity token and the code. If
    // either is missing, nothing is sent.
    auto bind = [this, callback](Text identityToken, Text code) {
        if (identityToken.IsEmpty() || code.IsEmpty()) return callback(false);
        if (HasLogin()) return BindAppleWithServer(identityToken, code, callback);
        LoginWithApple(identityToken, code, callback);
    };
    GetAppleToken(bind, cancelCallback);
}

// Follows the rules of PassOnFacebookToken: a cancel goes to its own callback if there is one, and
// otherwise, like an error, comes out as two empty texts.
void AccountManager::GetAppleToken(Function<void(Text, Text)> callback, Function<void()> cancelCallback) {
    SignInDone passOn = [callback, cancelCallback](const Text&, const UserInfo* user, const SDKError& error) {
        if (error.err == Constants::kErrorUserCanceled && cancelCallback) return cancelCallback();
        if (error.err != Constants::kErrorSuccess || !user) return callback({}, {});
        callback(user->appleIdentityToken, user->appleAuthorizationCode);
    };
    AppleLoginManager& apple = AppleLoginManager::Instance();
    if (apple.IsLoggedIn()) return passOn({}, apple.GetUserInfo(), {});
    apple.Login(passOn);
}

void AccountManager::BindAppleWithServer(const Text& appleToken, const Text& authorizationCode, Done callback) {
    auto bound = [callback](const SBindApple& answer) {
        // Only an empty id is filled, so one that the save already holds stays, even if the answer
        // names another.
        FillIfEmpty(SavedAccount().AppleAccountId, answer.appleAccountId);
        StorageManager::Instance().GetOrCreateProfile(callback);
    };
    auto refused = [=, this](ErrorCode code, const Text& text, const Maybe<SBindApple>&) {
        if (code == ErrorCode::AppleIdAlreadyBindedError) {
            // As with Facebook, an account of another player means a change of player: the old
            // login goes first, then the same token and code are used to log in.
            Clear();
            return LoginWithApple(appleToken, authorizationCode, AfterSwitchOfPlayer(callback));
        }
        DebugUtil::Log("bind apple failure errno {0} errmsg {1}", NameOf(code), text);
        LastErrorMessage = text;
        callback(false);
    };
    CBindApple request;
    request.appleIdentityToken = appleToken;
    request.appleAuthorizationCode = authorizationCode;
    APIManager::Instance().Send<CBindApple, SBindApple>(request, bound, refused);
}

void AccountManager::LogoutWithApple(Done callback) {
    // On a platform without this login there is nothing to undo, so the server isn't asked either.
    if (!AppleLoginManager::IsCurrentPlatformSupported()) return callback(false);
    auto loggedOut = [callback](const Text&, const UserInfo*, const SDKError& error) {
        if (error.err != Constants::kErrorSuccess) return callback(false);
        // Reached only when both the server and the system's login have let go. From here on
        // HasBindApple is false.
        SavedAccount().AppleAccountId = "";
        callback(true);
    };
    APIManager::Instance().Send<CUnbindApple, SUnbindApple>(
        UnbindRequest<CUnbindApple>(),
        [loggedOut](const SUnbindApple&) { AppleLoginManager::Instance().LogOut(loggedOut); },
        OnUnbindFailure<SUnbindApple>(callback));
}

// --- an e-mail address -----------------------------------------------------------------------------------------------

void AccountManager::EmailAccountC2SSendAddress(const Text& emailAddress, DoneWithError callback) {
    // Only has the code sent out. Nothing is bound or saved until EmailAccountBindEmailVerify
    // brings that code back.
    CSendEmailVerify request;
    request.email = emailAddress;
    APIManager::Instance().Send<CSendEmailVerify, SSendEmailVerify>(
        request, [callback](const SSendEmailVerify&) { callback(true, 0); },
        [callback](ErrorCode code, const Text& text, const Maybe<SSendEmailVerify>&) {
            DebugUtil::LogError(" [EmailAccount] send address failure, errorCode: {0}, errorMsg: {1}", NameOf(code),
                                text);
            // The caller gets the bare number of the error; a success comes with 0.
            callback(false, static_cast<int>(code));
        });
}

void AccountManager::EmailAccountBindEmailVerify(const Text& emailAddress, const Text& verifyCode,
                                                 DoneWithError callback) {
    auto bound = [callback](const SBindEmailVerify& answer) {
        // The address is taken from the answer, not from what the player typed.
        FillIfEmpty(SavedAccount().Email, answer.email);
        StorageManager::Instance().GetOrCreateProfile([callback](bool isInStep) {
            DebugUtil::Log(" [EmailAccount] 6 GetOrCreateProfile result: {0}", isInStep);
            // False together with 0 means that the server accepted the code, but the profile
            // didn't get in step. A refusal by the server comes with its own number instead.
            callback(isInStep, 0);
        });
    };
    CBindEmailVerify request;
    request.email = emailAddress;
    request.verify = verifyCode;
    APIManager::Instance().Send<CBindEmailVerify, SBindEmailVerify>(
        request, bound, [callback](ErrorCode code, const Text&, const Maybe<SBindEmailVerify>&) {
            callback(false, static_cast<int>(code));
        });
}

// There is no SDK session to close here, so the save is emptied as soon as the server agrees.
void AccountManager::LogoutWithEmailAccount(Done callback) {
    auto unbound = [callback](const SUnbindEmailVerify&) {
        SavedAccount().Email = "";
        callback(true);
    };
    APIManager::Instance().Send<CUnbindEmailVerify, SUnbindEmailVerify>(UnbindRequest<CUnbindEmailVerify>(), unbound,
                                                                        OnUnbindFailure<SUnbindEmailVerify>(callback));
}

}  // namespace account
