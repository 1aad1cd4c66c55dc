// Around the board: its button at home, the die, two windows that offer coins, its help, its warning in a level.
#pragma once

#include "engine/ui/image.h"
#include "game/events/dice_board/food_adventure_model.h"
#include "game/events/shared/event_button.h"
#include "game/events/shared/event_window.h"
#include "game/events/shared/leave_warning.h"

namespace events::dice_board {

// Stands at home and opens the board. Its news mark follows CanRoll, so it shows for the free roll
// as well as for one that can be paid.
class FoodAdventureButtonController : public EventButton {
    COMPONENT(FoodAdventureButtonController)
public:
    // None while the event is closed.
    static Ref<Node> Create(Ref<Node> parent, EActivityType);

private:
    ActivityEntity& Event() const override { return Board(); }
    bool HasNews() const override { return Board().CanRoll(); }
    void OnTap() override;
};

// The die tumbles, lies still, and lets the piece walk.
class FoodAdventureRollRandomDiceController : public EventWindow {
    COMPONENT(FoodAdventureRollRandomDiceController)
public:
    static void Open(const RollResult& roll);

    // Does not close the die: the board stays locked until the clip's end hands it the roll.
    bool OnBack() override { return false; }

private:
    void PrivateAwake() override;
    // Takes the number by value, so the routine keeps its own copy across its waits.
    Routine Tumble(int diceNum);
};

// A <dice_board.bundle>.
struct BoardBundleView : View {
    Bound<Button> buy{this, "BuyButton"};
    // Looked up under the button, not under the view's root.
    Bound<Label> price{buy, "Text"};
    Bound<Node> first{this, "TopReward"}, others{this, "RewardGroup"};
    Bound<Node> tag{this, "TagGroup"}, onlyOnce{this, "DescribeText"};
    // Lies inside the tag, so hiding the tag hides it too.
    Bound<Label> discount{tag, "TagText"};

    // Needs a bound view. Hides the whole block when there is nothing to sell.
    void Fill() const;
};

class FoodAdventureBundleController : public EventWindow {
    COMPONENT(FoodAdventureBundleController)
public:
    static void Open();

private:
    struct OfferView : View {
        VIEW(OfferView, "Prefabs/UI/Activities/FoodAdventure/FoodAdventureLotteryPackage")
        Bound<Button> close{this, "Root/CloseButton"};
        Nested<BoardBundleView> bundle{this, "Root/MainGroup"};
    } view;

    void PrivateAwake() override;
};

// Opens when a roll cannot be paid, and offers three ways to coins: a level, a video or the
// bundle.
class FoodAdventureLackEventCoinController : public EventWindow {
    COMPONENT(FoodAdventureLackEventCoinController)
public:
    static void Open();

private:
    struct LackView : View {
        VIEW(LackView, "Prefabs/UI/Activities/FoodAdventure/FoodAdventureLotteryInsufficient")
        Bound<Button> close{this, "Root/CloseButton"};
        Bound<Button> play{this, "Root/MainGroup/ButtonGroup/PlayButton"};
        Bound<Button> video{this, "Root/MainGroup/ButtonGroup/RVButton"};
        Bound<Label> videoCoins{video, "Text"};
        Nested<BoardBundleView> bundle{this, "Root/RightGroup"};
    } view;

    void PrivateAwake() override;
    // Leaves the board for the next level, where customers bring coins.
    void OnPlay();
    void OnVideo();
};

// Its closing, not its opening, starts the guide on the board.
class FoodAdventureHelpController : public EventHelpWindow {
    COMPONENT(FoodAdventureHelpController)
public:
    static void Open();

private:
    TextView Sound() const override { return "sfx_ui_battlepass_help"; }
    void OnCloseWindow(bool destroy) override;
};

// Adds only the stake; the rest of the warning is the base window's.
class FoodAdventureFailedController : public LeaveWarningWindow {
    COMPONENT(FoodAdventureFailedController)
    void ShowStake() override;
};

}  // namespace events::dice_board
