// The shop's cell of one gem pack. It alone shows what a sale or the new chef's offer does to that pack.
#pragma once

#include "engine/motion/animator.h"
#include "game/store/gem_sales/store_sale_model.h"
#include "game/ui/bindings/binding.h"

namespace store {

// One gem pack, with its price and the marks of the four sales.
struct StorePurchaseItemView : CodeGenView {
    // Each binding names the binding it is looked up under and a path from there, so nowPriceText
    // is found below button, not below the cell. Members are built in the order they stand in, so
    // a parent such as button, priceGroup or secondDiscountRoot has to stay above the bindings
    // that name it.
    VIEW(StorePurchaseItemView, "Prefabs/UI/UIStore/StorePurchaseItem")
    ASSET_PATHS("Common/StorePurchaseItem")
    Bound<Button, Image> button{this, "__button"};
    Bound<Label> nowPriceText{button, "__nowPriceText"};
    Bound<Label> originalPriceNumber{button, "__originalPriceNumber"};
    Bound<Button, Image, Animator> buyGetSpinButton{this, "__buyGetSpinButton"};
    Bound<Button, Image, Animator> buyGetFreeButton{this, "__buyGetFreeButton"};
    Bound<Image> purchaseIcon{this, "__purchaseIcon"};
    Bound<Node> mostAndBest{this, "__mostAndBest"};
    Bound<Image> mostAndBestBg{mostAndBest, "__mostAndBestBg"};
    Bound<Node> mostAndBestMose{mostAndBest, "__mostAndBestMose"};
    Bound<Node> mostAndBestBest{mostAndBest, "__mostAndBestBest"};
    Bound<Node> priceGroup{this, "__PriceGroup"};
    BoundText nowGemNumber{priceGroup, "__nowGemNumber"};
    BoundText originalGemNumber{priceGroup, "__originalGemNumber"};
    BoundText moreText{this, "__moreText"};
    Bound<Image> noads{this, "__noads"};
    // DiamondDiscount is a step in the path and has no binding of its own. The marks of the four
    // sales hang under it, each below a root that can be switched without touching the others.
    Bound<Node> handselMultiplesRoot{this, "DiamondDiscount/__handselMultiplesRoot"};
    BoundText handselMultiplesNum{handselMultiplesRoot, "__handselMultiplesNum"};
    Bound<Node> secondDiscountRoot{this, "DiamondDiscount/__secondDiscountRoot"};
    Bound<Node> progressBar{secondDiscountRoot, "__ProgressBar"};
    BoundText progressText{progressBar, "__ProgressText"};
    BoundText secondDiscountBuyText{secondDiscountRoot, "__secondDiscountBuyText"};
    BoundText secondDiscountGetText{secondDiscountRoot, "__secondDiscountGetText"};
    BoundText secondDiscountNum{secondDiscountRoot, "__secondDiscountNum"};
    // The block under this root is apart from buyGetSpinButton, which hangs directly on the cell,
    // so hiding one does not hide the other. The free sale is split in the same way.
    Bound<Node> buyGetSpinRoot{this, "DiamondDiscount/__buyGetSpinRoot"};
    Bound<Node> buyGetSpinProgressBar{buyGetSpinRoot, "__buyGetSpinProgressBar"};
    BoundText buyGetSpinProgressText{buyGetSpinProgressBar, "__buyGetSpinProgressText"};
    BoundText buyGetSpinBuyText{buyGetSpinRoot, "__buyGetSpinBuyText"};
    BoundText buyGetSpinGetText{buyGetSpinRoot, "__buyGetSpinGetText"};
    Bound<Node> buyGetFreeRoot{this, "DiamondDiscount/__buyGetFreeRoot"};
    Bound<Node> buyGetFreeProgressBar{buyGetFreeRoot, "__buyGetFreeProgressBar"};
    BoundText buyGetFreeProgressText{buyGetFreeProgressBar, "__buyGetFreeProgressText"};
    BoundText buyGetFreeBuyText{buyGetFreeRoot, "__buyGetFreeBuyText"};
    BoundText buyGetFreeGetText{buyGetFreeRoot, "__buyGetFreeGetText"};
    Bound<Button> infoButton{this, "DiamondDiscount/InfoButton"};
    Bound<Node> highlight{this, "Highlight"};
    Bound<Node> reminderRoot{this, "__ReminderRoot"};
};

class StorePurchaseItemController : public Component {
    COMPONENT(StorePurchaseItemController)
public:
    // Stays 0 until the owner of the cell writes the row's id; Refresh counts on that having been
    // done.
    int ShopItemID = 0;
    StorePurchaseItemView view;

    // After the row is set, and whenever a sale may have changed.
    void Refresh();

    void Created() override;

private:
    // What may end while the shop is open.
    struct Terms {
        int rowToBuy = 0;
        bool isOnSale = false, hasNewChefBonus = false;
        // Compares all three fields, and one added later joins in by itself. A cell drawn with
        // {12, true, false} differs from {12, false, false} once its sale has ended, though the
        // row to buy is the same.
        bool operator==(const Terms&) const = default;
    };
    Terms TermsNow() const;
    void KeepTermsTrue();

    void RefreshGemInfo();
    void RefreshHandselMultiples();
    void RefreshSecondDiscount();
    void RefreshBuyGetFree();
    void RefreshBuyGetSpin();
    void RefreshBadge();
    void RefreshPrice();
    void OnPurchaseClick();
    void OnSpinClick();
    void OnInfoClick();

    // A borrowed pointer: the cell doesn't own the row. Null until one has been looked up.
    const TableShop* shopConfig = nullptr;
    StoreSaleConfigModel sale;
    Terms shownTerms;
};

}  // namespace store
