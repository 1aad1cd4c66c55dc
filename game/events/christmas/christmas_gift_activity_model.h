// The Christmas gift sells those of its buildings that the player lacks, the cheaper the more he owns. It has no
// record: it is over for who owns enough of them.
#pragma once

#include "game/core/debug_util.h"
#include "game/events/christmas/christmas_gift_config_manager.h"
#include "game/live/activity_entity.h"
#include "game/store/product_kinds.h"

namespace events::christmas {

class ChristmasGiftActivityModel : public ActivityEntityBaseModel<ChristmasGiftActivityModel> {
    COMPONENT(ChristmasGiftActivityModel)
public:
    bool IsActivityOpened() override;
    Text GetResFolder() const override { return "Prefabs/UI/Activities/Christmas2022" + SubActivityType; }

    // Null until an event has come; the next four need one.
    static const christmas::ChristmasGiftConfig* ChristmasGiftConfig() {
        return ChristmasGiftConfigManager::Instance().ChristmasGiftConfig();
    }
    static List<int> LockBuildingIdList();
    static int BuildingOwnNumber();
    static int ShopId();
    static Text DiscountDesc();

    // What is kept with a payment, so that it can be granted when the event is gone.
    static Text NoteOfPurchase();
    // None where neither the note nor a config says what was bought.
    static std::optional<RewardSet> PurchasedSuccessfully(const Sale& sale);

    void Log(TextView message) const { DebugUtil::Log("圣诞嘉年华礼包 ： {0}", message); }

private:
    bool InitConfigs(TextView configJson) override {
        return ChristmasGiftConfigManager::Instance().InitConfigs(configJson);
    }
};

inline ChristmasGiftActivityModel& Gift() { return ChristmasGiftActivityModel::Instance(); }

}  // namespace events::christmas
