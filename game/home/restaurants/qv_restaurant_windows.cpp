/*
 * Runs a list of restaurant cards, a window that downloads a single restaurant, and a notice about
 * the restaurant before a locked one. In the list and the notice the cards handle their own taps
 * and downloads. The download window is its own listener instead, and when it finishes it
 * refreshes the list if that is open. Closing the list or the download window stops the routines
 * first and then aborts the tasks in the shared download manager.
 */
#include "game/home/restaurants/qv_restaurant_windows.h"

#include "engine/assets/template.h"
#include "game/assets/download_manager.h"
#include "game/config/global_config_manager.h"
#include "game/config/texts/localization_manager.h"
#include "game/home/restaurants/restaurant_download.h"
#include "game/progress/downloads/level_res_visiter.h"

namespace home {

// -- The list ---------------------------------------------------------------------------------------------------------

void QvRestaurantListController::Open() {
    UIManager::OpenWindow<QvRestaurantListController>("Cooking/Common/QvRestaurantList");
}

void QvRestaurantListController::PrivateAwake() {
    isPlayDefaultOpenAudio = isPlayDefaultCloseAudio = false;
    view.Bind(node);
    BindEvent(view.close, &QvRestaurantListController::Disappear);
}

void QvRestaurantListController::OnOpenWindow(const UIWindowData&) {
    auto addCard = [this](const TableCooking_Room* row) {
        Ref<Node> card = CreateFromTemplate("Prefabs/UI/Cooking/Common/QvRestaurantCell", view.content);
        if (row) card->SetName(Format("Restaurant{0}", row->id));
        // The component comes before Init, which fills the view that Created binds.
        Ref cell = card->Add<QvRestaurantCellController>();
        cell->Init(row);
        return cell;
    };
    // Taken by reference, because each card keeps the address of its row; a copy made in the loop
    // would be gone after it.
    for (const TableCooking_Room& row : GlobalConfigManager::Instance().GetCookingRoomConfigs())
        cells.push_back(addCard(&row));
    // The last card has no row and isn't kept in `cells`: there is nothing on it to refresh or
    // abort.
    addCard(nullptr);
}

void QvRestaurantListController::RefreshCells() {
    for (Ref<QvRestaurantCellController> cell : cells) cell->RefreshCell();
}

void QvRestaurantListController::OnCloseWindow(bool) {
    // Stopping the routines doesn't end what is already queued, so the manager is told as well.
    for (Ref<QvRestaurantCellController> cell : cells) cell->AbortDownload();
    DownloadManager::Instance().AbortAllDownloadTask();
}

// -- The download -----------------------------------------------------------------------------------------------------

Ref<QvRestaurantDownloadController> QvRestaurantDownloadController::Open() {
    // Begins no download: the caller must follow with Init.
    return UIManager::OpenWindow<QvRestaurantDownloadController>("Cooking/Common/QvRestaurantDownload");
}

void QvRestaurantDownloadController::PrivateAwake() {
    isPlayDefaultOpenAudio = isPlayDefaultCloseAudio = false;
    view.Bind(node);
    BindEvent(view.close, &QvRestaurantDownloadController::Disappear);
    BindEvent(view.confirm, &QvRestaurantDownloadController::Disappear);
}

void QvRestaurantDownloadController::Init(int mapId) {
    // A second call during a download is ignored, even for another map; the first goes on.
    if (download.IsRunning()) return;
    if (!CanDownloadRestaurant()) {
        // MapId is still empty here, so closing the window leaves other downloads alone.
        Disappear();
        return TellOfNoNetwork();
    }
    // Set before the start, so that closing from here on aborts the download.
    MapId = mapId;
    Prepare2Download(true);
    download = Start(RestaurantModel::DownloadRes(mapId, *this));
}

void QvRestaurantDownloadController::Prepare2Download(bool) {
    view.downloaded->SetActive(false);
    view.downloading->SetActive(true);
    OnDownloading(0);
}

void QvRestaurantDownloadController::OnDownloadResFailed() {
    // Closing also stops the routine and clears the queue through OnCloseWindow; the error is
    // shown after that.
    Disappear();
    LevelResVisiter::Instance().TipDownLoadError();
}

// The window stays until the player closes it. The cards of an open list ask again whether their
// files are there, and so drop their download button.
void QvRestaurantDownloadController::OnDownloadFinished() {
    view.downloaded->SetActive(true);
    view.downloading->SetActive(false);
    if (Ref list = UIManager::GetOpenedWindow<QvRestaurantListController>()) list->RefreshCells();
}

void QvRestaurantDownloadController::OnCloseWindow(bool) {
    // The abort below reaches all tasks and not just this window's, so it is skipped if none was
    // begun here.
    if (!MapId) return;
    download.Stop();
    DownloadManager::Instance().AbortAllDownloadTask();
}

// -- The notice -------------------------------------------------------------------------------------------------------

void UnlockFullKeyController::Open(int mapId) {
    // For map 3 this shows restaurant 2. Without a row for the id before, no window opens.
    if (const TableCooking_Room* before = RestaurantRow(mapId - 1))
        UIManager::OpenWindow<UnlockFullKeyController>("Cooking/Common/UnlockFullKey")->Init(*before);
}

void UnlockFullKeyController::PrivateAwake() {
    isPlayDefaultOpenAudio = isPlayDefaultCloseAudio = false;
    view.Bind(node);
    BindEvent(view.close, &UnlockFullKeyController::Disappear);
    BindEvent(view.ok, &UnlockFullKeyController::Disappear);
    // The notice's node is already in the prefab and only gets the card's behaviour here. Init
    // relies on this having run.
    card = view.card->Add<QvRestaurantCellController>();
}

void UnlockFullKeyController::Init(const TableCooking_Room& before) {
    LocalizationManager& texts = LocalizationManager::Instance();
    card->Init(&before);
    view.text->SetText(texts.GetLocalizedStringWithFormat("&key.UI_Unlock_FullKey_Desc_text",
                                                          texts.GetLocalizedString(before.MapNameKey)));
}

}  // namespace home
