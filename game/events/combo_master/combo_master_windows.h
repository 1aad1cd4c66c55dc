// The combo master's windows: its announcement, the way to its chests, its rules, and its warning.
#pragma once

#include "engine/ui/slider.h"
#include "game/events/combo_master/combo_master_activity_model.h"
#include "game/events/shared/event_window.h"
#include "game/events/shared/festival_windows.h"
#include "game/events/shared/leave_warning.h"

namespace events::combo_master {

// Opens a window from the folder that Master() names: for a folder F, the name ComboMasterHelp
// becomes F/ComboMasterHelp. The caller has to pair the class with the right prefab name, as
// nothing here ties the two together. `data` is needed only by windows that are told something on
// opening, such as the warning.
template <class Window>
Ref<Window> OpenOfMaster(TextView name, const UIWindowData& data = {}) {
    return UIManager::OpenWindow<Window>(Format("{0}/{1}", Master().GetResFolder(), name), data);
}

// The home screen's popups don't include it.
class ComboMasterNoticeController : public EventNoticeWindow {
    COMPONENT(ComboMasterNoticeController)
public:
    // Opens it, once in a run.
    static bool CheckActivityNoticePop();

private:
    ActivityEntity& Event() const override { return Master(); }
    void OnPlay() override;
};

// Shows the chests as flags along a slider of spoons. Slider and flags are filled once, in
// PrivateAwake, so a count that changes while the window is open is not redrawn.
class ComboMasterProgressDescriptionController : public EventWindow {
    COMPONENT(ComboMasterProgressDescriptionController)
public:
    static void Open();

private:
    // Names no prefab of its own: each flag gets its root from the `flags` of ProgressView. The
    // rewards hang under the tip, so they are seen only while it is open.
    struct FlagView : View {
        Bound<Button> button{this, "__BackgroundButton"};
        Bound<Label> count{button, "__ScheduleText"};
        Bound<Node> tip{this, "ComboMasterProgressTipReward"};
        Bound<Node> rewards{tip, "Image/__rewards"};
    };
    struct ProgressView : View {
        VIEW(ProgressView, "Prefabs/UI/ComboMaster/ComboMasterProgressDescription")
        Bound<Button> anywhere{this, "Root/Anywhere"}, close{this, "Root/CloseButton"}, help{this, "Root/HelpButton"};
        Bound<Button> play{this, "Root/__PlayButton"};
        Bound<LocalizeTextMeshUi> playText{play, "__PlayText"};
        Bound<Label> timer{this, "Root/TimerGroup/Text"};
        Bound<Node> schedule{this, "Root/ScheduleGroup"};
        Bound<Slider> slider{schedule, "__Slider"};
        Bound<Node> finished{schedule, "__AllFinishedText"};
        // The position in this array is also the index given to GetChestConfig and IsChestOpened,
        // so the order must follow that of the chests. A fourth chest would get no flag.
        Nested<FlagView> flags[3] = {
            {schedule, "__percentFlagImage1"}, {schedule, "__percentFlagImage2"}, {schedule, "__percentFlagImage3"}};
    };

    void PrivateAwake() override;
    void OnCloseWindow(bool) override;
    void ShowFlags();
    // Null closes every tip.
    void ShowTipOf(const FlagView* shown);
    void OnPlayClick();

    // The handlers of the flags keep pointers into it, so it has to stay in place as long as they
    // are bound.
    ProgressView view;
};

class ComboMasterHelpController : public EventHelpWindow {
    COMPONENT(ComboMasterHelpController)
public:
    // Returns the window, because the progress window pushes itself onto it when it opens the
    // rules.
    static Ref<ComboMasterHelpController> Open();

private:
    void PrivateAwake() override;
};

// For who has made the combo, and would lose its spoon.
class ComboMasterDiscontinueWarningController : public LeaveWarningWindow {
    COMPONENT(ComboMasterDiscontinueWarningController)
public:
    // The level has to be there: its id goes into the report before the window opens, and
    // ShowStake reads the record of its ComboMgr.
    static void Open(const FailWarning& warning);

private:
    void ShowStake() override;
    void OnAnswered(bool givesUp) override;
};

}  // namespace events::combo_master
