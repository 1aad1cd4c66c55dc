/*
 * Carries a stage from locked to finished in the saved record and passes calls on to its nodes.
 * Unlocking the stage opens the nodes that depend on nothing. Whenever a node is finished,
 * NodeDependenceTest opens those that waited for it, and TryFinish then checks whether all are
 * done and opens the next stage. Loading the graphic hangs each node on its place in the area.
 */
#include "game/deco/deco_stage.h"

#include "game/analytics/bi_util.h"
#include "game/config/decoration_config_manager.h"
#include "game/core/debug_util.h"
#include "game/deco/deco_world.h"
#include "game/deco/figures/paths/path_map.h"
#include "game/deco/scene/small_components.h"
#include "game/framework/user_data_moudule.h"

namespace deco {

// --- the record ------------------------------------------------------------------------------------------------------

StorageStage& DecoStageData::Storage() const { return stage.Area->Data.Storage().StagesData.GetOrAdd(Config.id); }

void DecoStageData::unlock() {
    // Raised only from Lock, so a finished stage isn't reopened. The path points are opened in any
    // case.
    if (stage.Locked()) Storage().State = int(DecoStage::Status::Unlock);
    unlockNpcPoint();
}

bool DecoStageData::TryFinish() {
    // A repeated call answers true without sending the event or opening the next stage again.
    if (stage.IsFinish()) return true;
    for (const auto& [nodeId, node] : stage.NodeDic())
        if (!node->DirtyTest()) return false;
    BiUtil::SendDecoEvent_FinishStage(Config.id);
    Storage().State = int(DecoStage::Status::Finish);
    if (Config.nextStageId > 0) {
        // Closing comes before opening, because two stages may share points. If this one has 1 and
        // 2 and the next has 2 and 3, then 2 must end up open. The last stage has no successor and
        // keeps its paths open.
        lockNpcPoint();
        unlockNextStage();
    }
    return true;
}

void DecoStageData::unlockNextStage() const {
    if (Ref<DecoStage> next = DecoWorld::StageLib().Get(Config.nextStageId)) next->Unlock();
}

void DecoStageData::unlockNpcPoint() const {
    SetPathPointsUnlocked(stage.Area->IsThemeArea() ? stage.Area->ValidNpcPointList : Config.npcPoints, true);
}

void DecoStageData::lockNpcPoint() const { SetPathPointsUnlocked(Config.npcPoints, false); }

// --- the graphic -----------------------------------------------------------------------------------------------------

void DecoStageGraphic::OnLoad() {
    for (const auto& [nodeId, node] : stage.NodeDic()) {
        // Places are found by name, which is the node's id as text. A node without one is logged
        // and gets no graphic.
        Ref<Node> place = parentTransform->Find(ToText(nodeId));
        if (!place) {
            DebugUtil::LogError("## Node [{0}] not found in [{1}] area prefab ##", nodeId, stage.Area->Id);
            continue;
        }
        place->GetOrAdd<DecorationBuildingPointComponent>()->buildPointId = nodeId;
        node->LoadGraphic(place);
    }
}

// --- the stage -------------------------------------------------------------------------------------------------------

DecoStage::DecoStage(const TableStages& config, DecoArea& area)
    : DecoGraphicHost(*this), Id(config.id), Area(&area), Data(*this, config) {
    // The stage's record must exist before the nodes are built, because their constructors ask
    // whether the stage is locked.
    UserDataMoudule::GetStorageStage(area.Data.Storage(), Id);
    DecoWorld::StageLib()[Id] = this;
    initNodes();
    // Waits until all nodes exist: DependenceTest takes an id that it can't find in the stage for
    // one of another stage and would unlock too early.
    NodeDependenceTest();
}

void DecoStage::initNodes() {
    for (int nodeId : Config.nodes) {
        // An id listed twice gives one node, so no two share a record.
        if (nodeDict.contains(nodeId)) continue;
        if (const TableNodes* row = DecorationConfigManager::Instance().GetNodeConfig(nodeId))
            nodeDict[nodeId] = nodes.emplace_back(std::make_unique<DecoNode>(*row, *this)).get();
        else
            DebugUtil::LogError("## BuildingPointConfig [{0}] not exist in Area [{1}] ##", nodeId, Id);
    }
}

bool DecoStage::Locked() const { return Data.Storage().State == int(Status::Lock); }

bool DecoStage::IsFinish() const { return Data.Storage().State == int(Status::Finish); }

void DecoStage::Unlock() {
    // Must come first, because NoDependenceTest opens nothing while the stage is locked.
    Data.unlock();
    for (const auto& node : nodes) node->Graphic.HandleArea109Node();
    NodeNoDependenceTest();
}

void DecoStage::NodeDependenceTest() {
    // One pass in row order. A free node that finishes here can open a later one in the same pass,
    // but an earlier one waits for the next call.
    for (const auto& node : nodes) node->DependenceTest();
}

void DecoStage::NodeNoDependenceTest() {
    for (const auto& node : nodes) node->NoDependenceTest();
}

void DecoStage::UpdateSuggestNode() {
    for (const auto& node : nodes) node->UpdateSuggestNode();
}

void DecoStage::Show(bool fromLogin) {
    for (const auto& node : nodes) node->Show(fromLogin);
}

DecoItemTouchResult DecoStage::TouchTest(Vec2 screenPos, Ref<DecoNode>& touchedNode) const {
    DecoItemTouchResult best;
    touchedNode = nullptr;
    for (const auto& node : nodes) {
        if (node->Locked()) continue;
        DecoItemTouchResult hit = node->TouchTest(screenPos);
        // Replaces the best hit only when the new one lies in front of it. With no hit at all, the
        // result stays empty and touchedNode null.
        if (!hit.result || !DecoWorld::FrontTest(hit.z, best.z)) continue;
        best = hit;
        touchedNode = node.get();
    }
    return best;
}

}  // namespace deco
