// Rewards as pictures with their counts.
#pragma once

#include "engine/base/list.h"
#include "engine/scene/node.h"
#include "game/core/ui_item_data.h"

namespace ui {

// Fills an <events.item>, or any node with the children "Icon" and "Text".
void ShowReward(Ref<Node> item, const UIItemData& reward);
// One copy of the row's first child for each reward, in place of the earlier ones. That child itself stays hidden.
void ShowRewards(Ref<Node> row, const List<UIItemData>& rewards);

}  // namespace ui
