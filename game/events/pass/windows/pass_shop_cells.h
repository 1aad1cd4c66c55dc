// The pass on the shop's shelves: its ticket among the bundles, its coins among the packs.
#pragma once

#include "game/store/shop/shop_cells.h"

namespace events::pass {

// It takes nothing from its row: its button leads to the pass's own offer.
class BattlePassShopBundle : public Component {
    COMPONENT(BattlePassShopBundle)
public:
    void Created() override;

private:
    struct BundleView : View {
        VIEW(BundleView, "Prefabs/UI/Activities/BattlePass/BattlePassShopBundle")
        Bound<Button> buy{this, "BuyButton"};
        Bound<Node> activated{this, "__ActivatedState"};
    };

    void Refresh();

    BundleView view;
};

class BattlePassShopCommodityCell : public StoreUIBaseCommodityCell {
    COMPONENT(BattlePassShopCommodityCell)
public:
    void Init(const TableShop& shopCfg, ItemEffectType effectType) override;
};

void CreatePassCell(const TableShop& row, Ref<Node> parent, ItemEffectType effect);

}  // namespace events::pass
