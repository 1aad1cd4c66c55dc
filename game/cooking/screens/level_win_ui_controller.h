// The window of a won level. The win is saved and paid when it opens; Continue flies the rewards to their bars and goes
// home. It has no video, no challenge rewards and nothing of live events yet.
#pragma once

#include "game/cooking/level/in_level_events.h"
#include "game/cooking/level/level_ending.h"
#include "game/cooking/screens/level_window.h"
#include "game/ui/bars/res_bar_host.h"

namespace cooking {

struct LevelWinView : View {
    VIEW(LevelWinView, "Prefabs/UI/Cooking/LevelFinish/LevelWinUI")
    struct Reward : View {
        Bound<Node> icon{this, "Icon"};
        Bound<LocalizeTextMeshUi> amount{this, "AmountText"};
    };

    Bound<Node> root{this, "LevelWinUI"};
    Bound<Node> coinBar{root, "CurrencyGroup/HomeCoinNum"};
    Bound<Node> keyBar{root, "CurrencyGroup/KeyNum"};
    Bound<Node> stars{root, "Stars"};
    Bound<LocalizeTextMeshUi> level{root, "Paper/LevelText"};
    Bound<LocalizeTextMeshUi> bestCombo{root, "Paper/Figures/BestCombo/AmountText"};
    Bound<LocalizeTextMeshUi> guests{root, "Paper/Figures/Guests/AmountText"};
    Nested<Reward> coins{root, "Rewards/Coins"};
    Nested<Reward> keys{root, "Rewards/Keys"};
    Bound<Node> box{root, "Rewards/Box"};
    Bound<Button> continueButton{root, "Button/UpgradeButton"};
};

class LevelWinUIController : public LevelWindow, public IResBarHost {
    COMPONENT(LevelWinUIController)
public:
    static void Open(Ref<cooking::LevelCollection> lvCollection, const ComboMasterActivityChestConfig* chest);
    void Init(Ref<cooking::LevelCollection> levelCollection);
    void OnClickCompletedButton();
    bool OnBack() override;

    const ComboMasterActivityChestConfig* Chest = nullptr;  // that this win has opened

    ResHostUI HostKind() const override { return ResHostUI::LevelWinUI; }
    Ref<Node> GetResTransform(ResourceId resourceId) override;
    Ref<Node> flyParentTransform() override { return node; }
    void OnNumberAnimationEnd() override;

private:
    void PrivateAwake() override;
    void ShowResult();
    void FlyReward(LevelWinView::Reward& row, ResourceId id, int count);
    void OnResultSaved();

    LevelWinView view;
    WinRewards rewards;
    bool isClickContinue = false;
};

}  // namespace cooking
