// Shows a cooker's next level, and raises it to that for the experience that it has gathered:
//
//     UIManager::OpenWindow<CookerLevelUpUIController>(CookerLevelUpUIController::Path,
//                                                      CookerLevelUpUIController::Data{model});
#pragma once

#include "engine/assets/view.h"
#include "engine/ui/image.h"
#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/ui/ui_window.h"

namespace progress {
class UpgradeShopItemModel;
}

namespace cooking {

// The parts of the window, found by their paths once Bind has run. All but the root are looked up
// below it, so their paths leave its name out.
struct CookerLevelUpView : View {
    VIEW(CookerLevelUpView, "Prefabs/UI/Cooking/LevelFinish/CookerLevelUpUI")
    Bound<Node> root{this, "CookerLevelUpUI"};
    Bound<LocalizeTextMeshUi> title{root, "Title/Title_text"};
    Bound<Button> close{root, "Title/close"};
    Bound<Button> continueButton{root, "Button/ContinueButton"};
    Bound<Image> picture{root, "UILayout/LevelUpGroup/LevelUpImage"};
};

class CookerLevelUpUIController : public UIWindow {
    COMPONENT(CookerLevelUpUIController)
public:
    // Has to name the same prefab as the view above, but without its leading "Prefabs/UI/".
    static constexpr const char* Path = "Cooking/LevelFinish/CookerLevelUpUI";
    struct Data {
        // Must not be null: OnOpenWindow asks it for the next level without a check.
        std::shared_ptr<progress::UpgradeShopItemModel> model;
    };

private:
    void PrivateAwake() override;
    void OnOpenWindow(const UIWindowData& data) override;
    void OnClickContinue();

    CookerLevelUpView view;
    // Set at each opening, before OnClickContinue can need it. Shared ownership keeps it alive
    // while the window holds it.
    std::shared_ptr<progress::UpgradeShopItemModel> model;
};

}  // namespace cooking
