#include "game/events/christmas/christmas_gift_config_manager.h"

#include "engine/base/record.h"
#include "engine/base/strings.h"
#include "game/config/events/event_config.h"
#include "game/events/christmas/christmas_gift_activity_model.h"

namespace events {

RECORD(ChristmasGiftConfig)

List<int> ChristmasGiftConfig::OpenCountList() const { return ParseStrictInts(OpenCount); }
List<int> ChristmasGiftConfig::RewardIdList() const { return ParseStrictInts(RewardItem); }
List<int> ChristmasGiftConfig::OwnerNumberList() const { return ParseStrictInts(OwnNumber); }
List<int> ChristmasGiftConfig::ShopIdList() const { return ParseStrictInts(ShopId); }
List<Text> ChristmasGiftConfig::DiscountList() const { return Split(DiscountDesc, ","); }

void ChristmasGiftConfigManager::InitConfigs(TextView configJson) {
    if (configJson.empty()) return Log("活动---ChristmasGift2021 activity config error!");
    ReadEventConfig(configJson, NoEventConfig, [this](const ConfigDocument& event) {
        gifts = event.Rows<events::ChristmasGiftConfig>(ConfigConst::C_ActivityTableName);
    });
}

void ChristmasGiftConfigManager::Log(TextView message) const {
    events::ChristmasGiftActivityModel::Instance().Log(message);
}

const ChristmasGiftConfig* ChristmasGiftConfigManager::ChristmasGiftConfig() const { return FirstRowOf(gifts); }

}  // namespace events
