/*
 * Keeps track of who is at a point and when it next takes somebody. An arrival closes the point by
 * setting nextOpenTime to now plus a pause. Where strollers begin and the row has stages, the
 * pause and the number who come are drawn from ranges chosen by device quality and current stage;
 * elsewhere the pause is the row's openCD. Those ranges are read at first need and then kept, even
 * if the stage changes later.
 */
#include "game/deco/figures/paths/path_point.h"

#include "engine/base/numbers.h"
#include "engine/base/random.h"
#include "engine/base/strings.h"
#include "game/core/device/device_helper.h"
#include "game/deco/deco_manager.h"
#include "game/deco/figures/people/deco_npc.h"
#include "game/deco/figures/town_quality.h"
#include "game/deco/figures/traffic/deco_car.h"

namespace deco {

void PathPoint::Fields(FieldList& f) {
    f("isFront", isFront);
    f("isLeft", isLeft);
}

void PathPoint::SetPointConfig(const TableNpcPoint& row) {
    pointConfig = row;
    pointType = PointType(row.pointType);
    // IsCarPoint reads both pointConfig and pointType, so they have to be set before it is asked.
    if (IsCarPoint()) unlocked = true;
}

void SetPathPointsUnlocked(const List<int>& pointIds, bool unlocked) {
    for (int id : pointIds)
        if (Ref<PathPoint> point = DecoWorld::PathPointLib().Get(id)) point->unlocked = unlocked;
}

// --- who is here -----------------------------------------------------------------------------------------------------

// People go with their area, without a word.
bool PathPoint::HasNpc() const {
    return std::ranges::any_of(npcList, [](Ref<DecoNpc> npc) { return bool(npc); });
}

bool PathPoint::HasNpc(Ref<DecoNpc> npc) const { return npcList.Contains(npc); }

// With nextOpenTime still 0, a point is open from the start.
bool PathPoint::IsOpen() const { return nextOpenTime < int64_t(DeviceHelper::CurrentTimeMillis()); }

void PathPoint::NpcReach(Ref<DecoNpc> npc) {
    // The reservation is used up; from here on npcList and the closing time keep others away.
    ordered = false;
    Close();
    npcList.push_back(npc);
}

void PathPoint::NpcLeave(Ref<DecoNpc> npc) {
    ordered = false;
    npcList.Remove(npc);
}

bool PathPoint::HasCar(Ref<DecoCar> car) const { return carList.Contains(car); }

void PathPoint::CarReach(Ref<DecoCar> car) {
    carList.RemoveIf([](Ref<DecoCar> other) { return !other; });
    carList.push_back(car);
}

void PathPoint::CarLeave(Ref<DecoCar> car) { carList.Remove(car); }

// --- when it opens, and for how many ---------------------------------------------------------------------------------

void PathPoint::Close() { nextOpenTime = DeviceHelper::CurrentTimeMillis() + getOpenCD(); }

int64_t PathPoint::getOpenCD() {
    if (HasSections() && !cdRange) initCDAndCountRange();
    // A draw of 12.7 from 10 to 20 is cut to 12 seconds and returned as 12000 milliseconds.
    int64_t seconds = cdRange ? int64_t(SharedRandom().Float(cdRange->least, cdRange->most)) : pointConfig->openCD;
    return seconds * 1000;
}

int PathPoint::SpawnCount() {
    if (!HasSections()) return 1;
    if (!countRange) initCDAndCountRange();
    return countRange ? SharedRandom().IntUpTo(countRange->least, countRange->most) : 0;
}

void PathPoint::initCDAndCountRange() {
    const TableNpcPoint& row = *pointConfig;
    const Text* byQuality[] = {&row.wanderCD1, &row.wanderCD2, &row.wanderCD3, &row.wanderCD4, &row.wanderCD5};
    // There are five texts, so TownQuality has to stay within 0 to 4.
    const Text& pauses = *byQuality[TownQuality()];
    if (pauses.IsEmpty()) {
        // Both ranges stay empty: SpawnCount then gives 0, and getOpenCD falls back on openCD.
        closeForWander = true;
        return;
    }
    int stageId = DecoManager::Current()->CurrentWorld->GetCurrentStageId(), section = 0;
    // With changeStage 0, 5, 10, stage 7 gives section 1; stage 5 still gives section 0, as the
    // entry must be below the stage.
    for (int i = 0; i < row.changeStage.size() && row.changeStage[i] < stageId; ++i) section = i;
    Range pause = RangeOf(pauses, section);
    countRange = RangeOf(row.wanderCount, section);
    // Stored last: if either text throws, both ranges are still empty and the next call reads them
    // again.
    cdRange = pause;
}

// Of "[10-20],[8-15]".
PathPoint::Range PathPoint::RangeOf(TextView text, int section) const {
    List<Text> ranges = Split(text, ",");
    if (section < ranges.size()) {
        // Section 1 of "[10-20],[8-15]" becomes "8-15", and so 8 and 15.
        List<Text> bounds = Split(Replace(Replace(ranges[section], "[", ""), "]", ""), "-");
        if (bounds.size() >= 2 && ParseInt(bounds[0]) && ParseInt(bounds[1]))
            return {*ParseInt(bounds[0]), *ParseInt(bounds[1])};
    }
    throw Error(Format("The path point {0} has no range {1} in \"{2}\"", pointConfig->id, section + 1, text));
}

}  // namespace deco
