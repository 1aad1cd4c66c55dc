/*
 * Shows one restaurant as a card and turns a tap into a download, a notice, or the start of its
 * levels. Init derives the whole look from the row, so a download that ends, well or badly, just
 * runs it again through RefreshCell. In between, the card is the listener of its own download, and
 * the callbacks move the bar.
 */
#include "game/home/restaurants/qv_restaurant_cell_controller.h"

#include "engine/base/numbers.h"
#include "game/assets/map_download_mgr.h"
#include "game/assets/resources_manager.h"
#include "game/config/cooking/find_row.h"
#include "game/config/global_config_manager.h"
#include "game/config/texts/localization_manager.h"
#include "game/home/restaurants/restaurant_download.h"
#include "game/home/worlds/world_reports.h"
#include "game/progress/cooking_data_utils.h"
#include "game/progress/downloads/level_res_visiter.h"
#include "game/ui/clicks.h"
#include "game/ui/common_windows.h"

namespace home {

const TableCooking_Room* RestaurantRow(int mapId) {
    return FindRow(GlobalConfigManager::Instance().GetCookingRoomConfigs(), &TableCooking_Room::id, mapId);
}

void QvRestaurantCellController::Created() {
    view.Bind(node);
    OnClick(view.button, this, &QvRestaurantCellController::OnClickCard);
    OnClick(view.downloadButton, this, &QvRestaurantCellController::StartDownload);
}

// Needs a row; callers test for one first.
bool QvRestaurantCellController::IsLocked() const { return !CookingDataUtils::IsQVMapUnlock(row->id); }

void QvRestaurantCellController::Init(const TableCooking_Room* crConfig) {
    row = crConfig;
    view.info->SetActive(row);
    view.comingSoon->SetActive(!row);
    // The lock stands for two cases, a restaurant that isn't open yet and one that the player
    // hasn't unlocked; OnClickCard tells them apart.
    view.lock->SetActive(row && (!row->IsOpen || IsLocked()));
    view.download->SetActive(row && row->IsOpen && !LevelResVisiter::Instance().IsCookingResReady(row->id));
    // Undoes Prepare2Download, which swaps the button for the percentage, since Init also runs
    // after a download.
    view.downloadButton.node->SetActive(true);
    view.percent.node->SetActive(false);
    OnDownloading(0);
    if (!row) return;

    ResourcesManager& resources = ResourcesManager::Instance();
    view.background->sprite = resources.GetSpriteVariant("UIRestaurantListAtlas", row->BgPic);
    view.icon->sprite = resources.GetSpriteVariant("UIRestaurantListAtlas", row->IconPic);
    view.name->SetTerm(row->MapNameKey);
}

void QvRestaurantCellController::OnClickCard() {
    // Comes before the lock, so a locked restaurant that lacks its files is downloaded first. The
    // node is active only with a row, so StartDownload can rely on one.
    if (view.download->IsActive()) return StartDownload();
    if (!row) return;
    ReportRestaurantCardTapped(row->id);
    LocalizationManager& texts = LocalizationManager::Instance();
    if (!row->IsOpen)
        return CommonUtils::OpenCommonConfirmWindow(
            {.DescString = texts.GetLocalizedString("&key.UI_QV_Restaurant_List_Special_Tips")});
    if (!IsLocked()) return CookingDataUtils::OpenCookingStart(row->id);

    // The one before is found by id: a tap on locked restaurant 3 names restaurant 2. If no row
    // has that id, the tap brings up nothing.
    if (const TableCooking_Room* before = RestaurantRow(row->id - 1))
        CommonUtils::OpenCommonConfirmWindow(
            {.DescString = texts.GetLocalizedStringWithFormat("&key.UI_QV_Restaurant_List_Unlock_Tips",
                                                              texts.GetLocalizedString(before->MapNameKey))});
}

// -- Downloading ------------------------------------------------------------------------------------------------------

void QvRestaurantCellController::StartDownload() {
    // HaveTask asks the shared manager, so a download begun elsewhere also blocks this one;
    // IsRunning covers this card's own routine.
    if (MapDownloadMgr::Instance().HaveTask() || download.IsRunning()) return;
    // Tested before the card changes, so that without a network the button stays.
    if (!CanDownloadRestaurant()) return TellOfNoNetwork();
    Prepare2Download(true);
    // The handle is kept so that AbortDownload can stop the routine, which reports to this card.
    download = Start(RestaurantModel::DownloadRes(row->id, *this));
}

void QvRestaurantCellController::Prepare2Download(bool) {
    view.downloadButton.node->SetActive(false);
    view.percent.node->SetActive(true);
    OnDownloading(0);
}

void QvRestaurantCellController::OnDownloading(float rate) {
    // The slider shows what is left and the text what is done: a rate of 0.25 sets the slider to
    // 0.75 and reads "25%".
    view.progress->SetValue(1 - rate);
    view.percent->SetText(Format("{0}%", ToInt(rate * 100)));
}

void QvRestaurantCellController::OnDownloadResFailed() {
    // While the files are still missing, this brings the download button back for another try.
    RefreshCell();
    LevelResVisiter::Instance().TipDownLoadError();
}

void QvRestaurantCellController::OnDownloadFinished() { RefreshCell(); }

}  // namespace home
