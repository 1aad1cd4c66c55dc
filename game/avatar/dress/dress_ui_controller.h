// The wardrobe's window: the figure before its mirror, and the cupboard. DressUIModel opens it; leaving it leads home.
#pragma once

#include "game/avatar/dress/dress_cupboard.h"
#include "game/ui/ui_window.h"

namespace avatar {

class DressUIController : public UIWindow {
    COMPONENT(DressUIController)
public:
    struct Data {
        Ref<Role> role;
    };

    DressCupboard& Cupboard() const { return *cupboard; }
    bool OnBack() override;
    void Enabled() override;
    void Disabled() override;

private:
    void PrivateAwake() override;
    void OnOpenWindow(const UIWindowData& data) override;
    void OnCloseWindow(bool destroy) override;
    // Nearer, while the player works on its face.
    void SetRolePos(ShopType shop);
    void OnButtoncloseClick();
    void OnBackKey();

    DressUIView view;
    Ref<DressCupboard> cupboard;
};

// Back to the town.
void LeaveWardrobe();

}  // namespace avatar
