// Windows of the mystery box to which nothing in the game leads.
#pragma once

#include "game/events/mystery_box/mystery_box_windows.h"

namespace events::mystery_box {

class MysteryBoxNoticeController : public EventWindow {
    COMPONENT(MysteryBoxNoticeController)
public:
    // Opens it, once in a run.
    static bool CheckActivityNoticePop();

private:
    void PrivateAwake() override;
};

// A tap on its box tells what may be in it.
class MysteryBoxActivityDescriptionController : public EventWindow {
    COMPONENT(MysteryBoxActivityDescriptionController)
    struct DescriptionView : View {
        VIEW(DescriptionView, "Prefabs/UI/Activities/MysteryBox/MysteryBoxActivityDescription")
        Bound<Button> close{this, "Root/CloseButton"}, help{this, "Root/HelpButton"}, confirm{this, "Root/PlayButton"};
        Bound<LocalizeTextMeshUi> confirmText{confirm, "Text"};
        Bound<Label> timer{this, "Root/TimerGroup/Text"};
        Bound<Node> marks{this, "Root/Scene/Marks"};
        Bound<Button, Image> box{this, "Root/Scene/__BoxBubble"};
        Bound<Node> tip{this, "Root/Scene/__BuffsTip"}, boosts{tip, "Boosts"};
    } view;

    void PrivateAwake() override;
    void OnCloseWindow(bool) override;
};

class MysteryBoxHelpController : public EventHelpWindow {
    COMPONENT(MysteryBoxHelpController)
};

class MysteryBoxDisabledWarningController : public LeaveWarningWindow {
    COMPONENT(MysteryBoxDisabledWarningController)
    void ShowStake() override;
    void OnAnswered(bool givesUp) override;
};

// Its button counts once the box has opened.
class MysteryBoxGetBuffRewardController : public EventWindow {
    COMPONENT(MysteryBoxGetBuffRewardController)
    void PrivateAwake() override;
};

}  // namespace events::mystery_box
