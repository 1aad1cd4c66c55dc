/*
 * Signs the player in and out at the social network through the SDK's plugin, and sends requests
 * and shares. Login, LogOut and ReauthFacebookToken share one pending request: the plugin is
 * called only if Begin agrees, and OnAnswer passes the outcome of all three to Finish. The sharing
 * functions bypass that request and go straight to the social network or the native bridge.
 */
#include "game/account/facebook_manager.h"

#include "game/analytics/plugins/sdk.h"
#include "game/core/device/velmora_native_bridge.h"
#include "game/core/settings/configuration_controller.h"

namespace account {

static IUserLogin* FacebookPlugin() { return SDK::GetInstance().loginService; }

static List<int> WantedPermissions() {
    const ConfigurationController& build = ConfigurationController::Instance();
    List<int> wanted;
    // Each flag of the build adds the constant of the same name: with only the login token and the
    // friend list set, the list holds those two, in that order.
    if (build.kUserPermissionLoginToken) wanted.push_back(Constants::kUserPermissionLoginToken);
    if (build.kUserPermissionBasicInfo) wanted.push_back(Constants::kUserPermissionBasicInfo);
    if (build.kUserPermissionPublish) wanted.push_back(Constants::kUserPermissionPublish);
    if (build.kUserPermissionFriendList) wanted.push_back(Constants::kUserPermissionFriendList);
    return wanted;
}

// The task is taken by value, so the coroutine's frame owns it until the answer is there. The
// error is logged only when the body is empty.
static Task<> LogSocialAnswer(Task<SocialAnswer> asked) {
    SocialAnswer answer = co_await asked;
    DebugUtil::Log("{0}", answer.body.IsEmpty() ? answer.error : answer.body);
}

void FacebookManager::InitImmediately() {
    UserLoginDispatcher* answers = SDK::GetInstance().loginDispatcher.get();
    if (!answers) return;
    for (UserLoginCallbacks* over : {&answers->onLoginOver, &answers->onLogoutOver, &answers->onReauthAccessTokenOver})
        over->Add(this, &FacebookManager::OnAnswer);
}

bool FacebookManager::IsLoggedIn() const { return FacebookPlugin() && FacebookPlugin()->CheckLoggedIn(); }

const UserInfo* FacebookManager::GetUserInfo() {
    // Login calls back into here only when somebody is signed in, so the two can't recurse without
    // end.
    if (!IsLoggedIn()) Login({});
    return FacebookPlugin() ? FacebookPlugin()->GetUserInfo() : nullptr;
}

const UserInfo* FacebookManager::Login(SignInDone callback) {
    if (IsLoggedIn()) return GetUserInfo();
    if (request.Begin(FacebookPlugin(), callback)) FacebookPlugin()->Login(WantedPermissions());
    return nullptr;
}

void FacebookManager::ReauthFacebookToken(SignInDone callback) {
    // Unlike Login, this turns to the plugin even when somebody is signed in already.
    if (request.Begin(FacebookPlugin(), callback)) FacebookPlugin()->ReauthToken(WantedPermissions());
}

void FacebookManager::LogOut(SignInDone callback) {
    if (request.Begin(FacebookPlugin(), callback)) FacebookPlugin()->Logout();
}

void FacebookManager::OnAnswer(const Text& pluginId, const UserInfo* user, const SDKError& error) {
    DebugUtil::Log(error.err == Constants::kErrorSuccess ? "{0}: done" : "{0}: failed, {1}", pluginId, error.errmsg);
    request.Finish(pluginId, user, error);
}

// The id becomes part of a path, so nothing but digits may be in it.
bool FacebookManager::SendRequest(const List<Text>& facebookIds) {
    if (facebookIds.empty()) return false;
    TextView id = facebookIds[0];
    // The check for an empty id is needed: find_first_not_of finds nothing in an empty text
    // either, and the path would become "/apprequests". "12a" is refused for the letter at index
    // 2.
    if (id.empty() || id.find_first_not_of("0123456789") != TextView::npos) return false;
    LogSocialAnswer(Outside<SocialNetwork>().Ask({.path = Format("{0}/apprequests", id),
                                                  .isPost = true,
                                                  .form = {{"action_type", "SEND"}, {"message", "Come play"}}}));
    return false;
}

bool FacebookManager::AppRequest(const Text& message) {
    LogSocialAnswer(Outside<SocialNetwork>().SendAppRequest(message, {}));
    // True says only that the request was handed over; how it ended is seen in the log alone.
    return true;
}

bool FacebookManager::MessangerShare(const Text& linkUrl, const Text& imageUrl, const Text& pageId, const Text& title,
                                     const Text& subTitle, const Text& buttonText) {
    return VelmoraNativeBridge::FBMessagerShare(linkUrl, imageUrl, pageId, title, subTitle, buttonText);
}

bool FacebookManager::FeedShare(const Text& link) {
    Outside<SocialNetwork>().ShareLink(link);
    return true;
}

}  // namespace account
