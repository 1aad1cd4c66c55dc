// The buffs that a live event or a watched video gives a level. No event is open and no video gives any yet.
#pragma once

#include "game/core/singletons.h"
#include "game/framework/tiny_game_fsm_param.h"

namespace cooking {

class LevelCollection;

class ActivityBuffModel : public Manager<ActivityBuffModel> {
    COMPONENT(ActivityBuffModel)
public:
    int ActivityRestaurantId = 0;  // the map of the open event's restaurant, or 0

    bool IsActivityRestaurant(int mapId) const { return mapId == ActivityRestaurantId; }

    // Chooses the buffs of the level that is about to be built, and applies them once it is.
    void AddActivityBuff(const framework::TinyGameFsmParam&) {}
    void ActivedBuff(cooking::LevelCollection&) {}
    // Starts the boosts that the buffs grant. False without any.
    bool UseBoost(cooking::LevelCollection&) { return false; }

    bool IsActivedAnyBuff(const cooking::LevelCollection&) const { return false; }
    bool IsActivedSupperCookBuff(const cooking::LevelCollection&) const { return false; }
    bool IsActivedInstantCookBuff(const cooking::LevelCollection&) const { return false; }
    bool IsActivedAutoServeBuff(const cooking::LevelCollection&) const { return false; }
    // Further customers, and the factors on combos and prices.
    int AddCustomer(const cooking::LevelCollection&) const { return 0; }
    float AddComboReward(const cooking::LevelCollection&) const { return 1; }
    float AddFoodReward(const cooking::LevelCollection&) const { return 1; }
};

}  // namespace cooking
