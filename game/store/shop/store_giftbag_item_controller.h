// A compact cell of one bundle, for windows that offer it beside something else. The shop has its own.
#pragma once

#include "game/config/tables/store_tables.h"
#include "game/core/ui_item_data.h"
#include "game/ui/bindings/binding.h"

namespace store {

// All rewards but the first, each as an icon with its count.
void ListFurtherRewards(const List<UIItemData>& rewards, Ref<Node> parent, bool withTimes);

struct StoreGiftbagItemView : View {
    VIEW(StoreGiftbagItemView, "Prefabs/UI/UIStore/StoreGiftbagItem")
    BoundText name{this, "Name"};
    Bound<Image> icon{this, "icon/icon"};
    Bound<Button> button{this, "Button"};
    Bound<Label> price{button, "Text"};
    BoundText firstAmount{this, "goods/reward1/diamond/Text"};
    Bound<Node> content{this, "goods/Content"};
    Bound<Node> noAds{this, "Noads"};
    Bound<Node> badge{this, "Most&Best"};
    Bound<Image> badgeImage{badge, "Most&Best"};
    Bound<Node> most{badge, "TEXT_most"};
    Bound<Node> best{badge, "TEXT_best"};
};

class StoreGiftbagItemController : public Component {
    COMPONENT(StoreGiftbagItemController)
public:
    // Before its first frame.
    void SetData(const TableShop& cfg);
    void ReloadFromData();

    void FirstFrame() override;

private:
    void OnPurchaseClick();

    StoreGiftbagItemView view;
    const TableShop* ShopConfigCfg = nullptr;
    const TableBundle* BundleCfg = nullptr;
};

}  // namespace store
