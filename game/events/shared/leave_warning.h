// The window with which an event warns of giving a level up. Its template is an <events.warning>.
//
//     class FairWarningController : public LeaveWarningWindow {
//         COMPONENT(FairWarningController)
//         void ShowStake() override { ... warning.level ... }
//         void OnAnswered(bool givesUp) override { ReportAnswer(givesUp); }
//     };
//
//     UIManager::OpenWindow<FairWarningController>("Activities/Fair/FairWarning", failWarning);
#pragma once

#include "engine/assets/view.h"
#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/cooking/level/in_level_events.h"
#include "game/ui/ui_manager.h"
#include "game/ui/ui_window_controller.h"

namespace events {

struct LeaveWarningView : View {
    VIEW(LeaveWarningView, "events/warning")
    Bound<Button> close{this, "Root/CloseButton"};
    Bound<Button> exit{this, "Root/BottomGroup/ExitButton"}, stay{this, "Root/BottomGroup/ContinueButton"};
    Bound<Node> scene{this, "Root/Scene"};
    Bound<LocalizeTextMeshUi> text{this, "Root/DescriptionText"};
};

// Exit and the corner give the level up; Continue and the back key lead back.
class LeaveWarningWindow : public UIWindowController {
public:
    bool OnBack() override;

protected:
    virtual void ShowStake() {}
    // Before the answer is acted on.
    virtual void OnAnswered(bool /*givesUp*/) {}
    int LevelId() const;

    void PrivateAwake() override;
    void OnOpenWindow(const UIWindowData& data) override;

    LeaveWarningView view;
    FailWarning warning;

private:
    void Answer(bool givesUp);
};

}  // namespace events
