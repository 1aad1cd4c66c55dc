/*
 * Runs the windows that end a season day's level. A win window shows its reward, then saves and
 * pays as soon as Init runs; its button only plays the flight of the reward, and the end of the
 * count in the bar leads home. The day's subclass supplies the bar, the reward, the payment and
 * the flight. A failed window offers another try, for which a ticket is needed, or leaves the lost
 * level. In both, the interactable flag of the main button also records that the choice has been
 * made.
 */
#include "game/events/season_day/level/result_windows.h"

#include "engine/base/numbers.h"
#include "engine/base/random.h"
#include "game/config/cooking/number_range.h"
#include "game/cooking/events/activity_utils.h"
#include "game/cooking/level/game_static_member_manager.h"
#include "game/cooking/level/level_collection.h"
#include "game/cooking/level/level_ending.h"
#include "game/cooking/results/loss/another_try.h"
#include "game/cooking/screens/game_ui_controller.h"
#include "game/core/utils/utils.h"
#include "game/events/season_day/activity_ticket_model.h"
#include "game/events/season_day/summer/summer_day_coins.h"
#include "game/framework/audio_logic_manager.h"
#include "game/framework/user_data_moudule.h"
#include "game/net/messages/item_changes.h"
#include "game/progress/bars/currency_bars.h"
#include "game/progress/client_mgr.h"
#include "game/ui/res_util.h"

namespace events::season_day {

static void SoundTheEnd(LevelCollection& level, TextView sound) {
    level.GameUICtr->ResetComboUI();
    // The music stops before the closing sound starts, so the two don't overlap.
    AudioLogicManager::Instance().StopAllMusic();
    AudioLogicManager::Instance().PlaySound(sound);
}

// --- a win -----------------------------------------------------------------------------------------------------------

void TicketWinWindow::PrivateAwake() {
    // Init plays its own sound through SoundTheEnd, so the default one is turned off.
    isPlayDefaultOpenAudio = false;
    bar = AddBar(FindObj("Root/CurrencyGroup")->Child(0));
    bar->HideAdd();
    completedButton = FindObj("Root/BttomGroup/UpgradeButton")->Get<Button>();
    BindEvent(completedButton, &TicketWinWindow::OnClickCompletedButton);
}

// The order matters. The level is stored first because the later steps read it, and ShowReward
// comes before SaveResult because the spring draws its gems there: paid earlier, they would still
// be 0.
void TicketWinWindow::Init(Ref<cooking::LevelCollection> level) {
    LevelCollection = level;
    ShowReward();
    SoundTheEnd(*level, "sxf_ui_cooking_victory");
    SaveResult();
}

void TicketWinWindow::SaveResult() {
    LevelCollection->LevelResult.SendEvent(false);
    ActivityUtils::SaveResult(*LevelCollection);
    // The payment goes in as a callback of FinishLevel and is virtual, so each day pays in its own
    // way behind the same saving.
    ClientMgr::Instance().FinishLevel(LevelCollection->LevelId, [this] { AddLevelWinRewards(); });
    NoteOutcome(true);
}

// Back does the same as the button while that can be pressed. Afterwards it is swallowed, so the
// flight isn't cut short.
bool TicketWinWindow::OnBack() {
    if (completedButton->interactable) OnClickCompletedButton();
    return true;
}

void TicketWinWindow::OnClickCompletedButton() {
    // Switched off before the flight starts. This blocks a second press and tells
    // OnNumberAnimationEnd that the reward is on its way. Without a flight there is no count to
    // wait for, so the way home starts at once.
    completedButton->interactable = false;
    if (!FlyReward()) OnFlyEnd();
}

// A count that ends before the button is pressed is ignored, and so is one that ends after the
// window has closed. Several coins can land one after another, and only the first count to end may
// lead home.
void TicketWinWindow::OnNumberAnimationEnd() {
    if (IsWindowOpened() && !completedButton->interactable) OnFlyEnd();
}

void TicketWinWindow::OnFlyEnd() {
    FsmParamDecoration param = HomeParamOf(*LevelCollection);
    param.WorldId = ClientMgr::Instance().CurrWorldId;
    param.Success = param.RecommendLevel = true;
    param.RewardCompletedLevelId = LevelCollection->LevelId;
    Disappear();
    GoHome(param);
}

Ref<ResBar> SpringDayLevelWinUIController::AddBar(Ref<Node> place) { return place->Add<DiamondNum>(); }

void SpringDayLevelWinUIController::ShowReward() {
    // The amount is drawn once and kept in gems, so the label, the payment and the flight agree on
    // it.
    NumberRange range = NumberRange::Parse(ActivityCommonConfigManager::Instance().GetActivityConfig()->Rewards);
    gems = SharedRandom().IntUpTo(range.start, range.end);
    FindObj("Root/RewardsGroup/RewardCell/AmountText")->Get<Label>()->text = Utils::FormatNumber(gems);
}

// The bar hears of them when they land.
void SpringDayLevelWinUIController::AddLevelWinRewards() {
    UserDataMoudule::AddRes(ResourceId::Gem, gems, {ItemChangeReason::PassLevel, ToText(LevelCollection->LevelId), ""});
    // A level name that is not a number is passed on as 0.
    SpringDay().OnFinishLevel(ParseInt(LevelCollection->CopyConfig.LvName1).value_or(0));
}

// Only for show, as the gems were added in AddLevelWinRewards. It reports a flight every time, so
// the way home goes through OnNumberAnimationEnd.
bool SpringDayLevelWinUIController::FlyReward() {
    ResUtil::FlyToResBar(HostKind(), ResourceId::Gem, gems, FindObj("Root/RewardsGroup/RewardCell/Icon"));
    return true;
}

Ref<ResBar> SummerDayLevelWinUIController::AddBar(Ref<Node> place) { return place->Add<SummerDayCoinNumber>(); }

void SummerDayLevelWinUIController::ShowReward() {
    // Kept in a field because FlyReward later takes the starting points of the coins from it.
    stars = FindObj("Root/RewardsGroup/SummerDayLevelProgress")->Add<SummerDayLevelWinProgress>();
    stars->Refresh(LevelCollection->LevelResult);
}

void SummerDayLevelWinUIController::AddLevelWinRewards() {
    // The amount comes from the level's result, not from the number of stars that fly.
    SummerDay().AddLevelWinRewards(LevelCollection->LevelResult.AddSummerDayCoinNum);
}

bool SummerDayLevelWinUIController::FlyReward() {
    // One coin leaves from each new star. A replay that goes from grade 2 to grade 2 has no new
    // star, so nothing flies and the button leads straight home.
    for (Ref<Node> star : stars->FlyPositions) ResUtil::FlyToResBar(HostKind(), ResourceId::SummerDayCoin, 1, star);
    return !stars->FlyPositions.empty();
}

// --- a loss ----------------------------------------------------------------------------------------------------------

void TicketFailedWindow::PrivateAwake() {
    isPlayDefaultOpenAudio = false;
    // Bound first, because the ticket bar and the targets are built on nodes of the view.
    view.Bind(node);
    tickets = view.tickets->Add<TicketResBar>();
    levelTargets.emplace(view.targets);
    BindEvent(view.close, [this] { OnBack(); });
    BindEvent(view.play, &TicketFailedWindow::OnClickRetry);
}

void TicketFailedWindow::Init(Ref<cooking::LevelCollection> level) {
    LevelCollection = level;
    startModel = StartModelOfPlayed(*level);
    view.title->text = TitleOfLevel(names, level->CopyConfig);
    levelTargets->Refresh(*startModel);
    // Only a layout whose stars node is active shows them. GetOrAdd keeps a second Init from
    // adding the component twice.
    if (view.stars->IsActive()) view.stars->GetOrAdd<SummerDayLevelProgress>()->Refresh(level->CopyConfig);
    SoundTheEnd(*level, "sxf_ui_cooking_fail");
    ClientMgr::Instance().EneterUpgradeShop(level->MapId);
}

bool TicketFailedWindow::OnBack() {
    // A disabled play button means that a retry is under way, so back must not leave the level any
    // more.
    if (!view.play->interactable) return true;
    Disappear();
    LeaveLostLevel(*LevelCollection);
    return true;
}

void TicketFailedWindow::OnClickRetry() {
    // An event that has ended meanwhile has no tickets, and no shop.
    if (!names.model().IsActivityOpened()) return void(OnBack());
    LevelCollection->LevelResult.SendEvent(false);
    // Without a ticket the button stays enabled, so the player can press it again after getting
    // one.
    if (!BaseTicketShopController::CheckCanPlay()) return;
    view.play->interactable = false;
    Retry();
}

// The spring day gets here straight from the button, the summer day only when its ticket has
// landed.
void TicketFailedWindow::Retry() {
    GameStaticMemberManager::Instance().IsRetryUINow = false;
    Disappear();
    RetryLevel(*LevelCollection, {});
}

void SummerDayLevelFailedUIController::Retry() {
    // Held in a field, since a local lock would end with this function while the ticket is still
    // in the air.
    flight = TouchLock(this);
    ResUtil::FlyResToTarget(HostKind(), ResourceId::SummerDayTicket, 1, view.price,
                            OwnedCall(this, [this] { TicketFailedWindow::Retry(); }),
                            ActivityTicketModel::Instance().IsTicketUnlimited() ? 0 : 1);
}

}  // namespace events::season_day
