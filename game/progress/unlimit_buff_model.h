// Boosts that are free for a while. Times are milliseconds of the device's clock.
#pragma once

#include "game/analytics/item_change_reason_args.h"
#include "game/core/resource_id.h"
#include "game/core/singletons.h"

namespace progress {

class UnlimitBuffModel : public Singleton<UnlimitBuffModel> {
public:
    int64_t UnlimitedBuffLeftTime(ResourceId unlimitedBuff) const;
    // Asked with the ordinary boost; false for one that is never unlimited.
    bool IsHaveUnlimitBuff(ResourceId normalResourceId) const;
    // The time that is left of it, to be read; empty for one that is never unlimited.
    Text ParseRewardNumText(ResourceId normalResourceId) const;
    // On top of what is left.
    void SetUnlimitedBuffTime(ResourceId unlimitedBuff, int64_t timeMillSecond, const ItemChangeReasonArgs& args);
};

}  // namespace progress
