// The window that lies over the kitchen for the whole of a level: what remains, the target, the combo, the boosts and
// the pause button. The play object opens and drives it, and it answers only over the level's bus: "GamePause",
// "GameResume", "TopGameUIAppear", "UseBoost" and "GameEnd".
//
//     level.GameUICtr = GameUIController::Open();
//     level.GameUICtr->Init(&level);
//     level.GameUICtr->ShowLevelTarget();
//
// Each thing on it is a class of its own in this folder; the window sets them up and hands calls on.
#pragma once

#include "engine/assets/view.h"
#include "engine/motion/animator.h"
#include "game/ui/ui_window.h"

namespace engine {
class Label;
}

namespace cooking {

class BoostIcons;
class ComboBars;
class Customer;
class EffectFlights;
class EventWidgets;
class FoodBoostButtons;
class LevelClock;
class LevelCollection;
class ScoreFlights;
class TargetBar;

class GameUIController : public UIWindow {
    COMPONENT(GameUIController)
public:
    Ref<cooking::LevelCollection> LevelCollection;
    bool IsPause = false;
    bool IsGameEnd = false;  // "GameEnd" was raised; a second chance clears it

    static Ref<GameUIController> Open();
    UIWindowType WindowType() const override { return UIWindowType::Fixed; }
    int JumpOrder() const override { return 9; }

    // Sets everything up for an attempt.
    void Init(Ref<cooking::LevelCollection> levelCollection);
    void ResetByGame() { Init(LevelCollection); }
    // Holds the level while its target and the notices of its buffs are shown, then starts it.
    void ShowLevelTarget();
    // "normal", "appear" or "disappear".
    void PlayTopUIAnimation(TextView state);

    // Shows what remains, and ends the level when it is over.
    void Tick(float deltaTime);
    void Pause() { IsPause = true; }
    void Resume() { IsPause = false; }
    void OnClickPauseBtn();
    // With the customer's number, from 1. The ordinary screen shows nothing for it.
    virtual void ActionWhenCustomerWalkIn(int /*walkInCustomerCount*/) {}

    // What flies to the target, once the level's result has booked it.
    void OnPrivideFood(Ref<Customer> customer);
    void OnCombo(Ref<Customer> customer, int comboCount);
    void OnOrderFinish(Ref<Customer> customer);
    void SetProgressValue(int value);
    // "7/20"
    Ref<Label> ProgressText() const;

    void SetComboCount(int count);
    // The share of the combo's time that is left.
    void SetComboProgressValue(float percent);
    void ResetComboUI();

    void RefreshFoodBoostUI();
    void RefreshBoostIconVisible();
    // A tap that a tutorial's mask passes on, in the window's own coordinates.
    void CheckClickEvent(Vec2 localPos);
    void FlySmallFoodEffect(Ref<Node> goal, Function<void()> landed);
    void FlyBigFoodEffect(Function<void()> played = {});
    void FlyFoodAdventrueEffect(Ref<Node> source, Function<void()> landed = {});

    // True when a live event has opened its warning, which then takes the next step: `closeWarningAction` to give up,
    // `openLastWindowAction` to go back. `failOrQuit` is "fail" or "quit".
    bool TryWaringBeforeFailing(Function<void()> openLastWindowAction, Function<void()> closeWarningAction,
                                TextView failOrQuit);

    // What a tutorial points at.
    Ref<Node> FlyGoalTS() const;
    Ref<Node> GameTimeIconTs() const;
    Ref<Node> CustomerTS() const;
    Ref<Node> ComboRootTs() const;
    Ref<Node> SmallFoodTS() const;
    Ref<Node> BigFoodTS() const;
    Ref<Node> ComboCountTS() const;

    void Enabled() override;
    void Disabled() override;
    void AppPaused(bool paused) override;

private:
    struct Parts : View {
        VIEW(Parts, "Prefabs/UI/Cooking/GameUI/GameUI")
        Bound<Animator> animator{this, ""};
        Bound<Node> normalBar{this, "TopGameUI/Image"};
        Bound<Node> challengeBar{this, "TopGameUI/Image_Challenge"};
        Bound<Node> timeUp{this, "TopGameUI/TimeUp"};
        Bound<Node> buff{this, "Buff"};
        Bound<Button> pause{this, "PauseButton"};
        Bound<Button> debug{this, "DebugButton"};
    };

    void PrivateAwake() override;
    void OnOpenWindow(const UIWindowData&) override;
    void OnCloseWindow(bool destroy) override;

    void ChooseBar();
    Routine OpenLevelTarget();
    void ShowBuffNotices();
    void StartGame();
    void RefreshRemainCount();
    Routine FinishWithTarget();
    void EndGame();
    void OnBackKey();
    void OnClickDebug();

    Parts view;
    // Of the top bar in use.
    Ref<LevelClock> clock;
    Ref<TargetBar> target;
    Ref<ComboBars> combo;

    Ref<EffectFlights> flights;
    Ref<ScoreFlights> scoreFlights;
    Ref<FoodBoostButtons> foodBoosts;
    Ref<BoostIcons> boostIcons;
    Ref<EventWidgets> eventWidgets;
    bool hasAppeared = false;
    bool isFinishing = false;  // the target is reached: the clock stands for the rest of the attempt
};

}  // namespace cooking
