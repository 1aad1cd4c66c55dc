// What analytics are told of the personal offers.
#pragma once

#include "game/analytics/bi_util.h"

namespace store {

inline void ReportStarterPackShown() { BiUtil::SendGameEvent(GameEventType::GameEventStarterPackPop); }
inline void ReportSpecialSaleShown() { BiUtil::SendGameEvent(GameEventType::GameEventDoubleSalePop); }
// Also of the special sale.
inline void ReportStarterPackBought(const Text& productId) {
    BiUtil::SendGameEvent(GameEventType::GameEventStarterPackSuccess, productId);
}

inline void ReportLuckyBundleShown(int id) {
    BiUtil::SendGameEvent(GameEventType::GameEventLuckyBundleShow, ToText(id));
}
inline void ReportLuckyBundleRefused(int id) {
    BiUtil::SendGameEvent(GameEventType::GameEventLuckyBundleClose, ToText(id));
}

}  // namespace store
