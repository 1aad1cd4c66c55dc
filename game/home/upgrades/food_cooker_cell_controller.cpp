/*
 * Draws one upgrade item as a cell and keeps the panels beside it in step with the chosen cell.
 * Init hands over the item and must come before a click or an event, since Item() reads through
 * detailModel. Refresh draws the item's state and may start the unpacking routine, while OnTouch
 * moves the selection and fills a panel. Change events go through ShowChange, which renews the
 * models before it draws. The panels are shared between cells, so a hidden cell that hears of a
 * change leaves them alone.
 */
#include "game/home/upgrades/food_cooker_cell_controller.h"

#include "engine/ui/pointer.h"
#include "game/framework/audio_logic_manager.h"
#include "game/guide/guide_sub_system.h"
#include "game/home/upgrades/upgrade_pictures.h"

namespace home {

constexpr float UnpackSoundDelay = 0.19f;

void FoodCookerCellController::Created() {
    view.Bind(node);
    view.cell->clicked.Add(this, &FoodCookerCellController::OnCellClicked);
    EventDispatcher::Instance().AddEventListener(this, &FoodCookerCellController::OnRefreshUpgradeShop);
    EventDispatcher::Instance().AddEventListener(this, &FoodCookerCellController::OnFCUpgradeEvent);
}

void FoodCookerCellController::Init(std::shared_ptr<UpgradeShopItemModel> item, UpgradePanels sharedPanels) {
    detailModel = std::make_shared<UpgradeDetailModel>(item);
    panels = sharedPanels;
    ShowUpgradePicture(view.picture, item->Mapid, *item->StaticData);
    Refresh();
    GuideSubSystem::Instance().RegisterTarget(GuideTargetType::CookingUpgradeCell, node,
                                              Format("{0}-{1}", item->ID, item->Level));
}

// Its tab may have been left in the middle of the unpacking.
void FoodCookerCellController::Enabled() {
    // It can be enabled before Init, when there is no item to draw yet.
    if (detailModel) Refresh();
}

// --- its look --------------------------------------------------------------------------------------------------------

void FoodCookerCellController::Refresh() {
    const UpgradeShopItemModel& item = Item();
    bool isOpen = item.ItemState == UpgradeShopItemState::Unlock, isFood = item.StaticData->IsFood();
    view.picture.node->SetActive(isOpen);
    view.picture.node->SetLocalScale(isFood ? 0.74f : 1);
    view.plate->SetActive(isFood);
    view.lid->SetActive(!isOpen && isFood);
    view.box->SetActive(!isOpen && !isFood);
    view.lock->SetActive(!isOpen);
    view.enabledState->SetActive(isOpen);
    // Level 0 already has its star: an item at level 1 lights images 0 and 1. The view binds three
    // images, so MaxLevel must not go beyond 2.
    for (int level = 0; level <= UpgradeConfig::MaxLevel; ++level) view.levels[level]->SetActive(level <= item.Level);
    RefreshRecommendAndUpgrading();
    // A hidden cell waits, and Enabled calls Refresh again when its tab opens. IsUnpacking keeps a
    // Refresh during the run from starting a second one.
    if (item.ItemState == UpgradeShopItemState::WillUnlock && IsLive() && !IsUnpacking())
        unpacking = Start(PlayWillUnlockAnim());
}

void FoodCookerCellController::RefreshRecommendAndUpgrading() {
    UpgradeShopItemModel& item = Item();
    // Reads what Refresh has just set, so Refresh must switch enabledState before it calls this.
    bool isSeen = view.enabledState->IsActive();
    view.upgrading->SetActive(item.CanShowUpgrading());
    view.recommend->SetActive(isSeen && item.CanShowRecommend());
    view.upgradeNotice->SetActive(isSeen && item.CanShowLevelUp(false));
}

Routine FoodCookerCellController::PlayWillUnlockAnim() {
    TouchLock lock(this);
    co_await EndOfFrame();
    view.picture.node->SetActive(true);
    view.cell.Its<Animator>()->Play(Item().StaticData->IsFood() ? "CookerUnlock_2" : "CookerUnlock_1");
    // Comes before the waits, so that leaving the tab halfway does not skip it.
    Item().SaveIntroduced();
    co_await Seconds(UnpackSoundDelay);
    AudioLogicManager::Instance().PlaySound("sfx_ui_levels_unlockkitchen");
    // The sound's delay counts toward the whole: 0.19 and 0.81 seconds make up the one second for
    // which the list holds back its guides.
    co_await Seconds(UnlockedTime - UnpackSoundDelay);
    Refresh();
    if (!Item().IsMaxLevel()) EventDispatcher::Instance().DispatchEvent(RefreshUpgradeShopEvent(-1));
    if (IsSelected()) RefreshStates();
}

// --- choosing it -----------------------------------------------------------------------------------------------------

void FoodCookerCellController::OnCellClicked() {
    const UpgradeShopItemModel& item = Item();
    AudioLogicManager& audio = AudioLogicManager::Instance();
    if (item.ItemState == UpgradeShopItemState::Unlock) audio.PlaySound("sfx_ui_levels_chooselevels");
    if (item.ItemState == UpgradeShopItemState::Locked)
        audio.PlaySound(item.StaticData->IsFood() ? "sfx_ui_levels_choosekitchen" : "sfx_ui_levels_unlockIngredients");
    OnTouch(false);
    GuideSubSystem::Instance().FinishCurrent(GuideTargetType::CookingUpgradeCell);
}

void FoodCookerCellController::OnTouch(bool forceUpdate) {
    if (IsSelected() && !forceUpdate) return;
    // The selection is kept in the selectedState nodes alone, so choosing this cell has to switch
    // off its siblings in the same pass.
    for (Ref<FoodCookerCellController> cell : node->Parent()->AllBelow<FoodCookerCellController>(true))
        cell->view.selectedState->SetActive(cell.Get() == this);
    RefreshStates();
}

void FoodCookerCellController::RefreshStates() {
    // WillUnlock does not count as locked, so the upgrade panel already shows while the cell
    // unpacks.
    bool isLocked = Item().ItemState == UpgradeShopItemState::Locked;
    RefreshRecommendAndUpgrading();
    panels.locked->SetActive(isLocked);
    panels.upgrade->SetActive(!isLocked);
    if (isLocked)
        panels.locked->Refresh(*detailModel);
    else
        panels.upgrade->Refresh(detailModel);
}

// --- when it has changed ---------------------------------------------------------------------------------------------

void FoodCookerCellController::OnRefreshUpgradeShop(const RefreshUpgradeShopEvent& change) {
    if (change.ItemId == Item().ID) ShowChange();
}

void FoodCookerCellController::OnFCUpgradeEvent(const FCUpgradeEvent& change) {
    if (change.MapId != Item().Mapid || change.UpgradeId != Item().ID) return;
    ShowChange();
    // Sent after the models are renewed, because the lists answer it by redrawing the badges of
    // their cells.
    EventDispatcher::Instance().DispatchEvent(EventEnum::RefreshUIAfterFCUpgrade);
}

// The panel belongs to the tab that is open.
void FoodCookerCellController::ShowChange() {
    // The detail model is built on the item, so the item is renewed first.
    Item().Refresh();
    detailModel->Refresh();
    Refresh();
    if (!IsLive()) return;
    // Forced, because the cell may be selected already and the panel would then keep the old
    // numbers.
    OnTouch(true);
    panels.upgrade->RestButtons();
    view.cell.Its<Animator>()->Play("Upgrade");
    // An upgrade that has just begun and still takes time stays silent; the sound marks a finished
    // one.
    if (!Item().CanShowUpgrading()) AudioLogicManager::Instance().PlaySound("sfx_upgrade");
}

}  // namespace home
