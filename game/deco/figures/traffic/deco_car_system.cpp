/*
 * Sends out cars on a timer and decides which rows of the table they may come from. Update moves
 * the cars first, then asks for one new car each time spawnCarCD seconds have gathered. Create has
 * to run before the limits for the device's quality apply; until then the defaults of the fields
 * hold.
 */
#include "game/deco/figures/traffic/deco_car_system.h"

#include "game/config/decoration_config_manager.h"
#include "game/core/collections/random_choice.h"
#include "game/deco/figures/town_quality.h"

namespace deco {

constexpr int MostCars = 100;

void DecoCarSystem::Create() {
    MAX_BUS_COUNT = SettingForQuality("deco_bus_max_count");
    spawnCarCD = SettingForQuality("world_car_cd");
}

void DecoCarSystem::Update(float deltaTime) {
    carList.Update(deltaTime);
    carSpawnTime += deltaTime;
    if (carSpawnTime < spawnCarCD) return;
    // The timer restarts even if no car comes of it, so a failed attempt waits a full pause too.
    carSpawnTime = 0;
    TrySpawnCar(1, false);
}

void DecoCarSystem::TrySpawnCar(int count, bool fromInit) {
    if (!IsTownLively() || Cars().size() >= MostCars) return;
    List<TableCar> rows = RowsToSpawn(fromInit);
    for (int i = 0; i < count && !rows.empty(); ++i) {
        auto car = std::make_shared<DecoCar>(IListExtensions::Random(rows), fromInit);
        // A car still at Stop found no road to start on; it is dropped here with its last pointer.
        if (car->CurrentStatus() != DecoCar::Status::Stop) carList.Add(car);
    }
}

// A town without a bus gets one first. A table that lacks the wanted type gives what it has.
List<TableCar> DecoCarSystem::RowsToSpawn(bool fromInit) const {
    const List<TableCar>& all = DecorationConfigManager::Instance().CarList;
    auto buses = std::ranges::count_if(Cars(), [](const auto& car) { return car->Config.type == DecoCar::BusType; });
    // With a limit of 2, no bus on the road gives only bus rows, one bus gives the whole table,
    // and two give only type 0. Cars placed at the start are of type 0 as well.
    bool mayBeBus = !fromInit && buses < MAX_BUS_COUNT;
    if (mayBeBus && buses > 0) return all;
    List<TableCar> rows = all;
    rows.RemoveIf(
        [&](const TableCar& row) { return row.type != (mayBeBus ? DecoCar::BusType : DecoCar::ServingType); });
    return rows.empty() ? all : rows;
}

void DecoCarSystem::OnPickNPC(Ref<PathPoint> roadPoint) {
    for (const auto& car : Cars())
        if (roadPoint->HasCar(car.get())) car->OnPickNpc();
}

}  // namespace deco
