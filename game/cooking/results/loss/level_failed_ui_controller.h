// The window of a level that is lost for good: try again in place, with boosts or with a video's buff; go to the
// kitchen's upgrades; or go home. The loss is counted when it opens. A bundle may be on sale beside it.
#pragma once

#include "game/cooking/results/loss/level_failed_bundle_view.h"
#include "game/cooking/screens/level_window.h"
#include "game/cooking/start/level_boost_row.h"
#include "game/cooking/start/level_targets.h"

namespace cooking {

struct LevelFailedView : View {
    VIEW(LevelFailedView, "Prefabs/UI/Cooking/LevelFinish/LevelFailedUI")
    struct Board : View {
        Bound<LocalizeTextMeshUi> title{this, "LevelText"};
        Bound<Button> close{this, "close"};
    };

    Bound<Node> lives{this, "LifeNum"};
    Bound<Node> extent{this, "Extent"};  // what must fit on the screen
    Bound<Node> root{this, "LevelFailedUI"};
    Nested<Board> board{root, "UI_PopBoard_bg"};
    Nested<Board> challengeBoard{root, "UI_PopBoard_bg_Challenge"};
    Bound<Node> character{root, "CharacterPose"};
    Bound<Node> challenger{root, "CharacterPose__Challenge"};
    Bound<LocalizeTextMeshUi> reason{root, "ui/ReasonText"};
    Nested<LossView> loss{root, "ui/Loss"};
    Bound<Node> targets{root, "ui/TargetGroup"};
    Bound<Node> boosts{root, "ui/UsePropsGroup"};

    Bound<Button> retry{root, "Button/RetryButton"};
    Bound<Node> retryPrice{retry, "Life"};
    Bound<Button> upgrade{root, "Button/UpgradeButton"};
    Bound<Node> upgradeTip{upgrade, "TipBox"};
    Bound<Node> upgradeReminder{upgrade, "RemindIcon"};
    Bound<Button> video{root, "Button/RVButton"};
    Nested<LevelFailedBundleView> bundle{root, "InfiniteGroup"};
};

class LevelFailedUIController : public LevelWindow {
    COMPONENT(LevelFailedUIController)
public:
    // Or the window of the event whose restaurant it is.
    static void Open(Ref<cooking::LevelCollection> levelCollection);
    // Does nothing when it isn't open.
    static void Close();

    // Raises "GameReset" behind the curtain; without a life it only offers lives.
    void OnClickRetry();
    void OnVideoClick();
    void OnClickUpgrade() { Leave(true); }
    void OnClickClose() { Leave(false); }
    bool OnBack() override;

private:
    void PrivateAwake() override;
    void Init(Ref<cooking::LevelCollection> levelCollection);
    void ShowLevel();
    void ShowUpgradeHints();
    void OfferVideo();
    void RefreshLevelFailedBundleState();
    void UpdateBoosts();
    Routine KeepFresh();
    void Leave(bool toUpgrades);

    LevelFailedView view;
    std::shared_ptr<LevelStartModel> startModel;
    std::optional<LevelTargets> levelTargets;
    std::optional<LevelBoosts> levelBoosts;
    bool canShowVideo = false, activedVideoBuff = false;
};

}  // namespace cooking
