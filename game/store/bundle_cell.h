// One bundle for money as every offer's window shows it: a <store.bundle_card> or a <store.bundle_on_tag>.
//
//     view.cell->Show({row.shopId, row.discount, "FairAtlas", row.icon, row.itemlist});
//     BindEvent(view.cell->buy, &FairOfferController::OnBuy);
#pragma once

#include "engine/assets/view.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/core/ui_item_data.h"

namespace store {

struct BundleOnSale {
    int shopId = 0;
    Text discount;  // empty: no flag
    Text atlas, icon;
    Text rewards;
    bool isBought = false;
};

struct BundleCell : View {
    Bound<Node> flag{this, "Label"};
    Bound<Label> discount{flag, "Text"};
    Bound<Image> icon{this, "Icon"};
    Bound<Button> buy{this, "PriceButton"};
    Bound<Label> price{buy, "PriceText"};
    Bound<Node> bought{this, "BoughtText"};
    Bound<Node> currencies{this, "Rewards/CurrencyGroup"}, items{this, "Rewards/ItemsContent"};

    void Show(const BundleOnSale& bundle) const;
};

// Gems, red gems and gacha coins go to the group's children "Diamond", "Crystal" and "Gachapon", where it has them;
// those that get nothing are hidden. Answers the rewards that are left.
List<UIItemData> ShowCurrencies(Ref<Node> group, List<UIItemData> rewards);

}  // namespace store
