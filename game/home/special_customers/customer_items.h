// The cards of the special customers' window, and a customer's figure.
#pragma once

#include "engine/assets/view.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "game/config/cooking/customer_rows.h"
#include "game/config/texts/localize_text_mesh_ui.h"

namespace home {

// In place of whoever stood on that node.
void ShowCustomerStanding(const NPCConfig& customer, Ref<Node> point);

struct CustomerCardView : View {
    Bound<Button> button{this, ""};
    Bound<Node> icon{this, "Icon"};
    Bound<Node> normal{this, "BG"};
    Bound<LocalizeTextMeshUi> normalTitle{normal, "TitleText"};
    Bound<Node> highlighted{this, "SelectBG"};
    Bound<LocalizeTextMeshUi> highlightedTitle{highlighted, "TitleText"};

    void Show(const NPCConfig& customer);
    void Highlight(bool isOn);
};

// One who can be bought, or the promise of more.
class CustomerStoreItem : public Component {
    COMPONENT(CustomerStoreItem)
public:
    // None for the promise.
    void Init(std::optional<NPCConfig> config);
    void Refresh();
    void Highlight(bool isOn) { view.Highlight(isOn); }

private:
    struct StoreCardView : CustomerCardView {
        VIEW(StoreCardView, "special_customers/store_card")
        Bound<Button> gemButton{this, "DiamondButton"};
        Bound<LocalizeTextMeshUi> gems{gemButton, "ButtonText"};
        Bound<Button> buyButton{this, "BuyButton"};
        Bound<Label> price{buyButton, "DiscountText"};
        Bound<Node> owned{this, "OverIcon"};
        Bound<Node> comingSoon{this, "CommingSoonText"};
    };

    void OnSelectedBg();
    void OnDiamondClick();
    void OnBuyClick();

    StoreCardView view;
    std::optional<NPCConfig> customer;
};

// One who has been bought, with the heart that lets him come.
class MyCustomerItem : public Component {
    COMPONENT(MyCustomerItem)
public:
    void Init(const NPCConfig& config);
    void Refresh();
    void Highlight(bool isOn) { view.Highlight(isOn); }

private:
    struct MyCardView : CustomerCardView {
        VIEW(MyCardView, "special_customers/my_card")
        Bound<Button> heartButton{this, "HeartGroup"};
        Bound<Node> heart{heartButton, "HeartIcon"};
    };

    void OnSelectedCustomer();

    MyCardView view;
    NPCConfig customer;
};

}  // namespace home
