// The offers for new chefs.
#pragma once

#include "engine/motion/animator.h"
#include "engine/ui/canvas.h"
#include "game/ui/bindings/binding.h"

namespace store {

// What the notices of both offers have.
struct NewChefNoticeView : CodeGenView {
    Bound<Node, Image, Animator, Canvas> self{this, ""};
    Bound<Button, Image> closeButton{this, "Root/TopGroup/__CloseButton"};
    Bound<Button> checkButton{this, "Root/BottomGroup/CheckButton"};
};

// The new-chef double offer's notice window.
struct NewChefDoubleNoticeView : NewChefNoticeView {
    VIEW(NewChefDoubleNoticeView, "Prefabs/UI/NewChef/NewChefDoubleNotice")
    ASSET_PATHS("NewChef/NewChefDoubleNotice")
};

// The new-chef double offer's price group on a store purchase item, with the current and the former gem number.
struct NewChefDoubleStorePurchaseItemRootView : CodeGenView {
    VIEW(NewChefDoubleStorePurchaseItemRootView, "Prefabs/UI/Cooking/NewChef/NewChefDoubleStorePurchaseItemRoot")
    ASSET_PATHS("NewChef/NewChefDoubleStorePurchaseItemRoot")
    Bound<Node, Animator> self{this, ""};
    BoundText nowGemNumber{this, "PriceGroup/__nowGemNumber"};
    BoundText originalGemNumber{this, "PriceGroup/__originalGemNumber"};
};

// The new-chef random offer's notice window.
struct NewChefRandomNoticeView : NewChefNoticeView {
    VIEW(NewChefRandomNoticeView, "Prefabs/UI/NewChef/NewChefRandomNotice")
    ASSET_PATHS("NewChef/NewChefRandomNotice")
};

// The new-chef random offer's mark on a store purchase item, with its button.
struct NewChefRandomStorePurchaseItemRootView : CodeGenView {
    VIEW(NewChefRandomStorePurchaseItemRootView, "Prefabs/UI/Cooking/NewChef/NewChefRandomStorePurchaseItemRoot")
    ASSET_PATHS("NewChef/NewChefRandomStorePurchaseItemRoot")
    Bound<Node, Animator> self{this, ""};
    Bound<Button> button{this, "Root/Button"};
};

}  // namespace store
