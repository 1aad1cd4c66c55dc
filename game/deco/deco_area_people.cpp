// The people of an area: as many as its present stage allows on this device, one more at every check.
#include "game/config/decoration_config_manager.h"
#include "game/core/collections/random_choice.h"
#include "game/deco/deco_world.h"
#include "game/deco/far_frames.h"
#include "game/deco/figures/paths/path_map.h"
#include "game/deco/figures/people/deco_npc.h"
#include "game/deco/figures/town_quality.h"

namespace deco {

constexpr float RestingDistance = 45;  // from the camera, in units of the town

// A theme area offers the points of the one stage it shows, or none without a stage row. Other
// areas join the lists of all their stages, however far the building has come.
List<int> DecoArea::CollectNpcPoints() const {
    if (IsThemeArea()) return ShownThemeStage() ? ShownThemeStage()->npcPoints : List<int>();
    List<int> points;
    for (const auto& stage : stages)
        points.insert(points.end(), stage->Config.npcPoints.begin(), stage->Config.npcPoints.end());
    return points;
}

void DecoArea::refreshNpcPointList() {
    // The old points are locked while the list still names them; after the swap, those missing
    // from the new list would stay unlocked.
    SetPathPointsUnlocked(ValidNpcPointList, false);
    ValidNpcPointList = CollectNpcPoints();
    SetPathPointsUnlocked(ValidNpcPointList, true);
}

void DecoArea::caculateCurrentStage() {
    if (stages.empty()) return;
    if (IsFinish()) {
        currentStage = stages.back().get();
        return;
    }
    auto open = std::ranges::find_if(stages, [](const auto& stage) { return stage->IsBeingBuilt(); });
    // With no stage being built, currentStage stays as it was.
    if (open != stages.end()) currentStage = open->get();
}

// The best devices have no number of their own.
int DecoArea::NpcCap() const {
    if (!currentStage || currentStage->Config.npcCountMax.empty()) return 0;
    const List<int>& caps = currentStage->Config.npcCountMax;
    // With caps {2, 4}, a quality of 3 gives index min(3, 1) = 1, so 4 people. An empty list has
    // no last entry and is ruled out above.
    return caps[std::min(TownQuality(), caps.size() - 1)];
}

bool DecoArea::CanSpawnNpc() const { return IsUnlock() && npcDic.size() < NpcCap(); }

void DecoArea::initNpc() {
    caculateCurrentStage();
    trySpawnNpc(NpcCap(), true, AnyPoint);
}

bool DecoArea::trySpawnNpc(int npcCount, bool fromInitAreaInit, int specifiedPointId) {
    if (npcCount < 1 || !IsTownLively() || !CanSpawnNpc()) return false;
    List<const TableNpc*> absent;
    for (const TableNpc& row : DecorationConfigManager::Instance().NpcList)
        if (!npcDic.contains(row.id)) absent.push_back(&row);

    int before = npcDic.size();
    for (const TableNpc* row : IListExtensions::RandomList(absent, npcCount)) {
        auto npc = std::make_shared<DecoNpc>(*row, this);
        // Someone who finds no place is dropped and nobody is drawn instead, so fewer than
        // npcCount may come.
        if (!npc->TryToSpawn(fromInitAreaInit, specifiedPointId)) continue;
        npcDic[row->id] = npc;
        DecoWorld::NpcLib().push_back(npc.get());
    }
    return npcDic.size() > before;
}

void DecoArea::Update(float deltaTime) {
    isFarOutOfSight = IsFarFromCamera(SceneObject(), RestingDistance);
    if (!currentStage) return;
    auto isShown = [](const auto& entry) { return entry.value->Graphic.CountsAsVisible(); };
    // While the area rests, removals wait and npcSpawnTime stands still.
    if (isFarOutOfSight && std::ranges::none_of(npcDic, isShown)) return;
    // The list is emptied before the loop, so an entry is handled once. Erasing is done before the
    // Pass loop below, because changing npcDic during that loop would upset its iteration.
    for (Ref<DecoNpc> npc : std::exchange(removeNpcList, {})) {
        DecoWorld::NpcLib().Remove(npc);
        if (npc) npcDic.erase(npc->ConfigID());
    }
    for (const auto& [rowId, npc] : npcDic) npc->Pass(deltaTime);

    npcSpawnTime += deltaTime;
    if (npcSpawnTime < float(currentStage->Config.npcCheckCD)) return;
    caculateCurrentStage();
    // The timer restarts from zero and drops the excess: with npcCheckCD 10, a check at 10.2 is
    // followed by a full 10.
    npcSpawnTime = 0;
    trySpawnNpc(1, false, AnyPoint);
}

void DecoArea::removeNpc() {
    for (const auto& [rowId, npc] : npcDic) {
        DecoWorld::NpcLib().Remove(npc.get());
        npc->Destory();
    }
    npcDic.clear();
}

void DecoArea::UnloadNpcs() {
    for (const auto& [rowId, npc] : npcDic) npc->UnloadGraphic();
    npcDic.clear();
}

}  // namespace deco
