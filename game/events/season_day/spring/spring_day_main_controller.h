// The spring day's main window. It takes the place of the home screen, over the town's square with all of the event's
// buildings: a row of them, each earned by a level.
#pragma once

#include "engine/motion/animator.h"
#include "engine/ui/scroll_view.h"
#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/events/season_day/season_names.h"
#include "game/events/shared/event_window.h"

namespace events::season_day {

// Enabled hooks the window to the device's back key and Disabled has to unhook it, or the device
// would keep calling a disabled window.
class SpringDayMainController : public EventWindow {
    COMPONENT(SpringDayMainController)
public:
    // Behind its curtain, or at once. Nothing happens while the event is closed.
    static void Show(bool loading);

    UIWindowType WindowType() const override { return UIWindowType::FullScreen; }
    // Back to the home screen, behind the curtain.
    void Close() override;
    // In the preview it only leaves the preview; otherwise it closes the window. It answers true
    // in both cases.
    bool OnBack() override;
    void OnPause(Ref<UIWindow>) override;
    void OnResume() override;
    void Enabled() override;
    void Disabled() override;

private:
    // A part that is looked up inside another one, such as nextLevel inside play, has to be
    // declared after it, because members are initialised in the order of declaration.
    struct MainView : View {
        VIEW(MainView, "Prefabs/UI/Activities/SpringDay/SpringDayMain")
        Bound<Animator> animator{this, ""};
        Bound<Button> background{this, "Background"};
        Bound<Label> timer{this, "TopGroup/TimerGroup/__TimerText"};
        Bound<Node> tickets{this, "TopGroup/ActivityCurrencyNum"};
        Bound<Button> close{this, "RightGroup/CloseButton"}, help{this, "LeftGroup/HelpButton"};
        Bound<Button> preview{this, "LeftGroup/PreviewButton"}, apply{this, "LeftGroup/ChangeBuildingsButton"};
        Bound<Button> play{this, "BottomGroup/PlayButton"};
        Bound<Label> nextLevel{play, "LevelNumberText"};
        Bound<ScrollView> list{this, "BottomGroup/BuildingSelectGroup/ScrollView"};
        Bound<Node> cells{list, "Viewport/Content"};
        // It lies outside the scroll view, so it doesn't move with the cells and PlaceTip has to
        // carry it along.
        Bound<Node> tip{this, "BottomGroup/SpringDayCellTipBox"};
        Bound<LocalizeTextMeshUi> tipName{tip, "__NameText"};
        Bound<Label> tipCondition{tip, "__LockLevelText"};
        Bound<Node> previewGroup{this, "SpringDayPreviewBuilding"};
        Bound<Button> back{previewGroup, "BottomGroup/BackButton"};
    };
    struct CellView : View {
        VIEW(CellView, "Prefabs/UI/Activities/SpringDay/SpringDayMainBuildingCell")
        Bound<Button> select{this, "SelectedButton"};
        Bound<Image> icon{select, "__BuildingImage"};
        Bound<Node> selected{select, "SelectedState"}, locked{select, "LockState"}, owned{select, "GotState"};
        // Sits inside the lock mark, so the number goes when the lock does.
        Bound<Label> level{locked, "__LevelText"};
        Bound<Button> take{select, "CanGetStateButton"};
    };
    static constexpr int NoCell = -1;

    void PrivateAwake() override;
    void OnOpenWindow(const UIWindowData&) override;
    void OnCloseWindow(bool) override;
    void OnBackKey();
    void AddCell(int index);
    void RefreshCells();
    void PlaceTip();
    void OnSelect(int index);
    void OnTake(int index);
    void Deselect();
    Routine EnterPreview();
    Routine LeavePreview();

    MainView view;
    List<SpringDayRewardConfig> rewards;
    // The item ids of rewards, in the same order; one index serves rewards, buildings and cells
    // alike.
    List<int> buildings;
    // Held by pointer because a view's parts are given the address of their view, which a growing
    // vector would otherwise move.
    std::vector<std::unique_ptr<CellView>> cells;
    // An index into cells, or NoCell.
    int selected = NoCell;
    bool inPreviewMode = false, isLeaving = false;
};

}  // namespace events::season_day
