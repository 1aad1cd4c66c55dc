/*
 * Fills the two panels beside the cells: one for an item that can be upgraded, with its offer,
 * countdown or finished mark, and one for a locked item. A cell calls Refresh with its model; the
 * upgrade panel keeps that model, and its buttons and countdown work on it until the next Refresh.
 * While an upgrade runs, a repeating tick redraws the time, the gem price and the video button.
 * The buttons change the model and leave the redrawing to the cell, which hears of the change and
 * calls Refresh again. clickRest holds off the upgrade and gem buttons for a moment after a tap or
 * a change.
 */
#include "game/home/upgrades/food_cooker_state_views.h"

#include "game/ads/ad_logic_manager.h"
#include "game/config/texts/localization_manager.h"
#include "game/core/debug_util.h"
#include "game/core/utils/utils.h"
#include "game/guide/guide_sub_system.h"
#include "game/home/upgrades/upgrade_notices.h"
#include "game/home/upgrades/upgrade_pictures.h"
#include "game/progress/upgrades/upgrade_reports.h"
#include "game/store/store_ui_controller.h"
#include "game/ui/tips/tip_box_controller.h"

namespace home {

constexpr float UpgradeClickRestSeconds = 0.5f;
// Shorter than a second, so that the clock on screen lags by a quarter of a second at most.
constexpr float CountdownTickSeconds = 0.25f;
constexpr VideoPosition SpeedUpVideo = VideoPosition::CookUpgradeSpeedUp;
// How far a bar is filled at each level, and so where the next one ends.
constexpr float BarShareOfLevel[] = {0.36f, 0.68f, 1, 1};

static Text UpgradeText(TextView key) { return LocalizationManager::Instance().GetLocalizedString(key); }

// Both the upgrade and the speed-up end here when gems are short; data3 tells the two apart.
void OpenGemStore(const UpgradeShopItemModel& item, LacksGemsFor purpose) {
    StoreUIController::Open({.placement = MonetizationIAPEventPlacement::PlacementUpgradeKitchen,
                             .data1 = ToText(item.Mapid),
                             .data2 = ToText(item.ID),
                             .data3 = ToText(int(purpose))},
                            StoreUIController::StoreBIParm{.data1 = "upgrade", .Source = OpenStoreSource::Upgrade},
                            ItemEffectType::Diamond);
}

void FoodCookerUpgradePropView::Refresh(bool active, int level, const Text& from, const Text& to) {
    Root()->SetActive(active);
    if (!active) return;
    // Reads one entry past the level, which is why the table has a fourth one: level 2 takes
    // entries 2 and 3, both 1.
    float now = BarShareOfLevel[level], then = BarShareOfLevel[level + 1];
    auto place = [this](Ref<Node> mark, float share) { mark->SetAnchoredPosition({share * schedule->Width(), 0}); };
    current->SetValue(now);
    next->SetValue(then);
    currentText->SetText(from);
    nextText->SetText(to);
    // Texts stand in the middle of their stretch of the bar. At level 0 on a bar 100 wide, the
    // current text lies at 18, the arrow at 36 and the next text at 52 + 3 = 55.
    place(currentText.node, now / 2);
    place(arrow, now);
    place(nextText.node, (now + then) / 2 + 0.03f);
    // At the top level there is no next value to point to, so the full bar keeps just its current
    // text.
    arrow->SetActive(level < UpgradeConfig::MaxLevel);
    nextText.node->SetActive(level < UpgradeConfig::MaxLevel);
}

// --- what it shows ---------------------------------------------------------------------------------------------------

void FoodCookerUpgradeStateView::Created() {
    view.Bind(node);
    view.upgrade->clicked.Add(this, &FoodCookerUpgradeStateView::OnReadyUpgradeClick);
    OnClick(view.speed, this, &FoodCookerUpgradeStateView::OnSpeedButtonClick);
    OnClick(view.video, this, &FoodCookerUpgradeStateView::OnRVButtonClick);
    GuideSubSystem::Instance().RegisterTarget(GuideTargetType::CookingUpgradeOk, view.upgrade.node);
}

void FoodCookerUpgradeStateView::Refresh(std::shared_ptr<UpgradeDetailModel> detail) {
    StopRVButtonRoutine();
    detailModel = std::move(detail);
    ShowItem();

    UpgradeState state = Model().FCUpgradeState;
    // The three states exclude each other, so one group shows at a time: the offer, the countdown
    // with its speed-ups, or the finished mark.
    view.description.node->SetActive(state == UpgradeState::Ready);
    view.duration.node->Parent()->SetActive(state == UpgradeState::Ready);
    view.upgrade.node->SetActive(state == UpgradeState::Ready);
    view.countdown.node->SetActive(state == UpgradeState::Upgrading);
    view.speedUps->SetActive(state == UpgradeState::Upgrading);
    view.finished->SetActive(state == UpgradeState::Finished);
    if (state == UpgradeState::Ready) ShowOffer();
    if (state != UpgradeState::Upgrading) return;

    // Refresh runs at every choice of a cell, but the monitor must be bound to the button just
    // once.
    if (!std::exchange(isVideoMonitored, true))
        AdRewardedVideoPlacementMonitor::Bind(view.video.node, "CookUpgradeSpeedUp");
    // Draws at once, as the first tick is still a quarter of a second away. The video is reported
    // here and not by the ticks, which would do so four times a second.
    RefreshLeftTime(true);
    StartCountdown();
}

// Hiding it has ended the countdown.
void FoodCookerUpgradeStateView::Enabled() {
    // Before the first Refresh there is no model to count down for.
    if (detailModel && Model().FCUpgradeState == UpgradeState::Upgrading) StartCountdown();
}

void FoodCookerUpgradeStateView::StartCountdown() {
    // Refresh and Enabled can both come here, and without this two timers would tick side by side.
    ticking.Kill();
    ticking = CallEvery(this, CountdownTickSeconds, CountdownTickSeconds, [this] { RefreshLeftTime(false); });
}

void FoodCookerUpgradeStateView::ShowItem() {
    const UpgradeDetailModel& detail = *detailModel;
    const UpgradeConfig& row = *Model().StaticData;
    view.name->SetText(UpgradeText(row.Name));
    view.foodImage.node->Parent()->SetActive(row.IsFood());
    view.cookerImage.node->Parent()->SetActive(!row.IsFood());
    ShowUpgradePicture(row.IsFood() ? view.foodImage : view.cookerImage, Model().Mapid, row);

    int level = Model().Level;
    Text unit = UpgradeText("&key.UI_common_time_s");
    // The icon is left alone when the item has no coin row, since that row is hidden just below.
    if (detail.UpCoin) view.coin->icon->sprite = DishPriceIcon();
    view.coin->Refresh(detail.UpCoin, level, ToText(detail.CoinFrom), ToText(detail.CoinTo));
    view.time->Refresh(detail.UpTime, level, ToText(detail.TimeFrom) + unit, ToText(detail.TimeTo) + unit);
    // A number of places that stays the same at the next level is not worth a row, except at the
    // top level, where the row shows what has been reached.
    bool tellsOfPlaces = detail.UpTrench && (detail.TrenchTo != detail.TrenchFrom || Model().IsMaxLevel());
    view.trench->Refresh(tellsOfPlaces, level, ToText(detail.TrenchFrom), ToText(detail.TrenchTo));
}

void FoodCookerUpgradeStateView::ShowOffer() {
    const UpgradeShopItemModel& item = Model();
    // Times below one second are shown as a word instead of a clock.
    view.duration->SetText(item.UpgradeTime < 1 ? UpgradeText("&key.UI_upgrade_instant")
                                                : Utils::ClockText(item.UpgradeTime));
    view.coinPrice->SetText(Utils::FormatNumber(item.CostCoin));
    // A price of zero hides its whole box, so an item that costs 500 coins and no gems shows the
    // coins alone.
    view.coinPrice.node->Parent()->SetActive(item.CostCoin > 0);
    view.gemPrice->SetText(Utils::FormatNumber(item.CostDiamond));
    view.gemPrice.node->Parent()->SetActive(item.CostDiamond > 0);
}

int FoodCookerUpgradeStateView::SecondsLeft() const {
    // Parts of a second are dropped and an overdue time gives 0, so the last moment before the end
    // already counts as 0.
    return std::max(int(Model().LeftAutoUpgradeTime() / SecondMs), 0);
}

void FoodCookerUpgradeStateView::RefreshLeftTime(bool reportsVideo) {
    UpgradeShopItemModel& item = Model();
    if (!item.CanShowUpgrading()) return;  // its cell hears of the end, and refreshes this panel
    view.countdownText->SetText(Utils::ClockText(SecondsLeft()));
    // The time left is in milliseconds and UpgradeTime in seconds: with 15000 left of 60, the bar
    // stands at 1 - 15 / 60 = 0.75. The lower bound of 1 avoids a division by zero.
    view.countdown->SetValue(1 - float(item.LeftAutoUpgradeTime()) / 1000 / float(std::max(item.UpgradeTime, 1)));
    view.speedPrice->SetText(Utils::FormatNumber(item.SpeedNeedDiamond()));
    bool hasVideo = AdLogicManager::CanShowVideo(SpeedUpVideo, reportsVideo);
    view.video.node->SetActive(hasVideo);
    view.greyVideo->SetActive(!hasVideo);
    view.videoText->SetText(
        UpgradeText(item.CanInstantSpeedWithRV() ? "&key.UI_upgrade_instant" : "&key.UI_upgrade_speedup"));
}

// --- its buttons -----------------------------------------------------------------------------------------------------

void FoodCookerUpgradeStateView::RestButtons() { clickRest = Countdown(this, UpgradeClickRestSeconds).Unscaled(); }

void FoodCookerUpgradeStateView::OnReadyUpgradeClick() {
    if (clickRest.IsRunning()) return;
    // Set before the reasons are looked at, so a double tap cannot open the store or the notice
    // twice either.
    RestButtons();
    DebugUtil::Log("厨具升级 - 点击");
    PlayClickSound();
    // Lacking gems or coins leaves without an upgrade, and the guide's step stays open until one
    // really starts.
    switch (Model().CanReadyUpgrade()) {
        case LackResReason::Diamond:
            return OpenGemStore(Model(), LacksGemsFor::Upgrade);
        case LackResReason::Coin:
            return LevelPropertyBuyNoticeController::Open(detailModel->TheItemModel);
        case LackResReason::None:
            break;
    }
    DebugUtil::Log("厨具升级 - 升级");
    Model().ReadyUpgrade();
    GuideSubSystem::Instance().FinishCurrent(GuideTargetType::CookingUpgradeOk);
}

void FoodCookerUpgradeStateView::OnSpeedButtonClick() {
    UpgradeShopItemModel& item = Model();
    // It lies where the upgrade button was: the second half of a double tap must not spend gems.
    if (clickRest.IsRunning() || !item.CanShowUpgrading()) return;
    if (!item.CanSpeed()) return OpenGemStore(item, LacksGemsFor::SpeedUp);
    // The seconds are read first, because the speed-up changes the time left and the report needs
    // the value from before it.
    int secondsLeft = SecondsLeft(), gems = item.SpeedUpgrade();
    ClientMgr::Instance().TryShowUpgradeFinishedNotice();
    ReportSpeedUpForGems(item, secondsLeft, gems);
}

// The video is paid for also when the window has gone meanwhile.
void FoodCookerUpgradeStateView::OnRVButtonClick() {
    int secondsLeft = SecondsLeft();
    // With less than a second to go, a video would gain nothing.
    if (secondsLeft == 0) return;
    ReportSpeedUpVideoTapped();
    // The callback holds the item itself and not this panel, which may be gone or show another
    // item by then. The seconds are those at the tap, not at the end of the video.
    AdLogicManager::TryShowRewardedVideo(SpeedUpVideo, [item = detailModel->TheItemModel, secondsLeft] {
        item->SpeedUpgradeWithRV();
        ClientMgr::Instance().TryShowUpgradeFinishedNotice();
        // A video may cut the time without ending it; the last argument tells whether the upgrade
        // is over.
        ReportSpeedUpByVideo(*item, secondsLeft, !item->CanShowUpgrading());
    });
}

void FoodCookerLockedStateView::Refresh(const UpgradeDetailModel& detailModel) {
    const UpgradeShopItemModel& item = *detailModel.TheItemModel;
    view.name->SetText(UpgradeText(item.StaticData->Name));
    // A locked item shows a common wrapped picture, one for dishes and one for cookers, in place
    // of its own.
    view.image->sprite = UpgradeCommonSprite(item.StaticData->IsFood() ? "upgrade_Icon_CookerLockPot_1"
                                                                       : "upgrade_Icon_CookerLockBox_1");
    view.level->SetText(LevelLabelText(item.UnlockLevelId));
}

}  // namespace home
