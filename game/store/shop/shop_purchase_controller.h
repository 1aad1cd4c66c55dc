// Shows the gems of a pack that has been bought; they are the player's already. Its button lets them fly to their bar.
#pragma once

#include "game/config/tables/store_tables.h"
#include "game/ui/bindings/binding.h"
#include "game/ui/ui_window.h"

namespace store {

struct ShopPurchaseView : View {
    VIEW(ShopPurchaseView, "Prefabs/UI/UIStore/shopPurchase*")
    Bound<Image> icon{this, "IconImage"};
    BoundText text{this, "Text"};
    Bound<Button> button{this, "Button"};
    Bound<Node> content{this, "Content"};
};

class shopPurchaseController : public UIWindow {
    COMPONENT(shopPurchaseController)
public:
    struct Data {
        const TableShop* shopConfig;
        int amount;
    };

    // `callback` follows the button. What comes while it is open is shown after it.
    static void Open(const TableShop& shopConfig, int amount, Function<void()> callback = {});

    UIWindowType WindowType() const override { return UIWindowType::Fixed; }

protected:
    void PrivateAwake() override;
    void OnOpenWindow(const UIWindowData& data) override;
    virtual void LoadUI();

    ShopPurchaseView view;
    Data shown{};

private:
    void OnButtonClick();
    void FlyGems();

    Function<void()> Callback;
};

// The same for a bundle, with its rewards.
class shopPurchase2Controller : public shopPurchaseController {
    COMPONENT(shopPurchase2Controller)
    void LoadUI() override;
};

// Only says thanks.
class shopPurchase3Controller : public shopPurchaseController {
    COMPONENT(shopPurchase3Controller)
    void LoadUI() override {}
};

}  // namespace store
