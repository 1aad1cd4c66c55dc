// What the way home asks of features that stand above it (state_decoration.cpp).
#pragma once

#include "engine/base/text.h"
#include "game/core/hook.h"

namespace home::ArrivalHooks {

// Before the town is loaded: FAQModel's question to the server. Nobody waits for the answer.
inline Hook<void()> CheckDeleteAccount;
// After that: SpringDayActivityModel hands out what ended events still owe.
inline Hook<void()> CheckUnReceivedSpringReward;

// The atlas and the skin's number of the pass that is open; empty while there is none.
inline Hook<Text()> BattlePassAtlas;
inline Hook<Text()> BattlePassTypeNum;

// Back from their restaurant: each opens its main window if its event is open, and answers whether it is.
inline Hook<bool()> ShowSpringDayMain;
inline Hook<bool()> ShowSummerDayMap;

}  // namespace home::ArrivalHooks
