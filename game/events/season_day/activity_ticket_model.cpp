/*
 * Keeps the books on event tickets: how many there are, until when they are unlimited, and how
 * often each shop offer was taken. The count lies in the user's resources; the rest lies in the
 * saved tickets of the open season day. Every access goes through SeasonDayModel::Opened(), which
 * is null when neither day is open, and the queries then answer 0 or a refusal. Claims are never
 * wiped at midnight: ClaimsOf works out from the time of the last claim whether the stored count
 * still matters.
 */
#include "game/events/season_day/activity_ticket_model.h"

#include "game/ads/ad_logic_manager.h"
#include "game/config/events/event_config.h"
#include "game/config/time_conversions.h"
#include "game/core/events/activity_events.h"
#include "game/events/season_day/season_day_model.h"
#include "game/events/season_day/season_day_reports.h"
#include "game/framework/user_data_moudule.h"

namespace events::season_day {

// --- spending --------------------------------------------------------------------------------------------------------

int ActivityTicketModel::TicketNumber() const {
    SeasonDayModel* day = SeasonDayModel::Opened();
    return day ? UserDataMoudule::GetRes(day->SavedTickets().resource) : 0;
}

// A cost below 1 is refused even while tickets are unlimited. With 3 tickets, a cost of 2 leaves 1
// and succeeds; a cost of 4 would leave -1, so nothing is written or reported.
bool ActivityTicketModel::CostTicket(int costNum, const ItemChangeReasonArgs& args) {
    if (costNum < 1) return false;
    if (IsTicketUnlimited()) return true;
    int left = TicketNumber() - costNum;
    if (left < 0) return false;
    // The day can't be null here: without one the ticket number is 0, and any cost of 1 or more
    // has already been refused.
    UserDataMoudule::SetRes(SeasonDayModel::Opened()->SavedTickets().resource, left);
    ReportTicketsSpent(costNum, left, args);
    return true;
}

void ActivityTicketModel::ResetTicket() {
    // Clears the tickets of both days, open or not, while the unlimited time below is that of the
    // open day only.
    for (ResourceId ticket : {ResourceId::SpringDayTicket, ResourceId::SummerDayTicket})
        UserDataMoudule::SetRes(ticket, 0);
    SetTicketUnlimitedTimeDirectly(0);
}

// --- without limit ---------------------------------------------------------------------------------------------------

int64_t ActivityTicketModel::TicketUnlimitedLeftTime() const {
    SeasonDayModel* day = SeasonDayModel::Opened();
    // The end is saved in seconds but answered in milliseconds, and a time already past counts as
    // 0.
    return day ? std::max<int64_t>(day->SavedTickets().unlimitedUntilSeconds * SecondMs - CommonUtils::GetTimeStamp(),
                                   0)
               : 0;
}

int64_t ActivityTicketModel::TicketUnlimitedLeftShowTime() const {
    // With 10 seconds left and a delay of 4, the bar shows 6; a delay longer than the rest shows
    // 0.
    return std::max<int64_t>(TicketUnlimitedLeftTime() - unlimitedTicketDelayShowTime, 0);
}

void ActivityTicketModel::SetTicketUnlimitedTime(int64_t timeMillSecond, const ItemChangeReasonArgs& args) {
    // Adds to the rest: with 60 seconds left, a grant of 300 makes 360.
    SetTicketUnlimitedTimeDirectly(TicketUnlimitedLeftTime() + timeMillSecond);
    // The rest is asked for again after the write, so the report carries the new total.
    ReportUnlimitedTickets(timeMillSecond / SecondMs, TicketUnlimitedLeftTime() / SecondMs, args);
}

void ActivityTicketModel::SetTicketUnlimitedTimeDirectly(int64_t timeMillSecond) {
    SeasonDayModel* day = SeasonDayModel::Opened();
    // Negative times are ignored. The end is cut to whole seconds: 2,000 ms granted at 10,500 ms
    // end at second 12, which leaves 1,500 ms.
    if (day && timeMillSecond >= 0)
        day->SavedTickets().unlimitedUntilSeconds = (CommonUtils::GetTimeStamp() + timeMillSecond) / SecondMs;
}

// --- the shop's offers -----------------------------------------------------------------------------------------------

static ActivityTicketLimitType LimitOf(const ActivityTicketConfig& offer) {
    // Only purchases follow the limit in their row. Diamond offers have none, and the other types
    // are daily whatever the row says.
    if (offer.TicketType() == ActivityTicketType::Diamond) return ActivityTicketLimitType::None;
    return offer.TicketType() == ActivityTicketType::Purchase ? offer.TicketLimitType()
                                                              : ActivityTicketLimitType::DailyLimit;
}

// The first is always within it.
static bool IsAtLimit(const ActivityTicketConfig& offer, int claims) {
    bool isLimited = LimitOf(offer) == ActivityTicketLimitType::DailyLimit ||
                     LimitOf(offer) == ActivityTicketLimitType::DuringActivityLimit;
    // With Times at 3, a count of 2 may go on and a count of 3 may not. A row with Times at 0
    // still allows one claim.
    return isLimited && claims > 0 && claims >= offer.Times;
}

// Null both when no day is open and when the offer has never been taken.
static StorageCookSpringDayTicketData* RecordOf(const ActivityTicketConfig& offer) {
    SeasonDayModel* day = SeasonDayModel::Opened();
    return day ? day->SavedTickets().claims.Find(offer.Id) : nullptr;
}

int ActivityTicketModel::ClaimsOf(const ActivityTicketConfig& offer) const {
    const StorageCookSpringDayTicketData* record = RecordOf(offer);
    // A countdown of 0 means that the midnight after the last claim has passed. Three claims from
    // yesterday then count as 0, and the next claim stores 1. Other kinds of limit keep their
    // count across days.
    bool isOfEarlierDay = LimitOf(offer) == ActivityTicketLimitType::DailyLimit && GetTicketCountdown(offer) == 0;
    return record && !isOfEarlierDay ? *record->ClaimCount : 0;
}

ActivityTicketButtonState ActivityTicketModel::GetTicketButtonState(const ActivityTicketConfig& offer) {
    using enum ActivityTicketButtonState;
    if (!SeasonDayModel::Opened()) return DisableClaim;
    // A purchase at its limit is simply disabled; the other types show how long to wait.
    if (IsAtLimit(offer, ClaimsOf(offer)))
        return offer.TicketType() == ActivityTicketType::Purchase ? DisableClaim : ShowCountdown;
    if (offer.TicketType() != ActivityTicketType::Video) return EnableClaim;
    // Passes the flag on and clears it at once, so a button that asks again and again is reported
    // once, until someone sets SendVideoBI anew.
    return AdLogicManager::CanShowVideo(VideoPosition::EventTicket, std::exchange(SendVideoBI, false)) ? EnableClaim
                                                                                                       : LoadingVideo;
}

bool ActivityTicketModel::ClaimTicket(const ActivityTicketConfig& offer) {
    SeasonDayModel* day = SeasonDayModel::Opened();
    // Read before the record changes, because ClaimsOf judges the day by the old ClaimTime. With
    // the new time already written, yesterday's claims would count for today.
    int claims = ClaimsOf(offer);
    if (!day || IsAtLimit(offer, claims)) return false;
    StorageCookSpringDayTicketData& record = day->SavedTickets().claims.GetOrAdd(offer.Id);
    record.TicketId = offer.Id;
    record.ClaimCount = claims + 1;
    record.ClaimTime = CommonUtils::GetTimeStamp();
    // Sent after the record is complete, so listeners that ask again get the new count.
    EventDispatcher::Instance().DispatchEvent(ClaimAcivityTicketEvent(offer.Id));
    return true;
}

// Goes through the button's state, so for a video offer this question too can use up SendVideoBI.
int ActivityTicketModel::GetClaimCount(const ActivityTicketConfig& offer) {
    return RecordOf(offer) && GetTicketButtonState(offer) == ActivityTicketButtonState::EnableClaim ? ClaimsOf(offer)
                                                                                                    : 0;
}

int64_t ActivityTicketModel::GetTicketCountdown(const ActivityTicketConfig& offer) const {
    StorageCookSpringDayTicketData* record = RecordOf(offer);
    // An offer never taken also answers 0, so 0 alone doesn't tell that it has been claimed
    // before.
    if (!record) return 0;
    int64_t due = CommonUtils::GetTimeStamp(CommonUtils::WaitingSince(record->ClaimTime), 1);
    return std::max<int64_t>(due - CommonUtils::GetTimeStamp(), 0);
}

Text ActivityTicketModel::GetTicketCountdownString(const ActivityTicketConfig& offer) const {
    return CommonUtils::FormatLongToTimeStr(GetTicketCountdown(offer), true);
}

bool ActivityTicketModel::CanFreeClaim() {
    const ActivityTicketConfig* free = FirstRowOf(ActivityCommonConfigManager::Instance().ActivityTicketConfigs,
                                                  &ActivityTicketConfig::Type, int(ActivityTicketType::Free));
    // The config may have no free offer. While tickets are unlimited the answer is no, though the
    // offer itself could still be taken.
    return !IsTicketUnlimited() && free && GetTicketButtonState(*free) == ActivityTicketButtonState::EnableClaim;
}

}  // namespace events::season_day
