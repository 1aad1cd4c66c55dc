// A desk with its stations and customers in the running game, without the level's screen, clock and score:
//
//     KitchenGame game({.levelId = 1021, .orders = {{Burger, Soda}}});
//     game.TapArea(BunTub);
//     EXPECT_EQ(game.Plate(41).CurrentFoodId, Bun);
#pragma once

#include "game/cooking/customers/customer_manager.h"
#include "game/cooking/desk/desk_controller.h"
#include "game/cooking/game_guide_manager.h"
#include "game/cooking/level/level_collection.h"
#include "game/cooking/stations/cook_component.h"
#include "game/cooking/stations/food_component.h"
#include "game/cooking/stations/plate_component.h"
#include "tests/support/running_game.h"

namespace cooking {

struct KitchenPlan {
    int levelId = 1011;
    List<List<int>> orders;                   // of the customers, who are seated from the start
    Function<void(TestGame&)> assets;         // may replace the map's tables and templates: see small_kitchen.h
    Function<void(LevelCollection&)> change;  // upgrades, boosts and rules, before the desk is built
    Vec2 screen{1334, 750};
};

class KitchenGame : public RunningGame {
public:
    explicit KitchenGame(const KitchenPlan& plan = {});

    Ref<LevelCollection> level;
    Ref<DeskController> desk;

    // All by the area's id.
    CookComponent& Cook(int areaId) const { return Station<CookComponent>(areaId); }
    FoodComponent& FoodArea(int areaId) const { return Station<FoodComponent>(areaId); }
    PlateComponent& Plate(int areaId) const { return Station<PlateComponent>(areaId); }
    Vec2 PixelOfArea(int areaId) const { return desk->ScreenPointOf(desk->GetAreaById(areaId)).value(); }
    void TapArea(int areaId) { Tap(PixelOfArea(areaId)); }

    // By its path below the desk.
    bool Shows(TextView path) const { return desk->node->Find(path)->IsActiveInHierarchy(); }
    bool IsSounding(TextView sound) const;
    // The values of the tutorial's events of that type so far.
    List<int> Told(GameGuideEventTypeEnum type) const;

private:
    template <class Kind>
    Kind& Station(int areaId) const {
        return *desk->GetAreaById(areaId)->node->Get<Kind>();
    }
};

// The names of a node's children that are switched on: "Bun Patty".
Text ShownChildren(Ref<Node> node);

}  // namespace cooking
