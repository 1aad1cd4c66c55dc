// Tells the player that the store can't sell now.
#pragma once

#include "game/ui/ui_window.h"

namespace store {

class BuyDefeatedNoticeController : public UIWindow {
    COMPONENT(BuyDefeatedNoticeController)
public:
    static constexpr const char* Path = "UIStore/BuyDefeatedNotice";

    static void Open();

private:
    void PrivateAwake() override;
    void OnOpenWindow(const UIWindowData&) override { PlayAppearAnim(); }
    void OnCloseClick();
};

}  // namespace store
