// The lucky bundle's window. Its close button takes two taps: at the first the fairy asks whether the player is sure.
#pragma once

#include "game/config/tables/store_tables.h"
#include "game/store/bundle_cell.h"
#include "game/ui/ui_manager.h"

namespace store {

class LuckyBundleController : public UIWindow {
    COMPONENT(LuckyBundleController)
public:
    static constexpr const char* Path = "LuckyBundle/LuckyBundle";

    // False, and nothing opens, when one has been offered since the last level.
    static bool Open(const TableLuckyBundleShopConfig& luckyBundleShopConfig);
    static void Close() { UIManager::CloseWindow<LuckyBundleController>(); }

    void Refresh(const TableLuckyBundleShopConfig& luckyBundleShopConfig);

protected:
    virtual void OnClickClose();
    virtual void OnBuyClick();
    void PrivateAwake() override;

    struct LuckyView : View {
        VIEW(LuckyView, "Prefabs/UI/LuckyBundle/LuckyBundle")
        Bound<Button> close{this, "Root/Close"};
        Nested<BundleCell> cell{this, "Root/SpecialBundleCell"};
        Bound<Node> normalNotice{this, "Root/CharacterGroup/NormalNoticeState"};
        Bound<Node> giveUpNotice{this, "Root/CharacterGroup/GiveUpNoticeState"};
    };

    LuckyView view;

private:
    TableLuckyBundleShopConfig offer;
};

}  // namespace store
