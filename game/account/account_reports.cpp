/*
 * Turns steps of the login and of the outside accounts into analytics events; each function sends
 * one event and keeps no state. Common game events go through ReportCommon to BIManager with a
 * list of texts. The other game events go through BiUtil with at most one extra text, such as the
 * place of a tap. A failed graph request goes out as an error event instead.
 */
#include "game/account/account_reports.h"

#include "game/analytics/bi_manager.h"
#include "game/analytics/bi_util.h"
#include "game/net/messages/bi.h"

namespace account {

static void ReportCommon(CommonGameEventType type, const List<Text>& args = {}) {
    BIManager::Instance().SendCommonGameEvent(type, args);
}

void ReportLoginStart() { ReportCommon(CommonGameEventType::LoginStart); }
void ReportLoginSuccess() { ReportCommon(CommonGameEventType::LoginSuccess); }
void ReportLoginFailure(const Text& errorName, const Text& message) {
    // The two texts are told apart by position alone, the error name first.
    ReportCommon(CommonGameEventType::LoginFailure, {errorName, message});
}
void ReportLoginOnOtherDevice() { ReportCommon(CommonGameEventType::AccountLoginOtherDevice); }

void ReportConsentAsked() { BiUtil::SendGameEvent(GameEventType::GameEventFtePrivacyPop); }
void ReportConsentGiven() { BiUtil::SendGameEvent(GameEventType::GameEventFtePrivacyAccept); }
void ReportLoadingStart() { BiUtil::SendGameEvent(GameEventType::GameEventLoadingStart); }
void ReportLoadingFinish() { BiUtil::SendGameEvent(GameEventType::GameEventLoadingFinish); }
void ReportProgressChosen(bool useServer) {
    BiUtil::SendGameEvent(GameEventType::GameEventChooseProfileSelect, useServer ? "server" : "client");
}

void ReportSaveProgressOpened(TextView place) {
    BiUtil::SendGameEvent(GameEventType::GameEventLoginSaveProgress, place);
}
void ReportFirstFacebookTap(TextView place) {
    BiUtil::SendGameEvent(GameEventType::GameEventFteLoginTapFacebook, place);
}
void ReportFacebookTap(TextView place) { BiUtil::SendGameEvent(GameEventType::GameEventLoginTapFacebook, place); }
void ReportFacebookFailed() { BiUtil::SendGameEvent(GameEventType::GameEventLoginFacebookFailed, "UNKNOWN"); }
void ReportAppleTap(TextView place) { BiUtil::SendGameEvent(GameEventType::GameEventLoginTapApple, place); }
void ReportAppleFailed(TextView place) { BiUtil::SendGameEvent(GameEventType::GameEventLoginAppleFailed, place); }

void ReportReauth(ReauthStep step) {
    using enum CommonGameEventType;
    // Indexed by the value of ReauthStep, so both must keep the same order: Renewed is 2 and picks
    // ReauthFacebookDataAccessSuccess. A new step without an entry here would read past the end.
    constexpr CommonGameEventType types[] = {ReauthFacebookAccessTokenComfirm, ReauthFacebookDataAccessPop,
                                             ReauthFacebookDataAccessSuccess, ReauthFacebookDataAccessFailure};
    ReportCommon(types[static_cast<int>(step)]);
}

void ReportGraphError(const Text& error, const Text& body) {
    BiEventCommon::ErrorEvent event;
    event.errno_ = "FacebookGraphAPIError";
    // errno_ is the same for all these errors, so what sets one apart from another is only in this
    // text.
    event.errmsg = Format("error : {0} result : {1}", error, body);
    BIManager::Instance().SendErrorEvent(event);
}

}  // namespace account
