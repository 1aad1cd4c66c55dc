/*
 * Subscribes to the event bus once, when the component is created, and turns each event into a
 * report, a window or a change of state. The current state decides much of it: windows that need
 * texts and tables wait in AfterTheLaunch, while IsOnTheWayIn tells whether the game still has to
 * be set up on the save. A replaced save or a login on another device leads back to the login
 * state, where LoginFlow starts over.
 */
#include "game/launch/start/sdk_events_handler.h"

#include "game/account/windows/choose_progress_controller.h"
#include "game/config/texts/localization_manager.h"
#include "game/core/debug_util.h"
#include "game/core/events/app_events.h"
#include "game/core/timers/delay_action.h"
#include "game/framework/my_main.h"
#include "game/framework/start_hooks.h"
#include "game/launch/start/launch_reports.h"
#include "game/launch/start/save_notices.h"
#include "game/live/activity_model.h"
#include "game/progress/cooking_data_utils.h"
#include "game/save/second_game/storage_brenvik.h"
#include "game/save/storage_cook.h"
#include "game/save/storage_manager.h"
#include "game/services/common_set_model.h"
#include "game/ui/common_windows.h"
#include "game/ui/global.h"
#include "game/ui/ui_root.h"

namespace launch {

constexpr int TopNoticeOrder = 999;
constexpr int DownloadBurstMs = 1000;

static Text NoticeText(TextView key) { return LocalizationManager::Instance().GetLocalizedString(key); }
static void OpenTopNotice(NoticeUIData notice) { CommonUtils::OpenCommonConfirmWindow(notice, TopNoticeOrder); }

// In these two states the setup in LoginFlow::OnLoginSuccess is still to come. So a replaced save
// needs no way back to the login, and an update can be offered without breaking into the game.
static bool IsOnTheWayIn() {
    FsmStateType state = MyMain::myGame().Fsm.CurrentType();
    return state == FsmStateType::Launch || state == FsmStateType::Login;
}

static void SayDiskIsFull() { OpenTopNotice({.DescString = NoticeText("&key.UI_storagefull_notice_text")}); }

// Most downloads come behind the player's back, and he may be cooking.
static Routine SayDiskIsFullAfterLevel() {
    co_await Until([] { return !IsInLevel(); });
    SayDiskIsFull();
}

// Only its button leads on, so the back key must not close it.
static void SayLoggedInElsewhere() {
    auto logInAgain = [] {
        CookingDataUtils::BackToLogin();
        ChooseProgressController::SetIsOpenWindow(false);
    };
    // Raised although the choice between saves is not what opens here: the login's timeout asks
    // ChooseProgressController::IsOpenWindow and must not run out behind this notice. The button
    // lowers the flag again.
    ChooseProgressController::SetIsOpenWindow(true);
    OpenTopNotice({.DescString = NoticeText("&key.UI_errmsg_duplicate_login_native"),
                   .OKCallback = logInAgain,
                   .HasCloseButton = false,
                   .IsLockSystemBack = true});
}

// A forced update loses the cancel button, which leaves the store as the only button. Otherwise
// the second button has no callback and just puts the question off.
static void AskForUpdate(bool isForced) {
    auto openStore = [] {
        ReportStoreOpenedForUpdate();
        Global::OpenAppStore();
    };
    OpenTopNotice({.DescString = NoticeText("&key.UI_update_app_desc_text"),
                   .OKCallback = openStore,
                   .OKButtonText = NoticeText("&key.UI_update_app_btn_update"),
                   .HasCancelButton = !isForced,
                   .CancelButtonText = NoticeText("&key.UI_update_app_btn_later"),
                   .HasCloseButton = false});
}

static void AfterBurstOfDownloads() {
    ActivityModel::Instance().CheckActivityResState();
    StartHooks::CheckSaleResState();
    EventDispatcher::Instance().DispatchEvent(DownloadFinishEvent());
}

// The lambda keeps the bare pointer, so the line has to live as long as the subscription. String
// literals do.
template <class Event>
void SDKEventsHandler::LogWhenRaised(const char* line) {
    EventManager::Instance().Subscribe<Event>(this, [line] { DebugUtil::Log(line); });
}

void SDKEventsHandler::Created() {
    EventManager& bus = EventManager::Instance();
    bus.Subscribe(this, &SDKEventsHandler::OnProfileConflict);
    // The event type is written out where the handler takes no argument from which it could be
    // deduced.
    bus.Subscribe<AccountLoginOtherDeviceEvent>(this, &SDKEventsHandler::OnLoginOnOtherDevice);
    bus.Subscribe(this, &SDKEventsHandler::OnProfileReplaced);
    bus.Subscribe<LoginEvent>(this, [] { ReportServerConnected(); });
    bus.Subscribe<ProfileFetchedEvent>(this, &SDKEventsHandler::OnProfileFetched);
    bus.Subscribe<ProfileCreatedEvent>(this, [] { ReportProfileCreated(); });
    bus.Subscribe(this, &SDKEventsHandler::OnProfileResolved);
    bus.Subscribe(this, &SDKEventsHandler::OnCheckUpdate);
    bus.Subscribe(this, &SDKEventsHandler::OnDownloadFile);
    bus.Subscribe(this, &SDKEventsHandler::OnDeepLink);
    bus.Subscribe<DiskFullEvent>(this, [this] { Start(SayDiskIsFullAfterLevel()); });
    bus.Subscribe<AssetCheckClearEvent>(this, [] { UIRoot::Instance().node->Destroy(); });
    bus.Subscribe(this, &SDKEventsHandler::OnConfirmWindow);
    Start(TellOfSaveTroubles());

    LogWhenRaised<AdjustIdUpdatedEvent>("adjust id updated");
    LogWhenRaised<ReauthFacebookDataAccessPopEvent>("ReauthFacebookDataAccessPopEvent");
    LogWhenRaised<ReauthFacebookDataAccessSuccessEvent>("ReauthFacebookDataAccessSuccessEvent");
    LogWhenRaised<ReauthFacebookDataAccessFailureEvent>("ReauthFacebookDataAccessFailureEvent");
    LogWhenRaised<ReauthFacebookAccessTokenComfirmEvent>("ReauthFacebookAccessTokenComfirmEvent");
    LogWhenRaised<ReauthFacebookAccessTokenPopEvent>("ReauthFacebookAccessTokenPopEvent");
    LogWhenRaised<ReauthFacebookAccessTokenSuccessEvent>("ReauthFacebookAccessTokenSuccessEvent");
    LogWhenRaised<ReauthFacebookAccessTokenFailureEvent>("ReauthFacebookAccessTokenFailureEvent");
}

// An expired token is renewed in the first frame, long before there are tables and texts to ask the player with.
Routine SDKEventsHandler::AfterTheLaunch(Function<void()> action) {
    // Only the Launch state is waited out, so the action may run during the login. That is wanted:
    // the choice between two saves belongs there, and the login's timeout makes room for it. The
    // action is taken by value because it has to outlive the caller during the wait.
    auto isOver = [] { return MyMain::myGame().Fsm.CurrentType() != FsmStateType::Launch; };
    if (!isOver()) co_await Until(isOver);
    action();
}

void SDKEventsHandler::OnProfileConflict(const ProfileConflictEvent& event) {
    ReportProfileConflict();
    // A local save with MaxLevel 0 in the one game and at most level 1 reached in the other has no
    // progress to lose, so the conflict is settled without a question. With MaxLevel 3, for
    // example, the player chooses. The profile is then copied into the lambda, since the event may
    // be gone when the launch is over.
    if (GetStorage<StorageCook>().MaxLevel == 0 && GetStorage<StorageBrenvik>().MaxArrivedLevelId <= 1)
        StorageManager::Instance().ResolveProfileConfict(*event.ServerProfile, true);
    else
        Start(AfterTheLaunch([profile = *event.ServerProfile] { ChooseProgressController::Open(profile); }));
}

void SDKEventsHandler::OnLoginOnOtherDevice() {
    // When StartHooks claims the event as the confirmation of a deletion, the player gets no
    // notice about another device.
    if (StartHooks::TakeDeletionConfirm()) return;
    Start(AfterTheLaunch(SayLoggedInElsewhere));
}

// On the way in nothing has been built on the old save yet, but its language is spoken.
void SDKEventsHandler::OnProfileReplaced(const ProfileReplacedEvent& event) {
    DebugUtil::Log("profile replaced by server");
    // The group and the activity list go before the branches below, so that whichever way is taken
    // starts without those of the old save.
    StartHooks::ResetUserGroup();
    ActivityModel::Instance().ForgetList();
    if (IsOnTheWayIn()) return LocalizationManager::Instance().MatchLanguage();
    if (event.clear) return CookingDataUtils::BackToLogin();
    // Runs only once the player has confirmed. Until then the language stays as it was, and the
    // notice matches the rest of the screen.
    auto startOver = [] {
        LocalizationManager::Instance().MatchLanguage();
        CookingDataUtils::BackToLogin();
    };
    OpenTopNotice({.DescString = NoticeText("&key.UI_profile_force_use_server_profile_desc"),
                   .OKCallback = startOver,
                   .HasCloseButton = false,
                   .IsLockSystemBack = true,
                   .IsHighSortingOrder = true});
}

void SDKEventsHandler::OnProfileFetched() {
    ReportProfileFetched();
    CommonSetModel::Instance().Init();
}

void SDKEventsHandler::OnProfileResolved(const ProfileResolvedEvent& event) {
    ReportProfileResolved(event.server);
    CommonSetModel::Instance().Init();
}

void SDKEventsHandler::OnCheckUpdate(const CheckUpdateEvent& event) {
    // An answer that comes after the login is dropped whole, without a report, so the question
    // never opens over a running game.
    if (!IsOnTheWayIn()) return;
    ReportUpdateCheck(event);
    // Each result other than Newest asks the player; Force only takes the refusal away.
    if (event.updateResult != AppUpdateResult::Newest) AskForUpdate(event.updateResult == AppUpdateResult::Force);
}

void SDKEventsHandler::OnDownloadFile(const DownloadFileEvent& event) {
    // A full disk leaves before the report and is told at once. Of the other stages, which are all
    // reported, only "finish" goes on to refresh the resources.
    if (event.stage == "DiskFullException") return SayDiskIsFull();
    ReportDownload(event);
    if (event.stage != "finish") return;
    DebugUtil::Log("GameEventDownloadFinish: {0}", event.name);
    // The common key joins downloads that finish less than 1000 ms apart. Ends at 0, 400 and 900
    // ms bring one refresh at about 1900 ms instead of three.
    DelayAction::Debounce("DownloadFinish", DownloadBurstMs, AfterBurstOfDownloads);
}

void SDKEventsHandler::OnDeepLink(const DeepLinkEvent& event) {
    DebugUtil::Log("DeepLinkEvent : path = {0} title = {1} content = {2}", event.route, event.title, event.content);
    StartHooks::OnDeepLink(event);
}

void SDKEventsHandler::OnConfirmWindow(const ConfirmWindowEvent& event) {
    // Only the text is taken over from the event. Whatever else its data holds is left out, and
    // the window keeps its defaults.
    CommonUtils::OpenCommonConfirmWindow({.DescString = event.UiData.DescString});
}

}  // namespace launch
