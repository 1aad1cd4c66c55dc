/*
 * Shows how far the player is towards the next reward box of a restaurant, and what that box
 * holds. RefreshUI works out the box, its target and isReached from the save and fills the cells.
 * A tap on the box then reads isReached and, while the goal is still ahead, shows the explanation
 * for a time.
 */
#include "game/home/level_window/level_reward_view.h"

#include "engine/assets/template.h"
#include "game/config/global_defines.h"
#include "game/config/texts/amount_texts.h"
#include "game/progress/cooking_data_utils.h"
#include "game/ui/animation_utils.h"
#include "game/ui/clicks.h"
#include "game/ui/res_util.h"

namespace home {

void LevelRewardCell::RefreshUI(const UIItemData& itemData) {
    RewardCellView view;
    view.Bind(node);
    view.icon->sprite = ResUtil::GetIcon(itemData.id);
    view.count->text = StringUtils::AmountText(itemData);
}

void LevelRewardView::Created() {
    view.Bind(node);
    OnClick(view.box, this, &LevelRewardView::OnClickBox);
}

void LevelRewardView::RefreshUI(const EnterRestaurantParm& enter) {
    const WorldMapConfig& map = *enter.restaurantModel->StaticData;
    List<int> targets = map.RewardProgressList();
    node->SetActive(!targets.empty());
    // Without this return an empty list would give the index -1.
    if (targets.empty()) return;

    // Past the last box that one stays, full.
    int index = std::min(CookingDataUtils::GetMapRewardProgressIndex(enter.MapId), targets.size() - 1);
    int finished = CookingDataUtils::GetFinishedLevelCount(enter.MapId), target = targets[index];
    isReached = finished >= target;
    // 7 of 10 gives 0.7 and "7/10"; 12 of 10 gives a full bar and "12/10". A target of 0 counts as
    // reached, so nothing is divided by it.
    view.slider->SetValue(isReached ? 1 : float(finished) / float(target));
    view.text->text = Format("{0}/{1}", finished, target);
    view.closed->SetActive(!isReached);
    view.open->SetActive(isReached);

    view.explain->SetActive(false);
    // Without this a second refresh would add its cells to the old ones.
    view.cells->DestroyChildrenNow();
    for (const UIItemData& item : map.GetRewardData(index))
        CreateFromTemplate(LevelRewardCell::RewardCellView::TemplatePath, view.cells)
            ->Add<LevelRewardCell>()
            ->RefreshUI(item);
}

void LevelRewardView::OnClickBox() {
    // An explanation that is showing blocks a second run of Explain over the first.
    if (!isReached && !view.explain->IsActive()) Start(Explain());
}

Routine LevelRewardView::Explain() {
    view.explain->SetActive(true);
    co_await CommonUtils::TweenOpen(view.explain, {});
    co_await Seconds(GlobalDefines::DelayCloseDuration);
    co_await CommonUtils::TweenClose(view.explain, {});
    view.explain->SetActive(false);
}

}  // namespace home
