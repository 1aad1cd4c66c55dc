// A plain list of the restaurants and their levels, from which a level starts. A level's three stars are its
// sub-levels, which are played in turn; winning the first opens the next level.
#pragma once

#include "engine/ui/image.h"
#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/ui/ui_window_controller.h"

namespace config {
struct CopyConfig;
}

namespace home {

class LevelMenuController : public UIWindowController {
    COMPONENT(LevelMenuController)
public:
    static void Open();
    UIWindowType WindowType() const override { return UIWindowType::FullScreen; }

private:
    struct MenuView : View {
        VIEW(MenuView, "Prefabs/UI/Home/LevelMenu")
        Bound<Node> lives{this, "Bars/LifeNum"};
        Bound<Node> coins{this, "Bars/HomeCoinNum"};
        Bound<Node> gems{this, "Bars/DiamondNum"};
        Bound<LocalizeTextMeshUi> title{this, "Root/Title/Text"};
        Bound<Node> restaurants{this, "Root/Restaurants"};
        Bound<Node> levels{this, "Root/Levels/Grid"};
        Bound<LocalizeTextMeshUi> name{this, "Root/Chosen/Name"};
        Bound<Node> stars{this, "Root/Chosen/Stars"};
        Bound<LocalizeTextMeshUi> target{this, "Root/Chosen/Target/Text"};
        Bound<Image> limitIcon{this, "Root/Chosen/Limit/Icon"};
        Bound<LocalizeTextMeshUi> limit{this, "Root/Chosen/Limit/Text"};
        Bound<Button> play{this, "Root/Chosen/Play"};
    };

    void PrivateAwake() override;
    void OnOpenWindow(const UIWindowData&) override;
    void Choose(int levelId);
    void ListRestaurants(int chosenMapId);
    void ListLevels(int chosenLevelId);
    void Describe(const CopyConfig& level);
    void OnPlay();
    void OnLanguageChanged();

    MenuView view;
    int chosenSubLevelId = 0;
};

}  // namespace home
