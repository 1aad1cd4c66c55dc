// What the player can own or be given. The numbers are the keys of the saved balances and the ids of rewards in tables.
#pragma once

#include "engine/base/enum.h"
#include "game/rooms.h"

namespace core {

// clang-format off
ENUM(ResourceId,
     None = 0,
     // Boosts in a level, then the same for a time: their amounts are seconds, as are those of all "_Infinity".
     SupperCook = 1, DoubleProfit, InstantCook, AddCustomer, AddTime, SmallFood, BigFood, Resurgence, AddComboTime,
     AutoServe,
     SupperCook_Unlimite = 11, DoubleProfit_Unlimite, InstantCook_Unlimite, AutoServe_Unlimite,
     QV_ITEM_MAX = 15,  // ends the boosts and names nothing
     Gem = 101,
     Coin = 201,
     Energy = 301, Energy_Infinity,
     RemoveAd = 401,
     Key = 501, NewKey,
     RedGem = 601,
     GachaCoin = 801,
     ModelPiece = 901,
     SpringDayTicket = 1001, SpringDayTicket_Infinity,
     BattlePassEventCoin = 2001, BattlePassEventCoin_2, BattlePassEventCoin_3, BattlePassEventCoin_4,
     BattlePassEventCoin_5, BattlePassEventCoin_6, BattlePassEventCoin_7, BattlePassEventCoin_8, BattlePassEventCoin_9,
     BattlePassEventCoin_10, BattlePassEventCoin_11, BattlePassEventCoin_12,
     RouletteDrawDiamondCoin = 3001, RouletteDrawBoostCoin,
     SummerDayTicket = 4001, SummerDayTicket_Infinity, SummerDayCoin,
     HalloweenCoin = 5001,
     FoodAdventureCoin = 6001,
     MergeEventCoin = 7001,
     ExpressCompeteCoin = 8001)
// clang-format on

}  // namespace core
