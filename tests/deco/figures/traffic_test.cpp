/*
 * Checks cars and bikes on short roads with a few points, built by SmallTown. Most car tests keep
 * the car table empty and send one car at a time with SendCar, then wait for a status and compare
 * positions, speeds or the person being served. One test leaves the table filled and checks the
 * limits on cars and buses. The bike test follows one ride from its start to the arrival of the
 * next bike.
 */
#include <gtest/gtest.h>

#include "game/config/decoration_config_manager.h"
#include "game/deco/figures/people/deco_npc.h"
#include "game/deco/figures/traffic/deco_bike_system.h"
#include "game/deco/figures/traffic/deco_car_system.h"
#include "game/ui/quality_mgr.h"
#include "tests/deco/figures/small_town.h"

namespace deco {

using enum PointType;

namespace {

constexpr int Surely = 100;

const List<std::shared_ptr<DecoCar>>& Cars() { return DecoCarSystem::Instance().Cars(); }
const List<std::shared_ptr<DecoBike>>& Bikes() { return DecoBikeSystem::Instance().Bikes(); }

// No other car comes by itself.
Ref<DecoCar> SendCar(int type, float speed = 5) {
    List<TableCar>& rows = DecorationConfigManager::Instance().CarList;
    // The table holds just this row during the spawn, so no other kind of car can be drawn.
    rows = {{.type = type, .templateName = "Van", .colorChangeParts = {"Paint"}, .moveSpeed = speed, .size = 1.5f}};
    DecoCarSystem::Instance().TrySpawnCar(1, false);
    rows.clear();
    // The new car is the last in the list. The Ref turns false once the car is gone, and the tests
    // wait for that.
    return Cars().back().get();
}

// A road with a stop, where one person can come or wait.
TownPlan RoadWithStop() {
    // Cars drive from 1 over 2 to 3. The stop at 2 names 4 as the point where a person appears and
    // 5 as the point where one is picked up. The people's paths lead to 5 from both 4 and 6.
    return {.points = {{1, {-2, 0}, CarBorn},
                       {2,
                        {0, 0},
                        CarRoadPoint,
                        {.stayWeight = Surely, .pickupPoint = 5, .spawnNpcPoint = 4, .checkAreaId = SmallTown::AreaId}},
                       {3, {2, 0}, CarLeave, {.stayWeight = Surely}},
                       {4, {0, 0.3f}, InOutBus, {.stayWeight = Surely, .openCD = 60}},
                       {5, {0, 0.9f}, BusStation, {.stayWeight = Surely}},
                       {6, {1, 1}, Normal, {.stayWeight = Surely, .stayTime = 1}}},
            .paths = "cars='1 2, 2 3' people='4 5, 6 5'",
            .people = 1};
}

}  // namespace

TEST(TownCars, BringAPersonAndTakeHimAwayAgain) {
    SmallTown town(RoadWithStop());
    Ref<DecoCar> car = SendCar(DecoCar::ServingType);
    town.RunUntil([&] { return car->CurrentStatus() == DecoCar::Status::WaitToSpawn; });
    EXPECT_TRUE(town.IsAt(car->Graphic.Position(), 2));
    EXPECT_EQ(AnimationOf(car->SceneObject()), "stand_b");
    // The guest is already in the library when the car begins this wait, so he can be taken from
    // it at once.
    ASSERT_EQ(DecoWorld::NpcLib().size(), 1);
    Ref<DecoNpc> guest = DecoWorld::NpcLib().front();
    // The car stands for half a second. The tolerance of 0.03 leaves room for a frame of 1/60
    // second.
    EXPECT_NEAR(town.RunUntil([&] { return car->CurrentStatus() == DecoCar::Status::Moving; }), 0.5f, 0.03f);
    town.RunUntil([&] { return !car && guest->CurrentStatus() == DecoNpc::Status::WaitingBus; });

    Ref<DecoCar> bus = SendCar(DecoCar::BusType);
    // The road is 4 long, so at speed 5 the bus needs about 0.8 seconds. It passes without taking
    // the guest, who waits for a car of ServingType.
    town.RunUntil([&] { return !bus; }, 3);
    EXPECT_EQ(guest->CurrentStatus(), DecoNpc::Status::WaitingBus);

    car = SendCar(DecoCar::ServingType);
    town.RunUntil([&] { return car->CurrentStatus() == DecoCar::Status::WaitToPick; });
    // It goes on as he gets in, long before its five seconds are over.
    EXPECT_NEAR(town.RunUntil([&] { return car->CurrentStatus() == DecoCar::Status::Moving; }), 1, 0.1f);
    // Guest and car both have to be gone, so he leaves the town with the car that picked him up.
    town.RunUntil([&] { return !guest && !car; }, 2);
    EXPECT_TRUE(town.errors.empty());
}

TEST(TownCars, SlowDownBehindAnother) {
    SmallTown town(
        {.points = {{1, {-4, 0}, CarBorn}, {2, {6, 0}, CarLeave, {.stayWeight = Surely}}}, .paths = "cars='1 2'"});
    Ref<DecoCar> slow = SendCar(DecoCar::ServingType, 1);
    // At speed 1 the slow car gets a lead of about 4 before the fast one sets out.
    town.Run(4);
    Ref<DecoCar> fast = SendCar(DecoCar::ServingType);
    town.RunUntil([&] { return fast->Speed() < 5; });
    // Each step of braking multiplies the speed by 0.8: 5 becomes 4, and the next step, within the
    // 0.32 seconds below, makes it 3.2.
    EXPECT_FLOAT_EQ(fast->Speed(), 4);
    EXPECT_LT(fast->Distance(*slow), 2.1f);
    town.Run(0.32f);
    EXPECT_FLOAT_EQ(fast->Speed(), 3.2f);
    // Braking is up to the car behind, so the one in front keeps its speed.
    EXPECT_EQ(slow->Speed(), 1);

    slow->Graphic.leave();
    town.Run(0.32f);
    // Speed comes back at once and not by the same steps. Undoing one step would give 3.2 / 0.8 =
    // 4.
    EXPECT_EQ(fast->Speed(), 5);
}

TEST(TownCars, CanKeepTheirDistanceToThoseWhoEnteredBeforeThem) {
    SmallTown town({.points = {{1, {40, 0}, CarBorn}, {2, {40.5f, 0}, CarRoadPoint}, {3, {60, 0}, CarLeave}},
                    .paths = "cars='1 2, 2 3'"});
    Ref<DecoCar> first = SendCar(DecoCar::ServingType);
    town.Run(1);
    Ref<DecoCar> second = SendCar(DecoCar::ServingType);
    town.Run(0.1f);
    // The check is called directly on both cars. The second shows one step of braking, from 5 to
    // 4, while the first has nobody ahead and stays at 5.
    for (Ref<DecoCar> car : {first, second}) car->distanceCheck();
    EXPECT_EQ(first->Speed(), 5);
    EXPECT_FLOAT_EQ(second->Speed(), 4);
}

TEST(TownCars, AreFiveAtFirstThenABusAndNoMoreBusesThanTheDeviceMayHave) {
    // The last leg is 303 long, which keeps the cars on the road while they are counted. With
    // hasTraffic the car table stays filled, so they come without SendCar.
    SmallTown town({.points = {{1, {-4, 0}, CarBorn}, {2, {-3, 0}, CarRoadPoint}, {3, {300, 0}, CarLeave}},
                    .paths = "cars='1 2, 2 3'",
                    .hasTraffic = true});
    auto buses = [] { return std::ranges::count_if(Cars(), [](const auto& car) { return car->Config.type == 1; }); };
    town.RunUntil([] { return Cars().size() == 6; });
    EXPECT_EQ(buses(), 1);
    EXPECT_EQ(Cars().back()->Config.type, DecoCar::BusType);
    EXPECT_NE(ColourOfSlot(Cars().back()->SceneObject(), "Paint"), "#FFCB2E");

    DecoCarSystem& system = DecoCarSystem::Instance();
    QualityMgr::Instance().Level = QualityMgr::QualityLevel::High;
    system.Create();
    // 120 tries are more than the road takes, so both limits are reached: 2 buses at this quality
    // level and 100 cars in all.
    for (int i = 0; i < 120; ++i) system.TrySpawnCar(1, false);
    EXPECT_EQ(buses(), 2);
    EXPECT_EQ(Cars().size(), 100);

    system.UnloadGraphic();
    QualityMgr::Instance().Level = QualityMgr::QualityLevel::Low;
    // Asks for five cars after the road has been cleared. At the low level none of them comes.
    system.TrySpawnCar(5, true);
    EXPECT_TRUE(Cars().empty());
}

TEST(TownBikes, RideOutStandRideBackAndMakeRoomForTheNext) {
    // The segments are listed out of riding order on purpose of the plan's text alone: the bike
    // still starts at 1 and rides over 2 to 3.
    SmallTown town({.points = {{1, {0, 0}, BikeBorn},
                               {2, {1, -0.2f}, BikeRoadPoint, {.stayWeight = Surely}},
                               {3, {2, -0.4f}, BikeReversePoint}},
                    .paths = "bikes='2 3, 1 2'"});
    town.RunUntil([] { return !Bikes().empty(); });
    Ref<DecoBike> bike = Bikes().front().get();
    // While this bike is on its way, no second one can start.
    EXPECT_FALSE(DecoBikeSystem::Instance().SpawnBornSegment());
    EXPECT_NE(ColourOfSlot(bike->SceneObject(), "color_bike"), ColourOfSlot(bike->SceneObject(), "color_shirt"));

    town.RunUntil([&] { return bike->CurrentStatus() == DecoBike::StatusType::Stand; });
    EXPECT_TRUE(town.IsAt(bike->Graphic.Position(), 3));
    EXPECT_EQ(AnimationOf(bike->SceneObject()), "stand_a");
    // The figure is mirrored while it stands at the far end.
    EXPECT_EQ(bike->SceneObject()->LocalScale().x, -1);
    // The stand lasts between 2 and 6 seconds, with 0.05 to spare for the frames.
    EXPECT_NEAR(town.RunUntil([&] { return bike->CurrentStatus() == DecoBike::StatusType::Moving; }), 4, 2.05f);

    town.RunUntil([&] { return bike->CurrentStatus() == DecoBike::StatusType::Leave; });
    // The way back ends where the bike was born, at point 1.
    EXPECT_TRUE(town.IsAt(bike->Graphic.Position(), 1));
    // Waits for the old bike to go and for another to be in the list.
    town.RunUntil([&] { return !bike && !Bikes().empty(); });
    EXPECT_TRUE(town.errors.empty());
}

}  // namespace deco
