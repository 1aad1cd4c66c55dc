// The tickets of the spring-day and summer-day events. Neither is ever open yet, so there are none to spend or extend.
#pragma once

#include "game/analytics/item_change_reason_args.h"
#include "game/core/debug_util.h"
#include "game/core/singletons.h"

namespace live {

class ActivityTicketModel : public Singleton<ActivityTicketModel> {
public:
    // False where there are too few.
    bool CostTicket(int /*count*/, const ItemChangeReasonArgs&) { return false; }
    int64_t TicketUnlimitedLeftTime() const { return 0; }
    void SetTicketUnlimitedTime(int64_t timeMillSecond, const ItemChangeReasonArgs&) {
        DebugUtil::LogError("No event is open that could take {0} ms of unlimited tickets", timeMillSecond);
    }
};

}  // namespace live
