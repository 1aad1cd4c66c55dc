// What analytics learn of logins, consent, loading and outside accounts.
#pragma once

#include "game/rooms.h"

namespace account {

void ReportLoginStart();
void ReportLoginSuccess();
void ReportLoginFailure(const Text& errorName, const Text& message);
void ReportLoginOnOtherDevice();

void ReportConsentAsked();
void ReportConsentGiven();
void ReportLoadingStart();
void ReportLoadingFinish();
void ReportProgressChosen(bool useServer);

// The place is "login" or "setting"; none on the login screen itself.
void ReportSaveProgressOpened(TextView place);
void ReportFirstFacebookTap(TextView place);
void ReportFacebookTap(TextView place);
void ReportFacebookFailed();
void ReportAppleTap(TextView place);
void ReportAppleFailed(TextView place);

enum class ReauthStep { TokenInactive, Asked, Renewed, Failed };
void ReportReauth(ReauthStep step);
void ReportGraphError(const Text& error, const Text& body);

}  // namespace account
