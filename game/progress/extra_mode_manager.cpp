/*
 * Answers whether a restaurant's challenges are open and unlocked, and counts the plays of the
 * day. The configuration decides if there are challenges and how many plays a day gives; the save
 * holds the plays used, the animation flags, and level and experience. ResetTime has to run before
 * the counts are read, or those of an earlier day still apply.
 */
#include "game/progress/extra_mode_manager.h"

#include "engine/base/calendar.h"
#include "engine/scene/engine.h"
#include "game/analytics/bi_util.h"
#include "game/config/cooking/map_config_manager.h"
#include "game/config/cooking/world_config_manager.h"
#include "game/config/time_conversions.h"
#include "game/progress/client_mgr.h"

namespace progress {

ExtraModeManager::Mode ExtraModeManager::ModeOf(int mapId) {
    const WorldMapConfig* map = WorldConfigManager::Instance().GetWorldMapConfig(mapId);
    // The configured number is cast directly, so the order of Mode matters: 0 is None, 1 Closed, 2
    // Open.
    return map ? Mode(map->HasExtraLevel) : Mode::None;
}

bool ExtraModeManager::IsExtraModeUnlock(int mapId) const {
    // Tested first, so that a closed mode stays locked even for a player who has seen it open.
    if (!IsExtraModeOpen(mapId)) return false;
    // What the player has seen opening stays open when the restaurant gets more levels.
    bool wasSeenOpening = !IsEnablePlayUnlockAnimation(mapId, UnlockAnimationType::MapListItem) ||
                          !IsEnablePlayUnlockAnimation(mapId, UnlockAnimationType::MapLevelPropertyTab);
    return wasSeenOpening || ClientMgr::Instance().IsFinishedRestaurant(mapId, false);
}

bool ExtraModeManager::IsEnablePlayUnlockAnimation(int mapId, UnlockAnimationType type) const {
    const auto* flags = Saved().UnlockAnimationDic.Find(mapId);
    // Without a saved flag the animation may still play. IsExtraModeUnlock therefore reads a false
    // flag as proof that it was seen.
    return !flags || flags->Get(int(type), true);
}

void ExtraModeManager::SaveUnlockAnimationStatus(int mapId, UnlockAnimationType type, bool isEnablePlay) {
    // This is a copy, so it has to be set again below. Starting from the saved flags keeps that of
    // the other animation.
    Map<int, bool> flags = Saved().UnlockAnimationDic.Get(mapId);
    flags[int(type)] = isEnablePlay;
    Saved().UnlockAnimationDic.Set(mapId, flags);
}

bool ExtraModeManager::IsExtraModeLevel(int mapId, int levelId) const {
    const MapConfigSet* map = MapConfigManager::Instance().MapConfigDict.Get(mapId);
    return map && map->GetExtralCopyConfig(levelId);
}

void ExtraModeManager::ResetTime() {
    int today = int(CommonUtils::GetZeroTimeStamp() / SecondMs);
    // Any other day clears the counts, an earlier one too, as after the clock was set back.
    if (today == Saved().CurrentDateTimestamp) return;
    Saved().CurrentUsedTime.Clear();
    Saved().CurrentDateTimestamp = today;
}

int ExtraModeManager::GetTotalTime(int mapId) const {
    const WorldMapConfig* map = WorldConfigManager::Instance().GetWorldMapConfig(mapId);
    // An unknown map gets 0 plays, which makes CanBePlayedToday false.
    return map ? map->DailyCount : 0;
}

void ExtraModeManager::SetCurrentUsedTime(int mapId, int increaseTime) {
    LastRunningMapId = mapId;
    // Adds to the count rather than setting it: 2 used and an increase of 1 save 3. Nothing stops
    // it at the daily total; PlaysLeft cuts off below 0.
    Saved().CurrentUsedTime.Set(mapId, GetCurrentUsedTime(mapId) + increaseTime);
}

void ExtraModeManager::GAME_EVENT_CHALLENGEMODE_START(int mapId) {
    analytics::BiUtil::SendGameEvent(GameEventType::GameEventChallengemodeStart, ToText(mapId));
}

void ExtraModeManager::GAME_EVENT_CHALLENGEMODE_END(int mapId, bool isWin) {
    analytics::BiUtil::SendGameEvent(GameEventType::GameEventChallengemodeEnd, ToText(mapId), isWin ? "True" : "False");
}

// -- For developers ---------------------------------------------------------------------------------------------------

void ExtraModeManager::DEBUG_SET_PREFER_MODE(LevelPassType passType) {
    // Outside development the call has no effect, and levels are drawn as usual.
    if (Engine::Current().isDevelopment) preferredType = passType;
}

void ExtraModeManager::ResetLevelAndExpByMapId(int mapId) {
    Saved().CurrentLevelDic.Set(mapId, 1);
    Saved().CurrentExpDic.Set(mapId, 0);
}

void ExtraModeManager::ResetLevelAndExpForAllMap() {
    // Without an entry GetCurrentLevel answers 1, so clearing has the same effect there as the
    // explicit 1 above.
    Saved().CurrentLevelDic.Clear();
    Saved().CurrentExpDic.Clear();
}

}  // namespace progress
