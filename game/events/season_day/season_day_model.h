// What the spring day and the summer day have in common: a restaurant of their own, whose levels cost tickets.
#pragma once

#include "game/core/resource_id.h"
#include "game/events/season_day/season_day_configs.h"
#include "game/live/activity_entity.h"
#include "game/save/events/season_records.h"

namespace events::season_day {

class SeasonDayModel : public ActivityEntity {
public:
    // The one that is open, the spring day first; or null.
    static SeasonDayModel* Opened();
    // That of the event that came last, or 0.
    static int BindMapId();

    // Who meets its conditions for the first time has his tickets set to the first ones.
    bool IsActivityOpened() override;

    // The same members of the two kinds of record.
    struct Tickets {
        ResourceId resource;
        SavedMap<int, StorageCookSpringDayTicketData>& claims;
        Saved<int64_t>& unlimitedUntilSeconds;
        SavedNow<bool>& hasHadFirstOnes;
    };
    virtual Tickets SavedTickets() = 0;

protected:
    ~SeasonDayModel() = default;
};

}  // namespace events::season_day
