// The two notices around an upgrade: one sells the coins that are lacking, the other tells which upgrades have
// finished.
#pragma once

#include "engine/ui/image.h"
#include "engine/ui/scroll_view.h"
#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/progress/upgrades/upgrade_shop_item_model.h"
#include "game/ui/ui_window_controller.h"

namespace home {

class LevelPropertyBuyNoticeController : public UIWindowController {
    COMPONENT(LevelPropertyBuyNoticeController)
public:
    struct Data {
        std::shared_ptr<UpgradeShopItemModel> TheItemModel;
    };
    static void Open(std::shared_ptr<UpgradeShopItemModel> item);

private:
    struct BuyNoticeView : View {
        VIEW(BuyNoticeView, "Prefabs/UI/Cooking/LevelProperty/LevelPropertyBuyNotice")
        Bound<Node> middle{this, "Notice/MiddleGroup"};
        Bound<LocalizeTextMeshUi> lackingCoins{middle, "BuyPropMain/MddleGroup1/NumberText"};
        Bound<LocalizeTextMeshUi> ownedCoins{middle, "BuyPropMain/MddleGroup2/NumberText1"};
        Bound<LocalizeTextMeshUi> gems{middle, "BuyPropMain/MddleGroup2/NumberText2"};
        Bound<Button> close{middle, "Title/close"};
        Bound<Button> buy{middle, "ButtonObject/Button"};
    };

    void PrivateAwake() override;
    void OnOpenWindow(const UIWindowData& data) override;
    void OnClickBuy();

    BuyNoticeView view;
    std::shared_ptr<UpgradeShopItemModel> item;
};

// One page of the notice below: the item, whose new star lights up after a moment.
class BuyPropCell : public Component {
    COMPONENT(BuyPropCell)
public:
    struct PageView : View {
        VIEW(PageView, "Prefabs/UI/Cooking/LevelProperty/BuyPropCell")
        Bound<Image> icon{this, "IconImage"};
        Bound<LocalizeTextMeshUi> name{this, "NameText"};
        Bound<Node> effect{this, "ep_Common_click"};
        Bound<Node> levels[3] = {
            {this, "LevelGroup/LevelImage1"}, {this, "LevelGroup/LevelImage2"}, {this, "LevelGroup/LevelImage3"}};
    };

    void RefreshUI(const FinishedUpgrade& item);
    void RefreshUI(int mapId, int itemId, int level);
    void Created() override { view.Bind(node); }

private:
    PageView view;
};

class LevelPropertyUpgradeNoticeController : public UIWindowController {
    COMPONENT(LevelPropertyUpgradeNoticeController)
public:
    struct Data {
        List<FinishedUpgrade> UpgradeShopItems;
    };
    // With a page for each. From then on they count as shown.
    static void Open(List<FinishedUpgrade> upgradeShopItems);
    // With those that the player hasn't been shown; false when there is none.
    static bool OpenIfOwed();

    Routine GoToPage(int pageIndex);

private:
    struct UpgradeNoticeView : View {
        VIEW(UpgradeNoticeView, "Prefabs/UI/Cooking/LevelProperty/LevelPropertyUpgradeNotice")
        Bound<PagedScrollView> pages{this, "Notice/Scroll View"};
        Bound<Node> content{pages, "Viewport/Content"};
        Bound<Button> left{this, "Notice/LeftTabButton"};
        Bound<Button> right{this, "Notice/RightTabButton"};
        Bound<Button> close{this, "Notice/MiddleGroup/Title/close"};
        Bound<Button> ok{this, "Notice/MiddleGroup/ButtonObject/Button"};
    };

    void PrivateAwake() override;
    void OnOpenWindow(const UIWindowData& data) override;
    void ShowArrows(int page);
    void OnClickClose();

    UpgradeNoticeView view;
};

}  // namespace home
