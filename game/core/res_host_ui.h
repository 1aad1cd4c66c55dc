// The windows that have a bar of resources, to which rewards can fly.
#pragma once

#include "engine/base/enum.h"
#include "game/rooms.h"

namespace core {

ENUM(ResHostUI, None, Shop, MainUI, LevelWinUI, BeginnerHelp, SpringDayShopUI, SpringDayLevelWin, SpringDayStartUI,
     SummerDayStartUI, SummerDayLevelWin, SummerDayLevelFailedUI, SummerDayMainUI, SummerDayShopUI, RouletteDraw,
     DailyLoginMission, FoodModelUI, FoodModelDetailPopup, Gacha, FoodAdventrueMainUI, ContinuousPassMainUI,
     ExpressCompeteMainUI, MergeMainUI)

}  // namespace core
