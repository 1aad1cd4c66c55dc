/*
 * Fills the three tabs of the returning player's window from what Welcome() reports. Each tab
 * binds its nodes once in Created and is then redrawn whole by Refresh, so Created has to run
 * first. The buttons for claiming and buying only call Welcome() and redraw nothing themselves.
 * The calendar makes its cells up front, while the goals' cells are made when Refresh first needs
 * them.
 */
#include "game/events/back_reward/return_tabs.h"

#include "engine/motion/tweens.h"
#include "engine/ui/layout.h"
#include "game/config/texts/localization_manager.h"
#include "game/events/back_reward/return_ui_controller.h"
#include "game/events/shared/event_button.h"
#include "game/events/shared/event_rewards.h"
#include "game/store/price_label.h"
#include "game/ui/home_screen.h"
#include "game/ui/tips/tip_reward_controller.h"

namespace events::back_reward {

// Along the line of the goals.
constexpr float ToFirstGoal = 90, FromGoalToGoal = 200, BeyondLastGoal = 120;
constexpr float ScrollSeconds = 10 / 60.0f;

static void ShowTip(const Text& itemlist, Ref<Node> place) {
    UIManager::OpenWindow<TipRewardController>(TipRewardController::Path)->ShowTipMsg(RewardSetOf(itemlist), place);
}

template <class Cell>
static Ref<Cell> AddCell(TextView name, Ref<Node> parent) {
    return CreateFrom<Cell>(BackRewardModel::GetResFolder() + name, parent);
}

// --- the calendar ----------------------------------------------------------------------------------------------------

void BackRewardSiginInItem::Created() {
    view.Bind(node);
    // The handler reads day when the tap comes, so the tip lists what the last Refresh brought.
    OnClick(view.button, this, [this] { ShowTip(day.Config.itemlist, view.tipPlace); });
}

void BackRewardSiginInItem::Refresh(const BackRewardSignInUIModel& model) {
    day = model;
    // Both backgrounds have a title of their own, and either may be the one shown, so both get the
    // text. Day counts from 0: Day 0 reads as 1 and Day 6 as 7.
    view.dueTitle->text = view.plainTitle->text =
        LocalizationManager::Instance().GetLocalizedStringWithFormat("UI_daily_bonus_day", day.Day + 1);
    ShowRewards(view.rewards, day.RewardList);
    // Exactly one background is on. Claimed days share the plain one with days that can't be
    // claimed, and the mask and tick set them apart.
    view.due->SetActive(day.RewardState == BackRewardState::CanClaim);
    view.plain->SetActive(day.RewardState != BackRewardState::CanClaim);
    view.mask->SetActive(day.RewardState == BackRewardState::Claimed);
    view.tick->SetActive(day.RewardState == BackRewardState::Claimed);
}

void BackRewardSiginInView::Created() {
    view.Bind(node);
    OnClick(view.claim, this, [] { Welcome().ClaimSiginInReward(); });
    // The number of cells is settled here, once. The last day has its own node in the layout, so
    // of 7 days 6 are made from the template and the seventh uses that node.
    int days = Welcome().SignInUIModels().size();
    while (cells.size() < days - 1) cells.push_back(AddCell<BackRewardSiginInItem>("ReturnSignInItem", view.days));
    view.lastDay->SetActive(days > 0);
    // Added after the others, so that it has the highest index, as Refresh finds cells by their
    // day.
    if (days > 0) cells.push_back(view.lastDay->Add<BackRewardSiginInItem>());
}

void BackRewardSiginInView::Refresh() {
    using enum SiginInRewardState;
    SiginInRewardState state = Welcome().GetClaimSiginInRewardeState();
    // Any state but CanClaim shows the claimed sign; the description alone tells a finished
    // calendar from one in progress.
    view.claim.node->SetActive(state == CanClaim);
    view.claimed->SetActive(state != CanClaim);
    view.description->SetTerm(state == CanClaim        ? "UI_return_reward_signin_desc"
                              : state == ClaimFinished ? "UI_return_reward_signin_desc_finish"
                                                       : "UI_return_reward_signin_desc_progress");
    // Day is the index here, so it must stay below the number of days that Created saw.
    for (const BackRewardSignInUIModel& day : Welcome().SignInUIModels()) cells[day.Day]->Refresh(day);
}

// --- the goals -------------------------------------------------------------------------------------------------------

void BackRewardHelpItem::Created() {
    view.Bind(node);
    OnClick(view.button, this, [this] { ShowTip(goal.Config.itemlist, view.tipPlace); });
    // Hands over the goal kept by the last Refresh, so a cell must be refreshed before its button
    // means anything.
    OnClick(view.claim, this, [this] { Welcome().ClaimHelpReward(goal); });
}

void BackRewardHelpItem::Refresh(const BackRewardHelpUIModel& model) {
    using enum BackRewardState;
    goal = model;
    BackRewardState state = goal.RewardState;
    view.card->Show(state == CanClaim  ? RewardState::Due
                    : state == Claimed ? RewardState::Claimed
                                       : RewardState::Plain);
    // A claimed goal still counts as reached. The claim button and the level text take turns: the
    // button shows only while the reward is due.
    view.reached->SetActive(state != CanntClaim);
    view.claim.node->SetActive(state == CanClaim);
    view.level.node->SetActive(state != CanClaim);
    view.level->text = LocalizationManager::Instance().GetLocalizedStringWithFormat(
        "UI_return_reward_help_target", Format("{0}-{1}", goal.LevelIdx, goal.SubLevelIdx));
    view.button->interactable = goal.IsBox();
    view.box->SetActive(goal.IsBox());
    view.gift->SetActive(!goal.IsBox() && !goal.RewardList.empty());
    // The list is tested again because front() needs at least one entry. A goal that is no box
    // shows its first reward only.
    if (!goal.IsBox() && !goal.RewardList.empty()) ShowReward(view.gift, goal.RewardList.front());
}

void BackRewardHelpView::Created() {
    view.Bind(node);
    OnClick(view.play, this, [] {
        // The window goes first, then the home screen starts the next level. If the home screen
        // isn't open, closing is all that happens.
        UIManager::CloseWindow<ReturnUIController>();
        if (Ref home = HomeScreen::Opened()) home->OnBtnNextLevel();
    });
}

void BackRewardHelpView::Refresh() {
    List<BackRewardHelpUIModel> goals = Welcome().HelpUIModels();
    float filled = 0;
    for (int index = 0; index < goals.size(); ++index) {
        if (index == cells.size()) cells.push_back(AddCell<BackRewardHelpItem>("ReturnHelpItem", view.content));
        cells[index]->Refresh(goals[index]);
        // The last reached goal decides the length, even if an earlier one isn't reached. Of three
        // goals, reaching the second gives 90 + 200 = 290, and reaching the third gives 90 + 400 +
        // 120 = 610, past the last goal.
        if (goals[index].RewardState != BackRewardState::CanntClaim)
            filled = ToFirstGoal + index * FromGoalToGoal + (index == goals.size() - 1 ? BeyondLastGoal : 0);
    }
    view.fill->SetActive(filled > 0);
    view.fill->SetSize({filled, view.fill->Size().y});
}

void BackRewardHelpView::ScrollToWhatIsDue() {
    int index = Welcome().GetCanClaimHelpIndex();
    if (index < 0) return;
    // Cells may have just been added, so the layout is brought up to date before the content's
    // width is read.
    LayOutNow(view.content);
    // Never below 0, so content narrower than the viewport stays where it is. With content of 1400
    // and a viewport of 900 the limit is 500: goal 2 scrolls by 400, goal 3 by 500 instead of 600.
    float furthest = std::max(view.content->Size().x - view.viewport->Size().x, 0.0f);
    MoveAnchoredXTo(view.content, -std::min(index * FromGoalToGoal, furthest), ScrollSeconds);
}

// --- the bundle ------------------------------------------------------------------------------------------------------

void BackRewardBundleView::Created() {
    view.Bind(node);
    OnClick(view.buy, this, [] { Welcome().BuyBundle(); });
}

void BackRewardBundleView::Refresh() {
    view.buy.node->SetActive(Welcome().CanBuyBundle());
    view.bought->SetActive(!Welcome().CanBuyBundle());
    const TableBackRewardBundle* row = BackRewardModel::BundleConfig();
    view.contents->SetActive(row);
    // Without a row there is nothing to describe; the contents are hidden by now, and the buttons
    // above are already set.
    if (!row) return;
    view.tag->SetActive(!row->discount.IsEmpty());
    view.discount->text = row->discount;
    PriceLabel::Show(view.price, row->shopId);

    RewardSet rewards = RewardSetOf(row->itemlist);
    view.gems->SetActive(rewards.contains(ResourceId::Gem));
    // Gems have a place of their own, so their amount is read before they are erased; otherwise
    // they would be listed again among the others.
    ShowReward(view.gems, {ResourceId::Gem, rewards.Get(ResourceId::Gem)});
    rewards.erase(ResourceId::Gem);
    ShowRewards(view.others, ItemsOf(rewards));
}

}  // namespace events::back_reward
