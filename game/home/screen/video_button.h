// The home screen's button of the free video. Without one to show, a tap says why.
#pragma once

#include "engine/assets/view.h"
#include "engine/scene/routine.h"
#include "engine/ui/button.h"
#include "game/config/texts/localize_text_mesh_ui.h"

namespace home {

class VideoButton : public Component {
    COMPONENT(VideoButton)
public:
    void RefreshVideoButtonState();
    void HideVideoTip();

    void Created() override;

private:
    struct ButtonView : View {
        Bound<Button> button{this, ""};
        Bound<Node> off{this, "Off"};
        Bound<Node> on{this, "On"};
        Bound<Node> reminder{this, "Reminder"};
        Bound<Node> tip{this, "TabImage"};
        Bound<LocalizeTextMeshUi> tipText{tip, "MapIDText"};
    };

    void onVideoButtonClick();
    Routine ShowTip();

    ButtonView view;
    RunningRoutine closeRoutine;
    int leftCount = 0;
    bool canShowVideo = false;
    bool isReadinessReported = false;  // analytics hear of it once for each video
};

}  // namespace home
