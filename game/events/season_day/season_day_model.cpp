/*
 * Tells which of the two season days is open and which map it uses, and hands out the first
 * tickets. Asking whether a day is open does more than read: it can set the player's tickets and
 * start downloads.
 */
#include "game/events/season_day/season_day_model.h"

#include "game/events/season_day/spring_day_activity_model.h"
#include "game/events/season_day/summer_day_activity_model.h"
#include "game/framework/user_data_moudule.h"

namespace events::season_day {

SeasonDayModel* SeasonDayModel::Opened() {
    if (SpringDayActivityModel::Instance().IsActivityOpened()) return &SpringDayActivityModel::Instance();
    if (SummerDayActivityModel::Instance().IsActivityOpened()) return &SummerDayActivityModel::Instance();
    return nullptr;
}

int SeasonDayModel::BindMapId() {
    const ActivityConfig* row = ActivityCommonConfigManager::Instance().GetActivityConfig();
    return row ? row->BindMapId : 0;
}

bool SeasonDayModel::IsActivityOpened() {
    const ActivityConfig* row = ActivityCommonConfigManager::Instance().GetActivityConfig();
    if (!ActivityEntity::IsActivityOpened() || !row) return false;
    bool meetsConditions = MeetsConditions(row);
    // The flag refers into the saved record, so setting it through this local struct outlasts the
    // call. Without it, a later call would set the tickets back to InitialTickets.
    if (Tickets tickets = SavedTickets(); meetsConditions && !tickets.hasHadFirstOnes) {
        UserDataMoudule::SetRes(tickets.resource, row->InitialTickets);
        tickets.hasHadFirstOnes = true;
    }
    // Each starts its download, whatever the others answer.
    bool hasMap = HasMapRes(row->BindMapId), hasDeco = HasDecoRes();
    return meetsConditions && hasMap && hasDeco;
}

}  // namespace events::season_day
