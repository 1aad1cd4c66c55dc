/*
 * Fills the bundle panel from its model, or hides it when there is nothing to show. The first item
 * goes into the fixed cell and the others into cells made from a template.
 */
#include "game/cooking/results/loss/level_failed_bundle_view.h"

#include "engine/assets/template.h"
#include "game/config/texts/amount_texts.h"
#include "game/core/utils/string_utils.h"
#include "game/store/bundles/level_failed_bundle_model.h"
#include "game/store/price_label.h"
#include "game/ui/res_util.h"

namespace cooking {

static void ShowBundleItem(const LevelFailedBundleCell& cell, UIItemData item) {
    cell.icon->sprite = ResUtil::GetIcon(item.id, ResourceIconType::Big);
    cell.count->SetText(StringUtils::AmountText(item));
}

bool LevelFailedBundleView::Refresh() const {
    LevelFailedBundleModel& model = LevelFailedBundleModel::Instance();
    Root()->SetActive(model.CanShow());
    // Config is read only past this point, once the model has said that it can show a bundle.
    if (!Root()->IsActive()) return false;
    PriceLabel::Show(price, model.Config->shopId);
    discount->SetText(model.Config->discount);

    List<UIItemData> items = StringUtils::StringToAwards(model.Config->itemlist);
    // Removed at once, so that cells of an earlier refresh don't stand among the new ones.
    others->DestroyChildrenNow();
    if (!items.empty()) ShowBundleItem(*first, items.front());
    // Starts at 1, as item 0 has the fixed cell. Three items make two new cells; an empty list
    // makes none.
    for (int i = 1; i < items.size(); ++i) {
        LevelFailedBundleCell cell;
        cell.Bind(CreateFromTemplate(LevelFailedBundleCell::TemplatePath, others));
        ShowBundleItem(cell, items[i]);
    }
    return true;
}

}  // namespace cooking
