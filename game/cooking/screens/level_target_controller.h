// Tells at a level's start what is to be reached, what must not happen, and whether the clock runs.
#pragma once

#include "game/cooking/screens/brief_popup.h"

namespace cooking {

struct LevelTargetView : View {
    VIEW(LevelTargetView, "Prefabs/UI/Cooking/LevelTarget/LevelTarget")
    struct Targets : View {
        Bound<Node> pass{this, "Target1"};
        Bound<Node> comboCoins{pass, "ComboCoins"};
        Bound<LocalizeTextMeshUi> passText{pass, "Text"};
        Bound<LocalizeTextMeshUi> unit{pass, "Unit"};
        Bound<Node> rules{this, "Target2"};
    };

    Bound<Node> activityNode{this, "Root/MysteryBoxPos"};
    Bound<Node> normalBg{this, "Root/BGGroup"};
    Nested<Targets> normal{this, "Root/TargetGroup"};
    Bound<Node> normalLimit{this, "Root/TargetGroup/Target3"};
    Bound<Node> extraBg{this, "Root/ChallengeBGGroup"};
    Nested<Targets> extra{this, "Root/ChallengeTargetGroup"};
};

class LevelTargetController : public BriefPopup {
    COMPONENT(LevelTargetController)
public:
    // In an event's restaurant nothing opens, and `onClosed` is called at once.
    static void Open(Ref<cooking::LevelCollection> lc, Function<void()> onClosed);
    void Init(Ref<cooking::LevelCollection> lc, Function<void()> onClosed);

private:
    void PrivateAwake() override { view.Bind(node); }
    void ShowTargets(LevelTargetView::Targets& targets);
    void ShowTime(Ref<Node> limit);
    void ShowEventPanels();

    LevelTargetView view;
};

}  // namespace cooking
