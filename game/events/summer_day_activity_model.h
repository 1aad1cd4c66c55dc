// The summer-day event. It has its record, but is never open yet.
#pragma once

#include "game/core/singletons.h"
#include "game/save/events/season_records.h"

namespace events {

class SummerDayActivityModel : public Singleton<SummerDayActivityModel> {
public:
    bool IsActivityOpened() const { return false; }
    Text GetUIPath() const { return "Activities/SummerDay"; }
    // The record of the running event, made on first use.
    StorageCookSummerDayActivity& GetStorageActivityData();

    Text ActivityId;  // none until the server has told of an event
};

}  // namespace events
