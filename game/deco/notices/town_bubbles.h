// Two bubbles over the town, for whoever has something to say there. Both come from the pool of their template.
#pragma once

#include "engine/assets/view.h"
#include "engine/ui/slider.h"
#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/core/events/home_events.h"
#include "game/deco/widgets/follow_target_base.h"

namespace deco {

// One of four panels about a building; the last shows its area's download. It goes back to its pool when the picker
// opens, or another building is chosen there.
class UIWorldMainDialogInformationController : public Component {
    COMPONENT(UIWorldMainDialogInformationController)
public:
    struct InformationView : View {
        VIEW(InformationView, "Prefabs/UI/UIWorld/UIWorldMainDialogInformation")
        Bound<Node> states[4]{{this, "DialogInformationState1"},
                              {this, "DialogInformationState2"},
                              {this, "DialogInformationState3"},
                              {this, "DialogInformationState4"}};
        Bound<Slider> progress{states[3], "DialogBg/VisitScheduleGroup/Slider"};
        Bound<LocalizeTextMeshUi> progressText{progress, "ScheduleText"};
    };

    InformationView view;
    std::optional<int> BuildingId;
    // Of the download that it follows, from 0 to 1. When that answers none, the home screen gets its buttons back.
    Function<std::optional<float>()> DownloadProgress;

    // Shows the first panel.
    void Init();
    void ShowState(Ref<Node> state);

    void Enabled() override;
    void Disabled() override;
    void Frame() override;

private:
    void OnChooseItemEvent(const SelectItemEvent& e);
    void OnRemoveInfo();
};

// What somebody in the town says.
class UIWorldSceneNPCDialogController : public FollowTargetBase {
    COMPONENT(UIWorldSceneNPCDialogController)
public:
    // `content` is a key, `offset` the way from the target.
    void Show(TextView content, Vec3 offset);
    // Gives back what it showed, and where.
    Text Hide(Vec3& offset);

    void Created() override { view.Bind(node); }

private:
    struct SpeechView : View {
        VIEW(SpeechView, "Prefabs/UI/UIWorld/UIWorldSceneNPCDialog")
        Bound<Node> bubble{this, "DialogBgImage"};
        Bound<LocalizeTextMeshUi> content{bubble, "ContentText"};
        Bound<Node> shortBubble{this, "DialogBgImageSingleLine"};
        Bound<LocalizeTextMeshUi> shortContent{shortBubble, "ContentText"};
    };

    SpeechView view;
};

}  // namespace deco
