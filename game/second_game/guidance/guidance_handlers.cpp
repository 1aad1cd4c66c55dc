/*
 * Sets the conditions under which each lobby guidance may begin, and what happens around its
 * steps. ActivateLobbyGuidance hands both lobby handlers over together, yet they run in sequence,
 * since AvatarGuidance waits until LevelBtnGuidance has finished. Stopping marks a guidance
 * complete under its Name, which serves as its key in the reports too.
 */
#include "game/second_game/guidance/guidance_handlers.h"

#include "game/guide/teaching.h"
#include "game/second_game/bridge/game_play_bridge.h"
#include "game/second_game/level/play_one.h"
#include "game/second_game/lobby/home_panel.h"
#include "game/second_game/lobby/top_view.h"
#include "game/second_game/services/avatar_system.h"
#include "game/second_game/services/brenvik_bi.h"
#include "game/second_game/services/brenvik_env.h"
#include "game/second_game/services/brenvik_res.h"

namespace second_game {

void ActivateLobbyGuidance() {
    if (Teaching::Instance().IsOff) return;
    BrenvikGuide::Instance().Active(BrenvikResPath::GuideMask,
                                    {std::make_shared<LevelBtnGuidance>(), std::make_shared<AvatarGuidance>()});
}

void BaseGamePlayGuidanceHandler::OnStepBegin(int stepIndex) {
    if (Ref<PlayOne> level = PlayOne::GetCurrentActive()) level->Pause();
    BrenvikBi::SendGameEvent(BrenvikEvent::GameEventGuideStart, Name, ToText(stepIndex));
}

void BaseGamePlayGuidanceHandler::OnStepEnd(int stepIndex) {
    if (Ref<PlayOne> level = PlayOne::GetCurrentActive()) level->Resume();
    BrenvikBi::SendGameEvent(BrenvikEvent::GameEventGuideEnd, Name, ToText(stepIndex));
}

void BaseGamePlayGuidanceHandler::OnStop() {
    GuidanceModel::SetGuidanceCompleted(Name);
    // Resumes here as well, so that a guidance stopped in the middle of a step doesn't leave the
    // level paused.
    if (Ref<PlayOne> level = PlayOne::GetCurrentActive()) level->Resume();
}

static bool IsLobbyQuiet() {
    return !GamePlayBridge::Instance().ShouldHoldGuidance() && BrenvikUI::FindView<HomePanel>();
}

LevelBtnGuidance::LevelBtnGuidance() : BaseGamePlayGuidanceHandler(Key, BrenvikResPath::LevelBtnGuidance) {}

// Meant for beginners: once level 4 is passed it no longer begins, even if it was never shown.
bool LevelBtnGuidance::CanBeginNow() const {
    constexpr int LastLevel = 4;
    return IsLobbyQuiet() && !BrenvikEnv::IsPassedLevel(LastLevel) && !HasAlreadyComplete();
}

AvatarGuidance::AvatarGuidance() : BaseGamePlayGuidanceHandler(Key, BrenvikResPath::AvatarGuidance) {}

bool AvatarGuidance::CanBeginNow() const {
    return IsLobbyQuiet() && BrenvikGuide::HasFinished<LevelBtnGuidance>() && AvatarSystem::IsUnlock() &&
           !HasAlreadyComplete();
}

void AvatarGuidance::OverrideTarget(int stepIndex, Ref<Node>& target) const {
    if (stepIndex != 0) return;
    Ref<HomePanel> lobby = BrenvikUI::FindView<HomePanel>();
    // Replaces whatever target was found before; it becomes null while the home panel or its top
    // view is absent.
    target = lobby && lobby->CurTopView ? lobby->CurTopView->HeadItem() : nullptr;
}

// Only the second step waits. Each check hides the mask, then holds the step until IsGuidance is
// set.
bool AvatarGuidance::IsStepCompleted(int stepIndex) {
    if (stepIndex != 1) return true;
    BrenvikGuide::Instance().HideMask();
    return AvatarSystem::Instance().IsGuidance;
}

IOSShopGuidanceHandler::IOSShopGuidanceHandler() : NewbieGuidanceHandler(Key, BrenvikResPath::IOSShopGuidance) {}

}  // namespace second_game
