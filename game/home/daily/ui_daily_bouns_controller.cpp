/*
 * Shows the seven days of the bonus and claims the one that is due. PrivateAwake fills in the
 * rewards once, and RefreshUI sets the looks and keeps state and showDay, on which the button and
 * the flying icons rely. A claim goes to the model, whose event comes back to OnClaimed to close
 * the window and send the icons off.
 */
#include "game/home/daily/ui_daily_bouns_controller.h"

#include "game/assets/op_utils.h"
#include "game/assets/resources_manager.h"
#include "game/config/tables/reward_tables.h"
#include "game/config/texts/localization_manager.h"
#include "game/core/events/resource_events.h"
#include "game/core/events/store_events.h"
#include "game/core/utils/utils.h"
#include "game/framework/audio_logic_manager.h"
#include "game/home/daily/daily_reports.h"
#include "game/ui/home_screen.h"
#include "game/ui/res_util.h"

namespace home {

using BonusState = DailyBonusModel::BonusState;

// Loading the sprites and unloading the atlas share this name, so that what is released is what
// was used.
constexpr const char* DailyBonusAtlas = "UIDailyBonusAtlas";

void UIDailyBounsController::Open() { UIManager::OpenWindow<UIDailyBounsController>("DailyTask/UIDailyBouns"); }

void UIDailyBounsController::PrivateAwake() {
    // OnOpenWindow plays a sound of its own instead.
    isPlayDefaultOpenAudio = false;
    view.Bind(node);
    // Ends at the first day without a row; RowOf also stops it after the seventh, so it can't run
    // past the view's days.
    for (int day = 1; DailyBonusModel::RowOf(day); ++day) ShowReward(day);
    BindEvent(view.ButtonClaim, &UIDailyBounsController::OnClaimButton);
}

// The day must have a row, because the pointer is not tested here.
void UIDailyBounsController::ShowReward(int day) {
    const TableDailyBonus& row = *DailyBonusModel::RowOf(day);
    DayItem& item = *view.days[day - 1];
    item.RewardIcon->sprite = ResourcesManager::Instance().GetSpriteVariant(DailyBonusAtlas, row.image);
    Text title = LocalizationManager::Instance().GetLocalizedStringWithFormat("UI_daily_bonus_day", day);
    // Both looks are filled, since RefreshUI switches between them.
    for (Ref<Node> look : {item.CurDayNode.node, item.DayNode.node}) {
        GetItem<LocalizeTextMeshUi>("NumberText", look)->SetText(Utils::FormatNumber(row.rewardCount));
        GetItem<LocalizeTextMeshUi>("DayText", look)->SetText(title);
    }
}

void UIDailyBounsController::OnOpenWindow(const UIWindowData&) {
    EventDispatcher::Instance().AddEventListener(ClaimDailyBonusEvent::Name, this, &UIDailyBounsController::OnClaimed);
    RefreshUI();
    AudioLogicManager::Instance().PlaySound("sfx_ui_common_openspecial");
}

// Pairs with the listener added on opening, so a closed window no longer answers claims.
void UIDailyBounsController::OnCloseWindow(bool) { EventDispatcher::Instance().RemoveEventListeners(this); }

void UIDailyBounsController::Destroyed() { OpUtils::UnloadSpriteAtlas(DailyBonusAtlas); }

// With day 3 due, showDay is 3 and days 1 and 2 are marked completed. Once it is claimed, day 4
// answers NextDayCanClaim, so showDay is 4 and days 1 to 3 are marked. After day 7 is claimed no
// day answers, state stays NotCanClaim and all seven are marked.
void UIDailyBounsController::RefreshUI() {
    state = BonusState::NotCanClaim;
    showDay = 1;
    for (int day = 1; day <= DailyBonusModel::DailyDays; ++day) {
        BonusState ofDay = DailyBonusModel::Instance().GetDailyBonusState(day);
        if (ofDay != BonusState::NotCanClaim) state = ofDay, showDay = day;
        view.days[day - 1]->CurDayNode->SetActive(ofDay == BonusState::CanClaim);
        view.days[day - 1]->DayNode->SetActive(ofDay != BonusState::CanClaim);
    }
    // A second pass, because the marks need the final showDay.
    for (int day = 1; day <= DailyBonusModel::DailyDays; ++day)
        view.days[day - 1]->CompletedDayNode->SetActive(day < showDay || state == BonusState::NotCanClaim);
    view.TextClaimButton->SetTerm(state == BonusState::CanClaim ? "&key.UI_button_claim_text" : "&key.UI_button_ok");
}

void UIDailyBounsController::OnClaimButton() {
    // With nothing due the button reads OK and only closes the window.
    if (state != BonusState::CanClaim || !DailyBonusModel::RowOf(showDay)) return PlayDisappearAnim();
    // Refused when the date has changed while the window was open.
    if (!DailyBonusModel::Instance().ClaimBonus(showDay, true, 1)) return RefreshUI();
    // Hidden so that the day can't be claimed again while the window leaves.
    view.ButtonClaim.node->SetActive(false);
    ReportDailyBonusClaimed(showDay);
    EventDispatcher& bus = EventDispatcher::Instance();
    bus.DispatchEvent(ClaimDailyBonusEvent(showDay));
    if (ResUtil::IsQVBoost(ResourceId(DailyBonusModel::RowOf(showDay)->rewardId)))
        bus.DispatchEvent(RefreshBoostStoreEvent());
}

// Twice for a claim made here, since the model has told of it too: twice the icons fly.
void UIDailyBounsController::OnClaimed() {
    PlayDisappearAnim();
    const TableDailyBonus* row = DailyBonusModel::RowOf(showDay);
    Ref<HomeScreen> home = HomeScreen::Opened();
    // A claim made here doesn't call RefreshUI on success, so state and showDay still describe the
    // day just claimed. Without the home screen the icons have nowhere to fly.
    if (state != BonusState::CanClaim || !row || !home) return;
    auto id = ResourceId(row->rewardId);
    DayItem& today = *view.days[showDay - 1];
    // Boosts fly to the Play button, other rewards to their resource bar.
    if (ResUtil::IsQVBoost(id))
        return ResUtil::FlyResToTarget(ResHostUI::MainUI, id, row->rewardCount, today.CurDayNode,
                                       home->PlayButton()->node);
    ResUtil::FlyToResBar(ResHostUI::MainUI, id, row->rewardCount, today.RewardIcon.node);
}

}  // namespace home
