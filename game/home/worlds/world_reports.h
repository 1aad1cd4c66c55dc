// What analytics are told of worlds, restaurants and the keys that open them.
#pragma once

#include "game/analytics/bi_util.h"

namespace home {

// `way` is "cruise", "guide", "lobby" or "popup".
inline void ReportWorldEntered(int worldId, const Text& way) {
    // The id travels as text and comes first, with the way in beside it, so reports of one world
    // from different ways differ in the last field alone.
    BiUtil::SendGameEvent(GameEventType::GameEventEnterWorld, ToText(worldId), way);
}
inline void ReportNewWorldOffered(int worldId) {
    BiUtil::SendGameEvent(GameEventType::GameEventUnlockWorldPop, ToText(worldId));
}

inline void ReportKeysLacking() { BiUtil::SendGameEvent(GameEventType::GameEventFindKeyPop); }
// This and ReportFindKeyFor raise the same event; what tells them apart is the round id that the
// other one adds.
inline void ReportFindKey() { BiUtil::SendGameEvent(GameEventType::GameEventFindKey); }
inline void ReportFindKeyFor(int roundId) { BiUtil::SendGameEvent(GameEventType::GameEventFindKey, ToText(roundId)); }

inline void ReportNewRestaurantShown(int mapId) {
    BiUtil::SendGameEvent(GameEventType::GameEventUnlockMapPop, ToText(mapId));
}
inline void ReportNewRestaurantShared(int mapId) {
    BiUtil::SendGameEvent(GameEventType::GameEventUnlockMapShare, ToText(mapId));
}
inline void ReportNewRestaurantTaken(int mapId, int room) {
    // Two events go out for one restaurant taken: the first carries the map id, the second the
    // room. A second call would therefore count both again.
    BiUtil::SendGameEvent(GameEventType::GameEventUnlockMapOk, ToText(mapId));
    BiUtil::SendGameEvent(GameEventType::GameEventAlbumUnlockMap, ToText(room));
}
inline void ReportRestaurantCardTapped(int mapId) {
    BiUtil::SendGameEvent(GameEventType::GameEventLevelListCard, ToText(mapId));
}

}  // namespace home
