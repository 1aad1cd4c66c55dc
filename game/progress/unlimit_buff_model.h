// Boosts that are free for a while. Times are milliseconds of the device's clock.
#pragma once

#include "game/analytics/item_change_reason_args.h"
#include "game/core/resource_id.h"
#include "game/core/singletons.h"

namespace progress {

class UnlimitBuffModel : public Singleton<UnlimitBuffModel> {
public:
    // Four boosts have an unlimited variant; none for any other.
    static std::optional<ResourceId> NormalBuffId2UnlimitBuffId(ResourceId normalResourceId);
    static std::optional<ResourceId> UnlimitBuffId2NormalBuffId(ResourceId unlimitedBuff);

    int64_t UnlimitedBuffLeftTime(ResourceId unlimitedBuff) const;
    bool IsUnlimitedBuff(ResourceId unlimitedBuff) const { return UnlimitedBuffLeftTime(unlimitedBuff) > 0; }
    // The same, asked with the ordinary boost.
    int64_t NormalBuff2UnlimitedBuffLeftTime(ResourceId normalResourceId) const;
    bool IsHaveUnlimitBuff(ResourceId normalResourceId) const {
        return NormalBuff2UnlimitedBuffLeftTime(normalResourceId) > 0;
    }
    // The time that is left of it, to be read; empty for one that is never unlimited.
    Text ParseRewardNumText(ResourceId normalResourceId) const;
    // The same as windows show it.
    Text LeftTimeText(ResourceId normalResourceId) const;
    // On top of what is left.
    void SetUnlimitedBuffTime(ResourceId unlimitedBuff, int64_t timeMillSecond, const ItemChangeReasonArgs& args);

    // For developers: all end, or all get ten minutes more.
    void Reset();
    void Add10MinBuff();
};

}  // namespace progress
