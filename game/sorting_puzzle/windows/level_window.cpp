/*
 * Lets a level window act once and not during its video, asks the host whether a video is ready,
 * and words the title.
 */
#include "game/sorting_puzzle/windows/level_window.h"

#include "game/second_game/bridge/game_play_bridge.h"
#include "game/second_game/services/brenvik_env.h"
#include "game/second_game/services/brenvik_text.h"

namespace sorting_puzzle {

constexpr int LevelNumberTermId = 1209;
constexpr float LateAnswerSeconds = 2;

void TessartWindow::AppPaused(bool isPaused) {
    // Unscaled, so the wait ends even while game time stands still. Until then TakesOrders refuses
    // the buttons.
    if (isAdBusy && !isPaused) CallAfter(this, LateAnswerSeconds, [this] { isAdBusy = false; }).Unscaled();
}

bool TessartWindow::Finish() {
    if (!TakesOrders()) return false;
    isDone = true;
    CloseWindowWithinUIMgr();
    return true;
}

bool TessartWindow::HasVideo(eAdvertiseRe placement) {
    bool isReady = GamePlayBridge::Instance().ShouldShowRv(placement);
    if (!isReady) GamePlayBridge::Instance().ShowNoticePopup(BrenvikText::ButtonLoadingAds());
    return isReady;
}

Text TessartWindow::LevelTitle() {
    Ref<PlayOne> level = PlayOne::GetCurrentActive();
    return BrenvikText::Format(LevelNumberTermId,
                               {ToText(level ? level->LevelNumber() : BrenvikEnv::GetCurrentMainLevel())});
}

}  // namespace sorting_puzzle
