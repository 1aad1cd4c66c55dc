// The level window's first tab: a restaurant's levels as far as they are open, and under them the lock of the next
// round with the keys that it still wants. One level is chosen, and the panel beside the list shows it.
//
// level_list_unlocks.cpp plays what keys open; level_list_guides.cpp the key's flight and the tutorials.
#pragma once

#include "engine/scene/routine.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/toggle.h"
#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/home/level_window/level_cell_controller.h"

namespace cooking {
struct WorldGuideDataQV3;
}

namespace home {

class LevelFindJobStateView;
class LevelRewardView;
class LevelStart2PlayStateView;

struct LevelListView : View {
    VIEW(LevelListView, "level_window/level_tab")
    Bound<ScrollView> scroll{this, "SelectGroup/ScrollView"};
    Bound<Node> content{scroll, "Viewport/Content"};
    Bound<Node> grid{content, "ContentGroup"};
    Bound<Node> message{content, "MessageGroup"};
    Bound<Node> keyCount{message, "MessageTextGroup"};
    Bound<Image> keyIcon{keyCount, "KeyImage"};
    Bound<Label> keyNumber{keyIcon, "NumberText"};
    Bound<Node> opensLevels{message, "MessageTextGroup2/RightText1"};
    Bound<Node> opensRestaurant{message, "MessageTextGroup2/RightText2"};
    Bound<Node> opening{message, "Opening"};
    Bound<Animator> lock{message, "LockImageGroup"};
    Bound<Node> nextDish{content, "NextDish"};
    Bound<Image> nextDishPicture{nextDish, "Stage/Picture"};
    Bound<LocalizeTextMeshUi> nextDishName{nextDish, "Name"};
    Bound<LocalizeTextMeshUi> nextDishLevel{nextDish, "Level"};
    Bound<Node> rewardBar{this, "SelectGroup/SliderGroup"};
    Bound<Node> newLevels{this, "InformationGroup/NewLevels"};
    Bound<Node> state1{this, "InformationGroup/State1"};
    Bound<Node> state2{this, "InformationGroup/State2"};
};

class LevelListController : public Component {
    COMPONENT(LevelListController)
public:
    List<Ref<LevelCellController>> LevelCellControllers;

    // Builds it anew. A round that the keys in hand open is bought on the way. Keys fly on `flightLayer`.
    void Init(Ref<Node> flightLayer, Ref<Toggle> toggle, const EnterRestaurantParm& parm);
    // Without a level, the first. It leaves the marks of other cells alone.
    void Focus(Ref<LevelModel> model, bool moveScrollView);
    void Focus2CellBaseOnDefaultRules();
    void DeselectCells();
    Ref<LevelCellController> SelectedCell() const;

    // Over so many sixtieths of a second.
    void Scroll2Cell(Ref<LevelModel> model, int scrollFrames);
    void Scroll2Key(int scrollFrames);
    void RefreshKeyView();
    Ref<LevelCellController> CreateLevelCell(Ref<LevelModel> model);

    // The key that was just won flies, and then the tutorials have their turn.
    void StartGuider();
    // For a window that is closing.
    void StopSequences();

    void Created() override;

private:
    void OnToggle(bool isOn);
    void BuildCells();
    void BuildEnd();
    void ShowNextDish();
    void OnTouchLevelCell(const TouchLevelCellEvent& touch);
    Ref<LevelCellController> CellOf(Ref<LevelModel> model) const;
    bool IsBelonged2CurrentRestaurant(const LevelModel& model) const { return model.MapId() == parm.MapId; }
    void HidePanels();
    float RowHeight() const;
    void ScrollTo(float depth, int scrollFrames);

    void TryUnlockNewRound(LevelModel& levelModel);
    Routine StartUnlockNewRestaurant(Ref<LevelModel> levelModel);
    void OnUnlockNewRound(const UnlockNewRoundEvent& unlock);
    Routine StartGuiderUnlockNewRound(Ref<LevelModel> unlocked);
    Routine OpenLock();
    Routine DropNewCells();
    Routine StartGuiderAfterUnlockNewRound(Ref<LevelModel> unlocked);

    Routine StartKeyAnimation();
    Routine FlyKey(Ref<LevelCellController> from, Ref<LevelCellController> box);
    Routine StartGuiderTouchCell(Ref<LevelCellController> cell);
    Routine StartGuiderScroll2Cell(Ref<LevelCellController> cell, WorldGuideDataQV3 step);
    Routine StartGuiderGotoPlay(Ref<LevelModel> model);

    LevelListView view;
    EnterRestaurantParm parm;
    Ref<Node> flightLayer;
    Ref<LevelRewardView> rewardView;
    Ref<LevelStart2PlayStateView> state1;
    Ref<LevelFindJobStateView> state2;
    List<Ref<LevelModel>> levelModels;
    std::unique_ptr<LevelModel> nextWorld;  // what the cell at the end of a world holds
    Ref<LevelModel> restaurantBeingOpened;  // its first level, until it is paid
    Ref<LevelModel> unseenLevel;            // the first of a round that was paid behind another tab
    int completedLevel = -1;                // that has just given a key
    RunningRoutine roundSequence, guideChain;
    Tween scrolling;
};

}  // namespace home
