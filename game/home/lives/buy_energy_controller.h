// The other window of the lives: the next one filling up, friends, the refill for gems and perhaps a bundle. No flow
// opens it; a window's path in a config may name it.
#pragma once

#include "engine/motion/animator.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/ui/doors.h"
#include "game/ui/ui_window_controller.h"

namespace home {

struct BuyEnergyView : View {
    VIEW(BuyEnergyView, "Prefabs/UI/*/BuyEnergy")
    Bound<Animator> animator{this, ""};
    Bound<Node> panel{this, "BuyEnergy"};
    Bound<Button> close{panel, "close"};
    Bound<LocalizeTextMeshUi> timeLeft{panel, "UI/coin/Text2"};
    Bound<Image> progress{panel, "UI/coin/Image/Image2"};
    Bound<Button> ask{panel, "UI/MidImage2/Btn2Button"};
    Bound<Button> give{panel, "UI/MidImage2/Btn1Button"};
    Bound<Button> refill{panel, "UI/MidImage2/btn3Button"};
    Bound<LocalizeTextMeshUi> refillPrice{refill, "Text2"};
    Bound<Node> bundle{panel, "__SpecialOfferGroup"};
    Bound<LocalizeTextMeshUi> specialQuantity{bundle,
                                              "CommoditesGroup/SpecialPropGroup/SpecialPropCell/__QuantityText"};
    Bound<Node> props{bundle, "CommoditesGroup/PropsGroup"};
    Bound<Button> buyBundle{bundle, "BottomGroup/PriceButton"};
    Bound<Label> bundlePrice{buyBundle, "__PresentPriceText"};
    Bound<LocalizeTextMeshUi> discount{bundle, "BottomGroup/DiscountImage/__QuantityText1"};
};

class BuyEnergyController : public UIWindowController {
    COMPONENT(BuyEnergyController)
public:
    static void Close() { UIManager::CloseWindow<BuyEnergyController>(); }

    void Frame() override;

private:
    void PrivateAwake() override;
    void OnOpenWindow(const UIWindowData&) override;
    void ShowBundle();
    void OpenFriends(FriendsTab tab);
    void OnRefill();
    void OnBuyBundle();
    void OnCloseClick();
    void SwellAndClose();

    BuyEnergyView view;
};

}  // namespace home
