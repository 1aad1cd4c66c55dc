// The two ways to be rid of ads, and the notice that they are gone.
#pragma once

#include "game/store/bundle_cell.h"
#include "game/ui/ui_manager.h"
#include "game/ui/ui_window_controller.h"

namespace store {

// The window that offers both products. RemoveAdModel closes it through Close once either has been
// paid for.
class RemoveAdController : public UIWindowController {
    COMPONENT(RemoveAdController)
public:
    static void Open();
    static void Close() { UIManager::CloseWindow<RemoveAdController>(); }

protected:
    // Bound to the buttons as pointers to virtual members, so a subclass that overrides them gets
    // the clicks.
    virtual void OnPurchase1Click();
    virtual void OnPurchase2Click();
    void PrivateAwake() override;

private:
    // Paths are relative to the first argument: plainPrice is at
    // "Root/MainGroup/Item1/PriceButton/Text". Members are initialised in the order of
    // declaration, so a parent must stand before the children built from it.
    struct RemoveAdView : View {
        VIEW(RemoveAdView, "Prefabs/UI/RemoveAds/UIRemoveAds")
        Bound<Button> close{this, "Root/CloseButton"};
        Bound<Node> plain{this, "Root/MainGroup/Item1"}, bundle{this, "Root/MainGroup/Item2"};
        Bound<Button> buyPlain{plain, "PriceButton"}, buyBundle{bundle, "PriceButton"};
        Bound<Label> plainPrice{buyPlain, "Text"}, bundlePrice{buyBundle, "Text"};
        Bound<Node> firstReward{bundle, "ShawGroup/NumGroup"}, otherRewards{bundle, "RewardGroup"};
    };

    void Refresh();

    RemoveAdView view;
};

// The notice keeps no view, as it binds its one button directly by path.
class RemoveAdNoticeController : public UIWindowController {
    COMPONENT(RemoveAdNoticeController)
public:
    static void Open();

private:
    void PrivateAwake() override;
    void OnCloseClick();
};

}  // namespace store
