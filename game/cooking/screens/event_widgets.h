// The widgets of live events on a level's screen. At the start a streak announces its buff and the combo master its
// target, and each holds the level meanwhile; during play, counters take smiles, candies and dice.
#pragma once

#include "engine/assets/view.h"
#include "engine/base/list.h"
#include "engine/scene/routine.h"
#include "engine/ui/label.h"
#include "game/cooking/level/combo_manager.h"

namespace cooking {

class BoostIcons;

class EventWidgets : public Component {
    COMPONENT(EventWidgets)
public:
    // Takes those of the last attempt away.
    void Init(Ref<LevelCollection> levelCollection, Ref<BoostIcons> icons);

    void OnComboChanged();
    void OnOrderFinish(const Customer& customer);
    void FlyFoodAdventureCoin(Ref<Node> source, Function<void()> landed);

    // None in a level in which no smiles are collected.
    Ref<Node> SmileCounter() const { return smiles.counter; }
    void ShowSmileCount();

    void Created() override { view.Bind(node); }

private:
    struct Parts : View {
        VIEW(Parts, "Prefabs/UI/Cooking/GameUI/GameUI")
        Bound<Node> dice{this, "TopGameUI/DiceGroup"};
        Bound<Label> diceCount{dice, "Text"};
        Bound<Node> smilePoint{this, "TopGameUI/CollectChallengePoint"};
        Bound<Node> candyPoint{this, "TopGameUI/HalloweenCandyPoint"};
        Bound<Node> comboMasterPoint{this, "TopGameUI/ComboMaster"};
    };
    struct SmileParts : View {
        VIEW(SmileParts, "UI/CollectChallenge/CollectChallengeGameUI")
        Bound<Node> counter{this, "CollectChallengeGameUI"};
        Bound<Label> count{counter, "NumberText"};
    };

    void CreateCounters();
    void ShowDiceCount();
    Routine Announce();
    Ref<Node> CreateWinStreakWidget() const;
    Ref<Node> CreateMysteryBoxWidget() const;
    Routine HoldLevelForStreak();
    void CheckComboMaster();
    void ShowComboMasterSign();
    void ClearComboMaster();

    Parts view;
    SmileParts smiles;
    Ref<LevelCollection> level;
    Ref<BoostIcons> boostIcons;
    Ref<Node> streakWidget, candyCounter;
    Ref<Node> comboMasterWidget;  // first its display, then its sign
    ComboManager::OnAddCombo onAddCombo;
};

}  // namespace cooking
