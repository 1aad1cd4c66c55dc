/*
 * Fills three windows about one item and carries out what their buttons do. A window receives its
 * model when it opens: the shared base stores it and then calls the subclass's ShowItem, which
 * writes the values into the view. The view and buttons are bound in PrivateAwake, so that has to
 * run before ShowItem can write anything.
 */
#include "game/home/upgrades/upgrade_dialogs.h"

#include "game/config/texts/localization_manager.h"
#include "game/core/events/event_dispatcher.h"
#include "game/core/utils/utils.h"
#include "game/framework/audio_logic_manager.h"
#include "game/home/upgrades/upgrade_pictures.h"
#include "game/progress/start/restaurant_utils.h"
#include "game/store/store_ui_controller.h"

namespace home {

// The model must be stored first, because ShowItem reads it both directly and through Item().
void UpgradeDialog::OnOpenWindow(const UIWindowData& data) {
    detailModel = data.Get<Data>().model;
    ShowItem();
}

// --- at the top level ------------------------------------------------------------------------------------------------

static void ShowDetailRow(Ref<LocalizeTextMeshUi> value, bool isShown, const Text& text) {
    // The parent holds the icon as well as the text, so the whole row comes and goes together.
    value->node->Parent()->SetActive(isShown);
    value->SetText(text);
}

void UpgradeUI3Controller::PrivateAwake() {
    view.Bind(node);
    view.coinImage->sprite = DishPriceIcon();
    BindEvent(view.close, &UpgradeUI3Controller::Disappear);
}

void UpgradeUI3Controller::ShowItem() {
    const UpgradeDetailModel& detail = *detailModel;
    view.title->SetText(LocalizationManager::Instance().GetLocalizedString(Item().StaticData->Name));
    ShowUpgradePicture(view.picture, Item().Mapid, *Item().StaticData);
    // The Up flags choose which rows are seen. Only the From values appear, as a row has a single
    // text and no place for a next value.
    ShowDetailRow(view.coin, detail.UpCoin, ToText(detail.CoinFrom));
    ShowDetailRow(view.time, detail.UpTime, ToText(detail.TimeFrom));
    ShowDetailRow(view.trench, detail.UpTrench, ToText(detail.TrenchFrom));
}

// --- a plain price ---------------------------------------------------------------------------------------------------

void UpgradeUI2Controller::PrivateAwake() {
    view.Bind(node);
    view.upgrade.node->SetActive(false);
    BindEvent(view.close, &UpgradeUI2Controller::Disappear);
    BindEvent(view.upgrade, &UpgradeUI2Controller::OnBtnUpgrade, false);
}

void UpgradeUI2Controller::ShowItem() {
    view.coins->SetText(Utils::FormatNumber(detailModel->UseCoin));
    view.gems->SetText(Utils::FormatNumber(detailModel->UseDiamond));
    view.coinImage->sprite = WorldCoinIcon();
}

void UpgradeUI2Controller::OnBtnUpgrade() {
    // Unless the window counts as open, nothing is played and nothing is paid.
    if (!IsWindowOpened()) return;
    AudioLogicManager::Instance().PlaySound("sfx_upgrade_confirm");
    Disappear();
    // The amounts come from the same two fields that ShowItem displays. They are read after
    // Disappear, so closing must not clear detailModel.
    Item().Upgrade(detailModel->UseCoin, detailModel->UseDiamond);
}

// --- gems or experience ----------------------------------------------------------------------------------------------

void CookerLevelUpAtRestaurantUIController::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.close, &CookerLevelUpAtRestaurantUIController::Disappear);
    BindEvent(view.instantly, &CookerLevelUpAtRestaurantUIController::OnLevelUp, false);
    BindEvent(view.findLevel, &CookerLevelUpAtRestaurantUIController::OnFindLevel);
}

void CookerLevelUpAtRestaurantUIController::OnLevelUp() {
    Disappear();
    // The window is closed whether or not the upgrade succeeds. On failure the level window is
    // told to close too, before the store opens.
    if (Item().UpgradeWithDiamond()) return;
    EventDispatcher::Instance().DispatchEvent(EventEnum::CLOSE_LEVEL_PROPERY_WINDOW);
    PlayClickSound();
    StoreUIController::Open({});
}

void CookerLevelUpAtRestaurantUIController::OnFindLevel() {
    Disappear();
    RestaurantUtils::FindLevelFromCookerLevelUpAtRestaurantUI(*detailModel);
}

}  // namespace home
