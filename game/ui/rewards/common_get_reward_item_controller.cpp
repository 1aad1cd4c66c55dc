/*
 * Fills one item of a reward window and settles what happens when it goes. Each form of `Init`
 * shows an icon and a caption through `Show`; those that are to fly also store an action in `fly`,
 * which `Destroyed` runs. `Created` has to bind the view before any of them, since `Show` writes
 * through it.
 */
#include "game/ui/rewards/common_get_reward_item_controller.h"

#include "engine/scene/scene.h"
#include "game/assets/resources_manager.h"
#include "game/config/tables/collection_tables.h"
#include "game/config/tables/global_tables.h"
#include "game/config/texts/amount_texts.h"
#include "game/ui/res_util.h"

namespace ui {

void CommonGetRewardItemController::Created() {
    view.Bind(node);
    view.unlimitedBoost->SetActive(false);
    view.unlimitedTicket->SetActive(false);
}

void CommonGetRewardItemController::Init(const TableGlobalItem& rewardConfig, int num, RewardSource source,
                                         bool flyToResBar, Function<void()> onFlyEnd) {
    auto id = ResourceId(rewardConfig.id);
    Show(ResUtil::GetIcon(id, ResourceIconType::Big), StringUtils::AmountText({id, num}));

    bool isUnlimitedTicket = id == ResourceId::SummerDayTicket_Infinity || id == ResourceId::SpringDayTicket_Infinity;
    // The mark and the count lie under the same caption, so one takes the place of the other: an
    // endless ticket has no number to tell.
    view.unlimitedTicket->SetActive(isUnlimitedTicket);
    view.count->node->SetActive(!isUnlimitedTicket);
    if (flyToResBar) FlyWhenDestroyed({id, num}, source, std::move(onFlyEnd));
}

void CommonGetRewardItemController::Init(const TableModel& modelConfig, RewardSource source, bool flyToResBar,
                                         Function<void()> onFlyEnd) {
    Show(ResourcesManager::Instance().GetSpriteVariant("ModelView", modelConfig.modelIcon), "1");
    // A model is no resource, so the flight gets `None` and a count of 1; its picture comes from
    // the icon shown.
    if (flyToResBar) FlyWhenDestroyed({ResourceId::None, 1}, source, std::move(onFlyEnd));
}

void CommonGetRewardItemController::Init(Ref<Sprite> iconSprite) { Show(iconSprite, ""); }

void CommonGetRewardItemController::InitCustom(Ref<Sprite> iconSprite, const Text& countText,
                                               Function<void(Ref<Node>)> onFly) {
    Show(iconSprite, countText);
    fly = std::move(onFly);
}

void CommonGetRewardItemController::Show(Ref<Sprite> iconSprite, const Text& countText) {
    // Without a sprite the picture of the template stays. An empty text hides the whole caption,
    // and with it the count and the ticket mark below it.
    if (iconSprite) view.icon->sprite = iconSprite;
    view.caption->SetActive(!countText.IsEmpty());
    view.count->SetText(countText);
}

// From the icon, so that what flies begins where it was and as large.
void CommonGetRewardItemController::FlyWhenDestroyed(UIItemData reward, RewardSource source,
                                                     Function<void()> onFlyEnd) {
    // Place and sprite of the icon are read only when this runs, from `Destroyed`, so it flies
    // from where it was last.
    fly = [this, reward, source, onFlyEnd](Ref<Node>) {
        ResUtil::FlyToResBar(HostOf(source), reward.id, reward.count, view.icon->node, onFlyEnd, 0, view.icon->sprite);
    };
}

void CommonGetRewardItemController::Destroyed() {
    // Nodes are destroyed on quitting too, and then no new flight may begin.
    if (!Scene::Current().IsQuitting()) fly(node);
}

}  // namespace ui
