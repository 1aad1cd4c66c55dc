// The window of a lost level: try again in place, or go home. It offers no boosts, video, bundle or upgrades yet.
#pragma once

#include "game/cooking/screens/level_window.h"

namespace cooking {

struct LevelFailedView : View {
    VIEW(LevelFailedView, "Prefabs/UI/Cooking/LevelFinish/LevelFailedUI")
    Bound<Node> lives{this, "LifeNum"};
    Bound<Node> root{this, "LevelFailedUI"};
    Bound<LocalizeTextMeshUi> title{root, "UI_PopBoard_bg/LevelText"};
    Bound<Button> close{root, "UI_PopBoard_bg/close"};
    Bound<LocalizeTextMeshUi> reason{root, "ui/ReasonText"};
    Nested<LossView> loss{root, "ui/TargetGroup"};
    Bound<Button> retry{root, "Button/RetryButton"};
};

class LevelFailedUIController : public LevelWindow {
    COMPONENT(LevelFailedUIController)
public:
    static void Open(Ref<cooking::LevelCollection> levelCollection);
    // Does nothing when it isn't open.
    static void Close();

    void Init(Ref<cooking::LevelCollection> levelCollection);
    // Raises "GameReset" behind the curtain; without a life it only offers lives.
    void OnClickRetry();
    void OnClickClose();
    bool OnBack() override;

private:
    void PrivateAwake() override;

    LevelFailedView view;
};

}  // namespace cooking
