/*
 * Shows a lost level's window with a tip and the player's lives, then starts the level again or
 * leaves it. OnOpenWindow clears isDone and fills the window, and ShowLives runs again from Frame
 * to follow the lives while it is open. Both ways out go through Finish().
 */
#include "game/sorting_puzzle/windows/tessart_fail_controller.h"

#include "game/second_game/bridge/game_play_bridge.h"
#include "game/second_game/framework/audio_tool.h"
#include "game/second_game/framework/brenvik_time.h"
#include "game/second_game/services/brenvik_env.h"
#include "game/second_game/services/brenvik_item.h"
#include "game/second_game/services/brenvik_res.h"
#include "game/second_game/services/brenvik_text.h"
#include "game/ui/res_util.h"

namespace sorting_puzzle {

void TessartFailController::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.close, &TessartFailController::OnLeave);
    BindEvent(view.retry, &TessartFailController::OnRetry);
}

void TessartFailController::OnOpenWindow(const UIWindowData&) {
    isDone = false;
    LetHastyTapsPass(this);
    view.level->text = LevelTitle();
    view.description->text = BrenvikText::FailTips();
    view.lifeLoss->SetActive(!BrenvikItem::IsLiveInfinite());
    ShowLives();
    AudioTool::PlaySound(BrenvikResPath::SfxLevel);
}

// A minute that has begun counts as a whole one: the last isn't "0h".
void TessartFailController::ShowLives() {
    bool isUnlimited = BrenvikItem::IsLiveInfinite();
    // 59 more seconds round up to minutes: 61 left become 120, two minutes, and 1 becomes 60.
    int64_t leftSeconds = BrenvikItem::GetInfiniteLifeLeftSeconds() + 59;
    // The sprite is looked up only when the kind of life changes, not on every frame.
    // showsUnlimited starts empty, which differs from both answers, so the first call sets it.
    if (std::exchange(showsUnlimited, isUnlimited) != isUnlimited)
        view.livesIcon->sprite =
            ResUtil::GetIcon(isUnlimited ? ResourceId::Energy_Infinity : ResourceId::Energy, ResourceIconType::Big);
    view.lives->text =
        isUnlimited ? Brenvik::Utils::FormatInfiniteItemTimeStamp(leftSeconds) : ToText(BrenvikItem::GetCurrentLive());
}

void TessartFailController::OnLeave() {
    if (Finish() && PlayOne::GetCurrentActive()) PlayOne::GetCurrentActive()->Exit();
}

void TessartFailController::OnRetry() {
    GamePlayBridge& bridge = GamePlayBridge::Instance();
    if (isDone) return;
    // Without a life the window stays open and isDone unset, so that retry still works once lives
    // are back.
    if (!BrenvikItem::IsLiveInfinite() && BrenvikItem::GetCurrentLive() < 1) return bridge.PopupRecoverLive();
    BrenvikEnv::TryAgain();
    Finish();
    bridge.TryShowFailInterstitial();
    bridge.RestartGame();
}

}  // namespace sorting_puzzle
