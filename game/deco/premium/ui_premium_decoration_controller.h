// The shelf of premium sets, and the window that stands over the town while one of them is previewed.
#pragma once

#include "engine/assets/view.h"
#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/deco/premium/ui_premium_special_item.h"
#include "game/ui/lists/table_view.h"
#include "game/ui/ui_window_controller.h"

namespace engine {
class Template;
}

namespace deco {

class UIPremiumDecorationController : public UIWindowController {
    COMPONENT(UIPremiumDecorationController)
public:
    struct Data {
        int itemID = 0;  // a set or one of its items; with 0 the first set that can be claimed
    };

    static int UnlockLevel();
    static bool IsOpen();
    static bool HasItemPendingToClaim();
    static void Open(int itemID = 0);

private:
    struct ShopView : View {
        VIEW(ShopView, "Prefabs/UI/UIPremiumDecoration/UIPremiumDecoration")
        Bound<Button> close{this, "Root/CloseBtn"};
        Bound<Node> shelf{this, "Root/DecorationScrollView"};
    };

    void PrivateAwake() override;
    void OnOpenWindow(const UIWindowData& data) override;
    void InitTableView();
    void ShowFirst(int itemID);
    bool IsComingSoon(int index) const { return index == specialList.size(); }
    Ref<TableViewCell> NewCell(int index) const;

    ShopView view;
    Ref<TableView> tableView;
    Ref<Template> cellTemplate, comingsoonTemplate;
    List<UIPremiumSpecialItem> specialList;
};

class UIPremiumDecorationlPreviewBuildingController : public UIWindowController {
    COMPONENT(UIPremiumDecorationlPreviewBuildingController)
public:
    struct Data {
        UIPremiumSpecialItem item;
    };

    // The caller begins the town's preview; this ends it.
    static void Open(const UIPremiumSpecialItem& item);
    bool OnBack() override;

private:
    struct PreviewView : View {
        VIEW(PreviewView, "Prefabs/UI/UIPremiumDecoration/UIPremiumDecorationlPreviewBuilding")
        Bound<Button> back{this, "BottomGroup/BackButton"};
        Bound<Button> apply{this, "BottomGroup/BuildButton"};
        Bound<LocalizeTextMeshUi> title{this, "TopGroup/TitleText"};
    };

    void PrivateAwake() override;
    void OnOpenWindow(const UIWindowData& data) override;
    void OnCloseWindow(bool destroy) override;
    void BackToShop();
    void Apply();

    PreviewView view;
    UIPremiumSpecialItem item;
};

}  // namespace deco
