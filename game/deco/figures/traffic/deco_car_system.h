// Owns the cars of the town that is shown, and sends a new one every few seconds.
#pragma once

#include "game/deco/decoration_sub_system.h"
#include "game/deco/figures/figure_list.h"
#include "game/deco/figures/traffic/deco_car.h"

namespace deco {

class DecoCarSystem : public Singleton<DecoCarSystem>, public IDecrationable {
public:
    const List<std::shared_ptr<DecoCar>>& Cars() const { return carList.All(); }
    // `fromInit` puts them anywhere on the roads. Nothing happens on a weak device, and with a hundred cars.
    void TrySpawnCar(int count, bool fromInit);
    void Remove(Ref<DecoCar> car) { carList.Remove(car); }
    // Somebody has got in: the cars that wait at this point go on.
    void OnPickNPC(Ref<PathPoint> roadPoint);

    void Create() override;
    void Clear() override { carList.Clear(); }
    void Update(float deltaTime) override;
    void UnloadGraphic() override { carList.UnloadGraphic(); }
    void ShowGraphic(bool isShow) override { carList.ShowGraphic(isShow); }

private:
    List<TableCar> RowsToSpawn(bool fromInit) const;

    FigureList<DecoCar> carList;
    int MAX_BUS_COUNT = 2;
    int spawnCarCD = 10;  // seconds
    float carSpawnTime = 10;
};

}  // namespace deco
