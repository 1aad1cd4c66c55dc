// How this room is tied into those below it.
#include "game/framework/reward_owners.h"
#include "game/live/activity_ticket_model.h"

namespace live {

constexpr RewardOwner UnlimitedTickets{
    .grant =
        [](ResourceId, int seconds, auto& reason) {
            if (seconds > 0) ActivityTicketModel::Instance().SetTicketUnlimitedTime(int64_t(seconds) * 1000, reason);
        },
    .holding = [](ResourceId) { return ActivityTicketModel::Instance().TicketUnlimitedLeftTime(); },
    .takesAddRes = true};

void EnterFeature() {
    RewardOwners::Instance().Enter(ResourceId::SpringDayTicket_Infinity, UnlimitedTickets);
    RewardOwners::Instance().Enter(ResourceId::SummerDayTicket_Infinity, UnlimitedTickets);
}

}  // namespace live
