/*
 * Shows the player a lost level and the ways on from it: retry, retry after a video, upgrades, or
 * leaving. Open first picks the window that fits the map. Init then records the loss and fills the
 * view, and a routine keeps timers and the video button fresh. The video leads into the same retry
 * as the button, with one flag set. Both ways of leaving share one method.
 */
#include "game/cooking/results/loss/level_failed_ui_controller.h"

#include "engine/ui/shrink_to_fit.h"
#include "game/ads/ad_logic_manager.h"
#include "game/config/cooking/level_progress.h"
#include "game/config/global_config_keys.h"
#include "game/config/global_config_manager.h"
#include "game/config/tables/ad_tables.h"
#include "game/cooking/events/activity_buff_model.h"
#include "game/cooking/level/game_static_member_manager.h"
#include "game/cooking/level/in_level_events.h"
#include "game/cooking/level/level_collection.h"
#include "game/cooking/level/level_ending.h"
#include "game/cooking/results/loss/another_try.h"
#include "game/cooking/screens/game_ui_controller.h"
#include "game/cooking/start/fc_upgrade_guider.h"
#include "game/cooking/start/level_play_button.h"
#include "game/cooking/start/level_start_hooks.h"
#include "game/core/events/event_dispatcher.h"
#include "game/framework/audio_logic_manager.h"
#include "game/progress/bars/life_number.h"
#include "game/progress/client_mgr.h"
#include "game/progress/upgrades/upgrade_shop_model.h"
#include "game/store/bundles/level_failed_bundle_model.h"
#include "game/ui/hasty_taps.h"
#include "game/ui/ui_manager.h"

namespace cooking {

constexpr VideoPosition RetryVideo = VideoPosition::ReStartGameRandomBuff;
constexpr float FailedRefreshSeconds = 1;
constexpr float GapBesideBundle = 24;

// The first match wins: a season day, then a continuous pass, then the ordinary window. A pass
// whose current index is not 0 shows its notice instead of its failed window. The type is written
// with its namespace because the class has a member of the same name.
void LevelFailedUIController::Open(Ref<cooking::LevelCollection> level) {
    const InLevelEvents& events = InLevelEvents::Instance();
    if (Ref season = events.SeasonDayOf(level->MapId)) return season->OpenFailedWindow(*level);
    if (Ref pass = events.ContinuousPassOf(level->MapId))
        return pass->GetCurIndex(true) != 0 ? pass->OpenNoticeWindow(*level) : pass->OpenFailedWindow(*level);
    UIManager::OpenWindow<LevelFailedUIController>("Cooking/LevelFinish/LevelFailedUI")->Init(level);
}

void LevelFailedUIController::Close() { UIManager::CloseWindow<LevelFailedUIController>(); }

void LevelFailedUIController::PrivateAwake() {
    isPlayDefaultOpenAudio = false;
    // The parts of the view are used from here on, so it is bound first.
    view.Bind(node);
    view.lives->Add<LifeNumber>();
    levelTargets.emplace(view.targets);
    levelBoosts.emplace(view.boosts);
    BindEvent(view.retry, &LevelFailedUIController::OnClickRetry);
    BindEvent(view.upgrade, &LevelFailedUIController::OnClickUpgrade);
    BindEvent(view.video, &LevelFailedUIController::OnVideoClick);
    BindEvent(view.board->close, &LevelFailedUIController::OnClickClose);
    BindEvent(view.challengeBoard->close, &LevelFailedUIController::OnClickClose);
    BindEvent(view.bundle->buy, [] { LevelFailedBundleModel::Instance().Purchase(); });
    LetHastyTapsPass(this);

    LevelFailedBundleModel::Instance().Purchased.Add(this, &LevelFailedUIController::RefreshLevelFailedBundleState);
    EventDispatcher& bus = EventDispatcher::Instance();
    // These can arrive before Init has set a level, which is why UpdateBoosts checks for one.
    bus.AddEventListener(EventEnum::REFRESH_BOOST_STORE, this, &LevelFailedUIController::UpdateBoosts);
    bus.AddEventListener(EventEnum::REFRESH_PURCHASE_STORE, this, &LevelFailedUIController::UpdateBoosts);
}

void LevelFailedUIController::Init(Ref<cooking::LevelCollection> level) {
    // Set before all else, as the methods called below read the level from this member.
    LevelCollection = level;
    SaveLoss(*level);
    Ref box = InLevelEvents::Instance().MysteryBox.OpenOrNot();
    // A loss on a map that is not ordinary leaves the mystery box's progress alone.
    if (box && InLevelEvents::IsOrdinaryMap(level->MapId)) box->Reset();

    ShowLevel();
    ShowUpgradeHints();
    OfferVideo();
    // Comes after ShowUpgradeHints, because the width it works out depends on whether the upgrade
    // tip is shown.
    RefreshLevelFailedBundleState();
    level->GameUICtr->ResetComboUI();
    AudioLogicManager::Instance().StopAllMusic();
    AudioLogicManager::Instance().PlaySound("sxf_ui_cooking_fail");
    Start(KeepFresh());
    // Not over the retry button: that takes a life and starts the level, without a way past the upgrades.
    FCUpgradeGuider::Instance().StartGuiderOnLevelFailedUI(view.upgrade.node,
                                                           OwnedCall(this, [this] { OnClickUpgrade(); }));
}

// --- what it shows ---------------------------------------------------------------------------------------------------

static TextView LossReasonKey(const LevelCollection& level) {
    // A mishap is named before the clock or the guests, as it is what ended the level. Without
    // one, a level with a time limit ran out of time, and any other ran out of guests.
    if (level.LevelResult.TriggeredFailedType != FailedType::Non) return "UI_level_failed_rule";
    return level.CopyConfig.TimeOut > 0 ? "UI_level_failed_time" : "UI_level_failed_guests";
}

// The window has a board for main levels and one for challenges, and shows just one of them. The
// price in lives goes with the first, since a challenge costs a play instead.
void LevelFailedUIController::ShowLevel() {
    bool isChallenge = LevelCollection->IsExtraMode();
    view.board->Root()->SetActive(!isChallenge);
    view.character->SetActive(!isChallenge);
    view.retryPrice->SetActive(!isChallenge);
    ShowPriceInLives(*view.retryPrice);
    view.challengeBoard->Root()->SetActive(isChallenge);
    view.challenger->SetActive(isChallenge);
    (isChallenge ? view.challengeBoard : view.board)->title->SetText(LevelTitle());
    view.reason->SetTerm(LossReasonKey(*LevelCollection));
    ShowLoss(*view.loss);

    // Must be made before UpdateBoosts, which hands it to the boosts.
    startModel = StartModelOfPlayed(*LevelCollection);
    levelTargets->Refresh(*startModel);
    UpdateBoosts();
}

void LevelFailedUIController::UpdateBoosts() {
    if (LevelCollection) levelBoosts->Refresh(startModel, LevelCollection->IsExtraMode());
}

void LevelFailedUIController::ShowUpgradeHints() {
    int endOfTips =
        GlobalConfigManager::Instance().GetGlobalNumberConfig(GlobalNumberConfigKey::lose_upgradetips_close);
    // Enters the shop for the map of the lost level before its items are read below.
    ClientMgr::Instance().EneterUpgradeShop(LevelCollection->MapId);
    const UpgradeShopModel& shop = *ClientMgr::Instance().UpgradeShopModel;
    // All are locked until the first level is won.
    bool hasUpgrades = std::ranges::any_of(
        shop.ShopItemList, [](const auto& item) { return item->ItemState != UpgradeShopItemState::Locked; });
    view.upgrade.node->SetActive(hasUpgrades);
    // The tip needs an upgrade that is not locked, and goes away for good once the player reaches
    // the configured level. The reminder has its own condition.
    view.upgradeTip->SetActive(hasUpgrades && !CommonUtils::IsLevelReached(endOfTips));
    view.upgradeReminder->SetActive(shop.CanShowLevelUp(false) || shop.CanShowLevelUp(true));
}

// For a player who has lost this level often enough in a row.
void LevelFailedUIController::OfferVideo() {
    const TableConfigRewardAd* row = AdLogicManager::GetConfigVideo(RetryVideo);
    // With a para1 of 3, the offer begins at the third loss. Without a config row, or below that
    // count, canShowVideo is left as it was and the button follows it.
    if (row && ClientMgr::Instance().GetLevelFaliedCount() >= row->para1) {
        AdRewardedVideoPlacementMonitor::Bind(view.video.node, NameOf(RetryVideo));
        canShowVideo = AdLogicManager::CanShowVideo(RetryVideo, true);
    }
    view.video.node->SetActive(canShowVideo);
}

// Board and bundle stand in the middle together. The tip sticks out on the other side.
void LevelFailedUIController::RefreshLevelFailedBundleState() {
    // With a bundle 300 wide, beside is 300 + 24 = 324 and the board moves 162 to the left. If the
    // board is 800 wide and the tip 100, the extent becomes 800 + 324 + 200 = 1324. The tip counts
    // twice because the extent grows evenly to both sides, while the tip sticks out on one.
    // Without a bundle the board returns to the middle.
    float beside = view.bundle->Refresh() ? view.bundle->Root()->Width() + GapBesideBundle : 0;
    view.root->SetAnchoredPosition({-beside / 2, view.root->AnchoredPosition().y});
    float forTip = view.upgradeTip->IsActive() ? 2 * view.upgradeTip->Width() : 0;
    view.extent->SetWidth(view.root->Width() + beside + forTip);
    // Has to follow the new width, so that the window is scaled to it.
    node->Get<ShrinkToFit>()->SizeChanged();
}

// The video is grey while none may show, as just after one that was broken off.
Routine LevelFailedUIController::KeepFresh() {
    while (true) {
        // Waits first, so the initial refresh comes a second after the window was filled.
        co_await Seconds(FailedRefreshSeconds);
        levelBoosts->RefreshTimers();
        view.lives->Get<LifeNumber>()->UpdateEnergyTime();
        // canShowVideo stays the first condition, so a video that was not offered never becomes
        // clickable here.
        view.video->interactable = canShowVideo && AdLogicManager::CanShowVideo(RetryVideo, false);
    }
}

// --- the ways on -----------------------------------------------------------------------------------------------------

void LevelFailedUIController::OnClickRetry() {
    // The video's callback leads here too, and the window may have been closed by then.
    if (!IsWindowOpened()) return;
    LevelCollection->LevelResult.SendEvent(false);
    // False for a plain tap and true after a watched video, so the buff is set or cleared on each
    // retry.
    ActivityBuffModel::Instance().SetVideoBuff(activedVideoBuff);
    // While this is set, the notice of lives closes as soon as it has given one.
    GameStaticMemberManager::Instance().IsRetryUINow = true;
    // The flag above is set before this check, since it is the check that may open the notice of
    // lives. On a refusal the window stays open.
    if (!CheckCanPayForTry(*LevelCollection)) return;
    Disappear();
    RetryLevel(*LevelCollection, WithEventBoosts(levelBoosts->SelectedBoosts));
}

// Its button comes back with the next refresh, however the video ends.
void LevelFailedUIController::OnVideoClick() {
    // Asked before the video, so that nobody watches one for a try he can't pay for. OnClickRetry
    // asks again afterwards.
    if (!CheckCanPayForTry(*LevelCollection)) return;
    view.video->interactable = false;
    // The flag is set only when the video counts as watched. A video broken off leaves the next
    // plain retry without the buff.
    Function<void()> watched = OwnedCall(this, [this] {
        activedVideoBuff = true;
        OnClickRetry();
    });
    AdLogicManager::TryShowRewardedVideo(RetryVideo, watched);
}

// Back does the same as the close button, and true tells the caller that it has been dealt with.
bool LevelFailedUIController::OnBack() {
    OnClickClose();
    return true;
}

void LevelFailedUIController::Leave(bool toUpgrades) {
    Disappear();
    LeaveLostLevel(*LevelCollection, toUpgrades);
}

}  // namespace cooking
