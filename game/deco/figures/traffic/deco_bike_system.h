// Owns the cyclists of the town that is shown. Each takes one of the segments on which bikes are born, and one that
// leaves gives one back: so there are never more of them than of those.
#pragma once

#include <optional>

#include "game/deco/decoration_sub_system.h"
#include "game/deco/figures/figure_list.h"
#include "game/deco/figures/traffic/deco_bike.h"

namespace deco {

class DecoBikeSystem : public Singleton<DecoBikeSystem>, public IDecrationable {
public:
    const List<std::shared_ptr<DecoBike>>& Bikes() const { return bikeList.All(); }
    void Remove(Ref<DecoBike> bike) { bikeList.Remove(bike); }

    // Any that is free, but the last only when it is the only one; or none.
    Ref<PathSegment> SpawnBornSegment();
    void UnspawnBornSegment(Ref<PathSegment> bornSegment);

    void Create() override;
    void Clear() override { bikeList.Clear(); }
    void Update(float deltaTime) override;
    void UnloadGraphic() override;
    void ShowGraphic(bool isShow) override { bikeList.ShowGraphic(isShow); }

private:
    float BikeSpawnDuration();
    void TrySpawnBike();

    FigureList<DecoBike> bikeList;
    std::optional<PathSegments> bornSegmentList;  // the free ones; none until it is first needed
    int spawnBikeMaxCd = 5;                       // every pause is shorter than so many seconds
    float bikeSpawnCurrentTime = 0, bikeSpawnDuration = 0;
};

}  // namespace deco
