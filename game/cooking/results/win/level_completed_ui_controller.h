// A second window for a won level, with fireworks and a count of the coins. It pays gems too, but no box, and credits
// few events. No flow opens it; the level's developer menu does.
#pragma once

#include "engine/motion/animator.h"
#include "game/cooking/level/in_level_events.h"
#include "game/cooking/results/win/level_win.h"
#include "game/cooking/screens/level_window.h"

namespace cooking {

// Paths run from the parent named in each binding. Members are initialised in the order of their
// declaration, so a parent such as root, targets or comboRow has to stay above the members bound
// to it.
struct LevelCompletedView : View {
    VIEW(LevelCompletedView, "Prefabs/UI/Cooking/LevelFinish/LevelCompletedUI")
    struct Target : View {
        // The amount's text; the row around it is switched on and off through Root().
        Bound<LocalizeTextMeshUi> amount{this, "Text"};
    };

    Bound<Animator> animator{this, ""};
    Bound<Node> events{this, "ActivityGroup"};
    Bound<Node> smiles{this, "CollectChallengePoint"};
    Bound<Node> root{this, "LevelCompletedUI"};
    Bound<Node> fund{root, "CookingFundExpNode"};
    Bound<Node> fireworks{this, "Particle_System"};
    Bound<LocalizeTextMeshUi> title{root, "UI/Title"};
    Bound<Button> close{root, "UI/close"};
    Bound<Node> stars{root, "UI/Stars"};
    Bound<Node> comboRow{root, "UI/Levelfloor/ComboIcon"};
    Bound<LocalizeTextMeshUi> bestCombo{comboRow, "ComboText"};
    Bound<Node> targets{root, "UI/MiddleBG/Target"};
    Nested<Target> experience{targets, "TargetCookerExp"};
    Nested<Target> gems{targets, "TargetDiamond"};
    Nested<Target> keys{targets, "TargetKey"};
    Nested<Target> coins{targets, "TargetCoin"};
    // Lies inside the coins' row, and is switched on by the coin count only when the combo has
    // earned something.
    Nested<Target> comboCoins{targets, "TargetCoin/Combo"};
    Bound<Button> next{root, "Button/NextButton"};
};

// Open is the way in, since Init is private and has to run once for each window: it saves the win.
// The buttons, OnBack and the routines all rely on what Init has set.
class LevelCompletedUIController : public LevelWindow {
    COMPONENT(LevelCompletedUIController)
public:
    bool StopEffect = false;  // keeps the fireworks off

    // Saves the win.
    static void Open(Ref<cooking::LevelCollection> lvCollection, const ComboMasterActivityChestConfig* chestConfig);
    static Ref<LevelCompletedUIController> GetUI();

    void OnClickNext();
    void OnClickClose() { OnResultSaved(false); }
    bool OnBack() override;
    int GetSortingOrder() const;

private:
    void PrivateAwake() override;
    void Init(Ref<cooking::LevelCollection> levelCollection);
    void ShowRewards();
    void ShowEventGains();
    Routine CountCoins();
    Routine PlayState(Text state);
    Routine LaunchFireworks();
    Routine CheckStart();
    Routine CheckActivityPendant();
    void EnableButtons(bool areEnabled);
    void OnResultSaved(bool recommendLevel);

    LevelCompletedView view;
    // Empty until Init, because a LevelWin can't exist without its level. The routines and button
    // handlers use it without checking.
    std::optional<LevelWin> win;
    // Not owned, and may be null. It is read a second or more after opening, so it has to outlive
    // the event panels.
    const ComboMasterActivityChestConfig* chest = nullptr;
};

}  // namespace cooking
