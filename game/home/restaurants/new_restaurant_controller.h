// Announces a restaurant that has been unlocked, and pays its bonus. Only developers open it.
#pragma once

#include "engine/ui/image.h"
#include "game/config/cooking/world_rows.h"
#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/ui/ui_window_controller.h"

namespace home {

struct NewRestaurantView : View {
    VIEW(NewRestaurantView, "Prefabs/UI/Common/NewRestaurant")
    Bound<Image> picture{this, "NewRestaurant/MapImage"};
    Bound<LocalizeTextMeshUi> name{this, "NewRestaurant/MapName"};
    Bound<Node> unlockText{this, "NewRestaurant/UnlockText"};
    Bound<Node> bonus{this, "NewRestaurant/BonusLayout/Bonus"};
    Bound<Button> ok{this, "NewRestaurant/BonusLayout/Button/Button"};
    Bound<Button> share{this, "NewRestaurant/BonusLayout/Button/Button2"};
};

class NewRestaurantController : public UIWindow {
    COMPONENT(NewRestaurantController)
public:
    // `next` runs once the window is gone. Nothing opens for a restaurant of another world.
    static void Open(int mapId, Function<void()> next = {});

    bool OnBack() override {
        OnBtnClose();
        return true;
    }
    void Destroyed() override;

private:
    void PrivateAwake() override;
    void SetData(const WorldMapConfig& restaurant);
    void OnBtnShare();
    void OnBtnClose();

    NewRestaurantView view;
    const WorldMapConfig* wmc = nullptr;
    Function<void()> nextCheck;
};

}  // namespace home
