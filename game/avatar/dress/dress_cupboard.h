// The tabs of an open shop, and the cells of the page that they choose.
#pragma once

#include "game/avatar/dress/dress_ui_context.h"

namespace avatar {

class DressCupboard : public Component {
    COMPONENT(DressCupboard)
public:
    Callbacks<ShopType> shopChanged;

    // Turns to that page, as a tap on its tab does. The page None is the shop's first.
    void ChangeShop(ShopType shop, SubShopType page);
    void ShowShopPage(SubShopType page, const DressUIContext::Items& cells, const DressUIContext::ColorItems& colors);
    void ShowBeardTab(bool isShown) { view.beardToogle.node->SetActive(isShown); }

    void Created() override;

private:
    struct Tab {
        Ref<Toggle> toggle;
        ShopType shop;
        SubShopType page;
    };
    void ShowTabsOf(SubShopType page);

    DressCupboardView view;
    List<Tab> pageTabs;
};

}  // namespace avatar
