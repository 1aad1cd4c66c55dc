/*
 * Lists the towns and lets the player enter one or download its files. The window makes a cell for
 * each configured town and one without a town, and each cell's Init chooses its look from the
 * current world and the files still lacking. A download runs beside a routine that shows its
 * progress; when it finishes, Init runs again and the look follows from what is there now.
 * Entering closes the list before the world is switched.
 */
#include "game/home/worlds/map_list_controller.h"

#include "engine/assets/template.h"
#include "engine/outside/device.h"
#include "game/account/windows/ui_network_error_controller.h"
#include "game/assets/resources_manager.h"
#include "game/config/decoration_config_manager.h"
#include "game/config/global_config_manager.h"
#include "game/config/texts/localization_manager.h"
#include "game/deco/deco_manager.h"
#include "game/guide/guide_sub_system.h"
#include "game/progress/downloads/asset_check_manager.h"
#include "game/save/deco/storage_decoration.h"
#include "game/save/storage_manager.h"

namespace home {

// At 60 frames a second the label is renewed 20 times a second.
constexpr int FramesBetweenProgress = 3;

void MapListController::Open() { UIManager::OpenWindow<MapListController>("UIWorld/MapList"); }

void MapListController::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.close, &MapListController::Disappear);
}

void MapListController::OnOpenWindow(const UIWindowData&) {
    auto addCell = [this](const TableWorlds* world) {
        Ref<Node> cell = CreateFromTemplate(CELL_TEMPLATE_PATH, view.cells);
        if (world) cell->SetName(Format("World{0}", world->id));
        cell->Add<MapListCell>()->Init(world);
    };
    // Cells keep a pointer into this table, so its rows have to stay in place while the window is
    // open.
    for (const TableWorlds& world : DecorationConfigManager::Instance().WorldConfigs) addCell(&world);
    addCell(nullptr);
}

// -- One town ---------------------------------------------------------------------------------------------------------

void MapListCell::Created() {
    view.Bind(node);
    OnClick(view.go, this, &MapListCell::OnGotoButtonClick);
    OnClick(view.download, this, &MapListCell::OnDownloadButtonClick);
}

void MapListCell::Init(const TableWorlds* worldConfig) {
    world = worldConfig;
    Ref<DecoWorld> shown = DecoManager::Current()->CurrentWorld;
    bool isCurrent = world && shown && shown->Id == world->id;
    // One area with files to fetch is enough to make the whole town count as missing.
    bool lacksFiles = world && std::ranges::any_of(world->areaIds, [](int areaId) {
                          return !AssetCheckManager::Instance().GetAreaResNeedToDownload(areaId).empty();
                      });
    // Both click handlers switch their button off, and Init after a download has to make it usable
    // again.
    view.go->interactable = view.download->interactable = true;
    // Exactly one of the four groups shows. Missing files come first: even the current town then
    // offers its download.
    view.underDevelopment->SetActive(!world);
    view.current.node->SetActive(isCurrent && !lacksFiles);
    view.enterable.node->SetActive(world && !isCurrent && !lacksFiles);
    view.missing.node->SetActive(lacksFiles);
    if (!world) return;

    ShowTown();
    // The guide is pointed at the button that fits the state, under the town's id, so one step
    // serves both cases.
    Ref<Node> way = lacksFiles ? view.download.node : view.go.node;
    GuideSubSystem::Instance().RegisterTarget(GuideTargetType::GotoWorld, way, ToText(world->id));
}

void MapListCell::ShowTown() {
    GlobalConfigManager& settings = GlobalConfigManager::Instance();
    Text title = settings.GetGlobalStringConfig(Format(GlobalStringConfigKey::loading_world_name, world->id));
    Text picture = settings.GetGlobalStringConfig(Format(GlobalStringConfigKey::loading_world_pic, world->id));
    Ref<Sprite> sprite = ResourcesManager::Instance().GetSpriteVariant("LoadingAtlas", picture);
    for (Nested<Look>* look : {&view.current, &view.enterable, &view.missing}) {
        (*look)->title->SetTerm(title);
        // Without a picture for the town the cell keeps the one it has.
        if (sprite) (*look)->icon->sprite = sprite;
    }
    view.downloadLabel->SetText(LocalizationManager::Instance().GetLocalizedString("UI_button_download"));
}

void MapListCell::OnGotoButtonClick() {
    view.go->interactable = false;
    // Copied first, since closing the window may destroy this cell; nothing after that touches its
    // members.
    int worldId = world->id;
    UIManager::CloseWindow<MapListController>();
    GetStorage<StorageDecoration>().CurrentWorldId = worldId;
    DecoManager::Current()->SwitchWorld(worldId, true);
    GuideSubSystem::Instance().FinishCurrent(GuideTargetType::GotoWorld);
}

void MapListCell::OnDownloadButtonClick() {
    if (Outside<HostDevice>().Reach() == Reachability::None) return UINetworkErrorController::Open();
    // This also serves as a signal: if the download ends within the call below, Init has set it
    // back to true and no progress routine is started, which nothing would stop.
    view.download->interactable = false;
    List<SharedDownload> downloads =
        AssetCheckManager::Instance().DownloadWorldFiles(world->id, [cell = Ref(this)](bool success) {
            if (cell) cell->OnDownloadFinish(success);
        });
    // It may have ended within the call.
    if (!view.download->interactable) Start(ShowProgress(downloads));
    GuideSubSystem::Instance().FinishCurrent(GuideTargetType::GotoWorld);
}

// Has no end of its own: OnDownloadFinish stops it. The list is taken by value so that the routine
// holds the downloads itself.
Routine MapListCell::ShowProgress(List<SharedDownload> downloads) {
    for (;;) {
        AssetCheckManager::UpdateProgressFromDownloadInfoList(downloads, [this](float, const Text& sizes) {
            view.downloadLabel->SetText(
                sizes.IsEmpty() ? LocalizationManager::Instance().GetLocalizedString("UI_loading_count") : sizes);
        });
        for (int frame = 0; frame < FramesBetweenProgress; ++frame) co_await NextFrame();
    }
}

void MapListCell::OnDownloadFinish(bool success) {
    // The progress routine must stop before Init, or it would write over the label that ShowTown
    // restores. After a failure the files are still lacking, so the download button comes back.
    StopRoutines();
    Init(world);
    if (!success) UINetworkErrorController::Open();
}

// -- The notice -------------------------------------------------------------------------------------------------------

void UINewWorldNoticeController::Open() {
    UIManager::OpenWindow<UINewWorldNoticeController>("UINewWorld/UINewWorldNotice");
}

}  // namespace home
