// Boosts that are free for a while. Times are milliseconds of the device's clock. They are only granted yet: no level
// asks for them.
#pragma once

#include "game/core/resource_id.h"
#include "game/core/singletons.h"
#include "game/framework/item_change_reason_args.h"

namespace progress {

class UnlimitBuffModel : public Singleton<UnlimitBuffModel> {
public:
    int64_t UnlimitedBuffLeftTime(ResourceId unlimitedBuff) const;
    // On top of what is left.
    void SetUnlimitedBuffTime(ResourceId unlimitedBuff, int64_t timeMillSecond, const ItemChangeReasonArgs& args);
};

}  // namespace progress
