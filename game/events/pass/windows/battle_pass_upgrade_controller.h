// Sells levels of the pass for gems. No button of the game leads to it.
#pragma once

#include "engine/ui/slider.h"
#include "game/events/shared/event_window.h"

namespace events::pass {

// Its state is the pair of levels at the end; the labels, the price and the slider are redrawn
// from them.
class BattlePassUpgradeController : public EventWindow {
    COMPONENT(BattlePassUpgradeController)
public:
    static Ref<BattlePassUpgradeController> Open();

    int JumpOrder() const override { return 10; }

private:
    struct UpgradeView : View {
        VIEW(UpgradeView, "Prefabs/UI/Activities/BattlePass/BattlePassUpgrade")
        Bound<Label> current{this, "Root/CurrentLevel/Text"}, target{this, "Root/UpgragedLevel/Text"};
        Bound<Label> gain{this, "Root/Gain"};
        Bound<Slider> slider{this, "Root/UpgragedLevelSlider"};
        Bound<Button> reduce{this, "Root/ReduceButton"}, add{this, "Root/AddButton"};
        Bound<Button> close{this, "Root/CloseButton"}, buy{this, "Root/BuyButton"};
        Bound<Label> price{buy, "Text"};
        // Lies within the buy button and shows when the gems do not reach for the chosen target;
        // the button itself stays bound.
        Bound<Node> tooDear{buy, "DiamondNotEnough"};
        Bound<Node> gems{this, "Cover/DiamondNum"};
    };

    void PrivateAwake() override;
    // Takes an absolute level, which may be out of range.
    void Choose(int level);
    void OnBuyClick();

    UpgradeView view;
    // Both are levels, not amounts: the difference between them is what the player gains.
    int currentLevel = 0, targetLevel = 0;
};

}  // namespace events::pass
