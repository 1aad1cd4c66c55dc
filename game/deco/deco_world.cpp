/*
 * Builds a town's world from its row, mends what its save has left undone, and then runs it while
 * it is shown. The constructor enters the world in the shared WorldLib, creates the areas and
 * repairs them before the traffic is created. Show and Hide switch the world together with
 * DecoManager's EnableUpdate, and in between Update hands a frame to the touches, the areas and
 * the traffic. Questions about progress go down to the areas, while the search for the next node
 * to build goes through the library that all worlds share.
 */
#include "game/deco/deco_world.h"

#include "game/config/decoration_config_manager.h"
#include "game/core/debug_util.h"
#include "game/deco/camera/pinch_map_component.h"
#include "game/deco/deco_manager.h"
#include "game/deco/far_frames.h"
#include "game/deco/figures/traffic/deco_car_system.h"
#include "game/deco/widgets/bubble_button_controller.h"
#include "game/framework/user_data_moudule.h"
#include "game/guide/guide_sub_system.h"
#include "game/ui/story_door.h"
#include "game/ui/ui_root.h"

namespace deco {

constexpr int CarsAtFirstSight = 5;

// --- building the model ----------------------------------------------------------------------------------------------

DecoWorldData::DecoWorldData(const TableWorlds& config) : Config(config) {
    // The first town is written as unlocked whenever it is built, so a new save starts with an
    // open world; doing it again changes nothing.
    if (config.id == TownIds::FirstWorld) Unlock();
}

StorageWorld& DecoWorldData::Storage() const { return UserDataMoudule::GetStorageWorld(Config.id); }

void DecoWorldData::Unlock() { Storage().State = int(DecoWorld::Status::Unlock); }

DecoWorld::DecoWorld(const TableWorlds& config) : DecoGraphicHost(*this), Id(config.id), Data(config) {
    WorldLib()[Id] = this;
    initAreas();
    // Buildings come first: they may finish an area, and RepairMissedUnlock then opens the area
    // behind a finished one.
    RepairMissedBuildings();
    RepairMissedUnlock();
    if (DecorationSubSystem* traffic = DecorationSubSystem::Existing())
        for (IDecrationable* system : traffic->DecoSystemList()) system->Create();
}

void DecoWorld::initAreas() {
    for (int areaId : Data.Config.areaIds) {
        // An id without a row is left out of both areas and areaDict, so looking up a configured
        // id can still find nothing.
        if (const TableAreas* row = DecorationConfigManager::Instance().GetAreaConfig(areaId))
            areaDict[areaId] = areas.emplace_back(std::make_unique<DecoArea>(*row, *this)).get();
        else
            DebugUtil::LogError("areaConfig is null:{0}", areaId);
    }
}

// Such a building may finish its area, and so open one that nobody is going to unveil.
void DecoWorld::RepairMissedBuildings() {
    for (const auto& area : areas)
        for (Ref<DecoNode> node : area->Nodes()) node->BuildIfOwed();
    // This needs its own pass, because a late building can open an area that the first loop has
    // already gone by.
    for (const auto& area : areas) area->Data.RemoveMask();
}

// An update may have brought a new area behind the one that was the last.
void DecoWorld::RepairMissedUnlock() {
    const List<int>& ids = Data.Config.areaIds;
    // Starts at the second id, since an area is judged by the one before it. With areas 1 and 2
    // finished and 3 and 4 locked, 3 is opened and the method returns, so at most one area opens
    // for each world built.
    for (int i = 1; i < ids.size(); ++i) {
        Ref<DecoArea> before = areaDict.Get(ids[i - 1]), area = areaDict.Get(ids[i]);
        if (!before || !area || !before->IsFinish() || area->IsUnlock()) continue;
        area->Unlock(true);
        return area->Data.RemoveMask();
    }
}

// --- unlocking and finishing -----------------------------------------------------------------------------------------

bool DecoWorld::IsLocked() const { return Data.Storage().State == int(Status::Lock); }

void DecoWorld::TryUnlock() {
    Data.Unlock();
    if (!areas.empty() && !areas.front()->IsUnlock()) areas.front()->Unlock(false);
    if (Id > TownIds::FirstWorld) FixBug_AutoFinish109();
}

void DecoWorld::FixBug_AutoFinish109() {
    // The item is looked up among all worlds, so this works whichever world is entered. Without it
    // nothing changes, and the guide isn't finished either.
    Ref<DecoItem> ship = ItemLib().Get(TownIds::HarbourItem);
    if (!ship) return;
    Ref<DecoNode> node = ship->Node;
    ship->Buy();
    node->ChangeItem(ship->Id);
    node->Graphic.IsEndArea109NodeAnim = true;
    node->Graphic.HandleArea109Node();
    node->Stage->TryFinish();
    node->Area().TryFinish();
    if (GuideSubSystem* guides = GuideSubSystem::Existing()) guides->ForceFinish(TownIds::HarbourGuide);
}

// An empty area that isn't finished holds back any world but the first. With no areas at all the
// answer is true, as all_of is for an empty range.
bool DecoWorld::IsFinish() const {
    return std::ranges::all_of(
        areas, [this](const auto& area) { return area->IsFinish() || (Id == TownIds::FirstWorld && area->IsEmpty()); });
}

bool DecoWorld::TryWorldFinish() {
    if (!IsFinish()) return false;
    // The harbour is also finished from afar, and the sign must not stand over another world.
    if (SceneObject() && SceneObject()->IsActive()) Graphic.ShowComingSoon();
    return true;
}

bool DecoWorld::CheckUnlock109AreaStory() const {
    Ref<DecoArea> before = AreaLib().Get(TownIds::AreaBeforeHarbour);
    Text harbour = ToText(TownIds::HarbourArea);
    if (!before || !before->IsFinish() || Doors::IsStoryFinished(StoryTrigger::UnlockNewArea, harbour)) return false;
    return Doors::Story(StoryTrigger::UnlockNewArea, harbour, {}, {});
}

// --- where the player stands -----------------------------------------------------------------------------------------

static List<Ref<DecoArea>> AreasBeingBuilt() {
    List<Ref<DecoArea>> open;
    Ref<DecoManager> town = DecoManager::Current();
    if (!town || !town->CurrentWorld) return open;
    // The list keeps the order of the world's row, so front() in the callers is the earliest open
    // area.
    for (const auto& [areaId, area] : town->CurrentWorld->AreaDict())
        if (!area->IsEmpty() && area->IsUnlock() && !area->IsFinish()) open.push_back(area);
    return open;
}

List<int> DecoWorld::GetCurrentAreaQvMapIds() const {
    List<Ref<DecoArea>> open = AreasBeingBuilt();
    return open.empty() ? List<int>() : open.front()->Config.mapIds;
}

int DecoWorld::GetCurrentAreaUnlockedKeyCount() const {
    List<Ref<DecoArea>> open = AreasBeingBuilt();
    return open.empty() ? 0 : open.front()->GetUnlockedNodeKeysCount();
}

int DecoWorld::GetCurrentStageId() const {
    int found = 0;
    for (Ref<DecoArea> area : AreasBeingBuilt()) {
        auto stage = std::ranges::find_if(area->StageDict(), [](const auto& at) { return at.value->IsBeingBuilt(); });
        // The loop goes on after a hit: if several areas are open, the last one with a stage being
        // built decides. 0 means that none was found, and then the last stage of the row's last
        // area answers.
        if (stage != area->StageDict().end()) found = stage->key;
    }
    if (found != 0 || Data.Config.areaIds.empty()) return found;
    Ref<DecoArea> last = areaDict.Get(Data.Config.areaIds.back());
    return last && !last->Config.stages.empty() ? last->Config.stages.back() : 0;
}

// --- what to build next ----------------------------------------------------------------------------------------------

Ref<DecoNode> DecoWorld::findSuggestNode() const {
    Ref<DecoNode> best;
    for (const auto& [nodeId, node] : NodeLib()) {
        if (&node->World() != this || !node->SuggestTest()) continue;
        // The lowest suggestLevel wins, and among equals the first in NodeLib: of levels 5, 3 and
        // 3 the second node is kept.
        if (!best || node->Config.suggestLevel < best->Config.suggestLevel) best = node;
    }
    return best;
}

Ref<Node> DecoWorld::GetSuggestNodeBubble() const {
    Ref<DecoNode> node = findSuggestNode();
    return node && node->Graphic.BubbleButton ? node->Graphic.BubbleButton->node : nullptr;
}

void DecoWorld::updateSuggestNode() {
    // The list is shared by all worlds, so what another world left in it must go before this one's
    // areas are asked.
    SuggestNode().clear();
    for (const auto& area : areas) area->UpdateSuggestNode();
}

void DecoWorld::ShowBubble(bool isShow) {
    updateSuggestNode();
    for (Ref<DecoNode> node : SuggestNode()) node->ShowBubble(isShow);
}

// --- in the scene ----------------------------------------------------------------------------------------------------

void DecoWorld::UnloadGraphic() {
    // Children go before their parents, and the world's own graphic goes last.
    for (const auto& area : areas) {
        for (const auto& [stageId, stage] : area->StageDict()) {
            for (const auto& [nodeId, node] : stage->NodeDic()) {
                for (const auto& [itemId, item] : node->ItemDic()) item->UnloadGraphic();
                node->UnloadGraphic();
            }
            stage->UnloadGraphic();
        }
        area->UnloadGraphic();
    }
    Graphic.Unload();
}

void DecoWorld::Show(bool fromLogin, bool focusToSuggestNode) {
    // A world left during a preview would otherwise stay in it, and Update would keep returning
    // early. A half-finished touch is dropped too.
    worldViewMode = WorldViewMode::Normal;
    touchStatus = TouchStatus::None;
    Graphic.Show(fromLogin);
    if (focusToSuggestNode)
        LookAtSuggestNode(false);
    else if (PinchMap())
        PinchMap()->Reset();
    DecoManager::Current()->EnableUpdate = true;
    UIRoot::Instance().mWorldUIRoot->SetActive(true);
    DecoCarSystem::Instance().TrySpawnCar(CarsAtFirstSight, true);
}

// Its bubbles go too: their root is shown again with the next world.
void DecoWorld::Hide() {
    DecoManager::Current()->EnableUpdate = false;
    ShowBubble(false);
    Graphic.Hide();
    UIRoot::Instance().mWorldUIRoot->SetActive(false);
}

void DecoWorld::RefreshAreaStatus() {
    for (const auto& area : areas) {
        area->RefreshMask();
        area->Graphic.RefreshLoadingButton();
    }
}

void DecoWorld::Update(float deltaTime) {
    if (!SceneObject() || !SceneObject()->IsActive() || IsPreviewMode()) return;
    updateTouch();
    // True on one frame in eight. A far area then gets that one frame's deltaTime, not the sum of
    // the skipped ones.
    bool isTurnOfFarOnes = IsFrameToLookFar();
    for (const auto& area : areas)
        if (isTurnOfFarOnes || !area->IsFarOutOfSight()) area->Update(deltaTime);
    for (IDecrationable* system : DecorationSubSystem::Instance().DecoSystemList()) system->Update(deltaTime);
}

}  // namespace deco
