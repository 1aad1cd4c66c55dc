/*
 * Draws one restaurant of the strip and handles its taps. A tap on the icon is only announced as
 * an event, and the strip answers with RefreshUI, ShowLock or HideLock. A tap on the download
 * button starts the files of the whole area and announces them, whereupon each cell of that area
 * runs WatchDownloads on the same list. Init binds the view and must come first. MapId and AreaId
 * are 0 until the first RefreshUI.
 */
#include "game/home/strip/level_map_icon_cell.h"

#include "engine/ui/pointer.h"
#include "game/assets/resources_manager.h"
#include "game/config/global_defines.h"
#include "game/config/texts/localization_manager.h"
#include "game/core/events/event_dispatcher.h"
#include "game/deco/deco_manager.h"
#include "game/progress/cooking_data_utils.h"
#include "game/progress/downloads/asset_check_manager.h"
#include "game/progress/extra_mode_manager.h"
#include "game/ui/animation_utils.h"
#include "game/ui/clicks.h"
#include "game/ui/common_windows.h"

namespace home {

// Time between two looks at the downloads, so the percentage changes at most ten times a second.
constexpr int DownloadWatchMs = 100;

void LevelMapIconCell::Init(Ref<RestaurantModel> restaurant) {
    Restaurant = restaurant;
    view.Bind(node);
    view.lockTip->SetActive(false);
    // The strip makes the click's sound.
    view.button->clicked.Add(this,
                             [this] { EventDispatcher::Instance().DispatchEvent(ClickMapIconEvent(Restaurant)); });
    OnClick(view.download, this, &LevelMapIconCell::OnClickDownload);
}

// Sets the whole cell anew and can be called as often as needed. The ids come first, since the
// download check and the badge depend on them.
void LevelMapIconCell::RefreshUI(Ref<RestaurantModel> restaurant, bool isSelected) {
    Restaurant = restaurant;
    MapId = restaurant->MapId();
    AreaId = CookingDataUtils::GetAreaIdOfMap(MapId);
    ShowDownloadButton(!AssetCheckManager::Instance().GetAreaResNeedToDownload(AreaId).empty());

    HideLock();
    view.unlocked->SetActive(!restaurant->IsLocked());
    view.locked->SetActive(restaurant->IsLocked());
    // A locked restaurant never gets the frame, even when its id is the selected one.
    view.selected->SetActive(isSelected && !restaurant->IsLocked());

    const WorldMapConfig& row = *restaurant->StaticData;
    ResourcesManager& resources = ResourcesManager::Instance();
    view.name->SetTerm(row.MapName);
    view.icon->sprite = view.paleIcon->sprite = resources.GetSpriteVariant("MapUIAtlas", row.MapIcon);
    view.lockIcon->sprite = resources.GetSpriteVariant("MapUIAtlas", row.MapIconLock);
    ShowChallengeBadge();
}

void LevelMapIconCell::ShowChallengeBadge() {
    constexpr auto Item = ExtraModeManager::UnlockAnimationType::MapListItem;
    ExtraModeManager& challenges = ExtraModeManager::Instance();
    bool isUnlocked = challenges.IsExtraModeUnlock(MapId);
    view.badge.node->SetActive(isUnlocked);
    // Without the challenge there is no current level whose medal could be asked for.
    if (!isUnlocked) return;
    view.badge->sprite = challenges.GetLevelSprite(challenges.GetCurrentLevel(MapId), MapId);
    // The medal is simply there, without an animation, so a pending one for this list is struck
    // off.
    if (challenges.IsEnablePlayUnlockAnimation(MapId, Item)) challenges.SaveUnlockAnimationStatus(MapId, Item, false);
}

// -- The lock ---------------------------------------------------------------------------------------------------------

void LevelMapIconCell::ShowLock() {
    // A second tap while the tip is open changes nothing and doesn't lengthen its time.
    if (Restaurant->IsLocked() && !view.lockTip->IsActive()) lockTip = Start(ShowLockTip());
}

Routine LevelMapIconCell::ShowLockTip() {
    view.lockTip->SetActive(true);
    CommonUtils::TweenOpen(view.lockTip, {});
    // The opening isn't waited for, so the delay counts from its start. The closing is, or the tip
    // would vanish before it has played.
    co_await Seconds(GlobalDefines::DelayCloseDuration);
    co_await CommonUtils::TweenClose(view.lockTip, {});
    view.lockTip->SetActive(false);
}

void LevelMapIconCell::HideLock() {
    // A stopped routine doesn't reach its last line, so the tip has to be hidden here as well.
    lockTip.Stop();
    view.lockTip->SetActive(false);
}

// -- Downloading ------------------------------------------------------------------------------------------------------

// Until its files are there, the restaurant can't be chosen.
void LevelMapIconCell::ShowDownloadButton(bool isNeeded) {
    view.button->interactable = !isNeeded;
    view.download.node->SetActive(isNeeded);
    view.download->interactable = true;
    view.downloadIcon->SetActive(true);
    view.downloadSlider->SetValue(1);
    view.progress.node->SetActive(false);
}

// All restaurants of the area show it.
void LevelMapIconCell::OnClickDownload() {
    // Holds the area's id by value and not the cell, which the strip may have destroyed by the
    // time the files are done.
    auto tellEnd = [areaId = AreaId](bool) {
        EventDispatcher::Instance().DispatchEvent(MapResDownloadEvent(areaId, false, {}));
    };
    List<SharedDownload> downloads = AssetCheckManager::Instance().DownloadAreaFiles(AreaId, tellEnd);
    EventDispatcher::Instance().DispatchEvent(MapResDownloadEvent(AreaId, true, downloads));
}

Routine LevelMapIconCell::WatchDownloads(List<SharedDownload> downloads) {
    // Held as a local, so it ends with the routine, on the failing way out too.
    TouchLock lock(this);
    view.downloadIcon->SetActive(false);
    view.progress.node->SetActive(true);
    view.download->interactable = false;
    auto show = [this](float fraction, const Text&) {
        // The slider runs backwards: at a fraction of 0.25 it stands at 0.75 while the text says
        // 25.0%.
        view.downloadSlider->SetValue(1 - fraction);
        view.progress->SetText(Format("{0:#0.0}%", fraction * 100));
    };
    show(0, {});
    // An empty list counts as finished and, below, as a success.
    while (!std::ranges::all_of(downloads, [](const SharedDownload& download) { return download->isFinished; })) {
        AssetCheckManager::UpdateProgressFromDownloadInfoList(downloads, show);
        co_await Milliseconds(DownloadWatchMs);
    }

    // One failed file is enough to bring the button back for the area.
    bool hasFailed = std::ranges::any_of(
        downloads, [](const SharedDownload& download) { return download->result != DownloadResult::Success; });
    ShowDownloadButton(hasFailed);
    if (hasFailed)
        co_return CommonUtils::OpenCommonConfirmWindow(
            {.DescString = LocalizationManager::Instance().GetLocalizedString("&key.UI_explain_fail")});
    Restaurant->Refresh();
    // The new files may matter to the town outside, but there need not be one at this moment.
    if (Ref town = DecoManager::Current(); town && town->CurrentWorld) town->CurrentWorld->RefreshAreaStatus();
}

}  // namespace home
