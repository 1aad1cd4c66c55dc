// What analytics are told of the wardrobe and of making a figure.
#pragma once

#include "engine/base/strings.h"
#include "game/analytics/bi_util.h"
#include "game/avatar/doll/doll_config_manager.h"

namespace avatar {

inline void ReportWardrobeOpened() { BiUtil::SendGameEvent(GameEventType::GameEventOpenDress); }

// Sends the changes as one list in text. With no changes the list is "[]", and the event is still
// sent.
inline void ReportDressChanged(const PartsMap& changes) {
    List<Text> entries;
    // Type 4 with part 25 becomes {key:4,value:25}. The outer braces are joined on separately,
    // because Format uses braces for its own places.
    for (const auto& [type, partId] : changes) entries.push_back("{" + Format("key:{0},value:{1}", type, partId) + "}");
    BiUtil::SendGameEvent(GameEventType::GameEventChangeDress, "[" + Join(entries, ",") + "]");
}

inline void ReportGenderPageTurned() { BiUtil::SendGameEvent(GameEventType::GameEventFteEnterRoom); }
inline void ReportAppearancePageTurned() { BiUtil::SendGameEvent(GameEventType::GameEventFteStoryRoom1); }

}  // namespace avatar
