/*
 * Carries an area from locked to complete, keeps that progress in the saved record, and ties
 * together its stages, nodes and scene. The status is read from the record each time, so there is
 * no second copy to keep in step. Finishing one area unlocks the next, which opens its first stage
 * and, if allowed, a restaurant. The constructor settles the record before it builds the stages,
 * because they start from what is saved there.
 */
#include "game/deco/deco_area.h"

#include "game/config/cooking/level_progress.h"
#include "game/config/decoration_config_manager.h"
#include "game/core/debug_util.h"
#include "game/core/events/home_events.h"
#include "game/deco/deco_world.h"
#include "game/deco/figures/people/deco_npc.h"
#include "game/framework/user_data_moudule.h"
#include "game/progress/client_mgr.h"

namespace deco {

// --- the record ------------------------------------------------------------------------------------------------------

StorageArea& DecoAreaData::Storage() const {
    return UserDataMoudule::GetStorageArea(area.World->Data.Storage(), Config.id);
}

void DecoAreaData::checkDefaultOpen() {
    if (Config.isDefaultUnlock > 0) unlock(true);
    // A theme area with no saved theme is given its default one, so the record isn't empty when
    // the area asks what to show.
    if (area.IsThemeArea() && Storage().ThemeInfoDic.empty())
        Storage().ThemeInfoDic.Add(DecorationConfigManager::Instance().GetActivityAreaDefaultThemeId(Config.id, 0), 0);
}

void DecoAreaData::unlock(bool canUnlcokNewMap) {
    // Makes repeated calls harmless, and keeps a later status from being set back to Unlock.
    if (area.IsUnlock()) return;
    Storage().State = int(DecoArea::Status::Unlock);
    area.RefreshMask();
    unlockFirstStage();
    if (canUnlcokNewMap && !area.IsEmpty()) ClientMgr::Instance().UnlockNewRestaurant(Config.mapIds.front());
}

// An area that is open from the start has no stages yet: they find their record unlocked.
void DecoAreaData::unlockFirstStage() {
    if (Config.stages.empty()) return;
    if (Ref<DecoStage> first = area.StageDict().Get(Config.stages.front())) {
        first->Unlock();
    } else if (StorageStage* record = UserDataMoudule::GetStorageStage(Storage(), Config.stages.front())) {
        // Raises a locked record only; a stage that has got further keeps its state.
        if (record->State == int(DecoStage::Status::Lock)) record->State = int(DecoStage::Status::Unlock);
    }
    // Does nothing while the area is being constructed, as StageDict is still empty then.
    for (const auto& [stageId, stage] : area.StageDict()) stage->NodeNoDependenceTest();
}

void DecoAreaData::RemoveMask() {
    // Moves on from Unlock alone, so a locked area stays locked and a complete one stays complete.
    if (area.AreaStatus() == DecoArea::Status::Unlock) Storage().State = int(DecoArea::Status::MaskRemove);
}

bool DecoAreaData::TryFinish() {
    if (area.IsFinish()) return true;
    // One unfinished stage is enough to stop. An area without stages passes and is completed at
    // once.
    for (const auto& [stageId, stage] : area.StageDict())
        if (!stage->IsFinish()) return false;
    Storage().State = int(DecoArea::Status::Complete);
    unlockNextArea();
    area.RefreshMask();
    return true;
}

void DecoAreaData::unlockNextArea() {
    Ref<DecoArea> next = area.World->AreaDict().Get(Config.nextAreaId);
    if (!next || next->IsUnlock()) return;
    // The next area opens in any case; the argument only decides about its restaurant, which needs
    // this area's last one to be completed. An area without restaurants passes false.
    next->Unlock(!area.IsEmpty() && CommonUtils::IsCompletedMap(Config.mapIds.back()));
    EventDispatcher::Instance().DispatchEvent(ShowBubbleEvent(true));
}

// --- the area --------------------------------------------------------------------------------------------------------

DecoArea::DecoArea(const TableAreas& config, DecoWorld& world)
    : DecoGraphicHost(*this), Id(config.id), World(&world), Data(*this, config) {
    Data.checkDefaultOpen();
    // An area that was unlocked earlier but not unveiled loses its mask when the town is built.
    Data.RemoveMask();
    DecoWorld::AreaLib()[Id] = this;
    for (int stageId : Config.stages) AddStage(stageId);
    ValidNpcPointList = CollectNpcPoints();
}

DecoArea::~DecoArea() = default;

void DecoArea::AddStage(int stageId) {
    const TableStages* row = DecorationConfigManager::Instance().GetStageConfig(stageId);
    if (!row) return DebugUtil::LogError("Area {0} names stage {1}, which has no row", Id, stageId);
    // The vector owns the stage, while stageDict and allNodes hold references into it. Nodes are
    // appended stage by stage, so allNodes follows the order of the area's row.
    Ref<DecoStage> stage = stageDict[stageId] = stages.emplace_back(std::make_unique<DecoStage>(*row, *this)).get();
    for (const auto& [nodeId, node] : stage->NodeDic()) allNodes.push_back(node);
}

DecoArea::Status DecoArea::AreaStatus() const { return Status(int(Storage().State)); }

void DecoArea::Unlock(bool canUnlcokNewMap) {
    Data.unlock(canUnlcokNewMap);
    // Until the scene is ready only the record changes; wander points and the current stage wait
    // for the graphic.
    if (!Graphic.ResReady()) return;
    World->Graphic.UpdateWanderPoint();
    caculateCurrentStage();
}

void DecoArea::UpdateSuggestNode() {
    for (const auto& stage : stages) stage->UpdateSuggestNode();
}

// Adds the prices of nodes not yet owned, whether or not they are unlocked. With prices 3, 5 and 8
// and the second owned, it gives 11.
int DecoArea::GetUnlockedNodeKeysCount() const {
    int keys = 0;
    for (Ref<DecoNode> node : allNodes)
        if (!node->IsOwned()) keys += node->Config.price;
    return keys;
}

void DecoArea::LoadGraphic(Ref<Node> anchor) {
    Graphic.Load(anchor);
    for (const auto& [rowId, npc] : npcDic) npc->TryToSpawn(false, AnyPoint);
    initNpc();
}

Ref<DecoNode> DecoArea::NodeTouchTest(Vec2 screenPos) const {
    DecoItemTouchResult best;
    Ref<DecoNode> nearest;
    for (const auto& stage : stages) {
        Ref<DecoNode> node;
        DecoItemTouchResult hit = stage->TouchTest(screenPos, node);
        // Each stage reports its own hit, and the depth test between them lets the node in front
        // win, whatever the order of the stages.
        if (!hit.result || !DecoWorld::FrontTest(hit.z, best.z)) continue;
        best = hit;
        nearest = node;
    }
    return nearest;
}

}  // namespace deco
