/*
 * Shows the Easter track and passes taps on to the model, which owns the state. Rows are built
 * afresh from the config and the saved entries, and the model's refresh event is what the track is
 * set up to follow. A tap either claims an unlocked prize or explains why a locked one can't be
 * had yet.
 */
#include "game/events/easter/easter_day_main_controller.h"

#include "game/config/texts/amount_texts.h"
#include "game/config/texts/localization_manager.h"
#include "game/events/easter/easter_notices.h"
#include "game/events/easter/easter_reports.h"
#include "game/events/shared/building_shop.h"
#include "game/progress/cooking_data_utils.h"
#include "game/store/price_label.h"
#include "game/ui/popup_manager.h"
#include "game/ui/res_util.h"

namespace events::easter {

// The index is a row's place in the config list, not its level Id, and must lie within that list.
static EasterDayUIModel RewardAt(int index, bool isFree) {
    return Easter().RewardOf(EasterDayModel::Levels()[index], isFree);
}

void EasterDayMainController::Open() {
    if (!Easter().IsActivityOpened()) return;
    Ref window = OpenOfEaster<EasterDayMainController>("EasterDayMain");
    // Despite its name the flag is true once the help has been shown. It is set before the help
    // opens, so later visits go straight to the track.
    if (Easter().GetStorageActivityData().IsFirstOpenHelp) return;
    Easter().GetStorageActivityData().IsFirstOpenHelp = true;
    OpenOfEaster<EasterDayHelpController>("EasterDayHelp")->PushCacheUI(window);
}

void EasterDayMainController::PrivateAwake() {
    // The view has to be bound first, since each line after it uses the view's nodes.
    view.Bind(node);
    BindEvent(view.help, [this] { OpenOfEaster<EasterDayHelpController>("EasterDayHelp")->PushCacheUI(this); });
    BindEvent(view.close, [this] { OnBack(); });
    BindEvent(view.play, &EasterDayMainController::OnPlay);
    // This only starts the payment. The golden line changes later, when the model is told that the
    // purchase succeeded.
    BindEvent(view.activate, [] { Easter().Purchase(); });
    CountDown(Easter(), view.timer);
    SetUpTrack(view.track, Easter(), EventEnum::RefreshEasterDay);
}

// --- what it shows ---------------------------------------------------------------------------------------------------

static TrackPrize PrizeOf(const EasterDayUIModel& reward) {
    // Boxes and buildings show a picture of their own. A normal reward shows the icon and amount
    // of its first item alone, and just its state if the list is empty.
    if (reward.RewardType() != EasterDayRewardType::Normal) return {reward.State, reward.Picture()};
    List<UIItemData> items = reward.RewardList();
    if (items.empty()) return {reward.State};
    return {reward.State, ResUtil::GetIcon(items.front().id, ResourceIconType::Big),
            StringUtils::TimesText(items.front())};
}

// A row bears the wins that it needs.
TrackLevel EasterDayMainController::LevelAt(int index) const {
    return {EasterDayModel::Levels()[index].UpgradeNeed, PrizeOf(RewardAt(index, true)),
            PrizeOf(RewardAt(index, false))};
}

void EasterDayMainController::RefreshHead() {
    PriceLabel::Show(view.price, EasterDayConfigManager::Instance().GetActivityConfig()->ShopId);
    // The buy button and the activated mark exclude each other, both following the purchase itself
    // and not its animation.
    view.activate.node->SetActive(!Easter().IsPurchased());
    view.activated->SetActive(Easter().IsPurchased());
    view.wins->text = LocalizationManager::Instance().GetLocalizedStringWithFormat(
        "UI_easter_2022_wins", *Easter().GetStorageActivityData().FinishedLevelNum);
}

void EasterDayMainController::OnLevelUnlockShown() { ReportLevelShown(Easter().CurrentLevel()); }

// --- taps ------------------------------------------------------------------------------------------------------------

static void ExplainLocked(const EasterDayUIModel& reward, Ref<Node> tipPlace) {
    // A locked box shows what is in it, whichever line it belongs to and whether or not the ticket
    // is missing.
    if (reward.RewardType() == EasterDayRewardType::Box) return void(ShowItemsTip(reward.RewardList(), tipPlace));
    // Goes by the ticket animation, not by the payment, so a golden prize still asks for the
    // ticket until that animation has ended.
    bool lacksTicket = !reward.IsFree && !Easter().IsPlayActivedTicketAnimation();
    Text line = LocalizationManager::Instance().GetLocalizedString(lacksTicket ? "UI_easter_2022_tip_lockReward"
                                                                               : "UI_easter_2022_tip_unlockReward");
    if (reward.IsFree || reward.RewardType() != EasterDayRewardType::Deco)
        return TipBoxController::Open(line, tipPlace, 0, 0);
    // Only a building on the golden line gets the tip with a preview button; one on the free line
    // gets the plain text above.
    EasterDayBuildingRewardPreviewTipBoxController::Open(reward.BuildingId(), line, tipPlace);
}

void EasterDayMainController::OnPrizeTapped(int index, bool isFree, Ref<Node> tipPlace) {
    EasterDayUIModel reward = RewardAt(index, isFree);
    if (reward.State == TrackState::Locked) return ExplainLocked(reward, tipPlace);
    // A prize that is about to unlock, or is already claimed, ignores the tap.
    if (reward.State != TrackState::Unlocked) return;
    // Reported ahead of the claim, which closes this window.
    ReportClaim(reward.Rewards());
    Easter().Claim(reward);
}

bool EasterDayMainController::OnBack() {
    PopupManager::Instance().FinishCurrentStage(true);
    Close();
    return true;
}

void EasterDayMainController::OnPlay() {
    // Closes before the reminder, which gets the start of cooking as its next step. Unlike going
    // back, this doesn't finish the popup stage.
    Close();
    RemindOfRebuildingThen([] { CookingDataUtils::OpenCookingStart(-1); });
}

}  // namespace events::easter
