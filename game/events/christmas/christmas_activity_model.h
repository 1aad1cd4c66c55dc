// The Christmas event, whose tasks unlock day by day. It has its record, but no tasks and is never open yet.
#pragma once

#include "game/core/singletons.h"
#include "game/save/events/season_records.h"

namespace events {

class ChristmasActivityModel : public Singleton<ChristmasActivityModel> {
public:
    // The record of the running event, made on first use.
    StorageCookChristmasActivity& Storage();

    Text ActivityId;  // none until the server has told of an event
};

}  // namespace events
