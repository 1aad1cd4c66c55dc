/*
 * Finds an icon, a name and a number among a node's children and fills them from a ResData.
 * SetData may be called again and again on one wrapper, as cells are reused.
 */
#include "game/merge/spare/ui_item_data.h"

#include "engine/draw/atlas.h"
#include "game/merge/common/extend_methods.h"

namespace merge::KD4 {

constexpr Colour LackingRed{1, 0, 0, 1};

UIItemData::UIItemData(Ref<Node> cell, TextView icon, TextView name, TextView value)
    : UISceneObjectWrapper(cell), imgIcon(TryGetItem<Image>(icon)) {
    if (!name.empty()) txtName = GetItem<LocalizeTextMeshUi>(name);
    if (!value.empty()) txtValue = GetItem<LocalizeTextMeshUi>(value);
    // Kept before anything turns the number red, since SetData needs it to undo that.
    if (txtValue) defaultTextColor = txtValue->GetColor();
}

void UIItemData::SetData(ResData amount, ValueTextFormat format, bool showsIcon, bool isRedWhenLacking) {
    const ResourceType type = ResourceType(amount.id);
    ItemData = amount;
    // Without showsIcon the old sprite stays; the image isn't hidden.
    if (imgIcon && showsIcon) imgIcon->sprite = MergeUserData::GetResourceIcon(amount.id, ResourceSubType::Small);
    ExtendMethods::SetText(txtName, MergeUserData::GetResourceName(type));
    if (!txtValue) return;
    DirectlySetText((format == OnlyNumber   ? ""
                     : format == PlusNumber ? "+ "
                                            : "x ") +
                    ResData::GetValueTextFormat(amount));
    // Set on each call, so a number that was red regains its own colour once the amount can be
    // paid.
    txtValue->SetColor(isRedWhenLacking && !MergeUserData::CanAford(type, amount.count) ? LackingRed
                                                                                        : defaultTextColor);
}

void UIItemData::DirectlySetText(const Text& text) { ExtendMethods::SetText(txtValue, text); }

}  // namespace merge::KD4
