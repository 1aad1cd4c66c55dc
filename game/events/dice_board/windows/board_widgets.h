// What stands on the board: its cells, the player's piece, the boxes for laps, the bar of its coins.
#pragma once

#include "engine/assets/view.h"
#include "engine/motion/animator.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "game/events/dice_board/food_adventure_model.h"
#include "game/ui/bars/res_bar.h"

namespace events::dice_board {

Ref<Sprite> BoardSprite(TextView name);
// A chest, or the building itself.
Ref<Sprite> PictureOf(const FoodAdventureLapRewardConfig& box);

class FoodAdventureMainCell : public Component {
    COMPONENT(FoodAdventureMainCell)
public:
    struct CellView : View {
        VIEW(CellView, "Prefabs/UI/Activities/FoodAdventure/FoodAdventureItem")
        Bound<Animator> box{this, "BoxGroup"};
        Bound<Animator> reward{this, "RewardGroup"};
        Bound<Node> icon{reward, "Icon"};
        Bound<Node> start{this, "Start"};
    } view;
    int position = 0;

    // Shows what it pays in the present lap.
    void Refresh();
    void Appear();

    void Created() override { view.Bind(node); }
};

class FoodAdventurePlayer : public Component {
    COMPONENT(FoodAdventurePlayer)
public:
    Tween HopTo(Ref<Node> point, float seconds);

    void Created() override;
};

// In the column of laps.
class FoodAdventureBoxItem : public Component {
    COMPONENT(FoodAdventureBoxItem)
public:
    void Refresh(const FoodAdventureLapRewardConfig& shown);

    void Created() override;

private:
    struct BoxView : View {
        VIEW(BoxView, "dice_board/lap_box")
        Bound<Button> button{this, ""};
        Bound<Node> open{this, "Ahead"}, next{open, "Next"}, claimed{this, "OverIcon"};
        Bound<Image> picture{open, "Image"};
        Bound<Label> lap{open, "Lable/Text"};
    } view;
    FoodAdventureLapRewardConfig box;
};

// A balloon with what the box holds; nothing for a building.
void TellWhatIsIn(const FoodAdventureLapRewardConfig& box, Ref<Node> target);

// On a <bars.res_bar>.
class FoodAdventureCoinNum : public ResBar {
    COMPONENT(FoodAdventureCoinNum)
public:
    void Created() override;
};

}  // namespace events::dice_board
