// The two boosts that are used during play: a sweet for one customer, a cake for all. Their buttons only ask the level
// to use one; it has them fly when it does.
#pragma once

#include "engine/assets/view.h"
#include "engine/base/function.h"
#include "engine/motion/tween.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "game/rooms.h"

namespace cooking {

class LevelCollection;

// For a tap on the sweet while an event gives them away. The level waits until it is read.
void TellThatSmallFoodIsFree();

class FoodBoostButtons : public Component {
    COMPONENT(FoodBoostButtons)
public:
    void Init(Ref<LevelCollection> levelCollection);
    void RefreshCounts();
    // Taps the button at that point of the window, also a hidden one.
    void CheckClickEvent(Vec2 localPos);

    void FlySmallFood(Ref<Node> goal, Function<void()> landed);
    void ShowBigFood(Function<void()> played);

    Ref<Node> SmallFood() const { return view.small->node; }
    Ref<Node> BigFood() const { return view.big->node; }

    void Created() override;

private:
    struct Parts : View {
        VIEW(Parts, "Prefabs/UI/Cooking/GameUI/GameUI")
        Bound<Button> small{this, "CakeButton"};
        Bound<Label> smallCount{this, "CakeButton/Text"};
        Bound<Button> big{this, "CakeButton2"};
        Bound<Label> bigCount{this, "CakeButton2/Text"};
    };

    void TapUnlessHeld(void (FoodBoostButtons::*tap)());
    void OnClickSmallFood();
    void OnClickBigFood();
    bool HasLevelEnded() const;

    Parts view;
    Ref<LevelCollection> level;
    Tween cakeRest;  // the second half of a double tap is no wish to buy another one
};

}  // namespace cooking
