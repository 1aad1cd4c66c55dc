// The step bundle's window with its three cards, the tip of a locked one, and its button at home.
#pragma once

#include "engine/ui/image.h"
#include "game/events/bundles/steps/step_bundle_model.h"
#include "game/events/shared/event_button.h"
#include "game/events/shared/event_window.h"
#include "game/ui/tips/tip_box_controller.h"
#include "game/ui/ui_manager.h"

namespace events::bundles {

// A <bundles.step>.
struct StepBundleCell : View {
    Bound<Image> background{this, "BG"};
    Bound<Node> tag{this, "TagGroup"};
    // Bound inside the tag, so hiding the tag hides it too. Members are initialised in the order
    // they are declared, so tag must stay above it, as buttons, buy and buyLocked must above what
    // they hold.
    Bound<Label> discount{tag, "Label"};
    // Both get the same number; only the one for the step's kind, free or paid, is shown.
    Bound<Label> freeIndex{this, "BlueText"}, paidIndex{this, "YellowText"};
    // By StepBundleStyle.
    Bound<Node> layouts[3] = {
        {this, "ShowGroup/DiamondGroup"}, {this, "ShowGroup/DiamondAndBoostGroup"}, {this, "ShowGroup/BoostGroup"}};
    Bound<Animator> buttons{this, "ButtonGroup"};
    // Of these two and the four buttons below, Refresh leaves exactly one visible.
    Bound<Node> taken{buttons, "OverText"}, bought{buttons, "BoughtText"};
    Bound<Button> take{buttons, "FreeButton"}, takeLocked{buttons, "FreeLockButton"};
    Bound<Button> buy{buttons, "BuyButton"}, buyLocked{buttons, "BuyLockButton"};
    // Written for paid steps only.
    Bound<Label> price{buy, "PriceText"}, lockedPrice{buyLocked, "PriceText"};
    // Where the tip of a locked step is placed.
    Bound<Node> tipPlace{this, "__TipBoxPosition"};

    void Refresh(const StepBundleBundleConfig& step) const;

private:
    void ShowRewardsOf(const StepBundleBundleConfig& step) const;
};

// Shows a chain only if it has as many steps as there are cards. Taking a step closes the window
// through CloseOpened, and a new one is opened for what follows.
class ContinuousBoxUIController : public EventWindow {
    COMPONENT(ContinuousBoxUIController)
public:
    static void Open();
    static void CloseOpened() { UIManager::CloseWindow<ContinuousBoxUIController>(); }

private:
    struct StepsView : View {
        VIEW(StepsView, "Prefabs/UI/Activities/StepBundle/ContinuousBoxUI")
        Bound<Button> close{this, "Root/CloseButton"};
        Bound<Label> time{this, "Root/TimerGroup/__TimerText"};
        // The paths run in the order of the steps: cell 0 shows the first step of the chain.
        Nested<StepBundleCell> cells[3] = {
            {this, "Root/BundleCell1"}, {this, "Root/BundleCell2"}, {this, "Root/BundleCell3"}};
    };

    void PrivateAwake() override;
    void SetUp(int index);
    Routine PlayUnlockAnimation(int index);
    void OnCloseClick();

    StepsView view;
    // Filled once on waking and not changed after, since the button handlers index it and a
    // running animation refers into it.
    List<StepBundleBundleConfig> steps;
};

// Opened with the tapped card's tipPlace as its target.
class StepBundleTipBoxController : public SentenceTipBox {
    COMPONENT(StepBundleTipBoxController)
public:
    static void Open(Ref<Node> target);
};

class StepBundleButtonController : public EventButton {
    COMPONENT(StepBundleButtonController)
public:
    // None while the event is closed.
    static Ref<Node> Create(Ref<Node> parent, EActivityType);

private:
    ActivityEntity& Event() const override { return Steps(); }
    // Only a free current step is news, also while its unlocking has yet to be seen. A paid one
    // isn't.
    bool HasNews() const override { return Steps().CanClaimFreeReward(); }
    void OnTap() override { ContinuousBoxUIController::Open(); }
};

}  // namespace events::bundles
