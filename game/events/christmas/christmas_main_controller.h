// The main window of the Christmas tasks: the snowy scene over a shelf of them.
#pragma once

#include "engine/ui/image.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/slider.h"
#include "game/events/christmas/christmas_activity_model.h"
#include "game/events/shared/event_window.h"

namespace events::christmas {

// The window keeps one MainView for itself and describes each task's cell by a CellView. The
// string paths must match the node names in the prefabs, so a renamed node has to be renamed here
// too.
class ChristmasMainController : public EventWindow {
    COMPONENT(ChristmasMainController)
public:
    // Nothing opens while the event is closed, unless that is forced.
    static void Open(bool isForce = false);

    bool OnBack() override;

private:
    struct MainView : View {
        // The folder carries 2022 and the prefab 2021. Both belong to the path as they stand.
        VIEW(MainView, "Prefabs/UI/Activities/Christmas2022/Christmas2021Main")
        Bound<Label> timer{this, "Root/TimerGroup/TimerText"};
        Bound<Button> close{this, "Root/CloseButton"}, preview{this, "Root/PreviewButton"},
            play{this, "Root/PlayButton"};
        Bound<ScrollView> shelf{this, "Root/Scroll View"};
        // Built from shelf, and members are initialised in the order they are declared, so shelf
        // has to stay above it.
        Bound<Node> cells{shelf, "Viewport/Content"};
    };
    struct CellView : View {
        VIEW(CellView, "Prefabs/UI/Activities/Christmas2022/Christmas2021MainRewardCell")
        Bound<Image> icon{this, "RewardContentGroup/Icon"};
        Bound<Label> amount{this, "RewardContentGroup/Text"};
        // The prize button is the reward group itself, the parent of icon and amount, so a tap on
        // either picture or number belongs to it.
        Bound<Button> prize{this, "RewardContentGroup"}, locked{this, "StateGroup/__LockState"};
        Bound<Node> doing{this, "StateGroup/__DoingState"}, gotten{this, "StateGroup/__GottenState"};
        // Lies inside the doing state, as do the two labels below. They vanish with that node, and
        // need doing and bar declared before them.
        Bound<Slider> bar{doing, "ProgressBar"};
        Bound<Label> progress{bar, "ProgressText"}, description{doing, "Description1Text"};
        Bound<Node> canGet{this, "StateGroup/__CanGetState"};
        // A child of canGet, so hiding that state hides the button as well.
        Bound<Button> claim{canGet, "ClaimButton"};
        Bound<Node> tipPlace{this, "__TipBoxPosition"};
    };

    void PrivateAwake() override;
    void OnOpenWindow(const UIWindowData&) override;
    void OnCloseWindow(bool) override;
    void AddCell(const ChristmasTaskItemData& task);
    void ShowPrize(const CellView& cell, const ChristmasTaskConfig& row);
    void OnPlay();

    MainView view;
};

}  // namespace events::christmas
