// A place on the town's paths. Its node is named by the id of its row, and it knows who stands at it or is on the way.
#pragma once

#include <optional>

#include "engine/scene/node.h"
#include "game/config/tables/town_life_tables.h"
#include "game/rooms.h"

namespace deco {

class DecoCar;
class DecoNpc;

enum class PointType {
    Normal,
    Sit,
    Eat,
    FrontDoor,
    BusStation,
    InOutRestaurant,
    InOutBus,
    CarBorn,
    CarLeave,
    CarRoadPoint,
    WanderBegin,
    Wander,
    BikeBorn,
    BikeRoadPoint,
    BikeReversePoint
};

class PathPoint : public Component {
    COMPONENT(PathPoint)
public:
    bool isFront = false, isLeft = false;  // how a person sits here
    bool unlocked = false;
    PointType pointType = PointType::Normal;

    // Null until its world is loaded, and for a point without a row.
    const TableNpcPoint* PointConfig() const { return pointConfig ? &*pointConfig : nullptr; }
    // A car's point is unlocked by this.
    void SetPointConfig(const TableNpcPoint& row);
    Vec3 Position() const { return node->Position(); }

    bool IsCarPoint() const { return IsBetween(PointType::CarBorn, PointType::CarRoadPoint); }
    bool IsWanderSpawnPoint() const { return IsBetween(PointType::WanderBegin, PointType::WanderBegin); }
    bool IsWanderPoint() const { return IsBetween(PointType::WanderBegin, PointType::Wander); }
    bool IsBikePoint() const { return IsBetween(PointType::BikeBorn, PointType::BikeReversePoint); }
    bool isEndPoint() const { return IsBetween(PointType::FrontDoor, PointType::InOutBus); }
    bool isBornPoint() const { return IsBetween(PointType::InOutRestaurant, PointType::InOutRestaurant); }
    bool isWanderBegin() const { return IsWanderSpawnPoint(); }

    // --- People. One who arrives closes it for a while. ---

    bool HasNpc() const;
    bool HasNpc(Ref<DecoNpc> npc) const;
    bool StayAvailable() const { return !HasNpc(); }
    bool ReachAvailable() const { return !HasNpc() && !ordered && IsOpen(); }
    bool IsOpen() const;
    // Reserves it, until somebody arrives, leaves or passes.
    void Order() { ordered = true; }
    void NpcReach(Ref<DecoNpc> npc);
    void NpcLeave(Ref<DecoNpc> npc);
    void NpcPass() { ordered = false; }

    // --- Cars ---

    bool HasCar(Ref<DecoCar> car) const;
    void CarReach(Ref<DecoCar> car);
    void CarLeave(Ref<DecoCar> car);

    // --- Strollers. A text of the row that can't be read raises an Error. ---

    void WanderReach() { Close(); }
    // How many come at one opening.
    int SpawnCount();
    // Its row has no pause for this device's quality, so that nobody ever comes.
    bool CloseForWander() const { return closeForWander; }

    void Fields(FieldList& f) override;

private:
    struct Range {
        int least, most;
    };

    bool IsBetween(PointType first, PointType last) const {
        return pointConfig && pointType >= first && pointType <= last;
    }
    void Close();
    int64_t getOpenCD();
    bool HasSections() const { return IsWanderSpawnPoint() && !pointConfig->changeStage.empty(); }
    void initCDAndCountRange();
    Range RangeOf(TextView text, int section) const;

    std::optional<TableNpcPoint> pointConfig;
    List<Ref<DecoNpc>> npcList;
    List<Ref<DecoCar>> carList;
    bool ordered = false, closeForWander = false;
    int64_t nextOpenTime = 0;  // UTC milliseconds
    std::optional<Range> cdRange, countRange;
};

// Of the loaded worlds; unknown ids are passed over.
void SetPathPointsUnlocked(const List<int>& pointIds, bool unlocked);

}  // namespace deco
