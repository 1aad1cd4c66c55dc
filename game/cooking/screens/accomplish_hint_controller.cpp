/*
 * Opens a short cheer in its ordinary or its challenge look, depending on the level's mode, and
 * hands the caller's callback on to the timed closing.
 */
#include "game/cooking/screens/accomplish_hint_controller.h"

#include "game/cooking/level/level_collection.h"
#include "game/ui/ui_manager.h"

namespace cooking {

constexpr float CheerSeconds = 1;

void AccomplishHintController::Open(Ref<cooking::LevelCollection> lc, Function<void()> onClosed) {
    UIManager::OpenWindow<AccomplishHintController>("Cooking/LevelTarget/AccomplishHint")->Init(lc, onClosed);
}

void AccomplishHintController::Init(Ref<cooking::LevelCollection> lc, Function<void()> onClosed) {
    LevelCollection = lc;
    bool isChallenge = lc->IsExtraMode();
    // Both looks are set explicitly, so that exactly one shows whatever the prefab has switched
    // on.
    view.normalBg->SetActive(!isChallenge);
    view.normalText->SetActive(!isChallenge);
    view.extraBg->SetActive(isChallenge);
    view.extraText->SetActive(isChallenge);
    CloseSoon(onClosed, CheerSeconds);
}

}  // namespace cooking
