/*
 * Fills the card of a bundle from its shop row. Show parses the rewards, lets ShowCurrencies take
 * out those with a slot of their own, and puts the rest into the item list.
 */
#include "game/store/bundle_cell.h"

#include "game/assets/resources_manager.h"
#include "game/core/utils/string_utils.h"
#include "game/store/price_label.h"
#include "game/ui/rewards/reward_rows.h"

namespace store {

constexpr std::pair<ResourceId, TextView> CurrencySlots[] = {
    {ResourceId::Gem, "Diamond"}, {ResourceId::RedGem, "Crystal"}, {ResourceId::GachaCoin, "Gachapon"}};

List<UIItemData> ShowCurrencies(Ref<Node> group, List<UIItemData> rewards) {
    for (auto [id, name] : CurrencySlots) {
        Ref<Node> slot = group->Find(name);
        // A currency without a slot stays in rewards and so ends up among the items.
        if (!slot) continue;
        UIItemData sum{id, 0};
        // Several entries of one currency share a slot: 50 and 20 gems show as 70.
        for (const UIItemData& reward : rewards)
            if (reward.id == id) sum.count += reward.count;
        // RemoveIf answers how many entries it took, so an empty slot is hidden. The sum must be
        // made before.
        slot->SetActive(rewards.RemoveIf([id](const UIItemData& reward) { return reward.id == id; }) > 0);
        if (slot->IsActive()) ShowReward(slot, sum);
    }
    return rewards;
}

void BundleCell::Show(const BundleOnSale& bundle) const {
    flag->SetActive(!bundle.discount.IsEmpty());
    discount->text = bundle.discount;
    icon->sprite = ResourcesManager::Instance().GetSpriteVariant(bundle.atlas, bundle.icon);
    PriceLabel::Show(price, bundle.shopId);
    buy->node->SetActive(!bundle.isBought);
    bought->SetActive(bundle.isBought);

    List<UIItemData> others = ShowCurrencies(currencies, StringUtils::StringToAwards(bundle.rewards));
    ShowRewards(items, others);
    items->SetActive(!others.empty());
}

}  // namespace store
