/*
 * Finds the looks that can serve as prizes, and hands out what was won. PrizesToBeHad supplies the
 * candidates when a task is unlocked. ClaimReward later grants the chosen look or the red gems,
 * first in the save and then on screen, as one window leads to the next.
 */
#include "game/events/exclusive_decoration/exclusive_prizes.h"

#include "game/config/decoration_config_manager.h"
#include "game/deco/deco_area.h"
#include "game/deco/deco_item.h"
#include "game/deco/deco_node.h"
#include "game/deco/deco_world.h"
#include "game/events/shared/town_prizes.h"
#include "game/framework/rewards.h"
#include "game/net/messages/item_changes.h"
#include "game/save/deco/storage_decoration.h"
#include "game/ui/rewards/common_get_reward_controller.h"

namespace events::exclusive_decoration {

constexpr int PrizeQuality = 1, PremiumCornerTag = 1;

List<int> PrizesToBeHad(bool isFirstStep) {
    List<int> prizes;
    for (const TableItem& row : DecorationConfigManager::Instance().ItemConfigList) {
        bool isPremium = row.qualityLevel == PrizeQuality && row.cornerTag == PremiumCornerTag &&
                         row.openResource == int(ResourceId::RedGem);
        // A look at a price of 1 is a candidate for the first step alone, one at 30 for the later
        // steps, and one at 0 for none.
        if (!isPremium || !(isFirstStep ? row.price == 1 : row.price > 1)) continue;
        Ref<DecoItem> item = DecoWorld::ItemLib().Get(row.id);
        // Owning the place matters, because the player is to try the look there while he works on
        // the task.
        if (item && item->Node->IsOwned() && !item->IsOwned()) prizes.push_back(row.id);
    }
    return prizes;
}

// Answers those that are his now; one whose place isn't built waits there for him.
static List<int> GrantBuildings(const List<int>& buildings) {
    List<int> bought;
    for (int itemId : buildings) {
        Ref<DecoItem> item = DecoWorld::ItemLib().Get(itemId);
        // The look may have been bought since it was drawn; then there is nothing left to grant.
        if (!item || item->IsOwned()) continue;
        if (item->Node->IsOwned()) {
            item->Buy();
            bought.push_back(itemId);
        } else if (!item->IsAdvanceUnlock()) {
            // Reached only if it isn't waiting there yet, so the list gets no second entry for it.
            item->Node->Area().Data.Storage().AdvanceUnlockItems.Add(itemId);
        }
    }
    return bought;
}

// Everything is granted before the first window opens, so what the player does with the windows
// can't cost him a prize.
bool ClaimReward(const Prizes& prizes) {
    for (auto [id, count] : prizes.rewards)
        CommonUtils::AddReward(id, count, {ItemChangeReason::ExclusiveDecorationReward}, false);
    List<int> bought = GrantBuildings(prizes.buildings);

    List<Ref<Sprite>> icons;
    // The icons cover all buildings won, also those that wait for their place. Only the bought
    // ones can be visited in the town afterwards.
    for (int itemId : prizes.buildings)
        if (Ref<Sprite> icon = TownPrizes::BuildingIcon(itemId)) icons.push_back(icon);
    // The lists are captured by copy, since the windows call back after this function has
    // returned.
    auto showBuildings = [icons, bought] {
        CommonGetSpecialRewardController::Open(icons, RewardSource::Other, true,
                                               [bought] { TownPrizes::FocusToBuildingItemAsync(bought, true); });
    };
    if (prizes.rewards.empty()) {
        showBuildings();
    } else {
        // The resources come first, and showBuildings is handed on to follow them.
        CommonGetRewardController::Open(prizes.rewards, RewardSource::Other, {}, true, showBuildings);
    }
    return !prizes.rewards.empty() || !icons.empty();
}

}  // namespace events::exclusive_decoration
