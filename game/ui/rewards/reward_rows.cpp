/*
 * Fills reward items with an icon and a count, and rebuilds a row by copying its first child, so
 * that the same row can be filled again and again.
 */
#include "game/ui/rewards/reward_rows.h"

#include <ranges>

#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/config/texts/amount_texts.h"
#include "game/ui/res_util.h"

namespace ui {

void ShowReward(Ref<Node> item, const UIItemData& reward) {
    item->Find("Icon")->Get<Image>()->sprite = ResUtil::GetIcon(reward.id, ResourceIconType::Big);
    item->Find("Text")->Get<Label>()->text = StringUtils::TimesText(reward);
}

void ShowRewards(Ref<Node> row, const List<UIItemData>& rewards) {
    std::vector<Ref<Node>> children = row->Children();
    for (Ref<Node> earlier : children | std::views::drop(1)) earlier->DestroyNow();
    // The row needs at least this one child, since there is nothing else to copy.
    Ref<Node> pattern = children.front();
    pattern->SetActive(false);
    for (const UIItemData& reward : rewards) {
        Ref<Node> item = pattern->Copy();
        item->SetActive(true);
        ShowReward(item, reward);
    }
}

}  // namespace ui
