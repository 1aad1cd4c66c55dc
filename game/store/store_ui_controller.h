// The shop: a shelf of what is sold for money. It begins with a short list, whose last cell leads to all of it.
//
//     StoreUIController::Open({placement}, {{"upgrade", OpenStoreSource::Upgrade}}, ItemEffectType::Diamond);
#pragma once

#include <optional>

#include "engine/assets/view.h"
#include "game/store/store_ui_model.h"
#include "game/ui/bars/res_bar_host.h"
#include "game/ui/doors.h"
#include "game/ui/home_screen.h"

namespace ui {
class ResBar;
}

namespace store {

struct ShopShelfView : View {
    Bound<Node> viewport{this, "Viewport"};
    Bound<Node> content{viewport, "Content"};
    Bound<Node> bundles{content, "StoreUICommodityGroup"};
    Bound<Node> items{content, "StoreUIBaseCommodityGroup"};
};

struct ShopWindowView : View {
    VIEW(ShopWindowView, "Prefabs/UI/UIStore/StoreUI")
    Nested<ShopShelfView> shortShelf{this, "ScrollViewAbbreviation"};
    Nested<ShopShelfView> fullShelf{this, "ScrollView"};
    Bound<Button> close{this, "CloseButton"};
    Bound<Node> title{this, "TitleText"};
    Bound<Node> gems{this, "TopGroup/DiamondNum"};
    Bound<Node> redGems{this, "TopGroup/DiamondRedNum"};
    Bound<Node> gachaCoins{this, "TopGroup/GachaponNum"};
    Bound<Node> pass{this, "TopGroup/BattlePassNode"};
    Bound<Node> halloweenCoins{this, "TopGroup/HalloweenCurrencyNum"};
};

class StoreUIController : public UIWindow, public IResBarHost, public ITempCacheUI {
    COMPONENT(StoreUIController)
public:
    static constexpr const char* Path = "UIStore/StoreUI";

    // What analytics are told of its opening.
    struct StoreBIParm {
        Text data1;
        OpenStoreSource Source = OpenStoreSource::Lobby;
    };
    struct Data {
        std::optional<StoreBIParm> opening;
        StoreUIModel::IAPBIPara context;
    };
    using ItemEffectType = ui::ItemEffectType;

    // A shop that is open only takes the new context. GetUI answers the window.
    static void Open(const StoreUIModel::IAPBIPara& iapBIPara, const std::optional<StoreBIParm>& storeBIParm = {},
                     ItemEffectType effectType = ItemEffectType::None);
    static Ref<StoreUIController> GetUI();
    // If the shop is open, this visit doesn't count as one without a payment.
    static void PurchasedSuccessfully();

    StoreUIModel::IAPBIPara IAPBIPara;

    // Hides that component's window, which must be an ITempCacheUI, until the shop is left. It goes with a shop that is
    // closed for good.
    void PushCacheUI(Ref<Component> window);
    void PopTempCahcedUI();
    void ClearTempCachedUI();

    void HideTemp() override { node->SetActive(false); }
    void ReShow() override { node->SetActive(true); }
    void Close() override;

    ResHostUI HostKind() const override { return ResHostUI::Shop; }
    Ref<Node> GetResTransform(ResourceId resourceId) override;
    Ref<Node> flyParentTransform() override { return node; }
    void FlyFromBegin() override;
    void FlyToBegin() override { FlyFromBegin(); }
    void OnNumberAnimationEnd() override { canClicked = true; }

    bool OnBack() override;

protected:
    void PrivateAwake() override;
    void OnOpenWindow(const UIWindowData& data) override;
    void OnCloseWindow(bool destroy) override;
    virtual void SendOpenBi(const StoreBIParm& parm);
    virtual void AddBars();
    // Whether closing it counts as a visit without a payment.
    void SetData(bool isOnCloseOpenAD) { IsOnCloseOpenAD = isOnCloseOpenAD; }

    ShopWindowView view;

private:
    void ShiftTitle();
    void InitDefaultItems(ItemEffectType effect);
    void InitMoreItems(ItemEffectType effect);
    void CreateItems(const List<const TableShop*>& rows, const ShopShelfView& shelf, ItemEffectType effect);
    void CreateBoosts();
    void OnShowMore();
    void RefreshCells();
    Routine AutoScroll();
    void OnCloseClick();
    Routine CloseSoon();
    bool IsVisitFromEvent() const;

    Ref<ResBar> diamondNum, diamondRedNum, gachaNum, halloweenCoinNum, battlePassProgressBar;
    std::optional<StoreBIParm> storeBIParm;
    Ref<Component> tempCachedUI;
    bool IsOnCloseOpenAD = true;
    bool canClicked = true;  // not while rewards fly
    Tween longestFlight;
};

}  // namespace store
