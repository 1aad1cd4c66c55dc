// Offers Halloween's one building that coins don't buy: by itself, or with items.
#pragma once

#include "engine/ui/image.h"
#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/events/halloween/halloween_model.h"
#include "game/events/shared/event_window.h"

namespace events::halloween {

class HalloweenBundleController : public EventWindow {
    COMPONENT(HalloweenBundleController)
public:
    static Ref<HalloweenBundleController> Open();

    // After a purchase: the window that has stepped aside for it goes too.
    void ClearCacheAndClose();

private:
    struct BundleView : View {
        VIEW(BundleView, "halloween/bundle")
        Bound<Image> building{this, "Stage/Building"};
        Bound<LocalizeTextMeshUi> name{this, "Tag"};
        Bound<Node> rewards{this, "RewardsGroup"};
        Bound<Button> preview{this, "PreviewBtn"}, buy{this, "PriceButton"};
        Bound<Label> price{buy, "PriceText"};
        Bound<Node> flag{this, "DiscountTag"};
        Bound<Label> discount{flag, "TagText"};
    };

    void PrivateAwake() override;
    void OnCloseWindow(bool) override;
    void ShowBundle(Ref<Node> place, const HalloweenBundleConfig& bundle);
    void OnPreview(int buildingId);
};

}  // namespace events::halloween
