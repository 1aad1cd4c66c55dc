// Shows one reward or price in a row of a window: its icon and its count.
//
//     UIItemComponent price(row, "Icon", "", "Count");
//     price.SetData({ResourceId::Coin, 450}, UIItemComponent::ValueTextFormat::OnlyNumber, true, true);
#pragma once

#include <optional>

#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/core/ui_item_data.h"
#include "game/framework/spare/ui_scene_object_wrapper.h"

namespace ui {

class UIItemComponent : public UISceneObjectWrapper {
public:
    enum class ValueTextFormat { OnlyNumber, PlusNumber, MultiNumber };  // "1,200", "+ 1,200", "x 1,200"

    // The paths of its children. One that is empty or missing is left out.
    UIItemComponent(Ref<Node> go, TextView awardImg, TextView awardNameTxt, TextView awardValueTxt);

    std::optional<UIItemData> ItemData;

    // With `redIfLack` the count is red when the player has less.
    void SetData(UIItemData itemData, ValueTextFormat valueTextFormat, bool setPic, bool redIfLack);
    Ref<Node> GetImage() const { return imgIcon ? imgIcon->node : nullptr; }
    // Lets go of the item and the children.
    void Dispose();

private:
    Ref<Image> imgIcon;
    Ref<Label> txtName;
    Ref<LocalizeTextMeshUi> txtValue;
    Colour defaultTextColor;
};

}  // namespace ui
