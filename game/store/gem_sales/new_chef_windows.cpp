/*
 * Puts the new chef offer on screen. Both notices share their buttons and behaviour through
 * NewChefNotice and differ in prefab only, while the marks on store cells are filled by
 * NewChefModel through SetData. Bonus amounts are shown here but not granted.
 */
#include "game/store/gem_sales/new_chef_windows.h"

#include "game/core/utils/utils.h"
#include "game/framework/audio_logic_manager.h"
#include "game/store/gem_sales/new_chef_model.h"
#include "game/store/product_kinds.h"
#include "game/store/store_ui_controller.h"
#include "game/ui/tips/tip_box_controller.h"
#include "game/ui/ui_manager.h"

namespace store {

void NewChefNotice::PrivateAwake() {
    // Binds only the part common to both prefabs, so their button paths must stay alike.
    view.Bind(node);
    BindEvent(view.closeButton, &NewChefNotice::OnCloseClick);
    BindEvent(view.checkButton, &NewChefNotice::OnCheckButtonClick);
    AudioLogicManager::Instance().PlaySound("sfx_sale_popup");
}

void NewChefNotice::OnCloseClick() { Disappear(); }

void NewChefNotice::OnCheckButtonClick() {
    StoreUIController::Open({});
    Disappear();
}

void NewChefDoubleNoticeController::Open() {
    UIManager::OpenWindow<NewChefDoubleNoticeController>(NewChefDoubleNoticeView::AssetPath4UIWindow);
}

void NewChefRandomNoticeController::Open() {
    UIManager::OpenWindow<NewChefRandomNoticeController>(NewChefRandomNoticeView::AssetPath4UIWindow);
}

void NewChefDoubleStorePurchaseItemRoot::SetData(StorePurchaseItemController& item, int shopItemId) {
    view.Bind(node);
    item.view.priceGroup->SetActive(false);
    // A pack of 100 shows 200 beside the former 100, in line with the bonus that the model gives
    // in the double form. A running sale's multiplier is not counted in.
    int gems = FirstAmount(*StoreUIModel::GetShopConfigById(shopItemId));
    view.nowGemNumber->SetText(Utils::FormatNumber(2 * gems));
    view.originalGemNumber->SetText(Utils::FormatNumber(gems));
}

void NewChefRandomStorePurchaseItemRoot::SetData(int shopItemId) {
    view.Bind(node);
    OnClick(view.button, this, [this, shopItemId] {
        // The row is looked up at the click, so the tip shows the limits of that moment, and
        // nothing opens if the row is gone.
        if (const NewChefConfig* row = NewChefModel::GetConfig(shopItemId))
            TipBoxController::Open(SaleText("UI_newchef_shop_adddiamond_text", {row->LowLimit, row->UpLimit}), node, 0,
                                   0);
    });
}

}  // namespace store
