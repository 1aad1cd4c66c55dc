/*
 * Each function sends one game event through BiUtil and keeps no state. They differ only in the
 * event and in what fills its optional arguments, which go by position.
 */
#include "game/services/services_reports.h"

#include "game/analytics/bi_util.h"

namespace services {

void ReportSettingsOpened() { BiUtil::SendGameEvent(GameEventType::GameEventSettingsOpen); }
// The fixed "setting" stands where ReportFriendsOpened passes its entrance.
void ReportSupportOpened() { BiUtil::SendGameEvent(GameEventType::GameEventContactUs, "setting"); }
void ReportUpdateFetched() { BiUtil::SendGameEvent(GameEventType::GameEventCheckUpdateOpenStore); }

void ReportFriendsOpened(TextView entrance) { BiUtil::SendGameEvent(GameEventType::GameEventSocialPop, entrance); }
void ReportLifeSent() { BiUtil::SendGameEvent(GameEventType::GameEventSocialSend); }
void ReportSystemInvitation() { BiUtil::SendGameEvent(GameEventType::GameEventSocialInviteSystem); }
void ReportMessengerInvitation() { BiUtil::SendGameEvent(GameEventType::GameEventSocialInviteFacebook); }

void ReportLikeUsOpened(bool byItself) {
    // The empty arguments only hold places, so that byItself arrives as the eighth.
    // ReportLoginPromptOpened passes a constant true in that same place.
    BiUtil::SendGameEvent(GameEventType::GameEventLikeUsPop, {}, {}, {}, {}, {}, 0, byItself);
}
void ReportLiked() { BiUtil::SendGameEvent(GameEventType::GameEventLikeUsLike); }
void ReportLikePutOff() { BiUtil::SendGameEvent(GameEventType::GameEventLikeUsLater); }

void ReportLoginPromptOpened(TextView entrance) {
    BiUtil::SendGameEvent(GameEventType::GameEventBindFacebookPop, entrance, {}, {}, {}, {}, 0, true);
}
void ReportLoginPromptAccepted() { BiUtil::SendGameEvent(GameEventType::GameEventBindFacebookBind, "popup"); }
void ReportLoginPromptPutOff() { BiUtil::SendGameEvent(GameEventType::GameEventBindFacebookLater); }
void ReportLoginPromptFailed() {
    // "False" is text in the sixth place, not the flag that the two prompt reports pass in the
    // eighth.
    BiUtil::SendGameEvent(GameEventType::GameEventBindFacebookFail, "UNKNOWN", {}, {}, {}, "False");
}

}  // namespace services
