// After a won level: whether it has earned a spoon, and the chest that this has opened. Both are granted already.
#pragma once

#include "engine/motion/animator.h"
#include "game/events/combo_master/combo_master_windows.h"

namespace events::combo_master {

class ComboMasterRewardController : public UIWindowController {
    COMPONENT(ComboMasterRewardController)
public:
    // False when there is nothing to show. Else `next` runs when it has closed.
    static bool Open(Function<void()> next, LevelCollection& level, const Chest* chest);

    // Skips what there is to see first, as a tap does.
    bool OnBack() override;

private:
    struct RewardView : View {
        VIEW(RewardView, "Prefabs/UI/ComboMaster/ComboMasterReward")
        Bound<Button> skip{this, "ComboMasterRewardButton"};
        Bound<Node> root{this, "ComboMasterReward"};
        Bound<Animator> animator{root, ""};
        Bound<LocalizeTextMeshUi> title{root, "Title/Text"};
        Bound<Node> result{root, "Result"}, opening{root, "Opening"};
        Bound<Node> sign{result, "ComboMasterInGameSign"}, spoon{result, "Spoon"}, missed{result, "Missed"};
        Bound<Slider> slider{result, "__Slider"};
        Bound<Label> count{slider, "__QuantityText"};
        Bound<Node> rewards{opening, "__RewardGroup"};
        Bound<Button> claim{opening, "__ClaimButton"};
    };

    void PrivateAwake() override;
    void OnCloseWindow(bool) override;
    void Show(LevelCollection& level, const Chest* chest);
    Routine Play(int goal, bool hasChest);
    Routine OpenChest();

    RewardView view;
    Function<void()> next;
    bool isSkipped = false;
};

}  // namespace events::combo_master
