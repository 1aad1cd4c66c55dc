/*
 * Signs the player in through the outside social network and tells the hub's dispatcher how every
 * request ended. A request method turns permission numbers into names, starts a network task and
 * returns; AnswerTo waits for that task and hands its answer to the matching callback. The login
 * callbacks judge success by the token that the network now holds, and copy it into userInfo, the
 * shared record of the player. isLimitedLoginMode decides which kind of token is asked for and
 * looked up, so it must not change between a request and its answer. isInitialized gates the
 * statistics at the end.
 */
#include "game/analytics/plugins/facebook_sdk_plugin.h"

#include "engine/base/ciphers.h"
#include "engine/base/json.h"
#include "engine/base/preferences.h"
#include "engine/base/strings.h"
#include "engine/base/wall_clock.h"
#include "engine/scene/engine.h"
#include "game/analytics/plugins/sdk.h"

namespace analytics {

// Holds the nonce of the last limited login that succeeded. Under another key, a limited token
// from an earlier run would fail the comparison in IsLimitedTokenExists until the next limited
// login.
constexpr const char* LimitedLoginNonceKey = "FacebookLimitedLoginNonce";

static SocialNetwork& Network() { return Outside<SocialNetwork>(); }
// The hub must have its loginDispatcher before the first answer comes, since the pointer is
// followed here without a test.
static const UserLoginDispatcher& SocialDispatcher() { return *SDK::GetInstance().loginDispatcher; }
static SDKError NoError() { return {Constants::kErrorSuccess, 0, ""}; }
static SDKError ChannelError(const SocialAnswer& result) { return {Constants::kErrorChannelError, -1, result.error}; }

// Numbers without a name here are dropped: {1, 2, 4} gives public_profile, email and user_friends.
static List<Text> DecodePermission(const List<int>& numbers) {
    List<Text> names;
    // This one assigns the whole list while the next two append, so it has to come first.
    if (numbers.Contains(Constants::kUserPermissionBasicInfo)) names = {"public_profile", "email"};
    if (numbers.Contains(Constants::kUserPermissionPublish)) names.push_back("publish_actions");
    if (numbers.Contains(Constants::kUserPermissionFriendList)) names.push_back("user_friends");
    return names;
}

static List<int> EncodePermission(const List<Text>& names) {
    List<int> numbers = {Constants::kUserPermissionPublish};
    if (names.Contains("public_profile")) numbers.push_back(Constants::kUserPermissionBasicInfo);
    if (names.Contains("publish")) numbers.push_back(Constants::kUserPermissionPublish);
    if (names.Contains("user_friends")) numbers.push_back(Constants::kUserPermissionFriendList);
    return numbers;
}

// --- starting --------------------------------------------------------------------------------------------------------

void FacebookSDKPlugin::Initialize() {
    pluginDefine = {"", Constants::FaceBook, "1.0"};
    // A repeated call after a successful start just activates the app again, without a second
    // listener or a second start.
    if (isInitialized) {
        Network().ActivateApp();
    } else {
        // Listening begins before the start, so that a change of visibility during the start is
        // heard too.
        Network().gameShown.Add(this, [this](bool isShown) { OnHideGame(isShown); });
        InitCallback(Network().Start());
    }
    DebugUtil::Log("FacebookSDKPlugin.Initialize ----> the fb appId is {0}", GetAppId());
}

// The hub drops a plugin whose start has raised an error.
Task<> FacebookSDKPlugin::InitCallback(Task<bool> start) {
    // The plugin may be destroyed while the start is awaited. The reference is then empty, and the
    // coroutine ends before it touches a member.
    Ref<FacebookSDKPlugin> self = this;
    bool hasStarted = co_await start;
    if (!self) co_return;
    // A failed start leaves this false: purchases and app events stay dropped, and a later
    // Initialize tries the start again.
    isInitialized = hasStarted;
    if (hasStarted)
        Network().ActivateApp();
    else
        SDK::FormatWarning("FacebookSDKPlugin ----> Failed to Initialize Facebook SDK");
}

// Clears the name that answers are sent under; userInfo and isInitialized keep their values.
void FacebookSDKPlugin::DisposePlugin(const Text&) { pluginDefine = {}; }

Text FacebookSDKPlugin::GetAppId() const { return Network().AppId(); }

// --- tokens ----------------------------------------------------------------------------------------------------------

std::optional<SocialToken> FacebookSDKPlugin::GetAccessToken() const { return Network().Token(); }

// Either kind of token will do, whatever the mode, and its expiry is not looked at. A token alone
// is not enough: userInfo has to have been filled by an answer in this run.
bool FacebookSDKPlugin::CheckLoggedIn() const {
    bool isLoggedIn = GetAccessToken() || Network().TokenOfLimitedLogin();
    DebugUtil::Log("FB IsloggedIn is {0}", isLoggedIn);
    DebugUtil::Log("FB m_UserInfo is {0}", userInfo ? userInfo->userId : "");
    return isLoggedIn && userInfo;
}

bool FacebookSDKPlugin::IsTokenExists() const {
    if (isLimitedLoginMode) return IsLimitedTokenExists();
    std::optional<SocialToken> token = GetAccessToken();
    // Milliseconds on both sides. A token that expires at this very millisecond no longer counts.
    return token && token->expiresUtcMs > Engine::Current().wallClock.UtcMs();
}

// Of a JSON web token, in seconds since 1970.
static std::optional<int64_t> ExpiryOf(const Text& token) {
    // A JSON web token is header.claims.signature, so three parts are expected and the middle one
    // holds the expiry.
    List<Text> parts = Split(token, ".");
    if (parts.size() != 3) {
        DebugUtil::Log("facebook Token is not valid JWT");
        return {};
    }
    // Set beforehand for the case that the base64 fails and the parser, which would write its own
    // message, is not run.
    Text error = "Illegal base64url string!";
    std::optional<Bytes> text = FromBase64(parts[1]);
    Json claims = text ? Json::Parse(*text, &error) : Json();
    if (claims.IsNone()) DebugUtil::Log("facebook token error format = {0}", error);
    // Claims that parse but lack "exp" also give nothing, without a line in the log.
    return claims["exp"].IsNone() ? std::nullopt : std::optional(claims["exp"].AsInt());
}

bool FacebookSDKPlugin::IsLimitedTokenExists() const {
    std::optional<LimitedToken> token = Network().TokenOfLimitedLogin();
    if (!token) return false;
    // An empty nonce is refused before the comparison, because it would equal an empty stored
    // text. The stored nonce ties the token to the login that this game asked for.
    if (token->nonce.IsEmpty() || token->nonce != Engine::Current().preferences.GetText(LimitedLoginNonceKey)) {
        DebugUtil::Log("facebook token nonce check error!nonce={0}", token->nonce);
        return false;
    }
    std::optional<int64_t> expiry = ExpiryOf(token->text);
    if (!expiry) return false;
    // "exp" is in seconds, so the clock is cut down to whole seconds. At 1000.9 s now is 1000: an
    // expiry of 1000 has passed, one of 1001 is still good.
    int64_t now = Engine::Current().wallClock.UtcMs() / SecondMs;
    DebugUtil::Log("facebook limited token, Expiration: {0}, UtcNow: {1}, isE={2}", *expiry, now, *expiry > now);
    return *expiry > now;
}

bool FacebookSDKPlugin::HasTokenFor(const List<Text>& permissions) const {
    if (!IsTokenExists()) return false;
    DebugUtil::Log("FacebookSDKPlugin.Login {0}----> there is a existing token", isLimitedLoginMode ? "LIMITED " : "");
    // Limited tokens carry no list of permissions to compare with, so a valid one is enough.
    if (isLimitedLoginMode) return true;
    // Reading through the optional relies on IsTokenExists above having found a full token.
    List<Text> granted = GetAccessToken()->permissions;
    bool hasAll = true;
    // Goes on after the first missing name so that all of them reach the log. An empty request is
    // satisfied by a valid token.
    for (const Text& name : permissions) {
        if (granted.Contains(name)) continue;
        DebugUtil::Log("FacebookSDKPlugin.Login ----> permission {0} requested is not exists", name);
        hasAll = false;
    }
    if (!hasAll) DebugUtil::Log("FacebookSDKPlugin.Login ----> because permission not satisfy, we still will login.");
    return hasAll;
}

// Leaves userName and email alone, which lets PermissionCallback renew the token of a known user
// without losing them.
static void TakeAccessToken(UserInfo& user, const SocialToken& token) {
    user.userToken = token.text;
    user.userId = token.userId;
    user.status = Constants::kLoginStatusUserLogin;
    user.userPermissions = EncodePermission(token.permissions);
    for (const Text& name : token.permissions) DebugUtil::Log("{0}", name);
}

// False, and the user stays, without a valid token.
bool FacebookSDKPlugin::TakeUserFromToken() {
    if (!IsTokenExists()) return false;
    // Starts from a fresh record, so name and e-mail from before are gone until RefreshUserInfo is
    // answered.
    userInfo = UserInfo{.userName = "", .status = Constants::kLoginStatusUserLogin};
    if (isLimitedLoginMode) {
        // IsTokenExists has checked this same kind of token, hence the optional is followed
        // without another test.
        LimitedToken token = *Network().TokenOfLimitedLogin();
        userInfo->userToken = token.text;
        userInfo->userId = token.userId;
        userInfo->facebookMode = 1;
    } else {
        TakeAccessToken(*userInfo, *GetAccessToken());
    }
    return true;
}

// --- requests --------------------------------------------------------------------------------------------------------

static Task<SocialAnswer> AskForFullLogin(const List<Text>& permissions) {
    bool isToPublish = permissions.Contains("publish_actions");
    // One publishing permission sends the whole list, reading permissions included, through the
    // publishing login.
    return isToPublish ? Network().LogInToPublish(permissions) : Network().LogIn(permissions);
}

// The nonce is kept as long as the network keeps the token that it is in.
static Task<SocialAnswer> AskForLimitedLogin(List<Text> permissions) {
    // A new nonce for each request. The list above is taken by value because this coroutine goes
    // on after the caller's own list is gone; a reference would dangle.
    Text nonce = MakeLoginNonce();
    SocialAnswer answer = co_await Network().LogInLimited(permissions, nonce);
    // Stored before the answer is passed on, since AuthCallback compares the token with it. A
    // cancelled or failed login leaves the old nonce, which still fits the old token.
    if (answer.outcome == SocialAnswer::Done) Engine::Current().preferences.SetText(LimitedLoginNonceKey, nonce);
    co_return answer;
}

Task<SocialAnswer> FacebookSDKPlugin::AskForLogin(const List<Text>& permissions) {
    return isLimitedLoginMode ? AskForLimitedLogin(permissions) : AskForFullLogin(permissions);
}

// The callers don't wait for this task, so their methods return while the network is still busy
// and the outcome arrives through the callback.
Task<> FacebookSDKPlugin::AnswerTo(Answered callback, Task<SocialAnswer> request) {
    SocialAnswer answer = co_await request;
    (this->*callback)(answer);
}

void FacebookSDKPlugin::Login(const List<int>& allPermission) {
    DebugUtil::Log("FacebookSDKPlugin.Login");
    List<Text> permissions = DecodePermission(allPermission);
    // The blank answer does no harm: AuthCallback looks at the token first, and that has just been
    // found good.
    if (HasTokenFor(permissions)) return AuthCallback({});
    AnswerTo(&FacebookSDKPlugin::AuthCallback, AskForLogin(permissions));
}

void FacebookSDKPlugin::ReauthToken(const List<int>& allPermission) {
    DebugUtil::Log("facebooksdk ReauthToken 1");
    // Skips the HasTokenFor test of Login, so the network is asked even while the present token is
    // valid.
    AnswerTo(&FacebookSDKPlugin::ReAuthCallback, AskForLogin(DecodePermission(allPermission)));
}

void FacebookSDKPlugin::ChangePermission(const List<int>& allPermission) {
    DebugUtil::Log("FacebookSDKPlugin.ChangePermission");
    // Asks for a full login even in limited mode, because PermissionCallback reads the full token.
    AnswerTo(&FacebookSDKPlugin::PermissionCallback, AskForFullLogin(DecodePermission(allPermission)));
}

void FacebookSDKPlugin::RefreshUserInfo() {
    DebugUtil::Log("FacebookSDKPlugin.Refreshing UserInfo");
    AnswerTo(&FacebookSDKPlugin::UserInfoCallback, Network().Ask({.path = "/me?fields=name,id,email,picture"}));
}

void FacebookSDKPlugin::Logout() {
    Network().LogOut();
    // The user is cleared before the event goes out, so a listener that calls CheckLoggedIn
    // already gets false.
    userInfo.reset();
    SocialDispatcher().ProcessLogoutOver(pluginDefine.pluginName, {}, NoError());
}

// --- answers ---------------------------------------------------------------------------------------------------------

SDKError FacebookSDKPlugin::Refusal(TextView callback, const SocialAnswer& result, TextView whenCancelled) const {
    Text name = Format("FacebookSDKPlugin.{0}{1}", isLimitedLoginMode ? "Limited" : "", callback);
    // Whatever is not a cancellation becomes a channel error, including a finished login that left
    // no valid token.
    if (result.outcome == SocialAnswer::Cancelled) {
        DebugUtil::Log("{0} ----> login canceled", name);
        return {Constants::kErrorUserCanceled, 0, whenCancelled};
    }
    DebugUtil::Log("{0} ----> login error {1}", name, result.error);
    return ChannelError(result);
}

// A valid token is a login, even when the player has just refused to grant more.
void FacebookSDKPlugin::AuthCallback(const SocialAnswer& result) {
    SDKError error = TakeUserFromToken() ? NoError() : Refusal("AuthCallback", result, "user canceled");
    // After a refusal userInfo is still the earlier user, or empty, so listeners must go by the
    // error.
    SocialDispatcher().ProcessLoginOver(pluginDefine.pluginName, userInfo, error);
}

void FacebookSDKPlugin::ReAuthCallback(const SocialAnswer& result) {
    // Cancellation is tested first, unlike in AuthCallback: the old token is often still valid,
    // and would make a cancelled renewal look like a success.
    bool isRenewed = result.outcome != SocialAnswer::Cancelled && TakeUserFromToken();
    SDKError error = isRenewed ? NoError() : Refusal("ReAuthCallback", result, "ReAuthCallback user canceled");
    SocialDispatcher().ProcessReauthAccessTokenOver(pluginDefine.pluginName, userInfo, error);
}

void FacebookSDKPlugin::PermissionCallback(const SocialAnswer& result) {
    SDKError error = NoError();
    std::optional<SocialToken> token = GetAccessToken();
    // Comes before the token is considered, so a cancelled change leaves userInfo as it was.
    if (result.outcome == SocialAnswer::Cancelled) {
        DebugUtil::Log("FacebookSDKPlugin.PermissionCallback ----> permission canceled");
        error = {Constants::kErrorUserCanceled, 0, "user canceled"};
    } else if (result.outcome == SocialAnswer::Failed || !token) {
        DebugUtil::Log("FacebookSDKPlugin.PermissionCallback ----> permisssion error {0}", result.error);
        error = ChannelError(result);
    } else {
        // Updates the known user in place, or creates one if this is the first answer to bring a
        // token.
        TakeAccessToken(userInfo ? *userInfo : userInfo.emplace(), *token);
    }
    SocialDispatcher().ProcessChangePermissionOver(pluginDefine.pluginName, userInfo, error);
}

// A missing member and one of another kind, such as a number, both read as empty.
static Text TextInProfile(const Json& value) {
    if (value.IsNone()) return "";
    return value.GetKind() == Json::Kind::Text ? value.AsText() : Text();
}

void FacebookSDKPlugin::UserInfoCallback(const SocialAnswer& result) {
    SDKError error = NoError();
    if (result.outcome == SocialAnswer::Cancelled) {
        error = {Constants::kErrorUserCanceled, 0, "canceled"};
    } else if (result.outcome == SocialAnswer::Failed) {
        // The outcome is settled before the body is read, since a failed request has no profile to
        // parse.
        error = ChannelError(result);
    } else if (!userInfo) {
        // Reached when no login came first, or when Logout cleared the user while the request was
        // under way.
        error = {Constants::kErrorNotLogin, 0, "should login first"};
    } else {
        Json profile = Json::Parse(result.body);
        // Both members are overwritten, so a profile without an e-mail clears the one from before.
        userInfo->userName = TextInProfile(profile["name"]);
        userInfo->email = TextInProfile(profile["email"]);
        DebugUtil::Log("FacebookSDKPlugin.Refreshing UserInfo {0}  {1}", userInfo->userName, userInfo->email);
    }
    SocialDispatcher().ProcessRefreshUserInfoOver(pluginDefine.pluginName, userInfo, error);
}

// --- the network's statistics ----------------------------------------------------------------------------------------

void FacebookSDKPlugin::LogAdEvent(AD_Type adType, AD_Event_Type eventType) {
    // These two guards leave two ad types and two events, so below, what is not an impression is a
    // click and what is not an interstitial is rewarded.
    if (adType != AD_Type::Interstitial && adType != AD_Type::RewardVideo)
        return DebugUtil::LogWarning("Ad Type Not Supported");
    if (eventType != AD_Event_Type::Impression && eventType != AD_Event_Type::Click)
        return DebugUtil::LogWarning("Ad Event Type Not Supported");
    LogAppEvent({.name = eventType == AD_Event_Type::Impression ? "AdImpression" : "AdClick",
                 .valueToSum = 1,
                 .parameters = {{"ad_type", adType == AD_Type::Interstitial ? "Interstitial" : "Rewarded"}}});
}

void FacebookSDKPlugin::LogPurchaseEvent(double price, const Text& currency, const Text& productID) {
    LogPurchase(price, currency, {{"product_id", productID}});
}

void FacebookSDKPlugin::LogPurchase(double price, const Text& currency, const List<AnalyticsParameter>& parameters) {
    // Events from before the start are dropped and not queued.
    if (isInitialized) Network().LogPurchase(price, currency, parameters);
}

void FacebookSDKPlugin::LogAppEvent(const SocialAppEvent& event) {
    if (isInitialized) Network().LogAppEvent(event);
}

}  // namespace analytics
