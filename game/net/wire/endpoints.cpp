/*
 * Holds the fixed tables that tell, for each request name, its method, path, timeout, packing and
 * need of a login. The tables are gathered into named groups, which EndpointGroups hands out as a
 * view without copying. APIConfig walks that view once and builds its map from the groups it
 * admits, and APIManager looks requests up there. AnswerNameOf gives the naming rule by which
 * APIManager pairs a request with its answer.
 */
#include "game/net/wire/endpoints.h"

namespace net {

namespace {

// Names for the last two flags of an APIEntry. They are filled by position, so an entry that sets
// one must also write out the timeout before it, even where that is the usual 10.
constexpr bool Plain = false, Packed = true, WithoutLogin = true;

// CHeartBeat stops after the path and so gets 10 seconds, no packing and a login required;
// CUpdateProfile sets 60 seconds and packing, but still needs the login. CLogin has to be
// WithoutLogin, or it would wait for the very login it is to bring about. Three profile requests
// share one path, so their methods must stay different.
constexpr APIEntry BaseEntries[] = {
    {"CHeartBeat", "GET", "/api/heart_beat"},
    {"CGetConfig", "GET", "/client_config", 10, Plain, WithoutLogin},
    {"CSendEvents", "POST", "/bi", 10, Packed, WithoutLogin},
    {"CLogin", "POST", "/api/account/login", 20, Plain, WithoutLogin},
    {"CBindFacebook", "POST", "/api/account/facebook", 20},
    {"CUnbindFacebook", "POST", "/api/account/facebook/logout"},
    {"CBindEmail", "POST", "/api/account/email"},
    {"CUnbindEmail", "POST", "/api/account/email/logout"},
    {"CBindEmailVerify", "POST", "/api/account/email_verify"},
    {"CUnbindEmailVerify", "POST", "/api/account/email_verify/logout"},
    {"CSendEmailVerify", "POST", "/api/account/send_email_verify"},
    {"CBindApple", "POST", "/api/account/apple"},
    {"CUnbindApple", "POST", "/api/account/apple/logout"},
    {"CInviteFinished", "POST", "/api/account/invite_finished"},
    {"CListInvited", "GET", "/api/account/list_invited"},
    {"CBindFirebase", "POST", "/api/account/bind_firebase"},
    {"CGetPlayerProperties", "GET", "/api/account/player_properties"},
    {"CCheckDeleteAccount", "GET", "/api/account/check_delete"},
    {"CDeleteAccount", "POST", "/api/account/confirm_delete"},
    {"CGetProfile", "GET", "/api/profile"},
    {"CCreateProfile", "POST", "/api/profile", 20, Packed},
    {"CUpdateProfile", "PUT", "/api/profile", 60, Packed},
    {"CPreparePayment", "POST", "/api/payment/prepare", 20},
    {"CVerifyPayment", "POST", "/api/payment/verify", 60, Packed},
    {"CFulfillPayment", "POST", "/api/payment/fulfill", 20},
    {"CListUnfulfilledPayments", "GET", "/api/payment/unfulfilled", 20},
    {"CCheckSubscription", "GET", "/api/payment/subscription", 60},
    {"CSendUserComplainMessage", "POST", "/api/user_complain"},
    {"CListUserComplainMessage", "GET", "/api/user_complain"},
    {"CCheckUserComplainMessage", "GET", "/api/user_complain/check"},
    {"CAutoSendUserComplainMessage", "POST", "/api/user_complain/auto"},
    {"CListMail", "GET", "/api/mail"},
    {"CClaimMail", "POST", "/api/mail/claim"},
    {"CCheckClaimMail", "POST", "/api/mail/check_claim"},
    {"CCheckClaimMails", "POST", "/api/mail/mul_check_claim"},
    {"CListGifts", "GET", "/api/gift"},
    {"CSendGifts", "POST", "/api/gift/send"},
    {"CClaimGifts", "POST", "/api/gift/claim"},
    {"CAskGifts", "POST", "/api/gift/ask"},
    {"CReplyGifts", "POST", "/api/gift/reply"},
    {"CClaimCoupon", "POST", "/api/coupon/claim"},
    {"CGetAdMediationConfigs", "GET", "/api/ad_mediation"},
    {"CGetActivities", "GET", "/api/activity"},
    {"CGetResActivities", "GET", "/api/activity/res_activity"},
    {"CGetActivityTimes", "GET", "/api/activity/time_activity"},
    {"CListAnnouncements", "GET", "/announcement", 10, Plain, WithoutLogin},
    {"CUploadFile", "POST", "/api/helpers/upload_file", 30, Packed},
    {"CGetBundles", "GET", "/api/bundle_activity"},
    {"CGetResBundles", "GET", "/api/bundle_activity/res_bundles"},
    {"CGetNewResBundles", "GET", "/api/bundle_activity/new_res_bundles"},
    {"CGetShopConfig", "GET", "/api/shop"},
    {"CCheckSubPayments", "GET", "/api/payment/check_subscription", 60},
    {"CGetTestGroups", "GET", "/api/account/test_groups", 60},
    {"CGetSegmentationConfig", "GET", "/api/segmentation_config"},
};

constexpr APIEntry AbtestEntries[] = {
    {"CGetABTestConfig", "GET", "/api/abtest"},
};

// CListLeaderboard and CUpdateLeaderboard share a path and differ only by GET and POST, and so do
// the two requests at the path ending in mul.
constexpr APIEntry LeaderboardEntries[] = {
    {"CListLeaderboard", "GET", "/api/leaderboard"},
    {"CListLeaderboardFriends", "GET", "/api/leaderboard/friends"},
    {"CUpdateLeaderboard", "POST", "/api/leaderboard"},
    {"CListMultipleLeaderboards", "GET", "/api/leaderboard/mul"},
    {"CUpdateMultipleLeaderboards", "POST", "/api/leaderboard/mul"},
    {"CGetMultipleLeaderboardsMeInfo", "GET", "/api/leaderboard/mul_me"},
    {"CQuitMultipleLeaderboards", "POST", "/api/leaderboard/mul_quit"},
};

// Both go to one path, so the method alone tells reading from updating.
constexpr APIEntry PersonasEntries[] = {
    {"CGetPersonas", "GET", "/api/personas"},
    {"CUpdatePersonas", "POST", "/api/personas"},
};

// The splitter and the bidding setting may go out before the player has a login; the other two
// wait for it.
constexpr APIEntry UaPlatformEntries[] = {
    {"CGetAdvertisement", "GET", "/api/ua/get_advertisement"},
    {"CGetAdvertisementSplitter", "GET", "/api/ua/get_advertisement_splitter", 10, Plain, WithoutLogin},
    {"CGetAdvertisementBidding", "GET", "/api/ua/get_advertisement_bidding"},
    {"CGetAdvertisementBiddingSetting", "GET", "/api/ua/get_advertisement_bidding_setting", 10, Plain, WithoutLogin},
};

// The names are compared letter for letter with the class name in the build's settings, so
// renaming one here drops its group from the builds that choose it. The nameless group passes that
// test whatever is chosen.
constexpr EndpointGroup Groups[] = {
    {"", BaseEntries},
    {"AbtestAPIConfig", AbtestEntries},
    {"LeaderboardAPIConfig", LeaderboardEntries},
    {"PersonasAPIConfig", PersonasEntries},
    {"UaPlatformAPIConfig", UaPlatformEntries},
};

}  // namespace

// The span points at constant tables that live as long as the program, so callers may keep it.
std::span<const EndpointGroup> EndpointGroups() { return Groups; }

// Cuts one character without looking at it, so the name must not be empty; SendMessage makes sure
// of the leading C beforehand.
Text AnswerNameOf(TextView request) { return Format("S{0}", request.substr(1)); }

}  // namespace net
