// The special customers: one tab sells them, on the other the player chooses who comes. Beside both stands the one who
// is highlighted. With it go its help, and the welcome of one who has been bought.
#pragma once

#include "game/home/special_customers/customer_items.h"
#include "game/ui/home_screen.h"

namespace home {

struct SpecialCustomerView : View {
    VIEW(SpecialCustomerView, "Prefabs/UI/UISpecialCustomer/UISpecialCustomer")
    Bound<Button> close{this, "Root/CloseButton"};
    Bound<Node> gems{this, "Root/DiamondNum"};
    Bound<Node> preview{this, "Root/BGGroup/PlaceHolderPoint"};
    Bound<LocalizeTextMeshUi> previewName{this, "Root/BGGroup/Counter/Name"};
    Bound<Node> main{this, "Root/MainGroup"};
    Bound<Button> help{main, "HelpButton"};
    Bound<Toggle> storeTab{main, "ToggleGroup/CustomerStoreTitle"};
    Bound<Toggle> myTab{main, "ToggleGroup/MyCustomerGroup"};
    Bound<Node> storePage{main, "CustomerStoreGroup"};
    Bound<Node> storeCards{storePage, "Scroll View/Viewport/Content"};
    Bound<Node> myPage{main, "MyCustomerGroup"};
    Bound<Node> myCards{myPage, "Scroll View/Viewport/Content"};
    Bound<Node> nobodyOwned{myPage, "DescribeText"};
};

class SpecialCustomerController : public UIWindowController, public ITempCacheUI {
    COMPONENT(SpecialCustomerController)
public:
    static void Open();

    void HideTemp() override { node->SetActive(false); }
    void ReShow() override;
    void Close() override { Disappear(); }

private:
    void PrivateAwake() override;
    void AddCards();
    void Refresh();
    void ShowTab();
    void OnTabChanged(bool isOn);
    // Below 0 nothing changes.
    void HighlightInStore(int index);
    void HighlightOfMine(int index);
    void Preview(int index);

    SpecialCustomerView view;
    List<NPCConfig> customers;
    List<Ref<CustomerStoreItem>> storeItems;  // as `customers`, and so are the next
    List<Ref<MyCustomerItem>> myItems;
    int previewed = -1;
};

class SpecialCustomerHelpController : public UIWindowController {
    COMPONENT(SpecialCustomerHelpController)
public:
    static void Open();

private:
    void PrivateAwake() override;
};

class SpecialCustomerRewardController : public UIWindowController {
    COMPONENT(SpecialCustomerRewardController)
public:
    static void Open(const NPCConfig& config);

private:
    struct WelcomeView : View {
        VIEW(WelcomeView, "Prefabs/UI/UISpecialCustomer/UISpecialCustomerReward")
        Bound<Node> point{this, "Root/MainGroup/RewardGroup/NPCPoint"};
        Bound<LocalizeTextMeshUi> name{this, "Root/MainGroup/RewardGroup/Counter/Name"};
        Bound<Button> ok{this, "Root/BottomBtn"};
    };

    void PrivateAwake() override;

    WelcomeView view;
};

}  // namespace home
