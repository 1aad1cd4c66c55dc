// Something to tap: `buy->clicked.Add(this, &ShopPanel::OnBuy);`
#pragma once

#include "engine/ui/control.h"

namespace engine {

class Button : public Control, public ClickHandler {
    COMPONENT(Button)
public:
    Callbacks<> clicked;  // not while it isn't interactable

    void OnClick(const PointerEvent&) override;
};

}  // namespace engine
