/*
 * Turns a table row into a set of item ids and answers questions about it. All builds the sets
 * afresh on each call, and Init splits the row's reward text into ids. The other methods look
 * those ids up in the item library when asked, so a set can be copied freely and its answers
 * follow the current state. The first item has a special part: its source tells which restaurant
 * earns the set.
 */
#include "game/deco/premium/ui_premium_special_item.h"

#include "engine/base/numbers.h"
#include "engine/base/strings.h"
#include "game/config/decoration_config_manager.h"
#include "game/config/texts/localization_manager.h"
#include "game/core/debug_util.h"
#include "game/deco/deco_world.h"
#include "game/progress/client_mgr.h"
#include "game/progress/extra_mode_manager.h"
#include "game/progress/restaurant_model_manager.h"

namespace deco {

// A missing item is logged and comes back as null, so callers have to check.
static Ref<DecoItem> FindPremiumItem(int itemId) {
    Ref<DecoItem> item = DecoWorld::ItemLib().Get(itemId);
    if (!item) DebugUtil::LogError("decoItem is null , pls check!");
    return item;
}

List<UIPremiumSpecialItem> UIPremiumSpecialItem::All() {
    List<UIPremiumSpecialItem> sets;
    for (const TableSpecial& row : DecorationConfigManager::Instance().SpecialList) sets.emplace_back().Init(row);
    return sets;
}

void UIPremiumSpecialItem::Init(const TableSpecial& special) {
    tableSpecial = special;
    itemIdList.clear();
    // The text "4,17,x" gives 4, 17 and 0: an unreadable id becomes 0 and keeps its place.
    for (const Text& id : Split(special.rewardItem, ",")) itemIdList.push_back(ParseInt(id).value_or(0));
}

// The row must have at least one id.
Ref<DecoItem> UIPremiumSpecialItem::FirstDecoItem() const { return FindPremiumItem(itemIdList.front()); }

List<Ref<DecoItem>> UIPremiumSpecialItem::Items() const {
    List<Ref<DecoItem>> items;
    // Missing items are left out, so this list can be shorter than the id list.
    for (int itemId : itemIdList)
        if (Ref<DecoItem> item = FindPremiumItem(itemId)) items.push_back(item);
    return items;
}

int UIPremiumSpecialItem::MapId() const {
    Ref<DecoItem> first = FirstDecoItem();
    // An unreadable source gives -1 as well, not just a missing item.
    return first ? ParseInt(first->Config.sourceParam).value_or(-1) : -1;
}

Text UIPremiumSpecialItem::HowToGet() const {
    LocalizationManager& texts = LocalizationManager::Instance();
    const RestaurantModelController* restaurant = ClientMgr::Instance().RestaurantModelManager->GetController(MapId());
    // Without a restaurant the sentence is still built, with an empty name.
    Text name = restaurant ? texts.GetLocalizedString(restaurant->GetRestaurantModel()->StaticData->MapName) : "";
    return texts.GetLocalizedStringWithFormat("UI_rareDeco_text_get", name);
}

bool UIPremiumSpecialItem::IsEarned() const { return ExtraModeManager::Instance().IsReachMaxLevel(MapId()); }

bool UIPremiumSpecialItem::IsOwned() const {
    // Missing items do not count against the set. If none is found the answer is true, and the set
    // cannot be claimed.
    return std::ranges::all_of(Items(), [](Ref<DecoItem> item) { return item->IsOwned(); });
}

bool UIPremiumSpecialItem::IsNodeOwned() const {
    return std::ranges::all_of(Items(), [](Ref<DecoItem> item) { return item->Node->IsOwned(); });
}

bool UIPremiumSpecialItem::IsNodeFinish() const {
    return std::ranges::all_of(Items(), [](Ref<DecoItem> item) { return item->Node->IsFinish(); });
}

void UIPremiumSpecialItem::Buy() const {
    // Buys every item found without asking whether it is owned, so callers check IsClaimable
    // first.
    for (Ref<DecoItem> item : Items()) item->Buy();
}

}  // namespace deco
