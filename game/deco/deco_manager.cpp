/*
 * Owns the world models and decides which of them is shown. LoadWorlds builds the models,
 * LoadWorldGraphic gives one its nodes in the scene, and EnterWorld makes it current; SwitchWorld
 * runs the last two behind a curtain. The libraries in DecoWorld point at the models, so building
 * and cleaning have to keep them in step with the list of worlds. Frame updates reach the current
 * world and the streaming while EnableUpdate is set.
 */
#include "game/deco/deco_manager.h"

#include "engine/assets/assets.h"
#include "game/assets/op_utils.h"
#include "game/config/decoration_config_manager.h"
#include "game/core/events/home_events.h"
#include "game/deco/scene/deco_streaming_system.h"
#include "game/deco/widgets/bubble_button_controller.h"
#include "game/framework/audio_logic_manager.h"
#include "game/framework/my_main.h"
#include "game/framework/scene/scene_object_pool_manager.h"
#include "game/progress/cooking_data_utils.h"
#include "game/save/deco/storage_decoration.h"
#include "game/save/storage_manager.h"
#include "game/ui/loading_transition_controller.h"
#include "game/ui/runtime_atlas/runtime_atlas_manager.h"
#include "game/ui/story_door.h"

namespace deco {

DecoManager::DecoManager() : streaming(std::make_unique<DecoStreamingSystem>(*this)) {
    EventDispatcher& bus = EventDispatcher::Instance();
    bus.AddEventListener(this, &DecoManager::OnShowBubble);
    bus.AddEventListener(EventEnum::SELECT_NODE, this, &DecoManager::EndPreviewNode);
    bus.AddEventListener(EventEnum::UNSELECT_NODE, this, &DecoManager::OnUnSelectNode);
    bus.AddEventListener(this, &DecoManager::OnPreviewItem);
}

// Defined here because the header merely declares DecoStreamingSystem, and the unique_ptr needs
// the complete type to delete it.
DecoManager::~DecoManager() = default;

Ref<DecoManager> DecoManager::Current() { return MyMain::HasGame() ? MyMain::myGame().DecorationMgr : nullptr; }

void DecoManager::Update(float deltaTime) {
    if (!EnableUpdate) return;
    if (CurrentWorld) CurrentWorld->Update(deltaTime);
    streaming->Update();
}

void DecoManager::OnShowBubble(const ShowBubbleEvent& event) {
    if (CurrentWorld) CurrentWorld->ShowBubble(event.IsShow);
}

// --- building and cleaning -------------------------------------------------------------------------------------------

void DecoManager::LoadWorlds() {
    // Cleaning has to come first: new models enter themselves in the libraries as they are built,
    // and clearing afterwards would wipe them out again.
    CleanAll();
    for (const TableWorlds& row : DecorationConfigManager::Instance().WorldConfigs)
        worlds.push_back(std::make_unique<DecoWorld>(row));
}

void DecoManager::CleanAll() {
    CleanCurrentWorld();
    // Where several worlds may be loaded, others than the current one can still have nodes in the
    // scene.
    for (const auto& world : worlds)
        if (world->SceneObject()) world->UnloadGraphic();
    streaming->Clear();
    DecoWorld::WorldLib().clear();
    DecoWorld::AreaLib().clear();
    DecoWorld::StageLib().clear();
    DecoWorld::NodeLib().clear();
    DecoWorld::ItemLib().clear();
    DecoWorld::SuggestNode().clear();
    DecoWorld::ActivityItemLib().clear();
    // The models go last, once no library points at them any more.
    worlds.clear();
}

void DecoManager::CleanCurrentWorld() {
    // Both flags are reset even when no world is current.
    isPauseMove = EnableUpdate = false;
    if (!CurrentWorld) return;
    // The preview ends while the world is still loaded, because EndPreview works on one of its
    // nodes.
    EndPreviewNode();
    SceneObjectPoolManager::Instance().ClearObjectPool(BubbleButtonController::BUBBLE_TEMPLATE_PATH);
    streaming->Forget(*CurrentWorld);
    // CurrentWorld is already null while the graphic unloads, so whatever asks for it meanwhile
    // finds none. UnloadUnused follows, as the world's assets are in use until then.
    std::exchange(CurrentWorld, nullptr)->UnloadGraphic();
    Assets::Current().UnloadUnused();
    OpUtils::UnloadSpriteAtlas("brush");
    RuntimeAtlasManager::Instance().ReleaseRuntimeTexture();
}

// --- which world -----------------------------------------------------------------------------------------------------

static bool IsOpenOrFinished(const TableWorlds& row, const StorageWorld& world) {
    if (world.State == int(DecoWorld::Status::Unlock)) return true;
    // An area without a saved record counts as not complete. A row without areas counts as
    // finished, since all_of is true for an empty list.
    return std::ranges::all_of(row.areaIds, [&](int areaId) {
        const StorageArea* area = world.AreasData.Find(areaId);
        return area && area->State == int(DecoArea::Status::Complete);
    });
}

int DecoManager::GetCurrentWorldId() const {
    StorageDecoration& save = GetStorage<StorageDecoration>();
    // An id of 0 means that none has been chosen yet. The last match in table order then wins and
    // is saved, so the search is not repeated: with world 1 finished, 2 unlocked and 3 without a
    // record, the result is 2.
    if (save.CurrentWorldId != 0) return save.CurrentWorldId;
    int latest = TownIds::FirstWorld;
    for (const TableWorlds& row : DecorationConfigManager::Instance().WorldConfigs)
        if (const StorageWorld* world = save.WorldMap.Find(row.id); world && IsOpenOrFinished(row, *world))
            latest = row.id;
    save.CurrentWorldId = latest;
    return latest;
}

void DecoManager::EnterWorld(int worldId, bool fromLogin, bool focusToSuggestNode) {
    CurrentWorld = DecoWorld::WorldLib().Get(worldId);
    streaming->MarkDirty();
    if (CurrentWorld) CurrentWorld->Show(fromLogin, focusToSuggestNode);
}

void DecoManager::SwitchWorld(int worldId, bool focusToSuggestNode, Function<void()> onSwtichFinish) {
    DecoWorld::WorldLib().at(worldId)->TryUnlock();
    UIType curtain = worldId == TownIds::SecondWorld ? UIType::World2 : UIType::Normal;
    LoadingTransitionController::Show(
        {.LoadingType = LoadingType::Decoration, .uiType = curtain, .worldId = worldId}, [] { return 1.0f; },
        [=, town = Ref<DecoManager>(this)] { town->SwitchBehindCurtain(worldId, focusToSuggestNode, onSwtichFinish); });
}

void DecoManager::OnceIn(Ref<DecoWorld> world, Function<void(DecoWorld&)> action) {
    if (!world) return;
    // Here the action runs before OnceIn returns; on the other path it runs later, so callers must
    // not count on its effects straight away.
    if (world == CurrentWorld) return action(*world);
    SwitchWorld(world->Id, false, [world, action] { action(*world); });
}

// The curtain lifts whatever goes wrong behind it.
Task<> DecoManager::SwitchBehindCurtain(int worldId, bool focusToSuggestNode, Function<void()> onSwtichFinish) {
    try {
        if (CurrentWorld) CurrentWorld->Hide();
        // On a device that holds one world, the old one is cleaned before the new one loads, so
        // the two are not in memory together. Elsewhere it stays loaded, and coming back skips the
        // loading below.
        if (LoadSinleWorld()) CleanCurrentWorld();
        if (!DecoWorld::WorldLib().at(worldId)->SceneObject()) co_await LoadWorldGraphic(worldId);
        EnterWorld(worldId, false, focusToSuggestNode);
        onSwtichFinish();
    } catch (...) {
        // A failure is logged and goes no further. If it came before onSwtichFinish, that callback
        // is skipped, but the steps below still run.
        LogCaught("switching to another world");
    }
    LoadingTransitionController::Hide({});
    Doors::Story(StoryTrigger::FirstWorldIn, ToText(worldId), {}, {});
    PlayBgMusic();
}

void DecoManager::PlayBgMusic() { AudioLogicManager::Instance().PlayMusic("decoration/world1_bg", true); }

// --- look-ups --------------------------------------------------------------------------------------------------------

bool DecoManager::IsItemLock(int itemId) const {
    Ref<DecoItem> item = GetItem(itemId);
    return !item || !item->IsOwned();
}

int DecoManager::GetAreaIdForCookingMapId(int mapId) const { return CookingDataUtils::GetAreaIdOfMap(mapId); }

}  // namespace deco
