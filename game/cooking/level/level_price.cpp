/*
 * Charges for an attempt at a level and settles that charge when the level is won. An event with
 * an entry in OfEvents has the first say on entry and on a win; otherwise a level costs a use of
 * the challenge mode or one unit of energy. A retry does not consult OfEvents and chooses by the
 * restaurant and the mode alone.
 */
#include "game/cooking/level/level_price.h"

#include "game/cooking/events/activity_buff_model.h"
#include "game/cooking/level/in_level_events.h"
#include "game/cooking/level/level_collection.h"
#include "game/live/activity_type.h"
#include "game/net/messages/item_changes.h"
#include "game/progress/energy_utils.h"
#include "game/progress/extra_mode_manager.h"

namespace cooking {

static void PayLife(const LevelCollection& level) { progress::EnergyUtils::CostEnergy(1, level.Reason()); }

void LevelPrice::PayTicket(const LevelCollection& level) {
    CostEventTicket({ItemChangeReason::PlayLevel, ToText(level.ActivityLevelId)});
}

static void PayChallengeUse(const LevelCollection& level) {
    progress::ExtraModeManager& challenge = progress::ExtraModeManager::Instance();
    challenge.SetCurrentUsedTime(level.MapId, 1);
    challenge.GAME_EVENT_CHALLENGEMODE_START(level.MapId);
}

static bool IsInEventRestaurant(const LevelCollection& level) {
    return ActivityBuffModel::Instance().IsActivityRestaurant(level.MapId);
}

void LevelPrice::PayEntry(const LevelCollection& level) {
    // An entry in OfEvents must have a payEntry, since it is called untested; settleWin may be
    // empty.
    if (const OfEvent* own = Instance().OfEvents.Find(level.ActivityType)) return own->payEntry(level);

    // An extra mode level on a map where that mode is still locked costs a life.
    if (level.IsExtraMode() && progress::ExtraModeManager::Instance().IsExtraModeUnlock(level.MapId))
        PayChallengeUse(level);
    else
        PayLife(level);
    InLevelEvents::Instance().TellStreaks(level.MapId, &StreakInLevel::SaveCurrentWinCount);
}

void LevelPrice::PayRetry(const LevelCollection& level) {
    // The restaurant is asked about first, so an extra mode level there costs a ticket.
    if (IsInEventRestaurant(level))
        PayTicket(level);
    else if (level.IsExtraMode())
        PayChallengeUse(level);
    else
        PayLife(level);
    InLevelEvents::Instance().TellStreaks(level.MapId, &StreakInLevel::SaveCurrentWinCount);
}

void LevelPrice::SettleWin(const LevelCollection& level) {
    const OfEvent* own = Instance().OfEvents.Find(level.ActivityType);
    if (own && own->settleWin)
        own->settleWin(level);
    else if (level.IsExtraMode())
        progress::ExtraModeManager::Instance().GAME_EVENT_CHALLENGEMODE_END(level.MapId, true);
    else if (!progress::EnergyUtils::IsEnergyUnlimited() &&
             level.ActivityType != EActivityType::OPS_EVENT_TYPE_ENDLESS && !IsInEventRestaurant(level))
        progress::EnergyUtils::AddEnergy(1, level.Reason(ItemChangeReason::PassLevel));
}

}  // namespace cooking
