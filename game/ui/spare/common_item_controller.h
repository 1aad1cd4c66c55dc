// A cell that shows the icon of one resource, from its first frame on.
#pragma once

#include "engine/assets/view.h"
#include "engine/ui/image.h"
#include "game/core/resource_id.h"

namespace ui {

struct CommonItemView : View {
    VIEW(CommonItemView, "UI/UICommon/CommonItem")
    Bound<Image> icon{this, "RewardItem"};
};

class CommonItemController : public Component {
    COMPONENT(CommonItemController)
public:
    void SetData(ResourceId id) { itemId = id; }

    void Created() override { view.Bind(node); }
    void FirstFrame() override;

private:
    CommonItemView view;
    ResourceId itemId = ResourceId::None;
};

}  // namespace ui

namespace CommonUtils {

// A new cell. Below a parent, it takes the place of the parent's own picture.
Ref<CommonItemController> GetCommonItemUI(ResourceId itemId, Ref<Node> parent = nullptr);

}  // namespace CommonUtils
