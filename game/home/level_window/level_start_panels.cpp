/*
 * Drives the panel beside the level list in both of its states. For a playable level, Init binds
 * the nodes and builds the parts, Refresh with a level makes one shared LevelStartModel, and the
 * parts draw themselves from it. About once a second Frame renews the boost timers and the video
 * offer. A tap on the video runs through OnClickVideo and OnVideoWatched into the same OnBtnPlay
 * that a plain tap uses. Init has to come before any Refresh.
 */
#include "game/home/level_window/level_start_panels.h"

#include "engine/motion/tween.h"
#include "engine/scene/engine.h"
#include "game/ads/ad_logic_manager.h"
#include "game/cooking/start/level_start_hooks.h"
#include "game/core/events/event_dispatcher.h"
#include "game/progress/energy_model.h"
#include "game/progress/energy_notice_controller.h"
#include "game/progress/start/restaurant_utils.h"
#include "game/ui/clicks.h"

namespace home {

constexpr VideoPosition StartVideo = VideoPosition::StartGameRandomBuff;
constexpr float StartPanelTickSeconds = 1;
// Nothing tells of a video that fails or is closed early. By this time it has covered the screen, or never will.
constexpr float VideoWaitSeconds = 1;

void LevelStart2PlayStateView::Init() {
    view.Bind(node);
    stars.emplace(view.stars);
    prizes.emplace(view.prizes);
    targets = std::make_unique<LevelTargets>(view.targets);
    boosts = std::make_unique<LevelBoosts>(view.boosts);
    mainPlay = std::make_unique<LevelPlayButton>(view.play);
    videoPlay = std::make_unique<LevelPlayButton>(view.playBesideVideo);
    videoPlay->SetVideoButtonState(view.video);

    AdRewardedVideoPlacementMonitor::Bind(view.video.node, "StartGameRandomBuff");
    // The choice between the lone Play button and the group with the video is made here. Frame
    // later only swaps the video button for its grey twin, so Play does not move under the
    // player's finger.
    bool hasVideo = AdLogicManager::CanShowVideo(StartVideo, true);
    view.play.node->SetActive(!hasVideo);
    view.videoGroup->SetActive(hasVideo);
    ShowVideoButton(hasVideo);
    OnClick(view.video, this, &LevelStart2PlayStateView::OnClickVideo);

    LevelStartHooks::Instance().PanelBuilt(view.winStreakPointPosition);
    EventDispatcher::Instance().AddEventListener(EventEnum::REFRESH_BOOST_STORE, this, [this] { Refresh(); });
}

void LevelStart2PlayStateView::Refresh(const LevelModel& levelModel) {
    model = std::make_shared<LevelStartModel>(levelModel);
    Refresh();
}

void LevelStart2PlayStateView::Refresh() {
    // The boost store event can arrive before a level has been chosen, and then there is nothing
    // to draw.
    if (!model || !model->TheLevelModel) return;
    // Leaves at most one background active: a look of 1 shows Bg2 and hides Bg1 and Bg3.
    for (int i = 0; i < std::ssize(view.backgrounds); ++i) view.backgrounds[i]->SetActive(i == LookOfMode(*model->Row));
    stars->Refresh(*model);
    prizes->Refresh(*model);
    targets->Refresh(*model);
    boosts->Refresh(model, false);
    mainPlay->Refresh(*model, boosts.get());
    videoPlay->Refresh(*model, boosts.get());
}

void LevelStart2PlayStateView::Frame() {
    tick += Engine::Current().clock.frameTime;
    // Without boosts Init has not run yet. The tick restarts from zero, so the overshoot is
    // dropped: with frames of 0.4 s the work is done at the third frame, after 1.2 s.
    if (tick < StartPanelTickSeconds || !boosts) return;
    tick = 0;
    boosts->RefreshTimers();
    ShowVideoButton(AdLogicManager::CanShowVideo(StartVideo, false));
}

Function<void()> LevelStart2PlayStateView::PlayAction() const {
    // The button is picked when the action is asked for, not when it is run.
    return [button = Ref(&ShownPlay())] { button->OnBtnPlay(); };
}

void LevelStart2PlayStateView::ShowVideoButton(bool isThere) {
    view.video.node->SetActive(isThere);
    view.greyVideo->SetActive(!isThere);
}

void LevelStart2PlayStateView::SetButtonsUsable(bool areUsable) {
    view.video->interactable = view.play->interactable = view.playBesideVideo->interactable = areUsable;
}

void LevelStart2PlayStateView::OnClickVideo() {
    // Watching the video leads straight into the level, so a player without lives gets the notice
    // first.
    if (EnergyModel::Instance().IsEnergyEmpty()) return EnergyNoticeController::Open();
    // Locks all three buttons while the video loads, so that a second tap can neither start the
    // level nor ask for another video.
    SetButtonsUsable(false);
    CallAfter(this, VideoWaitSeconds, [this] { SetButtonsUsable(true); });
    // The video may outlast the panel, hence the Ref that is tested before use.
    AdLogicManager::TryShowRewardedVideo(StartVideo, [panel = Ref(this)] {
        if (panel) panel->OnVideoWatched();
    });
}

void LevelStart2PlayStateView::OnVideoWatched() {
    // Both buttons take on the video's buff before OnBtnPlay starts the level, which would
    // otherwise begin without it.
    mainPlay->SetActivedVideoBuffState();
    videoPlay->SetActivedVideoBuffState();
    videoPlay->OnBtnPlay();
}

void LevelFindJobStateView::Init() {
    view.Bind(node);
    view.find.node->SetActive(false);
    // The level is read at the tap, so one handler serves whichever level Refresh was given last.
    OnClick(view.find, this, [this] { RestaurantUtils::FindExtraLevel(*model); });
}

void LevelFindJobStateView::Refresh(const LevelModel& levelModel) {
    model = &levelModel;
    view.title->SetText(LevelStartModel(levelModel).Title());
}

}  // namespace home
