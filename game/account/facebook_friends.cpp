// FacebookManager: asks the social network for the player's friends.
#include "engine/base/json.h"
#include "engine/base/record.h"
#include "engine/base/strings.h"
#include "game/account/account_manager.h"
#include "game/account/account_reports.h"
#include "game/account/facebook_manager.h"
#include "game/core/debug_util.h"
#include "game/core/device/velmora_native_bridge.h"
#include "game/core/events/sdk_events.h"

namespace account {

// These four types follow the nesting of the answer: a "data" list of friends, each with a
// "picture" that holds its own "data". Fields are found by name, so a renamed one would stay at
// its default.
struct FacebookFriendImageModel {
    int Height{}, Width{};
    bool Is_sihouette{};
    Text Url;
};
struct FacebookDataModel {
    FacebookFriendImageModel Data;
};
struct FacebookFriendModel {
    Text Id, Name;
    FacebookDataModel Picture;
};
struct FacebookRawDataModel {
    List<FacebookFriendModel> Data;
};
RECORD(FacebookFriendImageModel)
RECORD(FacebookDataModel)
RECORD(FacebookFriendModel)
RECORD(FacebookRawDataModel)

constexpr int ExpiredSessionCode = 190, ChangedPasswordSubcode = 460;

static List<FacebookFriendInfoModel> FriendsIn(TextView json) {
    FacebookRawDataModel raw;
    List<FacebookFriendInfoModel> friends;
    // An unreadable answer gives an empty list, the same as a player without friends. anyCase lets
    // the lower-case "data" fill the field Data.
    if (!ReadJson(json, raw, {.anyCase = true})) return friends;
    for (const FacebookFriendModel& one : raw.Data) {
        const FacebookFriendImageModel& image = one.Picture.Data;
        Text address = image.Url.View().starts_with("https://") ? image.Url : Text();
        friends.push_back({one.Id, one.Name, address, image.Height, image.Width, image.Is_sihouette});
    }
    DebugUtil::Log("Friends Count = {0}", friends.size());
    return friends;
}

template <class Event>
static void AnnounceReauth(ReauthStep step) {
    EventManager::Instance().Trigger<Event>().Trigger();
    ReportReauth(step);
}

void FacebookManager::GetFBFriendInGame(Friends action) {
    DebugUtil::Log("GetFBFriendInGame");
    if (!AccountManager::Instance().HasBindFacebook()) return action({});
    FetchFriends("me/friends?fields=id,name,picture", action);
}

void FacebookManager::GetFBFriendInvitable(Friends action) {
    if (AccountManager::Instance().HasBindFacebook())
        FetchFriends("/me/invitable_friends?fields=id,name,picture", action);
}

void FacebookManager::RequestFBData(Function<void(int)> action) {
    // The token comes first: data access is looked at only while the token is active.
    if (!VelmoraNativeBridge::isFaceBookAccessTokenActive()) {
        DebugUtil::Log(" AccessToken is inactive, need ReauthFacebookAccessToken");
        return AnnounceReauth<ReauthFacebookAccessTokenComfirmEvent>(ReauthStep::TokenInactive);
    }
    // Access that has not expired is answered at once; otherwise the native bridge gets the
    // action, after the event has told of the need.
    if (!VelmoraNativeBridge::isFacebookDataAccessExpired()) return action(DataAccessGranted);
    DebugUtil::Log(" DataAccess is Expired, need ReauthorizeFacebookDataAccess");
    AnnounceReauth<ReauthFacebookDataAccessPopEvent>(ReauthStep::Asked);
    VelmoraNativeBridge::ReauthorizeFacebookDataAccess(action);
}

void FacebookManager::FetchFriends(Text path, Friends action) {
    RequestFBData([this, path, action](int access) {
        // Renewed access is announced and then treated like granted access; any other code counts
        // as a failure and gives an empty list.
        if (access == DataAccessRenewed) AnnounceReauth<ReauthFacebookDataAccessSuccessEvent>(ReauthStep::Renewed);
        if (access == DataAccessRenewed || access == DataAccessGranted) {
            AskForFriends(path, action);
            return;
        }
        AnnounceReauth<ReauthFacebookDataAccessFailureEvent>(ReauthStep::Failed);
        action({});
    });
}

// Both parameters are taken by value because the coroutine needs its own copies after the
// co_await; references could by then point to objects that are gone.
Task<> FacebookManager::AskForFriends(Text path, Friends action) {
    SocialAnswer answer = co_await Outside<SocialNetwork>().Ask({.path = path});
    if (answer.outcome == SocialAnswer::Done) co_return action(FriendsIn(answer.body));
    DebugUtil::Log("Error fetching friends : {0}", answer.error);
    // The error is examined before the caller is answered. The caller then gets an empty list, so
    // it can't tell a failure from having no friends.
    CheckGraphAPIError(answer);
    action({});
}

void FacebookManager::CheckGraphAPIError(const SocialAnswer& result) const {
    // Sent before the body is parsed, so that answers which aren't JSON are reported too.
    ReportGraphError(result.error, result.body);
    Text problem;
    Json body = Json::Parse(result.body, &problem);
    if (body.IsNone()) return DebugUtil::Log("FB.API error json format = {0}", problem);

    const Json& error = body["error"];
    // Compared in lower case, so "OAuthException" matches; an error of another type ends here.
    if (ToLower(error["type"].AsText("")) != "oauthexception") return;
    bool isPasswordChanged =
        error["code"].AsInt() == ExpiredSessionCode && error["error_subcode"].AsInt() == ChangedPasswordSubcode;
    // With ReauthFacebookAccessTokenCareCode set, only a changed password asks for a new token:
    // code 190 with subcode 460 does, 190 with 463 doesn't. Without it, every OAuth error does.
    if (isPasswordChanged || !ReauthFacebookAccessTokenCareCode)
        EventManager::Instance().Trigger<ReauthFacebookAccessTokenComfirmEvent>().Trigger();
}

}  // namespace account
