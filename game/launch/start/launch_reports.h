// What analytics learn of the way from a cold start into the game.
#pragma once

#include "game/core/events/sdk_events.h"

namespace launch {

// From 1 to 11.
void ReportLaunchStep(int step);
void ReportAppLaunched();

void ReportLoginScreen();
void ReportPlayTapped();
void ReportServerConnected();
void ReportGameLoading();
void ReportSocialLogin();

void ReportProfileFetched();
void ReportProfileCreated();
void ReportProfileConflict();
void ReportProfileResolved(bool tookServers);

void ReportUpdateCheck(const CheckUpdateEvent& check);
void ReportStoreOpenedForUpdate();
// Stages that analytics don't know are left out.
void ReportDownload(const DownloadFileEvent& download);

}  // namespace launch
