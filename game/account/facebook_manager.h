// The game's one way to the social network: logging in to it, the player's friends, invitations and shared links.
// AccountManager turns a login into a binding.
#pragma once

#include "engine/outside/sign_in.h"
#include "game/account/sign_in_wrapper.h"

namespace account {

struct FacebookFriendInfoModel {
    Text Id, Name;
    Text AvatarUrl;  // none unless it is an https address
    int AvatarHeight = 0, AvatarWidth = 0;
    bool Is_sihouette = false;
};

class FacebookManager : public Manager<FacebookManager> {
    COMPONENT(FacebookManager)
public:
    using Friends = Function<void(const List<FacebookFriendInfoModel>&)>;
    static constexpr int DataAccessGranted = 100, DataAccessRenewed = 1;

    // Off: every refusal of the token counts as an inactive one, not only that after a changed password.
    bool ReauthFacebookAccessTokenCareCode = true;

    bool IsLoggedIn() const;
    // While nobody is logged in it begins a login, and answers what there is at once.
    const UserInfo* GetUserInfo();
    // One who is logged in already is answered here, and the callback is not called.
    const UserInfo* Login(SignInDone callback);
    void ReauthFacebookToken(SignInDone callback);
    void LogOut(SignInDone callback);

    // Friends (facebook_friends.cpp). A failure gives an empty list. With an inactive token nothing is answered, and a
    // ReauthFacebookAccessTokenComfirmEvent is raised.

    // Without a bound account there are none, at once.
    void GetFBFriendInGame(Friends action);
    // Without a bound account nothing is answered.
    void GetFBFriendInvitable(Friends action);
    // Renews the access to the player's data if it has expired. Answers one of the two numbers above, or 0.
    void RequestFBData(Function<void(int)> action);
    void CheckGraphAPIError(const SocialAnswer& result) const;

    // To the first of these only. Always false.
    bool SendRequest(const List<Text>& facebookIds);
    // The player chooses whom to ask.
    bool AppRequest(const Text& message);
    bool MessangerShare(const Text& linkUrl, const Text& imageUrl, const Text& pageId, const Text& title,
                        const Text& subTitle, const Text& buttonText);
    // The network takes title, description and picture from the page itself.
    bool FeedShare(const Text& link);

private:
    void InitImmediately() override;
    void OnAnswer(const Text& pluginId, const UserInfo* user, const SDKError& error);
    void FetchFriends(Text path, Friends action);
    Task<> AskForFriends(Text path, Friends action);

    PendingSignIn request;
};

}  // namespace account
