/*
 * Draws the player's steps as cards and sends taps on them back to the model. On waking, the
 * window copies the steps of the current chain, and each card is drawn from its step's config and
 * its state in the model. A tap on an open step goes to ClaimBunlde and one on a locked step opens
 * the tip. A step still to be unlocked plays its animation, is marked as seen and is then drawn
 * again as open.
 */
#include "game/events/bundles/steps/continuous_box_ui_controller.h"

#include "engine/ui/pointer.h"
#include "game/assets/resources_manager.h"
#include "game/config/texts/localization_manager.h"
#include "game/framework/audio_logic_manager.h"
#include "game/store/bundle_cell.h"
#include "game/store/price_label.h"
#include "game/ui/popup_manager.h"
#include "game/ui/rewards/reward_rows.h"

namespace events::bundles {

// --- a card ----------------------------------------------------------------------------------------------------------

void StepBundleCell::Refresh(const StepBundleBundleConfig& step) const {
    ShowRewardsOf(step);
    tag->SetActive(!step.Discount.IsEmpty());
    discount->text = step.Discount;
    background->sprite = ResourcesManager::Instance().GetSpriteVariant(Steps().GetAtlas(), step.BgIcon);

    bool isFree = step.IsFree();
    freeIndex->text = ToText(step.BundleIndex);
    paidIndex->text = ToText(step.BundleIndex);
    freeIndex->node->SetActive(isFree);
    paidIndex->node->SetActive(!isFree);
    // A free step leaves both price labels unwritten; they sit in the buy buttons, which stay
    // hidden for it.
    if (!isFree) {
        PriceLabel::Show(price, step.ShopID);
        PriceLabel::Show(lockedPrice, step.ShopID);
    }

    StepBundleState state = Steps().GetStepBundleState(step);
    // Unlocking is neither taken nor open, so such a card is drawn with its locked button until
    // the animation has run. Of the six nodes below exactly one is shown: a paid step that is
    // Unlocking gets buyLocked, and buy once it is Unlocked.
    bool isTaken = state == StepBundleState::Claimed, isOpen = state == StepBundleState::Unlocked;
    taken->SetActive(isFree && isTaken);
    bought->SetActive(!isFree && isTaken);
    take->node->SetActive(isFree && isOpen);
    buy->node->SetActive(!isFree && isOpen);
    takeLocked->node->SetActive(isFree && !isTaken && !isOpen);
    buyLocked->node->SetActive(!isFree && !isTaken && !isOpen);
}

// What a layout has no place for isn't shown.
void StepBundleCell::ShowRewardsOf(const StepBundleBundleConfig& step) const {
    int boosts = int(StepBundleStyle::Boost);
    // Styles 0 and 1 have their own layouts; 2 and anything out of range, such as -1 or 9, fall to
    // the last one.
    Ref<Node> layout = layouts[step.Style >= 0 && step.Style < boosts ? step.Style : boosts];
    for (const Bound<Node>& other : layouts) other->SetActive(other.Get() == layout.Get());
    List<UIItemData> others = ShowCurrencies(layout, StringUtils::StringToRewardDatas(step.Reward));
    // Taken out before the row is filled, so gems never appear among the items.
    others.RemoveIf([](const UIItemData& reward) { return reward.id == ResourceId::Gem; });
    if (Ref<Node> row = layout->Find("ItemsContent")) ShowRewards(row, others);
}

// --- the window ------------------------------------------------------------------------------------------------------

void ContinuousBoxUIController::Open() {
    UIManager::OpenWindow<ContinuousBoxUIController>(Steps().GetUIPath() + "/ContinuousBoxUI");
}

// Taking a step closes it, so what it shows changes only by the unlocking.
void ContinuousBoxUIController::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.close, &ContinuousBoxUIController::OnCloseClick);
    CountDown(Steps(), view.time);
    // A copy, because a claim moves the model to another step or even another chain while the
    // handlers still index this list. It must be filled before SetUp runs.
    steps = Steps().ActiveSteps();
    for (int i = 0; i < std::ssize(view.cells); ++i) {
        // All cards or none: a chain of two steps, or no chain at all, hides all three, and SetUp
        // never reaches past the end of the list.
        view.cells[i].node->SetActive(steps.size() == std::ssize(view.cells));
        if (view.cells[i].node->IsActive()) SetUp(i);
    }
}

// All four buttons are bound at once, though Refresh shows at most one of them. The button that
// the unlocking reveals therefore works without binding again.
void ContinuousBoxUIController::SetUp(int index) {
    const StepBundleCell& cell = *view.cells[index];
    cell.Refresh(steps[index]);
    auto take = [this, index] { Steps().ClaimBunlde(steps[index]); };
    auto explain = [this, index] { StepBundleTipBoxController::Open(view.cells[index]->tipPlace); };
    BindEvent(cell.take, take);
    BindEvent(cell.buy, take);
    BindEvent(cell.takeLocked, explain);
    BindEvent(cell.buyLocked, explain);
    if (Steps().GetStepBundleState(steps[index]) == StepBundleState::Unlocking) Start(PlayUnlockAnimation(index));
}

// Cell and step are references held across the waits, so the list of steps must not be replaced
// while this runs.
Routine ContinuousBoxUIController::PlayUnlockAnimation(int index) {
    const StepBundleCell& cell = *view.cells[index];
    const StepBundleBundleConfig& step = steps[index];
    // Held until the routine ends, so no tap lands on the locked button in the middle of its
    // opening.
    TouchLock lock(this);
    co_await Seconds(0.4f);  // the window is still swelling
    cell.buttons->Play(step.IsFree() ? "free_unlock" : "buy_unlock");
    AudioLogicManager::Instance().PlaySound("sfx_ui_step_bundle_unlock");
    // Read after Play, so that the wait is as long as the animation just started.
    co_await Seconds(cell.buttons->StateSeconds());
    // Has to come before Refresh: until the step is marked as seen its state is still Unlocking,
    // and the card would be drawn locked again.
    Steps().RefreshUnlockAnimationState();
    cell.Refresh(step);
    cell.buttons->Play("unlocked");
}

void ContinuousBoxUIController::OnCloseClick() {
    PopupManager::Instance().FinishCurrentStage(false);
    Close();
}

// --- the tip and the button ------------------------------------------------------------------------------------------

void StepBundleTipBoxController::Open(Ref<Node> target) {
    if (Ref tip = UIManager::OpenWindow<StepBundleTipBoxController>(Steps().GetUIPath() + "/StepBundleTipBox"))
        tip->ShowTipMsg(LocalizationManager::Instance().GetLocalizedString("UI_stepbundle_locked_tip"), target, 0, 0);
}

Ref<Node> StepBundleButtonController::Create(Ref<Node> parent, EActivityType) {
    if (!Steps().IsActivityOpened()) return nullptr;
    // Stands after the check, so a closed event reports no entry.
    Steps().SendShowEntryBI();
    Ref button = CreateFrom<StepBundleButtonController>(Steps().GetResFolder() + "/StepBundleButton", parent);
    // The model sends this event after each step taken, so the button's news mark can follow the
    // new current step.
    button->RefreshOn(EventEnum::RefreshStepBundleUI);
    return button->node;
}

}  // namespace events::bundles
