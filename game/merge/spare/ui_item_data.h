// Shows an amount of one of the merge game's resources in a node's icon, name and number, any of which may be missing.
#pragma once

#include "engine/ui/image.h"
#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/framework/spare/ui_scene_object_wrapper.h"
#include "game/merge/model/merge_user_data.h"

namespace merge::KD4 {

class UIItemData : public UISceneObjectWrapper {
public:
    enum ValueTextFormat { OnlyNumber, PlusNumber, MultiNumber };

    // By the names of its children.
    UIItemData(Ref<Node> cell, TextView icon, TextView name, TextView value);

    std::optional<ResData> ItemData;

    void SetData(ResData amount, ValueTextFormat format, bool showsIcon, bool isRedWhenLacking);
    void DirectlySetText(const Text& text);
    Ref<Node> GetImage() const { return imgIcon ? Ref<Node>(imgIcon->node) : nullptr; }
    Ref<LocalizeTextMeshUi> GetValueText() const { return txtValue; }

private:
    Ref<Image> imgIcon;
    Ref<LocalizeTextMeshUi> txtName, txtValue;
    Colour defaultTextColor;
};

}  // namespace merge::KD4
