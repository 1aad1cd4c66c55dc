/*
 * Turns the steps of a launch and login into analytics events. Most functions send one fixed game
 * event through BiUtil, while the numbered launch steps go to Firebase and the social login to
 * Adjust. The functions keep no state, so the callers alone decide order and repetition. Update
 * checks and downloads are sorted by type or stage first, and what matches no case sends nothing.
 */
#include "game/launch/start/launch_reports.h"

#include "game/analytics/bi_util.h"
#include "game/analytics/plugins/adjust_plugin.h"
#include "game/analytics/plugins/firebase_plugin.h"
#include "game/analytics/plugins/sdk.h"
#include "game/core/device/device_helper.h"

namespace launch {

// The two zeros are fixed text and not padding: with version 1.2.3, step 1 is sent as
// "1.2.3_LAUNCH_001" and step 11 as "1.2.3_LAUNCH_0011". Without the plugin the step is dropped.
void ReportLaunchStep(int step) {
    if (auto& firebase = SDK::GetInstance().firebasePlugin)
        firebase->TrackEvent(Format("{0}_LAUNCH_00{1}", DeviceHelper::GetAppVersion(), step), 0, "{}");
}

void ReportAppLaunched() { BiUtil::SendGameEvent(GameEventType::GameEventFteLaunchApp); }

void ReportLoginScreen() { BiUtil::SendGameEvent(GameEventType::GameEventFteEnterLoginScreen); }
void ReportPlayTapped() { BiUtil::SendGameEvent(GameEventType::GameEventFteLoginTapPlay); }
void ReportServerConnected() { BiUtil::SendGameEvent(GameEventType::GameEventFteConnectSeverSuccess); }
void ReportGameLoading() { BiUtil::SendGameEvent(GameEventType::GameEventFteEnterGameLoadingStart); }

void ReportSocialLogin() {
    if (auto& attribution = SDK::GetInstance().adjustPlugin) attribution->TrackEvent("social_login", 0, "{}");
}

void ReportProfileFetched() { BiUtil::SendGameEvent(GameEventType::GameEventGetProfileFinish); }
void ReportProfileCreated() { BiUtil::SendGameEvent(GameEventType::GameEventFteCreateProfileSuccess); }
void ReportProfileConflict() { BiUtil::SendGameEvent(GameEventType::GameEventChooseProfilePop); }
void ReportProfileResolved(bool tookServers) {
    BiUtil::SendGameEvent(GameEventType::GameEventResolveProfile, tookServers ? "True" : "False");
}

// A failure carries its error number and a finished check the name of its result; other types are
// ignored.
void ReportUpdateCheck(const CheckUpdateEvent& check) {
    using enum CheckUpdateEvent::CheckUpdateEventType;
    if (check.checkUpdateEventType == CHECK_UPDATE_EVENT_TYPE_FAILURE)
        BiUtil::SendGameEvent(GameEventType::GameEventCheckUpdateFailure, check.errorNo);
    if (check.checkUpdateEventType == CHECK_UPDATE_EVENT_TYPE_FINISH)
        BiUtil::SendGameEvent(GameEventType::GameEventCheckUpdateFinish, NameOf(check.updateResult));
}

void ReportStoreOpenedForUpdate() { BiUtil::SendGameEvent(GameEventType::GameEventCheckUpdateOpenStore); }

void ReportDownload(const DownloadFileEvent& download) {
    constexpr TextView HeadPrefix = "head_";
    TextView stage = download.stage;
    bool isHead = stage.starts_with(HeadPrefix);
    // Shortens only the view, so the event keeps its full stage. "head_start" is compared as
    // "start" below, and isHead remembers the difference.
    if (isHead) stage.remove_prefix(HeadPrefix.size());

    // A head request is told apart by its name: "a.ab" is sent as "heada.ab", with no separator.
    auto send = [&](GameEventType type, TextView detail) {
        BiUtil::SendGameEvent(type, isHead ? "head" + download.name : download.name, ToText(download.bytesDownloaded),
                              detail);
    };
    if (stage == "start") send(GameEventType::GameEventDownloadStart, download.data);
    if (stage == "finish") send(GameEventType::GameEventDownloadFinish, download.data);
    if (stage == "failure") send(GameEventType::GameEventDownloadFailure, download.data);
    // Both count as failures, and the stage takes the place of the data as the detail, so that the
    // cause can still be seen.
    if (stage == "timeout" || stage == "abort") send(GameEventType::GameEventDownloadFailure, stage);
}

}  // namespace launch
