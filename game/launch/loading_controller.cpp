/*
 * Shows the loading screen while it brings the files for the next state up to date. SetLoadingParm
 * names that state; CheckNextSceneResourceVersion waits for it, loads the version file, downloads
 * what differs and hands over to PreloadAndEnter, or to TipNetworkError after a failure. These
 * routines set toProgress, and Frame lets displayProgress follow it step by step. The state
 * changes only when the bar has caught up, and a retry or cancel stops the routines and goes
 * through a new transition.
 */
#include "game/launch/loading_controller.h"

#include "engine/base/ciphers.h"
#include "engine/base/strings.h"
#include "engine/outside/device.h"
#include "engine/scene/engine.h"
#include "engine/scene/outside.h"
#include "engine/scene/scene.h"
#include "game/account/windows/choose_progress_controller.h"
#include "game/analytics/bi_util.h"
#include "game/assets/download_manager.h"
#include "game/assets/file_path_tools.h"
#include "game/assets/resources_manager.h"
#include "game/assets/version_manager.h"
#include "game/config/texts/game_text_utils.h"
#include "game/config/texts/localization_manager.h"
#include "game/core/device/device.h"
#include "game/core/events/app_events.h"
#include "game/core/events/event_dispatcher.h"
#include "game/framework/audio_logic_manager.h"
#include "game/framework/debug_hooks.h"
#include "game/framework/fsm_param_decoration.h"
#include "game/framework/my_main.h"
#include "game/framework/small_states.h"
#include "game/live/state_activity.h"
#include "game/progress/cooking_data_utils.h"
#include "game/ui/common_windows.h"
#include "game/ui/ui_manager.h"

namespace launch {

constexpr double LoadingTipSeconds = 5;
constexpr float LoadingSpeedWithoutDownloads = 3, LoadingSpeedWhenDone = 400;
constexpr int EndlessActivityType = 9;

// Takes 0 to 100, while the slider gets a share: 42.5 sets it to 0.425. Either part may be absent.
static void ShowLoadingPercentage(Ref<Slider> bar, Ref<LocalizeTextMeshUi> label, float percentage) {
    if (bar) bar->SetValue(percentage / 100);
    if (!label) return;
    label->SetText(LocalizationManager::Instance().GetLocalizedStringWithFormat("&key.UI_loading_progress_text",
                                                                                ToText(percentage, "#0.0")));
}

void LoadingController::Fields(FieldList& f) {
    f("loadingText", loadingText);
    f("loadingTips", loadingTips);
    f("slider", slider);
}

void LoadingController::Enabled() {
    // Both start again at zero each time the screen is switched on, so that the bar doesn't begin
    // where an earlier loading ended.
    displayProgress = toProgress = 0;
    Device::Instance().AddBackButtonCallback(this, &LoadingController::OnBackKey);
}

void LoadingController::Disabled() {
    // Existing may answer null, and then there is no callback left to remove.
    if (Device* device = Device::Existing()) device->RemoveBackButtonCallback(this, &LoadingController::OnBackKey);
}

void LoadingController::FirstFrame() {
    AudioLogicManager::Instance().StopAllMusic();
    analytics::BiUtil::SendGameEvent(GameEventType::GameEventLoadingStart);
    ShowLoadingPercentage(slider, loadingText, 0);
    ShowNextTip();
}

// --- what is seen ----------------------------------------------------------------------------------------------------

void LoadingController::Frame() {
    // Unscaled time, so that tips keep changing at the same pace if the game's own time is slowed
    // or halted.
    if (Engine::Current().clock.unscaledTime - lastTipTime > LoadingTipSeconds) ShowNextTip();
    if (displayProgress < toProgress) EaseProgress();
}

void LoadingController::ShowNextTip() {
    lastTipTime = Engine::Current().clock.unscaledTime;
    loadingTips->SetText(GameTextUtils::GetRandomTip());
}

void LoadingController::EaseProgress() {
    float gap = toProgress - displayProgress;
    // A tenth of the gap alone would never quite close it, and PreloadAndEnter waits until it is
    // closed. So there is a least step: a gap of 40 moves the bar by 4, a gap of 0.1 by 0.02
    // instead of 0.01. Beyond RES_DOWNLOAD_OVER it is 1, so a gap of 5 closes in five frames.
    float leastStep = toProgress > RES_DOWNLOAD_OVER ? 1 : gap < 0.5f ? 0.02f : 0.1f;
    // The least step may carry the bar slightly past toProgress, which merely ends the easing;
    // RES_PRELOAD_OVER is the firm limit.
    displayProgress = std::min(displayProgress + std::max(gap * 0.1f, leastStep), RES_PRELOAD_OVER);
    ShowLoadingPercentage(slider, loadingText, displayProgress);
    if (displayProgress >= RES_PRELOAD_OVER)
        EventDispatcher::Instance().DispatchEvent(SpeedUpLoadingAnimation(LoadingSpeedWhenDone));
    else if (int(displayProgress) % 10 == 0)
        analytics::BiUtil::SendGameEvent(GameEventType::GameEventLoadingProgress, ToText(int(displayProgress)));
}

// --- the way to the next state ---------------------------------------------------------------------------------------

void LoadingController::SetLoadingParm(const AnyFsmParam& param) {
    const auto* transition = param.As<FsmParamTransition>();
    // Any other parameter leaves the next state as it was, and while that is Non,
    // CheckNextSceneResourceVersion keeps waiting.
    if (!transition) return;
    nextSceneType = transition->nextState;
    nextFsmStateParam = transition->nextParam;
}

// Merges all four groups whatever the next state is. A name that is in two of them keeps the md5
// of the earlier group. For an FB version the answer is empty, so nothing gets downloaded.
static Map<Text, Text> ChangedFilesOfAllScenes() {
    Map<Text, Text> files;
    if (DebugHooks::IsFBVersion()) return files;
    for (TextView group : {"Decoration", "Prefabs", "Configs", "MapRes"})
        for (const auto& [name, md5] : VersionManager::Instance().GetUpdateFilesDict(group))
            if (!files.contains(name)) files[name] = md5;
    return files;
}

// Keeps the files whose MD5 on the device differs from the listed one, and those for which there
// is no sum at all. Each file present is hashed within this call, so its time grows with their
// size.
Map<Text, Text> LoadingController::FiterUpdateFiles(const Map<Text, Text>& files) {
    Map<Text, Text> wanted;
    for (const auto& [name, md5] : files) {
        Text path = FilePathTools::GetBundleLoadPath(name);
        std::optional<Bytes> present = Md5OfFile(Engine::Current().files, path);
        // The listed sum may have blanks or a line end around it, which would make equal sums look
        // different.
        if (!present || Hex(*present) != Trim(md5)) wanted[name] = md5;
    }
    return wanted;
}

Routine LoadingController::CheckNextSceneResourceVersion() {
    while (nextSceneType == FsmStateType::Non) co_await NextFrame();
    VersionManager& versions = VersionManager::Instance();
    if (versions.ProtectMode && nextSceneType == FsmStateType::Decoration) versions.EndProtect();
    // Decided once, before the wait below, so the whole pass keeps to one answer.
    bool isOffline = Outside<HostDevice>().Reach() == Reachability::None || versions.OfflineMode;

    // Turns the callback into a task that the routine can wait for; the callback's copy of answer
    // finishes it.
    TaskSource<bool> answer;
    versions.LoadVersionFile([answer](bool isLoaded) { answer.Finish(isLoaded); });
    bool isLoaded = co_await answer.GetTask();
    // Offline it doesn't matter whether the version file loaded: CanOfflineEnterNextScene decides
    // instead. Online a version file that didn't load is a failure, and Download is skipped.
    bool hasFailed = isOffline ? !CanOfflineEnterNextScene() : !isLoaded;
    if (!hasFailed)
        co_await Download(isOffline ? Map<Text, Text>() : FiterUpdateFiles(ChangedFilesOfAllScenes()), &hasFailed);
    if (hasFailed)
        TipNetworkError();
    else
        co_await PreloadAndEnter();
}

// Finished ones leave the sums. None while no size is known.
static std::optional<float> ShareOfRunningDownloads(const List<SharedDownload>& downloads) {
    double done = 0, all = 0;
    for (const auto& download : downloads) {
        // A download with both numbers still at 0 drops out here as well, since 0 >= 0.
        if (download->downloadedSize >= download->downloadSize) continue;
        done += download->downloadedSize;
        all += download->downloadSize;
    }
    // Two that run, at 30 of 100 and at 10 of 300, give 40 / 400, so 0.1. The test keeps an empty
    // sum from being a divisor.
    return all > 0 ? std::optional(float(done / all)) : std::nullopt;
}

// Waits until all files have arrived or one has failed. It doesn't stop the others after a
// failure; TipNetworkError does that. With no files it only speeds up the animation and returns
// without waiting a frame.
Routine LoadingController::Download(Map<Text, Text> files, bool* hasFailed) {
    if (files.empty()) EventDispatcher::Instance().DispatchEvent(SpeedUpLoadingAnimation(LoadingSpeedWithoutDownloads));
    struct Outcome {
        int missing;
        bool hasFailed = false;
    };
    // Shared with the callbacks, because a download may still end when this routine has returned
    // or been stopped.
    auto outcome = std::make_shared<Outcome>(files.size());
    auto onEnd = [outcome](const DownloadInfo& info) {
        // A forced abort, as TipNetworkError brings about, counts neither as arrived nor as
        // failed.
        if (info.result == DownloadResult::Success) {
            // Recorded file by file, so that a later failure doesn't hold back those that have
            // arrived.
            VersionManager::Instance().RefreshRemoteToLocal({info.fileName});
            --outcome->missing;
        } else if (info.result != DownloadResult::ForceAbort) {
            outcome->hasFailed = true;
        }
    };
    List<SharedDownload> downloads;
    for (const auto& [name, md5] : files)
        downloads.push_back(DownloadManager::Instance().DownloadInSeconds(name, md5, onEnd));

    while (outcome->missing > 0 && !outcome->hasFailed) {
        // A share of 0.5 puts toProgress halfway between the two marks. While there is no share,
        // it stays where it was. It can also fall, when a finished download leaves the sums, but
        // the bar never moves back.
        if (std::optional<float> share = ShareOfRunningDownloads(downloads))
            toProgress = APP_VERSION_CHECK_OVER + *share * (RES_DOWNLOAD_OVER - APP_VERSION_CHECK_OVER);
        co_await NextFrame();
    }
    *hasFailed = outcome->hasFailed;
}

Routine LoadingController::PreloadAndEnter() {
    toProgress = NEXT_SCENE_LOAD_OVER;
    // Lets one frame pass before the atlases, which are then loaded one after another without a
    // further wait.
    co_await NextFrame();
    for (const Text& atlas : AtlasesOfNextScene()) ResourcesManager::Instance().LoadSpriteAtlasVariant(atlas);
    // From here Frame has to ease the bar to its end; the routine only looks on, and then changes
    // the state.
    toProgress = RES_PRELOAD_OVER;
    while (displayProgress < toProgress) co_await NextFrame();
    MyMain::myGame().Fsm.ChangeState(nextSceneType, nextFsmStateParam);
}

// An empty list is a valid answer: PreloadAndEnter then loads nothing ahead.
List<Text> LoadingController::AtlasesOfNextScene() const {
    if (nextSceneType == FsmStateType::Login) return {"UICommonAtlas"};
    if (nextSceneType == FsmStateType::Decoration)
        return {"NormalAtlas",          "UIGameLevelSelectionAtlas",
                "UIIconHomeBrushAtlas", "UIDecorationMainAtlas",
                "UIStoryAtlas",         "UIStoreAtlas",
                "WorldCommonAtlas",     "UIDailyBonusAtlas",
                "UIIconAllAtlas",       "UIDailyTaskAtlas",
                "UIMapTopAtlas",        "SpecialOfferAtlas"};
    // Null when the parameter is of another kind, so it is tested before its type is read.
    const auto* activity = nextFsmStateParam.As<FsmParamEnterActivity>();
    if (nextSceneType == FsmStateType::Activity && activity && int(activity->ActivityType) == EndlessActivityType)
        return {"EndlessAtlas", "TournamentAtlas"};
    return {};
}

// --- questions to the player -----------------------------------------------------------------------------------------

void LoadingController::TipNetworkError() {
    DownloadManager::Instance().AbortAllDownloadTask();
    // The downloads are aborted in any case, but a notice that is already open isn't covered by a
    // second one.
    if (UIManager::GetOpenedWindow<NoticeController>()) return;
    LocalizationManager& texts = LocalizationManager::Instance();
    // There is no close button, because the loading routine has ended and only Retry or Cancel
    // leads on from here.
    CommonUtils::OpenCommonConfirmWindow({.DescString = texts.GetLocalizedString("&key.UI_download_resources_error"),
                                          .OKCallback = OwnedCall(this, &LoadingController::OnChooseRetry),
                                          .OKButtonText = texts.GetLocalizedString("&key.UI_button_retry_text"),
                                          .HasCancelButton = true,
                                          .CancelCallback = OwnedCall(this, &LoadingController::OnChooseCancel),
                                          .CancelButtonText = texts.GetLocalizedString("&key.UI_button_ok"),
                                          .HasCloseButton = false,
                                          .NoTweenClose = true});
}

// Wraps the wanted state and its parameter in a transition, the form that SetLoadingParm unpacks.
static void TransitTo(FsmStateType state, AnyFsmParam param = {}) {
    MyMain::myGame().Fsm.ChangeState(FsmStateType::Transition, FsmParamTransition(state, param));
}

void LoadingController::OnChooseRetry() {
    // Stopped first, or a routine that still waits could change the state after the new transition
    // has begun.
    StopRoutines();
    if (nextSceneType == FsmStateType::Login) TransitTo(FsmStateType::Login);
    if (nextSceneType == FsmStateType::Decoration)
        TransitTo(FsmStateType::Decoration,
                  nextFsmStateParam.As<framework::FsmParamDecoration>() ? nextFsmStateParam : nullptr);
}

void LoadingController::OnChooseCancel() {
    StopRoutines();
    // Someone who gives up on the way to the decoration lands at the login, not where they were
    // heading.
    if (nextSceneType == FsmStateType::Login || nextSceneType == FsmStateType::Decoration)
        TransitTo(FsmStateType::Login);
    // CheckNextSceneResourceVersion reads OfflineMode, and in it lets an empty list of downloads
    // stand for the changed files.
    VersionManager::Instance().StartOfflineMode();
}

void LoadingController::OnBackKey() {
    if (ClickedBackButton || nextSceneType == FsmStateType::Login) return;
    if (ChooseProgressController::IsOpenWindow() || NoticeController::IsLockSystemBack()) return;
    // Keeps a second press from opening the question again, until the function handed over below
    // clears it.
    ClickedBackButton = true;
    progress::CookingDataUtils::OpenQuitGame(OwnedCall(this, [this] { ClickedBackButton = false; }));
}

void SliderZero::Fields(FieldList& f) {
    f("slider", Slider);
    f("progressText", ProgressText);
}

// Empties the bar when it goes out of sight, so that it doesn't come back with an old value. Not
// while the game quits, since setting the text would call on LocalizationManager that late.
void SliderZero::Disabled() {
    if (!Scene::Current().IsQuitting()) ShowLoadingPercentage(Slider, ProgressText, 0);
}

}  // namespace launch
