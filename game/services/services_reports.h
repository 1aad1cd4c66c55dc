// What analytics learn of the settings, of support and of friends.
#pragma once

#include "engine/base/text.h"
#include "game/rooms.h"

namespace services {

void ReportSettingsOpened();
void ReportSupportOpened();
void ReportUpdateFetched();

void ReportFriendsOpened(TextView entrance);
void ReportLifeSent();
void ReportSystemInvitation();
void ReportMessengerInvitation();

void ReportLikeUsOpened(bool byItself);
void ReportLiked();
void ReportLikePutOff();

void ReportLoginPromptOpened(TextView entrance);
void ReportLoginPromptAccepted();
void ReportLoginPromptPutOff();
void ReportLoginPromptFailed();

}  // namespace services
