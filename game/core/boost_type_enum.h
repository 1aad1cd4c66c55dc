// The kinds of boosts, numbered like their resources.
#pragma once

#include "engine/base/enum.h"
#include "game/rooms.h"

namespace core {

ENUM(BoostTypeEnum, SupperCook = 1, DoubleProfit, InstantCook, AddCustomer, AddTime, SmallFood, BigFood, Resurgence,
     AddComboTime, AutoServe, SupperCook_Unlimite, DoubleProfit_Unlimite, InstantCook_Unlimite, AutoServe_Unlimite)

}  // namespace core
