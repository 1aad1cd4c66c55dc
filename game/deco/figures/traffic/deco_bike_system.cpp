/*
 * Sends out cyclists at random intervals, each from a segment with an end where bikes are born. A
 * segment is taken off the list when a bike starts there and is put back by UnspawnBornSegment,
 * which limits how many can set out. The list is collected from the current world when first
 * needed.
 */
#include "game/deco/figures/traffic/deco_bike_system.h"

#include "game/config/decoration_config_manager.h"
#include "game/core/collections/random_choice.h"
#include "game/deco/deco_manager.h"
#include "game/deco/figures/town_quality.h"

namespace deco {

void DecoBikeSystem::Create() { spawnBikeMaxCd = SettingForQuality("deco_bike_cd"); }

void DecoBikeSystem::UnloadGraphic() {
    bikeList.UnloadGraphic();
    // No list means not collected yet, whereas an empty one means that nothing is free. The next
    // spawn therefore collects the segments anew.
    bornSegmentList.reset();
}

void DecoBikeSystem::Update(float deltaTime) {
    bikeList.Update(deltaTime);
    bikeSpawnCurrentTime += deltaTime;
    if (bikeSpawnCurrentTime < BikeSpawnDuration()) return;
    // A duration of 0 makes BikeSpawnDuration draw a new one. The wait starts over even if no bike
    // can be made now.
    bikeSpawnCurrentTime = bikeSpawnDuration = 0;
    TrySpawnBike();
}

float DecoBikeSystem::BikeSpawnDuration() {
    // A setting of 20 gives 1 to 19 seconds. The max keeps the upper bound at 1 for settings of 2
    // or less.
    if (bikeSpawnDuration == 0) bikeSpawnDuration = SharedRandom().IntUpTo(1, std::max(1, spawnBikeMaxCd - 1));
    return bikeSpawnDuration;
}

void DecoBikeSystem::TrySpawnBike() {
    const List<TableBike>& rows = DecorationConfigManager::Instance().BikeList;
    if (!IsTownLively() || rows.empty()) return;
    if (Ref<PathSegment> born = SpawnBornSegment())
        bikeList.Add(std::make_shared<DecoBike>(IListExtensions::Random(rows), born));
}

Ref<PathSegment> DecoBikeSystem::SpawnBornSegment() {
    if (!bornSegmentList) {
        Ref<PathMap> paths = DecoManager::Current()->CurrentWorld->PathMap();
        bornSegmentList = paths ? paths->GetValidSegmentForBike() : PathSegments();
        bornSegmentList->RemoveIf([](Ref<PathSegment> segment) { return !segment->HasEndOf(PointType::BikeBorn); });
    }
    if (bornSegmentList->empty()) return nullptr;
    Ref<PathSegment> born = (*bornSegmentList)[SharedRandom().IntBelow(0, bornSegmentList->size() - 1)];
    bornSegmentList->Remove(born);
    return born;
}

void DecoBikeSystem::UnspawnBornSegment(Ref<PathSegment> bornSegment) {
    // Without a list there is nothing to give back to, as the next collection finds the segment
    // itself. A segment listed twice could be handed to two bikes at once.
    if (bornSegmentList && !bornSegmentList->Contains(bornSegment)) bornSegmentList->push_back(bornSegment);
}

}  // namespace deco
