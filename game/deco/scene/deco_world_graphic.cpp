/*
 * Brings a world's map into the scene and takes it out again. Loading hides the scene object, puts
 * the camera control on the map's content, files the path points in a library shared by all worlds
 * and opens those that building has reached. Show and Hide then switch the loaded map, its areas
 * and the sign. PinchMap is set only while the map is loaded, so lookups, camera moves, hiding and
 * unloading test it first.
 */
#include "game/deco/scene/deco_world_graphic.h"

#include "engine/assets/template.h"
#include "engine/base/numbers.h"
#include "game/assets/resources_manager.h"
#include "game/config/decoration_config_manager.h"
#include "game/core/debug_util.h"
#include "game/core/scene/hierarchy.h"
#include "game/deco/camera/pinch_map_component.h"
#include "game/deco/deco_world.h"
#include "game/deco/decoration_sub_system.h"
#include "game/deco/figures/paths/path_map.h"
#include "game/deco/figures/people/deco_npc.h"
#include "game/deco/widgets/coming_soon_tip_component.h"
#include "game/ui/ui_root.h"

namespace deco {

// Below the scene object. The node found here carries the PinchMapComponent, and the paths given
// to FindInMap start from it.
constexpr const char* MapContentPath = "MapLayer/Viewport/Content";

static const std::vector<IDecrationable*>& TrafficSystems() { return DecorationSubSystem::Instance().DecoSystemList(); }

Text DecoWorldGraphic::TEMPLATE_PATH() const { return Format("prefabs/decoration/world{0}/worldmap", world.Id); }

Ref<Node> DecoWorldGraphic::FindInMap(TextView path) const { return PinchMap ? PinchMap->node->Find(path) : nullptr; }

Vec3 DecoWorldGraphic::FindAreaBaseAnchor(int areaId) const {
    Ref<Node> anchor = FindInMap(Format("Areas/{0}/BaseAnchor", areaId));
    return anchor ? anchor->Position() : Vec3();
}

// --- loading ---------------------------------------------------------------------------------------------------------

void DecoWorldGraphic::OnLoad() {
    if (!sceneObject) return;
    sceneObject->SetActive(false);
    PinchMap = sceneObject->Find(MapContentPath)->GetOrAdd<PinchMapComponent>();
    PinchMap->World = &world;
    // The path map is created below PinchMap's node, so PinchMap has to be set by now.
    LoadPathMap();
    OpenStagePoints();
}

void DecoWorldGraphic::LoadPathMap() {
    Ref<Template> original =
        ResourcesManager::Instance().LoadResource<Template>(Format("Prefabs/Decoration/World{0}/PathMap", world.Id));
    // A world without a path map is still loaded; PathMap then stays null.
    if (!original) return;
    Ref<Node> paths = original->Create(PinchMap->node);
    TransformExtension::Reset(paths);
    PathMap = paths->Get<deco::PathMap>();

    for (Ref<PathPoint> point : paths->AllBelow<PathPoint>(true)) {
        // The node's name is the point's id: "12" gives 12, and a name that is no number gives 0.
        // A point whose id has no row, or whose node is switched off, is not filed.
        int id = ParseInt(point->node->Name()).value_or(0);
        const TableNpcPoint* row = DecorationConfigManager::Instance().GetNpcPointConfig(id);
        if (!row || !point->node->IsActive()) continue;
        point->SetPointConfig(*row);
        if (!DecoWorld::PathPointLib().Add(id, point)) DebugUtil::Log("Npc点重复:{0}", id);
    }
}

// A finished area opens only its last stage, an unfinished one each stage that is being built.
// With stages 1, 2 and 3 all done, only 3 is opened.
void DecoWorldGraphic::OpenStagePoints() const {
    for (const auto& [areaId, area] : world.AreaDict())
        for (const auto& [stageId, stage] : area->StageDict())
            if (area->IsFinish() ? stageId == area->Config.stages.back() : stage->IsBeingBuilt())
                stage->Data.unlockNpcPoint();
}

// The rows are those of all worlds. An area that is not in this world's dictionary is skipped, so
// other worlds' points are left alone. Points are only opened here, never closed.
void DecoWorldGraphic::UpdateWanderPoint() const {
    for (const TableNpcPoint& row : DecorationConfigManager::Instance().NpcPointList) {
        Ref<DecoArea> area = world.AreaDict().Get(row.unlockAreaID);
        if (area && area->IsUnlock() && area->Graphic.ResReady()) SetPathPointsUnlocked({row.id}, true);
    }
}

// The points of other worlds that are loaded stay.
void DecoWorldGraphic::OnUnload() {
    if (!PinchMap) return;
    PinchMap->Reset();
    for (IDecrationable* system : TrafficSystems()) system->UnloadGraphic();
    // The sign hangs below the UI root and not below the map, so it has to be removed on its own.
    if (comingSoonTip) comingSoonTip->DestroyNow();
    // Drops points that are gone and those below this scene object, which must therefore still
    // exist here.
    DecoWorld::PathPointLib().RemoveIf(
        [&](const auto& entry) { return !entry.value || entry.value->node->IsBelow(sceneObject.Get()); });
    DecoWorld::NpcLib().RemoveIf([](Ref<DecoNpc> npc) { return !npc; });
    PinchMap = nullptr;
    PathMap = nullptr;
    for (IDecrationable* system : TrafficSystems()) system->Clear();
}

// --- showing ---------------------------------------------------------------------------------------------------------

void DecoWorldGraphic::Show(bool fromLogin) {
    CommonUtils::SetVisible(sceneObject, true);
    for (const auto& [areaId, area] : world.AreaDict()) area->Show(fromLogin);
    if (world.IsFinish()) ShowComingSoon();
}

void DecoWorldGraphic::Hide() {
    // A camera move still under way is cut off, and its callback does not come.
    if (PinchMap) PinchMap->Reset();
    CommonUtils::SetVisible(sceneObject, false);
    CommonUtils::SetVisible(comingSoonTip, false);
    for (const auto& [areaId, area] : world.AreaDict()) area->Graphic.HideDownloadButton();
    // Two passes, as in OnUnload: each system has unloaded its graphic before the first one is
    // cleared.
    for (IDecrationable* system : TrafficSystems()) system->UnloadGraphic();
    for (IDecrationable* system : TrafficSystems()) system->Clear();
}

void DecoWorldGraphic::ShowComingSoon() {
    Ref<Node> place = FindInMap("ComingSoonTip");
    if (!place) return;
    // The sign is made once and then only switched on again, since Hide merely hides it.
    if (comingSoonTip) return comingSoonTip->SetActive(true);
    Ref<Template> sign = ResourcesManager::Instance().LoadResource<Template>(ComingSoonTipComponent::TemplatePath);
    if (!sign) return;
    comingSoonTip = sign->Create(UIRoot::Instance().mWorldUIRoot);
    comingSoonTip->Add<ComingSoonTipComponent>()->FollowTarget(place);
}

// Only an animated move on a loaded map takes time. Otherwise focusTime is ignored and the
// callback runs before this returns, even with no map, so a caller that waits for it can go on.
void DecoWorldGraphic::focus(Vec2 position, float scale, bool animate, float focusTime, Function<void()> onFinished) {
    if (PinchMap && animate) return PinchMap->FocusPosition(position, scale, focusTime, std::move(onFinished));
    if (PinchMap) PinchMap->FocusTargetPosition(position, scale, true);
    onFinished();
}

}  // namespace deco
