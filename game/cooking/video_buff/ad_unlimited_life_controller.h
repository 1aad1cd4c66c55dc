// Offers endless lives for a while, for a video.
#pragma once

#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/ui/ui_window_controller.h"

namespace cooking {

class AdUnlimitedLifeController : public UIWindowController {
    COMPONENT(AdUnlimitedLifeController)
public:
    // This path and the one in VIEW below differ only by the leading "Prefabs/UI/", so a moved
    // prefab needs both changed.
    static void Open() { UIManager::OpenWindow<AdUnlimitedLifeController>("Cooking/LevelProperty/AdUnlimitedLife"); }

private:
    // The members stay unbound until PrivateAwake calls view.Bind, and their paths must match the
    // prefab's node names.
    struct UnlimitedLifeView : View {
        VIEW(UnlimitedLifeView, "Prefabs/UI/Cooking/LevelProperty/AdUnlimitedLife")
        Bound<LocalizeTextMeshUi> duration{this, "notice/EnergyGroup/Text"};
        Bound<Button> close{this, "notice/CloseButton"};
        Bound<Button> video{this, "notice/RVButton"};
    };

    void PrivateAwake() override;
    void OnCloseWindow(bool destroy) override;

    UnlimitedLifeView view;
};

}  // namespace cooking
