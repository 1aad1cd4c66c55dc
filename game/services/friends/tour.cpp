/*
 * Brings the social windows into known states for a tour, one stop for each state. The friends'
 * stops share a helper that goes home, fills in an account with friends if one is wanted, and
 * opens the window through its button. The account's data goes into the save and the shared
 * singletons, and a local function takes the place of the server's answers.
 */
#include "game/ui/tour.h"

#include "game/net/api_manager.h"
#include "game/save/storage_common.h"
#include "game/save/storage_manager.h"
#include "game/services/friends/fb_model.h"
#include "game/services/friends/invite_background_controller.h"
#include "game/services/friends/social_prompts.h"
#include "game/ui/ui_manager.h"

namespace services {

// The tour has no server, so this one tells of two gifts.
static void AnswerWithGifts(const Message& request, APIManager::Done done) {
    // For other requests done isn't called, so they get no answer from here.
    if (!request.As<CListGifts>()) return;
    SListGifts answer;
    for (const char* sender : {"2001", "2003"}) {
        Gift& gift = answer.gifts.emplace_back();
        // One id serves as gift and sender. Both senders are among the four friends that
        // OpenFriends hands over, so each gift belongs to a listed friend.
        gift.giftId = gift.senderFacebookId = sender;
        gift.receiverFacebookId = "1001";
    }
    done({.answer = Maybe<Message>(answer)});
}

static void OpenFriends(Tour& tour, bool isBound) {
    tour.Home();
    if (isBound) {
        GetStorage<StorageCommon>().FacebookId = "1001";
        APIManager::Instance().standIn = AnswerWithGifts;
        FBModel::Instance().EnterCooldown();
        FBModel::Instance().TakeFriends({{"2001", "Odile"}, {"2002", "Tomas"}, {"2003", "Priya"}, {"2004", "Kofi"}});
    }
    tour.Tap("SocietyButton/ButtonBg");
    tour.leftBy = {"Image/close"};
}

TOUR_STOP(FriendsLoggedOut, InviteBackgroundController) { OpenFriends(tour, false); }

TOUR_STOP(FriendsGifts, InviteBackgroundController) { OpenFriends(tour, true); }

TOUR_STOP(FriendsList, InviteBackgroundController) {
    OpenFriends(tour, true);
    tour.Tap("FirendsToggle");
    tour.Tap("FriendCell(Clone)/Button");
}

TOUR_STOP(FriendsNoGifts, InviteBackgroundController) {
    OpenFriends(tour, false);
    tour.Tap("GiftToogle");
}

TOUR_STOP(FriendsInvite, InviteBackgroundController) {
    OpenFriends(tour, false);
    tour.Tap("InviteToggle");
}

TOUR_STOP(FriendsLoginFirst, FBLoginFirstController) {
    OpenFriends(tour, false);
    tour.Tap("LoginButton");
    // Replaces the way out that OpenFriends has set, since the login prompt now lies on top.
    tour.leftBy = {"LaterButton"};
}

TOUR_STOP(LikeUs, FBLikeUsController) {
    tour.Home();
    FBLikeUsController::Open(false);
    tour.leftBy = {"LaterButton"};
}

TOUR_STOP(LikeUsQueued, UILikeUsController) {
    tour.Home();
    UIManager::OpenWindow<UILikeUsController>(UILikeUsController::Path);
}

}  // namespace services
