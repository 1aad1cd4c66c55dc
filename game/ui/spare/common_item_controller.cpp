/*
 * Builds the cell from its template, hands it the resource and only then puts it below the parent.
 */
#include "game/ui/spare/common_item_controller.h"

#include "engine/assets/template.h"
#include "game/core/scene/hierarchy.h"
#include "game/ui/res_util.h"

void ui::CommonItemController::FirstFrame() { view.icon->sprite = ResUtil::GetIcon(itemId); }

engine::Ref<ui::CommonItemController> CommonUtils::GetCommonItemUI(ResourceId itemId, Ref<Node> parent) {
    Ref<CommonItemController> cell =
        CreateFromTemplate(CommonItemView::TemplatePath, nullptr)->GetOrAdd<CommonItemController>();
    // Must come before the cell's first frame, which reads the id once to choose the icon.
    cell->SetData(itemId);
    if (Ref<Image> replaced = parent ? parent->Get<Image>() : nullptr) replaced->SetEnabled(false);
    AddChildTo(parent, cell->node);
    return cell;
}
