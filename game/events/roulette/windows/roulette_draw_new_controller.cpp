/*
 * Leads the player through the states of the new roulette, with one group of nodes for the plain
 * wheel and one for the special wheel. Opening reads the state from the model, shows the group
 * that fits and fills its wheel; in the Animating state it then runs the change from one to the
 * other. A free spin closes the window and hands Open to the reward as the way back, so the next
 * opening starts from the model's new state. A purchase is only started here, and its spin arrives
 * from outside through ShowBoughtSpin. While isSpinning is set, neither leaving nor buying is
 * possible.
 */
#include "game/events/roulette/windows/roulette_draw_new_controller.h"

#include "engine/ui/pointer.h"
#include "game/assets/resources_manager.h"
#include "game/config/texts/localization_manager.h"
#include "game/events/shared/event_rewards.h"
#include "game/store/price_label.h"
#include "game/ui/common_windows.h"
#include "game/ui/popup_manager.h"
#include "game/ui/rewards/common_get_reward_controller.h"

namespace events::roulette {

// Used twice: before the balloon opens by itself, and before the plain wheel starts to change.
constexpr float SecondsUntilWindowStands = 0.4f;

// Also given away as the way back from rewards and levels, by which time the event may have
// closed. The check has to come first, because opening reads the active config through a pointer.
void RouletteDrawNewController::Open() {
    if (NewRoulette().IsActivityOpened())
        UIManager::OpenWindow<RouletteDrawNewController>(NewRoulette().GetUIPath() + "/RouletteDrawNew");
}

void RouletteDrawNewController::PrivateAwake() {
    view.Bind(node);
    // Goes through OnBack, so the close button obeys the same rules as the back key.
    BindEvent(view.close, [this] { OnBack(); });
    BindEvent(view.spin, &RouletteDrawNewController::OnSpinTapped);
    BindEvent(view.lack, &RouletteDrawNewController::TellOfMissingWins);
    BindEvent(view.buy, [this] {
        if (!isSpinning) NewRoulette().Purchase();
    });
    CountDown(NewRoulette(), view.timer);
}

// Spin and lack both sit in the normal group, so their own settings matter only while that group
// is shown. In the Animating state the window starts out with the plain wheel.
void RouletteDrawNewController::OnOpenWindow(const UIWindowData&) {
    using enum RouletteDrawState;
    RouletteDrawState state = NewRoulette().GetRouletteDrawState();
    view.normal->SetActive(state != Purchase);
    view.special->SetActive(state == Purchase);
    view.spin.node->SetActive(state != Locked);
    view.lack.node->SetActive(state == Locked);
    // Set even when the plain wheel is shown, because TurnIntoSpecial later reveals the buy button
    // without setting its price.
    PriceLabel::Show(view.price, NewRoulette().GetActivedActivityConfig()->ShopId);
    FillWheel(state == Purchase ? view.specialWheel : view.normalWheel);
    if (state == Animating) Start(TurnIntoSpecial());
    if (state == Locked) CallAfter(this, SecondsUntilWindowStands, &RouletteDrawNewController::TellOfMissingWins);
}

// The slots come from the model and not from the caller, who must pick the wheel that fits the
// model's state. Positions simply count up from 0 in the order of the configs.
void RouletteDrawNewController::FillWheel(Ref<Wheel> wheel) {
    wheel->RestOn(NewRoulette().GetStorageActivityData().SpinAnimationIndex);
    int position = 0;
    for (const RouletteDrawNewActivityModel::Slot* slot : NewRoulette().GetCurrentRewardConfigs(true)) {
        Ref<Sprite> icon = ResourcesManager::Instance().GetSpriteVariant(
            NewRoulette().GetAtlas(), "UI_RouletteDrawNew_Icon_Diamond_" + slot->Icon);
        wheel->ShowSlot(position++, icon, ToText(slot->RewardData().count), false);
    }
}

Routine RouletteDrawNewController::TurnIntoSpecial() {
    // A local of the coroutine, so touches stay locked over all its waits and are released when it
    // ends.
    TouchLock lock(this);
    // Changed before the first wait: FillWheel below needs it, and a window closed halfway opens
    // on the special wheel next time.
    NewRoulette().Refresh(RouletteDrawState::Purchase);
    co_await Seconds(SecondsUntilWindowStands);
    // The special group appears before the normal one goes, as the animation plays over both. The
    // normal group is hidden only when the clip has run its length.
    view.special->SetActive(true);
    FillWheel(view.specialWheel);
    view.animator->Play("NormalToSpecial");
    co_await Seconds(view.animator->StateSeconds());
    view.normal->SetActive(false);
}

void RouletteDrawNewController::TellOfMissingWins() {
    // The delayed call from OnOpenWindow may arrive after the player has left.
    if (!IsWindowOpened()) return;
    Text msg = LocalizationManager::Instance().GetLocalizedStringWithFormat("&key.UI_roulettedraw_new_tip_desc",
                                                                            NewRoulette().GetPlayLevels());
    // Passes this window along so that the balloon's start button can take it away too, and Open
    // so that the player can return to it after the levels.
    RouletteDrawTipBoxController::Open(
        {NewRoulette().GetUIPath() + "/RouletteDrawNewTipBox", msg, this, EventToReturnTo::NewRoulette, &Open},
        view.tipPlace);
}

// --- spinning --------------------------------------------------------------------------------------------------------

void RouletteDrawNewController::OnSpinTapped() {
    std::optional<Spin> spin = NewRoulette().SpinForFree();
    if (!spin) return;
    // Set only once the model has granted a spin; a refused tap must not block the way out.
    isSpinning = true;
    view.normalWheel->SpinTo(spin->position, [this, rewards = spin->rewards] {
        // No other popup comes between the free spin and the offer.
        PopupManager::Instance().BreakPopupChecking();
        // Closed before the reward is shown, since the reward opens the window anew when it is
        // done.
        Close();
        ShowAndReturn(rewards, &Open);
    });
}

// The purchase may be completed when the special wheel is not to be seen: the window is gone,
// another spin is running or the plain wheel is up. The reward is then shown at once, without a
// spin.
void RouletteDrawNewController::ShowBoughtSpin(const Spin& spin) {
    Ref window = OpenedWindow<RouletteDrawNewController>();
    if (!window || window->isSpinning || !window->view.special->IsActive())
        return CommonGetRewardController::Open(spin.rewards);
    window->isSpinning = true;
    // The rewards are copied, because the caller's spin may be gone by the time the wheel stops.
    window->view.specialWheel->SpinTo(spin.position, [window, rewards = spin.rewards] {
        window->Close();
        CommonGetRewardController::Open(rewards);
    });
}

// --- leaving ---------------------------------------------------------------------------------------------------------

bool RouletteDrawNewController::OnBack() {
    // Reports the key as handled although nothing closes, so the wheel can finish and hand over
    // its reward.
    if (isSpinning) return true;
    // Only the offer is worth a question; from the other states the player leaves at once.
    if (NewRoulette().GetRouletteDrawState() != RouletteDrawState::Purchase) {
        Leave();
        return true;
    }
    LocalizationManager& texts = LocalizationManager::Instance();
    CommonUtils::OpenCommonConfirmWindow({
        .DescString = texts.GetLocalizedString("&key.UI_roulettedraw_new_quit_tip"),
        .OKButtonText = texts.GetLocalizedString("&key.UI_roulettedraw_new_quit_btn2"),
        .HasCancelButton = true,
        .CancelCallback = OwnedCall(this,
                                    [this] {
                                        // Cancel is the answer that leaves. It gives up the offer
                                        // by moving to Locked, so the next opening shows the plain
                                        // wheel with its lack button. The OK button has no
                                        // callback, so the offer stays as it was.
                                        NewRoulette().Refresh(RouletteDrawState::Locked);
                                        Leave();
                                    }),
        .CancelButtonText = texts.GetLocalizedString("&key.UI_roulettedraw_new_quit_btn1"),
        .HasCloseButton = false,
    });
    return true;
}

// For a player who walks away. The spins don't come through here but call Close themselves, as a
// reward still follows.
void RouletteDrawNewController::Leave() {
    PopupManager::Instance().FinishCurrentStage(false);
    Close();
}

}  // namespace events::roulette
