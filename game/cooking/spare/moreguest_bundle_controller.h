// The button that buys the continue offer's bundle. No offer carries one: see store/bundles/moreguest_bundle_model.h.
#pragma once

#include "game/cooking/results/loss/moreguest_controller.h"

namespace cooking {

class MoreguestBundleController : public Component {
    COMPONENT(MoreguestBundleController)
public:
    void SetData(Ref<MoreguestController> moreguestController, BoostTypeEnum boostType);
    void OnButtonClick();

private:
    Ref<MoreguestController> offer;
    BoostTypeEnum boost{};
};

}  // namespace cooking
