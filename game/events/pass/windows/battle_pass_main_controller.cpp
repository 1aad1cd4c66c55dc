/*
 * Runs the main window of the pass: whether it may open, what its reward track shows and what a
 * tap does. The track is set up once on waking and then asks LevelAt for each row by index, while
 * RefreshHead redraws the part above it. Row contents are built from the saved state each time
 * they are asked for, so the window keeps no copy of the rewards. A tap on a prize either explains
 * why it is locked or reports and claims it, which closes the window.
 */
#include "game/events/pass/windows/battle_pass_main_controller.h"

#include "game/assets/resources_manager.h"
#include "game/config/texts/amount_texts.h"
#include "game/config/texts/localization_manager.h"
#include "game/events/pass/pass_reports.h"
#include "game/events/pass/windows/pass_notices.h"
#include "game/events/pass/windows/pass_offers.h"
#include "game/events/pass/windows/pass_tips.h"
#include "game/events/shared/event_rewards.h"
#include "game/framework/player_manager.h"
#include "game/home/level_window/level_property_controller.h"
#include "game/progress/cooking_data_utils.h"
#include "game/store/store_ui_controller.h"
#include "game/ui/popup_manager.h"
#include "game/ui/res_util.h"

namespace events::pass {

constexpr float LastRewardBubbleSeconds = 3;

// The index is a position in Levels(), from 0 to one less than its size, and not a level id.
static BattlePassRewardModel RewardAt(int index, bool isFree) {
    return Pass().RewardOf(BattlePassActivityModel::Levels()[index], isFree);
}

void BattlePassMainController::Open() {
    if (!Pass().IsActivityOpened()) return;
    // A window that is already open is shown again, so there are never two and the first-time
    // steps below are skipped.
    if (Ref open = OpenedWindow<BattlePassMainController>()) return open->ReShow();
    StorageCookBattlePassActivity& record = Pass().GetStorageActivityData();
    bool hasFinishedAll = Pass().CanOpenForceLevelUp();
    if (hasFinishedAll && !record.IsAutoOpenForceLevelUp) {
        // The flag is set before the description opens, so this detour happens once per record and
        // the next Open goes on to the main window.
        record.IsAutoOpenForceLevelUp = true;
        Pass().ForceUnlcokAllLevels();
        return BattlePassDescriptionController::Open();
    }
    Ref window = OpenOfPass<BattlePassMainController>("BattlePassMain");
    // The help comes up by itself only on the first opening, and not for a player who has finished
    // all levels.
    if (hasFinishedAll || record.IsFirstOpenHelp) return;
    record.IsFirstOpenHelp = true;
    BattlePassHelpController::Open()->PushCacheUI(window);
}

void BattlePassMainController::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.help, [this] { BattlePassHelpController::Open()->PushCacheUI(this); });
    BindEvent(view.activate, [this] { BattlePassBuyController::Open()->PushCacheUI(this); });
    BindEvent(view.close, [this] { OnBack(); });
    BindEvent(view.play, &BattlePassMainController::OnPlay);
    BindEvent(view.moreCoins, &BattlePassMainController::OnMoreCoins);
    BindEvent(view.lastRewardIcon, &BattlePassMainController::OnLastRewardClicked);
    view.lastReward->SetActive(Pass().IsFixedFirstCell());
    // The bubble holds the paid reward of the last level: with 30 levels that is index 29. It is
    // filled once, and later only shown or hidden.
    ShowRewards(view.bubble->Find("Rewards"), RewardAt(LevelCount() - 1, false).RewardList());
    CountDown(Pass(), view.timer);
    SetUpTrack(view.track, Pass(), EventEnum::RefreshBattlePassUI);
}

// --- what it shows ---------------------------------------------------------------------------------------------------

static TrackPrize PrizeOf(const BattlePassRewardModel& reward) {
    auto ofSkin = [](const Text& name) {
        return ResourcesManager::Instance().GetSpriteVariant(Pass().GetAtlas(), name);
    };
    // Stages and boxes take their picture from the atlas of the pass, a head from the player's
    // heads, and items from the common icons.
    switch (reward.RewardType()) {
        case BattlePassRewardType::DecoStage:
            return {reward.State, ofSkin(reward.LevelConfig.ActivityAreaStageIcon)};
        case BattlePassRewardType::Box:
            return {reward.State, ofSkin(reward.LevelConfig.BoxIcon)};
        case BattlePassRewardType::PlayerHead:
            return {.state = reward.State,
                    .picture = PlayerManager::Instance().GetHeadIcon(reward.PlayerHeadId()),
                    .isFace = true};
        default:
            List<UIItemData> items = reward.RewardList();
            // Only the first item is drawn, even if the reward has several. An empty list must
            // leave here, as front() needs an item.
            if (items.empty()) return {reward.State};
            return {reward.State, ResUtil::GetIcon(items.front().id, ResourceIconType::Big),
                    StringUtils::TimesText(items.front())};
    }
}

// Both prizes come from the same row, the free one first.
TrackLevel BattlePassMainController::LevelAt(int index) const {
    return {BattlePassActivityModel::Levels()[index].Id, PrizeOf(RewardAt(index, true)),
            PrizeOf(RewardAt(index, false))};
}

void BattlePassMainController::RefreshHead() {
    view.progress->ShowLevel("UI_battlePass2_level_max");
    view.progress->slider->SetValue(PassProgressView::Fraction());
    // Once all levels are due to unlock, more coins would bring nothing, so the plus goes and the
    // button stops reacting.
    view.plus->SetActive(!Pass().IsWillUnlockAllLevels());
    view.moreCoins->interactable = !Pass().IsWillUnlockAllLevels();
    view.activate.node->SetActive(!Pass().IsActivedTicket());
    view.activated->SetActive(Pass().IsActivedTicket());
    // Each refresh also hides the bubble, even if its time is not up.
    view.bubble->SetActive(false);
}

void BattlePassMainController::OnLevelUnlockShown() { ReportLevelShown(Pass().CurrentLevel()); }

// --- taps ------------------------------------------------------------------------------------------------------------

static void ExplainLocked(const BattlePassRewardModel& reward, Ref<Node> tipPlace) {
    // Free rewards never lack a ticket. For paid ones the answer comes from
    // IsPlayActivedTicketAnimation, not from IsActivedTicket, which RefreshHead uses.
    bool lacksTicket = !reward.IsFree && !Pass().IsPlayActivedTicketAnimation();
    bool isBox = reward.RewardType() == BattlePassRewardType::Box;
    // With no ticket lacking, the line says how to unlock the reward. Otherwise a box gets its own
    // line and the rest share one.
    Text line = LocalizationManager::Instance().GetLocalizedString(!lacksTicket ? "UI_battlePass_tip_unlockReward"
                                                                   : isBox      ? "UI_battlePass_tip_box"
                                                                                : "UI_battlePass_tip_lockReward");
    // A free reward gets the plain tip whatever its type. Only a paid box lists its contents, and
    // only a paid stage offers the preview.
    if (reward.IsFree || reward.RewardType() == BattlePassRewardType::Normal)
        ContentNoticeTipBoxController::Open(line, tipPlace, 0, 0);
    else if (isBox)
        BattlePassTipBoxController::Open(line, reward.RewardList(), tipPlace, 0, 0);
    else if (reward.RewardType() == BattlePassRewardType::DecoStage)
        BuildingRewardPreviewTipBoxController::Open(reward.LevelConfig.ActivityAreaStageId, line, tipPlace, 0, 0);
}

void BattlePassMainController::OnPrizeTapped(int index, bool isFree, Ref<Node> tipPlace) {
    BattlePassRewardModel reward = RewardAt(index, isFree);
    if (reward.State == TrackState::Locked) return ExplainLocked(reward, tipPlace);
    // WillUnlock and Claimed rewards ignore the tap.
    if (reward.State != TrackState::Unlocked) return;
    // Reported first, because Claim closes this window.
    ReportClaim(reward);
    Pass().Claim(reward);
}

// Tells how many coins are missing for the level, and only while its free reward is Locked.
void BattlePassMainController::OnLevelTapped(int index, Ref<Node> tipPlace) {
    BattlePassRewardModel reward = RewardAt(index, true);
    if (reward.State != TrackState::Locked) return;
    int missing = Pass().GetUpgradeNeedEventCoin(reward.LevelConfig.Id);
    ContentNoticeTipBoxController::Open(
        LocalizationManager::Instance().GetLocalizedStringWithFormat("UI_battlePass_tip_level", missing), tipPlace, 0,
        0);
}

// The close button comes here too, so both ways out finish the popup stage and may lead to the
// level popup.
bool BattlePassMainController::OnBack() {
    PopupManager::Instance().FinishCurrentStage(true);
    Close();
    Pass().TryShowLevelPopup();
    return true;
}

void BattlePassMainController::OnPlay() {
    Close();
    RemindOfRebuildingThen([] {
        // The way back is set before the level window opens, so that leaving it can bring the pass
        // up again.
        LevelPropertyController::ReturnTo(EventToReturnTo::Pass, &BattlePassMainController::Open);
        CookingDataUtils::OpenCookingStart(-1);
    });
}

void BattlePassMainController::OnMoreCoins() {
    // A bundle that can be shown goes before the store.
    if (Pass().CanShowBundle()) return BattlePassGiftBagController::Open()->PushCacheUI(this);
    StoreUIController::Open({MonetizationIAPEventPlacement::PlacementBattlepassShop},
                            {{.data1 = "battlepass", .Source = OpenStoreSource::BattlePass}});
    // The store may not have opened, so its window is looked up and checked.
    if (Ref shop = StoreUIController::GetUI()) shop->PushCacheUI(this);
}

void BattlePassMainController::OnLastRewardClicked() {
    // A tap while the bubble is up is ignored, so it starts no second timer.
    if (view.bubble->IsActive()) return;
    view.bubble->SetActive(true);
    CallAfter(this, LastRewardBubbleSeconds, [this] { view.bubble->SetActive(false); });
}

}  // namespace events::pass
