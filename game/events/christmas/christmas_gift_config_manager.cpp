/*
 * Reads the gift's rows and refuses the whole set if one of them can't be used. The columns stay
 * text and are parsed again at each call, but the check on loading has already parsed the numeric
 * ones, so a malformed number shows up there and not in the window. The model indexes its ranges
 * and tiers on the strength of that check.
 */
#include "game/events/christmas/christmas_gift_config_manager.h"

#include "engine/base/record.h"
#include "engine/base/strings.h"
#include "game/config/events/event_config.h"
#include "game/events/christmas/christmas_gift_activity_model.h"

namespace events::christmas {

RECORD(ChristmasGiftConfig)

List<int> ChristmasGiftConfig::OpenCountList() const { return ParseStrictInts(OpenCount); }
List<int> ChristmasGiftConfig::RewardIdList() const { return ParseStrictInts(RewardItem); }
List<int> ChristmasGiftConfig::OwnerNumberList() const { return ParseStrictInts(OwnNumber); }
List<int> ChristmasGiftConfig::ShopIdList() const { return ParseStrictInts(ShopId); }
List<Text> ChristmasGiftConfig::DiscountList() const { return Split(DiscountDesc, ","); }

static bool IsUsable(const ChristmasGiftConfig& gift) {
    // Three shop ids with two limits are refused, since the third tier would have no limit.
    // Discounts are left out, as the model copes with a missing one.
    return gift.OpenCountList().size() == 2 && !gift.RewardIdList().empty() && !gift.ShopIdList().empty() &&
           gift.ShopIdList().size() == gift.OwnerNumberList().size();
}

bool ChristmasGiftConfigManager::InitConfigs(TextView configJson) {
    if (configJson.empty()) {
        Log("活动---ChristmasGift2021 activity config error!");
        return false;
    }
    return ReadEventConfig(configJson, NoEventConfig, [this](const ConfigDocument& event) {
        auto rows = event.Rows<christmas::ChristmasGiftConfig>(ConfigConst::C_ActivityTableName);
        // Thrown before the assignment, so the earlier rows survive. A config without rows passes
        // and empties the list; the offer then counts as closed.
        if (!std::ranges::all_of(rows, IsUsable)) throw Error("The gift's range or its tiers are of no use");
        gifts = rows;
    });
}

void ChristmasGiftConfigManager::Log(TextView message) const { Gift().Log(message); }

// Points into the held rows, which the next successful InitConfigs replaces, so it shouldn't be
// kept.
const ChristmasGiftConfig* ChristmasGiftConfigManager::ChristmasGiftConfig() const { return FirstRowOf(gifts); }

}  // namespace events::christmas
