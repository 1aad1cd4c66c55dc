// Tells the player which buff the video has brought. The level begins when it is closed.
#pragma once

#include "engine/ui/image.h"
#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/ui/ui_window_controller.h"

namespace cooking {

class LevelCollection;
class RandomBuffModel;

class LevelPropertyRandomBuffNoticeController : public UIWindow {
    COMPONENT(LevelPropertyRandomBuffNoticeController)
public:
    // For a level without a buff nothing opens, and it goes on at once.
    static void Open(const LevelCollection& level, Function<void()> onClosed);
    bool OnBack() override;

protected:
    void Tell(RandomBuffModel& model, const LevelCollection& level, Function<void()> closed);

private:
    struct RandomBuffView : View {
        VIEW(RandomBuffView, "Prefabs/UI/Cooking/LevelProperty/LevelPropertyRandomBuffNotice")
        Bound<LocalizeTextMeshUi> description{this, "Root/MiddleGroup/DescriptionText"};
        Bound<Node> buff{this, "Root/MiddleGroup/RandomPropMain/BuffGroup"};
        Bound<Image> icon{buff, "__TheTrueIconImage"};
        Bound<LocalizeTextMeshUi> percentage{buff, "TextShowGroup/__PercentageText"};
        Bound<LocalizeTextMeshUi> quantity{buff, "TextShowGroup/__QuantityText"};
        Bound<Button> exit{this, "Root/BottomBtn"};
    };

    void PrivateAwake() override;
    void OnExit();

    RandomBuffView view;
    Function<void()> onClosed;
};

}  // namespace cooking
