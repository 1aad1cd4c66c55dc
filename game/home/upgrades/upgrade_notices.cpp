/*
 * Runs the two notices and the pages of the second. The buying notice shows the lacking coins
 * beside their price in gems and may lead on to the gem store. The finished notice builds one page
 * for each upgrade it is given, marks the upgrades as shown when it opens, and lets its arrows
 * follow the page in view. Each page first shows the level before the upgrade, then the new one.
 */
#include "game/home/upgrades/upgrade_notices.h"

#include "engine/assets/template.h"
#include "game/config/texts/localization_manager.h"
#include "game/core/utils/utils.h"
#include "game/framework/audio_logic_manager.h"
#include "game/framework/user_data_moudule.h"
#include "game/guide/guide_sub_system.h"
#include "game/home/upgrades/food_cooker_state_views.h"
#include "game/home/upgrades/upgrade_pictures.h"
#include "game/ui/animation_utils.h"

namespace home {

// Seconds for which a page shows the old level before the new star appears.
constexpr float NewStarDelay = 0.35f;
constexpr float PageTurnDelay = 0.5f;

// --- coins are lacking -----------------------------------------------------------------------------------------------

void LevelPropertyBuyNoticeController::Open(std::shared_ptr<UpgradeShopItemModel> item) {
    UIManager::OpenWindow<LevelPropertyBuyNoticeController>("Cooking/LevelProperty/LevelPropertyBuyNotice", Data{item});
}

void LevelPropertyBuyNoticeController::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.close, &LevelPropertyBuyNoticeController::Disappear);
    BindEvent(view.buy, &LevelPropertyBuyNoticeController::OnClickBuy);
}

void LevelPropertyBuyNoticeController::OnOpenWindow(const UIWindowData& data) {
    item = data.Get<Data>().TheItemModel;
    view.lackingCoins->SetText(Utils::FormatNumber(item->GetLackCoins()));
    view.ownedCoins->SetText(Utils::FormatNumber(UserDataMoudule::GetRes(ResourceId::Coin)));
    view.gems->SetText(Utils::FormatNumber(item->GetTotalCostDiamonds()));
}

void LevelPropertyBuyNoticeController::OnClickBuy() {
    Disappear();
    // The notice is already closing by now, and item is still needed to tell the store what the
    // gems are for.
    if (!item->CanBuyCoinWithDiamond()) OpenGemStore(*item, LacksGemsFor::Upgrade);
}

// --- upgrades have finished ------------------------------------------------------------------------------------------

void BuyPropCell::RefreshUI(const FinishedUpgrade& item) {
    // An upgrade to level 2 is drawn as level 1 first and as level 2 after the delay. Level 0 has
    // none before it, so it is drawn the same both times.
    RefreshUI(item.MapId, item.UpgradeId, std::max(item.Level - 1, 0));
    view.effect->SetActive(true);
    // The item is captured by value, because the reference may no longer be valid when the delay
    // ends.
    Start(CommonUtils::DelayWork(NewStarDelay, [this, item] { RefreshUI(item.MapId, item.UpgradeId, item.Level); }));
}

void BuyPropCell::RefreshUI(int mapId, int itemId, int level) {
    // Level 1 lights the first two nodes and darkens the third. The loop includes MaxLevel itself,
    // so the levels array needs MaxLevel + 1 entries.
    for (int star = 0; star <= UpgradeConfig::MaxLevel; ++star) view.levels[star]->SetActive(star <= level);
    const UpgradeConfig* row = FCUpgradeManager::Instance().GetUpgradeConfig(mapId, itemId, level);
    // Without a config row the stars have already changed, but the icon and name stay as they
    // were.
    if (!row) return;
    ShowUpgradePicture(view.icon, mapId, *row);
    view.name->SetText(LocalizationManager::Instance().GetLocalizedString(row->Name));
}

void LevelPropertyUpgradeNoticeController::Open(List<FinishedUpgrade> upgradeShopItems) {
    UIManager::OpenWindow<LevelPropertyUpgradeNoticeController>("Cooking/LevelProperty/LevelPropertyUpgradeNotice",
                                                                Data{std::move(upgradeShopItems)});
}

bool LevelPropertyUpgradeNoticeController::OpenIfOwed() {
    List<FinishedUpgrade> owed = FCUpgradeManager::Instance().CheckShowUpgradeFinishedPopupData();
    // Open receives a copy here; moving the list into it would spoil the check in the return
    // below.
    if (!owed.empty()) Open(owed);
    return !owed.empty();
}

void LevelPropertyUpgradeNoticeController::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.close, &LevelPropertyUpgradeNoticeController::OnClickClose);
    BindEvent(view.ok, &LevelPropertyUpgradeNoticeController::OnClickClose);
    BindEvent(view.left, [this] { view.pages->TurnTo(view.pages->Page() - 1); });
    BindEvent(view.right, [this] { view.pages->TurnTo(view.pages->Page() + 1); });
    // The arrows follow the scroll view's own event, so the two handlers above needn't update
    // them.
    view.pages->pageChanged.Add(this, &LevelPropertyUpgradeNoticeController::ShowArrows);
    GuideSubSystem::Instance().RegisterTarget(GuideTargetType::CookingUpgradeFinishOk, view.ok.node);
}

void LevelPropertyUpgradeNoticeController::OnOpenWindow(const UIWindowData& data) {
    // This is what marks the upgrades as shown, so merely asking for the owed ones doesn't use
    // them up.
    FCUpgradeManager::Instance().UpdateShowUpgradeFinishedPopupData();
    for (const FinishedUpgrade& item : data.Get<Data>().UpgradeShopItems)
        CreateFromTemplate(BuyPropCell::PageView::TemplatePath, view.content)->Add<BuyPropCell>()->RefreshUI(item);
    // Comes after the pages are created, since ShowArrows counts them.
    ShowArrows(0);
    AudioLogicManager::Instance().PlaySound("sfx_ui_levels_upgrade");
}

void LevelPropertyUpgradeNoticeController::ShowArrows(int page) {
    view.left.node->SetActive(page > 0);
    // Of three pages, the first has only the right arrow, the second both and the last only the
    // left. A single page has neither.
    view.right.node->SetActive(page < view.content->ChildCount() - 1);
}

Routine LevelPropertyUpgradeNoticeController::GoToPage(int pageIndex) {
    // A local of the coroutine, so it lasts through both waits and ends with the routine.
    TouchLock lock(this);
    // The first page is turned to without waiting.
    if (pageIndex > 0) co_await Seconds(PageTurnDelay);
    view.pages->TurnTo(pageIndex);
    co_await EndOfFrame();
}

// Serves both the close and the OK button, so either one completes the guide step.
void LevelPropertyUpgradeNoticeController::OnClickClose() {
    GuideSubSystem::Instance().FinishCurrent(GuideTargetType::CookingUpgradeFinishOk);
    Disappear();
}

}  // namespace home
