// The shop's cell of one boost, which is sold for gems.
#pragma once

#include "game/config/cooking/play_rows.h"
#include "game/ui/bindings/binding.h"

namespace store {

// Paths are relative to the prefab's root, or to another bound part where one is named, as with
// price below buy. Renaming a node in the prefab breaks its binding here.
struct StoreBoostItemView : View {
    VIEW(StoreBoostItemView, "Prefabs/UI/UIStore/StoreBoostItem")
    Bound<Button> buy{this, "Button"};
    BoundText price{buy, "BurronText_Green"};
    Bound<Button> describe{this, "Button2"};
    Bound<Button> free{this, "ButtonFree"};
    Bound<Button> lock{this, "ButtonUnlock"};
    Bound<Image> icon{this, "icon/icon"};
    BoundText packSize{this, "icon/Count"};
    Bound<Node> owned{this, "YouHave_Number"};
    BoundText ownedNumber{owned, "Number2"};
    BoundText name{this, "Number"};
};

class StoreBoostItemController : public Component {
    COMPONENT(StoreBoostItemController)
public:
    // Read anew by each method, so a changed id needs a Refresh.
    int BoostId = 0;

    // After the boost is set, and after purchases.
    void Refresh();

    void Created() override;
    void FirstFrame() override;

private:
    // Null when no boost has this id; looked up at each call, so nothing is cached.
    const BoostConfig* Boost() const;
    Routine TryShowGuide();
    void OnButtonBuyButtonClick();
    void OnButtonItemButtonClick();
    void OnButtonFreeBuyClick();
    void OnButtonLockClick();
    void ShowGain();

    StoreBoostItemView view;
    // False until FirstFrame decides, so early taps on buy, describe and free do nothing.
    bool CanTouch = false;
};

}  // namespace store
