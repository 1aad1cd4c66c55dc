// The player's friends who play, and the lives that they give each other. A refresh replaces all that it knows; only
// the day's count of claimed lives is saved. Friends go by their ids in the social network.
#pragma once

#include "game/account/facebook_manager.h"
#include "game/net/messages/gift.h"

namespace services {

class FBModel : public Manager<FBModel> {
    COMPONENT(FBModel)
public:
    struct FacebookFriend {
        FacebookFriendInfoModel Info;
        int Order = 0;
    };
    struct FacebookGift {
        net::Gift Gift;
        int Order = 0;
    };
    static constexpr float RequestCooldown = 10;  // seconds

    // -- Friends and gifts (fb_model.cpp) --

    float CooldownTick = 0;

    // The maps are in the order of their entries.
    const Map<Text, FacebookFriend>& FBFriends() const { return fbFriends; }
    const List<Text>& FBFriendsSended() const { return fbFriendSendedList; }  // today
    const Map<Text, FacebookGift>& FBGifts() const { return fbGifts; }        // that wait, and asks, by their ids
    bool IsCanAskingFor(const Text& facebookId) const { return fbFriendsAskingFor.Contains(facebookId); }
    // Raises "REFRESH_MAILBOX_VISIBLE".
    bool CheckIsHaveFriendGifts() const;
    bool ShouldShowFBBindingIcon() const;

    bool IsRequestCooldownGood() const { return CooldownTick <= 0; }
    void EnterCooldown() { CooldownTick = RequestCooldown; }
    // Both end in "REFRESH_FACEBOOK_FRIENDS". Within the cooldown the first does nothing.
    void RequestFacebookFriendsList();
    void RequestGifts();
    // In place of those that it knows; then it asks for the gifts.
    void TakeFriends(const List<FacebookFriendInfoModel>& friends);

    void SendGifts(const List<Text>& targetFacebookIds, Function<void()> failed = {});
    void SendAllGifts();
    void AskGifts(const List<Text>& targetFacebookIds);
    void AskAllGifts() { AskGifts(List<Text>(fbFriendsAskingFor)); }
    // A life each. What would pass the day's limit is refused as a whole, with a notice.
    void ClaimGifts(const List<Text>& giftIds);
    void ClaimAllGifts() { ClaimGifts(fbGifts.Keys()); }
    void ReplyGifts(const List<Text>& giftIds);

    void Frame() override;

    // -- When to ask for a like, or for a login (fb_model_prompts.cpp) --

    bool IsPassedLevel() const;
    bool CanShowFBLikeButton() const;
    // Both answer whether a window has opened.
    bool TryAutoOpenFBLike();
    bool TryAutoOpenFBLikeReward();
    // At most once a day, after a won level.
    bool ShouldPopUpFBLikeUs() const;
    void RecordLikeUsPopToday();
    // Opens the game's page.
    void LikeUs();
    void Later();
    void Reset();

    bool IsShouldPopFBLoginFirst() const;
    void PopFBLoginFirst();

private:
    void Merge(const List<Gift>& gifts);
    void OnClaimed(const List<Text>& giftIds);
    void AddToSendedList(const Text& facebookId);

    Map<Text, FacebookFriend> fbFriends;
    List<Text> fbFriendSendedList, fbFriendsAskingFor;
    Map<Text, FacebookGift> fbGifts;
};

}  // namespace services
