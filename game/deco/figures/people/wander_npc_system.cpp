/*
 * Looks at the path points once a second and founds a group at each one in the current world that
 * is open to strollers. AdvanceGroups then lets the members out one at a time, and SpawnNextOf
 * gives each his colours and the list of points he may walk. A stroller joins wanderList only if
 * he found a place, and stays there until he calls WanderLeave.
 */
#include "game/deco/figures/people/wander_npc_system.h"

#include "game/config/decoration_config_manager.h"
#include "game/core/collections/random_choice.h"
#include "game/deco/deco_manager.h"

namespace deco {

constexpr float SecondsBetweenWanderers = 2;

// Another one than the last, where there is another.
template <class Row>
static Text DrawOtherColour(const List<Row>& rows, int& lastId) {
    // A copy, since the config rows must stay whole. With the rows 1, 2 and 3 and 2 drawn last, 1
    // and 3 remain; with a single row the copy ends up empty and that row is drawn again.
    List<Row> others = rows;
    others.RemoveIf([&](const Row& row) { return row.id == lastId; });
    const Row& drawn = IListExtensions::Random(others.empty() ? rows : others);
    lastId = drawn.id;
    return drawn.color;
}

void WanderNpcSystem::Clear() {
    wanderList.Clear();
    groups.clear();
}

// The point ids are dropped too, so that they are collected afresh before the next group is
// founded.
void WanderNpcSystem::UnloadGraphic() {
    wanderList.UnloadGraphic();
    groups.clear();
    wanderPointIdList.clear();
}

void WanderNpcSystem::Update(float deltaTime) {
    wanderList.Update(deltaTime);
    wanderCDCache -= deltaTime;
    if (wanderCDCache <= 0) {
        wanderCDCache = WANDER_CD_CACHE;
        trySpawnWanderNpc();
    }
    // Comes after the look at the points, so a new group's first stroller can appear in the same
    // update and close his point before the next look would found another group there.
    AdvanceGroups(deltaTime);
}

void WanderNpcSystem::trySpawnWanderNpc() {
    for (const auto& [id, point] : DecoWorld::PathPointLib()) {
        if (!point || !point->IsWanderSpawnPoint() || point->CloseForWander()) continue;
        Ref<DecoArea> area = DecoWorld::AreaLib().Get(point->PointConfig()->unlockAreaID);
        if (!point->unlocked || !point->IsOpen() || !area) continue;
        if (area->World != DecoManager::Current()->CurrentWorld) continue;
        // Must be filled before a group exists, because its strollers get their segments from this
        // list.
        if (wanderPointIdList.empty()) initWanderPointList();
        WanderGroup group{area, id};
        PathPoint& begin = *point;
        // The group is kept only if the count succeeded.
        if (Guarded("counting strollers", [&] { group.toCome = begin.SpawnCount(); })) groups.push_back(group);
    }
}

void WanderNpcSystem::initWanderPointList() {
    for (const auto& [id, point] : DecoWorld::PathPointLib())
        if (point && point->IsWanderPoint()) wanderPointIdList.push_back(id);
}

// A group of three comes out at about 0, 2 and 4 seconds, as secondsToNext starts at 0. A stroller
// who finds no room still uses up his turn, while an error ends the whole group. Finished groups
// are removed after the loop, so that the list does not change while it is walked.
void WanderNpcSystem::AdvanceGroups(float deltaTime) {
    for (WanderGroup& group : groups) {
        group.secondsToNext -= deltaTime;
        if (group.toCome <= 0 || group.secondsToNext > 0) continue;
        group.secondsToNext = SecondsBetweenWanderers;
        group.toCome = Guarded("making a stroller", [&] { SpawnNextOf(group); }) ? group.toCome - 1 : 0;
    }
    groups.RemoveIf([](const WanderGroup& group) { return group.toCome <= 0; });
}

void WanderNpcSystem::SpawnNextOf(const WanderGroup& group) {
    const DecorationConfigManager& tables = DecorationConfigManager::Instance();
    WanderNpc::Colours colours{.body = DrawOtherColour(tables.BodyColorConfigList, lastRandomNpcBodyColorId),
                               .hair = DrawOtherColour(tables.HairColorConfigList, lastRandomNpcHairColorId),
                               .mouth = IListExtensions::Random(tables.MouseColorConfigList).color};
    auto wanderer = std::make_shared<WanderNpc>(colours, group.area, wanderPointIdList);
    if (wanderer->TryToSpawn(false, group.pointId)) wanderList.Add(wanderer);
}

}  // namespace deco
