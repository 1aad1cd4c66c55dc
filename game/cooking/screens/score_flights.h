// What is earned flies from the customer to the target bar, which shows the new score when it lands: dishes, coins or
// likes, by the kind of the level's target. Smiles fly to their event's counter.
#pragma once

#include "engine/base/function.h"
#include "engine/scene/node.h"
#include "game/config/cooking/play_rows.h"

namespace cooking {

class Customer;
class EffectFlights;
class EventWidgets;
class LevelCollection;
class TargetBar;

class ScoreFlights : public Component {
    COMPONENT(ScoreFlights)
public:
    void Init(Ref<LevelCollection> levelCollection, Ref<TargetBar> targetBar);

    void OnProvideFood(const Customer& customer);
    void OnCombo(const Customer& customer, int comboCount);
    void OnOrderFinish(const Customer& customer);

    void Created() override;

private:
    void FlyIcon(GameTemplateEnum kind, Ref<Node> source, Ref<Node> goal, float speed, Function<void()> landed);
    void FlyLike(const Customer& customer);
    void FlySmile(const Customer& customer);
    void Pay(const Customer& customer);
    void FlyCoins(Ref<Node> source);
    void ShowScore();

    Ref<LevelCollection> level;
    Ref<TargetBar> bar;
    Ref<EffectFlights> flights;
    Ref<EventWidgets> widgets;
};

}  // namespace cooking
