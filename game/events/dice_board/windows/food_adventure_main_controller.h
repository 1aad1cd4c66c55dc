// The board. A roll is granted at once and then shown: the die, the walk, the cell's reward, and perhaps a lap's box.
#pragma once

#include "engine/ui/slider.h"
#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/events/dice_board/windows/board_widgets.h"
#include "game/events/shared/event_window.h"
#include "game/ui/bars/res_bar_host.h"

namespace events::dice_board {

class FoodAdventureMainController : public EventWindow, public IResBarHost {
    COMPONENT(FoodAdventureMainController)
public:
    // Nothing opens while the event is closed.
    static void Open();

    // When the die lies still.
    void Jump(const RollResult& roll) { Start(ShowRoll(roll)); }
    // Points to the roll button, the first time.
    void TryShowGuide();

    bool OnBack() override;

    ResHostUI HostKind() const override { return ResHostUI::FoodAdventrueMainUI; }
    Ref<Node> GetResTransform(ResourceId resourceId) override;
    Ref<Node> flyParentTransform() override { return node; }

private:
    struct BoardView : View {
        VIEW(BoardView, "Prefabs/UI/Activities/FoodAdventure/FoodAdventureMain")
        Bound<Node> board{this, "Root/MainGroup"}, pieces{this, "Root/__CharacterFlagMoveGroup"};
        Bound<Slider> laps{this, "Root/LeftGroup/Slider"};
        Bound<Label> lap{this, "Root/LeftGroup/Level1/Text"};
        Bound<Node> lapBoxes{this, "Root/LeftGroup/Boxes"};
        Bound<Slider> flag{this, "Root/FlagGroup"};
        Bound<Label> flagText{flag, "Text"};
        Bound<Node> flagDone{flag, "OverIcon"};
        Bound<Button, Animator> bigBox{this, "Root/StageBoxButtonGroup"};
        Bound<Image> bigBoxPicture{bigBox, "Image"};
        Bound<Node> bigBoxTip{bigBox, "__TipBoxPosition"};
        Bound<Node> gems{this, "Root/TopGroup/DiamondNum"}, coins{this, "Root/TopGroup/TicketNum"};
        Bound<Label> timer{this, "Root/TopGroup/TimerGroup/__TimerText"};
        Bound<Button> help{this, "Root/TopGroup/HelpButton"}, close{this, "Root/TopGroup/CloseButton"};
        Bound<Button> roll{this, "Root/BottomGroup/PlayButton"};
        Bound<Label> cost{roll, "Text"};
        Bound<Button> bundle{this, "Root/RightGroup/LotteryButton"};
        Bound<Node> mask{this, "Mask"};
    };

    void PrivateAwake() override;
    void OnOpenWindow(const UIWindowData&) override { Start(Appear()); }
    void OnCloseWindow(bool) override;
    void AddCellsAndBoxes();
    Routine Appear();
    void Refresh();
    void RefreshBoxes();
    void OnRoll();
    Routine ShowRoll(RollResult roll);
    Routine Collect(Ref<FoodAdventureMainCell> cell, UIItemData reward);
    Routine OpenBox(FoodAdventureLapRewardConfig box);

    BoardView view;
    List<Ref<FoodAdventureMainCell>> cells;
    List<Ref<FoodAdventureBoxItem>> boxes;
    Ref<FoodAdventurePlayer> piece;
    Ref<ResBar> gemBar, coinBar;
    Ref<FoodAdventureMainCell> emptiedCell;  // under the piece
    List<ResourceId> won;                    // of which the home screen's bars are yet to hear
    Colour costColour;
    bool isShowingRoll = false;
};

}  // namespace events::dice_board
