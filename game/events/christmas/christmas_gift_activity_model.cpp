/*
 * Decides whether the gift is on offer and at which tier, and grants what was bought. Ownership is
 * asked of TownPrizes at each call and not stored, so unlocking a building can move the tier and
 * end the offer by itself. A purchase is carried by a note: NoteOfPurchase writes it, and
 * PurchasedSuccessfully reads it back, perhaps after the config has gone.
 */
#include "game/events/christmas/christmas_gift_activity_model.h"

#include "game/config/events/event_config.h"
#include "game/events/christmas/christmas_gift_controller.h"
#include "game/events/shared/building_bundle.h"
#include "game/events/shared/town_prizes.h"
#include "game/framework/rewards.h"
#include "game/live/activity_type.h"
#include "game/net/messages/item_changes.h"

namespace events::christmas {

constexpr EActivityType KindWithTheGiftsBuildings = EActivityType::OPS_EVENT_TYPE_XMAS2021;

static List<int> MissingOf(const List<int>& buildings) {
    List<int> missing;
    for (int buildingId : buildings)
        if (!TownPrizes::OwnsBuilding(buildingId)) missing.push_back(buildingId);
    return missing;
}

// The first that reaches what is owned, or else the last.
static int PriceTier() {
    // With limits 0, 2, 4 and one building owned, 0 is passed and 2 is not, which gives tier 1.
    // With five owned the loop stops at tier 2, since it doesn't step past the last.
    List<int> limits = ChristmasGiftActivityModel::ChristmasGiftConfig()->OwnerNumberList();
    int tier = 0, owned = ChristmasGiftActivityModel::BuildingOwnNumber();
    while (tier + 1 < limits.size() && limits[tier] < owned) ++tier;
    return tier;
}

bool ChristmasGiftActivityModel::IsActivityOpened() {
    if (!ActivityEntity::IsActivityOpened() || !ChristmasGiftConfig()) return false;
    List<int> range = ChristmasGiftConfig()->OpenCountList();
    // The upper end is excluded: a range of 0, 5 admits owning 0 to 4. Reading two elements is
    // sound because the config was refused unless it had exactly two.
    if (int owned = BuildingOwnNumber(); owned < range[0] || owned >= range[1]) return false;
    bool hasDeco = ActivityModel::Instance().IsDownloadedActivityDecoRes(KindWithTheGiftsBuildings);
    // The answer stays false for this call; a later one can be true once the download is there.
    // Players outside the range don't get this far and so start no download.
    if (!hasDeco) ActivityModel::Instance().DownloadActivityDecoRes(KindWithTheGiftsBuildings);
    return MeetsConditions(ChristmasGiftConfig()) && hasDeco;
}

List<int> ChristmasGiftActivityModel::LockBuildingIdList() { return MissingOf(ChristmasGiftConfig()->RewardIdList()); }

int ChristmasGiftActivityModel::BuildingOwnNumber() {
    return std::ranges::count_if(ChristmasGiftConfig()->RewardIdList(), TownPrizes::OwnsBuilding);
}

// The tier fits as an index, as the config must have as many shop ids as limits.
int ChristmasGiftActivityModel::ShopId() { return ChristmasGiftConfig()->ShopIdList()[PriceTier()]; }

Text ChristmasGiftActivityModel::DiscountDesc() {
    List<Text> discounts = ChristmasGiftConfig()->DiscountList();
    // The number of discounts isn't checked on loading, so a tier may have none; the empty text
    // then hides the window's flag.
    return PriceTier() < discounts.size() ? discounts[PriceTier()] : Text("");
}

Text ChristmasGiftActivityModel::NoteOfPurchase() {
    const auto* row = ChristmasGiftConfig();
    return row ? NoteOfBuildings(row->RewardItem, row->RewardItem2) : Text("");
}

std::optional<RewardSet> ChristmasGiftActivityModel::PurchasedSuccessfully(const Sale& sale) {
    std::optional<BuildingBundle> bought = ReadBuildings(sale.note.IsEmpty() ? NoteOfPurchase() : sale.note);
    if (!bought) return std::nullopt;
    UIManager::CloseWindow<ChristmasGiftController>();
    // Has to be worked out before the unlocking, after which these would count as owned and the
    // camera would have no buildings to go to. The note names the owned ones as well, so they are
    // left out here.
    List<int> missing = MissingOf(bought->buildings);
    for (int buildingId : missing) TownPrizes::UnlockDecoBuilding(buildingId);
    for (auto [id, count] : bought->items) CommonUtils::AddReward(id, count, {ItemChangeReason::ReturnReward}, true);
    if (HomeScreen::Opened()) TownPrizes::FocusToBuildingItemAsync(missing);
    // The set is empty because the grants were made above; std::nullopt, in contrast, means that
    // nothing could be granted.
    return RewardSet();
}

}  // namespace events::christmas
