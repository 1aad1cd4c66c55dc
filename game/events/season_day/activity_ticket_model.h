// The tickets of whichever of the spring day and the summer day is open: spending them, having them without limit for a
// time, and how often an offer of the ticket shop may be taken. With neither open there are none. All by the device's
// clock.
#pragma once

#include "game/analytics/item_change_reason_args.h"
#include "game/events/season_day/season_day_configs.h"

namespace events::season_day {

enum class ActivityTicketButtonState { DisableClaim, EnableClaim, ShowCountdown, LoadingVideo };

class ActivityTicketModel : public Singleton<ActivityTicketModel> {
public:
    bool SendVideoBI = true;  // the next question for a video is reported

    int TicketNumber() const;
    // False where there are too few. While they are unlimited nothing is spent.
    bool CostTicket(int costNum, const ItemChangeReasonArgs& args);

    // In milliseconds.
    int64_t TicketUnlimitedLeftTime() const;
    bool IsTicketUnlimited() const { return TicketUnlimitedLeftTime() > 0; }
    // On top of what is left; in its place.
    void SetTicketUnlimitedTime(int64_t timeMillSecond, const ItemChangeReasonArgs& args);
    void SetTicketUnlimitedTimeDirectly(int64_t timeMillSecond);
    // For a bar that is to show a grant only when it has landed there.
    void SetTicketUnlimitedTimeDelay(int64_t timeMillSecond) { unlimitedTicketDelayShowTime = timeMillSecond; }
    int64_t TicketUnlimitedLeftShowTime() const;

    ActivityTicketButtonState GetTicketButtonState(const ActivityTicketConfig& offer);
    // Counts it; false beyond its limit. The caller gives its items.
    bool ClaimTicket(const ActivityTicketConfig& offer);
    // 0 unless it can be taken now.
    int GetClaimCount(const ActivityTicketConfig& offer);
    // Until the local midnight after it was last taken.
    int64_t GetTicketCountdown(const ActivityTicketConfig& offer) const;
    Text GetTicketCountdownString(const ActivityTicketConfig& offer) const;
    bool CanFreeClaim();

    // For the developers.
    void ResetTicket();

private:
    // Those that count against its limit now.
    int ClaimsOf(const ActivityTicketConfig& offer) const;

    int64_t unlimitedTicketDelayShowTime = 0;
};

}  // namespace events::season_day
