// The level window's challenge tab. No restaurant has one yet.
#pragma once

#include "engine/ui/toggle.h"
#include "game/progress/restaurant_model_manager.h"

namespace home {

class ExtraModeController : public Component {
    COMPONENT(ExtraModeController)
public:
    void SetView(Ref<Node> view) { view->SetActive(false); }
    void Init(Ref<Toggle>, const EnterRestaurantParm&) {}
    void SetData(int /*levelId*/) {}
};

}  // namespace home
