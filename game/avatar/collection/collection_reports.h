// What analytics are told of the gachapon and the collection.
#pragma once

#include "engine/base/strings.h"
#include "game/analytics/bi_util.h"

namespace avatar {

// Turns each step in the gachapon and the collection into one analytics event, with any detail
// passed along as text.
inline void ReportGachaponOpened() { BiUtil::SendGameEvent(GameEventType::GameEventGachaEnter); }
inline void ReportSpin(bool isFree) {
    BiUtil::SendGameEvent(GameEventType::GameEventGachaStart, isFree ? "True" : "False");
}
// GachaLottery hands over the prize finally given, as its table writes it.
inline void ReportDrawn(const Text& prize) { BiUtil::SendGameEvent(GameEventType::GameEventGachaResult, prize); }

inline void ReportCollectionOpened() { BiUtil::SendGameEvent(GameEventType::GameEventGachaCollectEnter); }
// Items 11, 12 and 13 go out as "11:12:13".
inline void ReportThemeCompleted(const List<int>& itemIds) {
    BiUtil::SendGameEvent(GameEventType::GameEventCollectReward, Join(itemIds, ":"));
}
inline void ReportModelExchanged(int modelId) {
    BiUtil::SendGameEvent(GameEventType::GameEventModelExchange, ToText(modelId));
}

}  // namespace avatar
