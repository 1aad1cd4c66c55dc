/*
 * Fills a row's icon and count from an item. The constructor looks up the children by path, and
 * SetData writes to those that were found, so one class serves rows with different parts.
 */
#include "game/ui/spare/ui_item_component.h"

#include "game/core/look_constants.h"
#include "game/core/utils/utils.h"
#include "game/framework/user_data_moudule.h"
#include "game/ui/res_util.h"

namespace ui {

static TextView SignBefore(UIItemComponent::ValueTextFormat format) {
    if (format == UIItemComponent::ValueTextFormat::OnlyNumber) return "";
    return format == UIItemComponent::ValueTextFormat::PlusNumber ? "+ " : "x ";
}

UIItemComponent::UIItemComponent(Ref<Node> go, TextView awardImg, TextView awardNameTxt, TextView awardValueTxt)
    : UISceneObjectWrapper(go) {
    if (!awardImg.empty()) imgIcon = TryGetItem<Image>(awardImg);
    if (!awardNameTxt.empty()) txtName = TryGetItem<Label>(awardNameTxt);
    if (!awardValueTxt.empty()) txtValue = TryGetItem<LocalizeTextMeshUi>(awardValueTxt);
    // Read before SetData can turn the count red, as this is the colour it goes back to.
    if (txtValue) defaultTextColor = txtValue->GetColor();
}

void UIItemComponent::SetData(UIItemData itemData, ValueTextFormat valueTextFormat, bool setPic, bool redIfLack) {
    // Kept even when the row has no icon or count to show it.
    ItemData = itemData;
    if (imgIcon && setPic) imgIcon->sprite = ResUtil::GetIcon(itemData.id);
    if (!txtValue) return;
    txtValue->SetText(SignBefore(valueTextFormat) + Utils::FormatNumber(itemData.count));
    bool lacks = redIfLack && !UserDataMoudule::CanAford(itemData.id, itemData.count);
    // Set on every call, so a row that was red for one item doesn't stay so for the next.
    txtValue->SetColor(lacks ? EColor::NOT_HAS_COINS : defaultTextColor);
}

// A later SetData would still store its item, but show nothing.
void UIItemComponent::Dispose() {
    ItemData.reset();
    imgIcon = nullptr;
    txtName = nullptr;
    txtValue = nullptr;
}

}  // namespace ui
