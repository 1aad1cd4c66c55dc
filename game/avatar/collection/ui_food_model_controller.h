// The album of food models, a theme a page. Opening it turns surplus copies into pieces and reveals what is new; a
// theme that is complete gives decorations for the town, which a second window previews there.
#pragma once

#include <optional>

#include "engine/scene/task.h"
#include "game/avatar/collection/food_model_cells.h"
#include "game/ui/bars/res_bar_host.h"
#include "game/ui/ui_window_controller.h"

namespace avatar {

class UIFoodModelController : public UIWindowController, public IResBarHost {
    COMPONENT(UIFoodModelController)
public:
    struct Data {
        int themeId = 0;
    };

    // At the first theme for an unknown one.
    static void Open(int themeId);
    // Shows the theme's models as they are now, and goes on to reveal the new ones.
    Routine UpdateCells(bool animGrid);
    // Who leaves in a hurry, by whatever way, still gets to see what a complete theme has brought; taking it leads out.
    bool TryShowThemeReward();
    bool OnBack() override;

    ResHostUI HostKind() const override { return ResHostUI::FoodModelUI; }
    Ref<Node> GetResTransform(ResourceId) override { return view.pieceIcon; }
    Ref<Node> flyParentTransform() override { return node; }

private:
    struct AlbumView : View {
        VIEW(AlbumView, "Prefabs/UI/UIFoodModel/UIFoodModel")
        Bound<Animator> grid{this, "Root/FoodModelGrid"};
        Bound<LocalizeTextMeshUi> title{this, "Root/Title"};
        Bound<Node> pieces{this, "ClipNum"};
        Bound<Node> pieceIcon{pieces, "__Image"};
        Bound<Node> schedule{this, "Root/SchedullPos/UIFoodModelSchedull"};
        Bound<Button> back{this, "Root/BackButton"};
        Bound<Button> previous{this, "Root/ButtonGroup/PreviouBtn"};
        Bound<Button> next{this, "Root/ButtonGroup/NextBtn"};
    };

    void PrivateAwake() override;
    void OnOpenWindow(const UIWindowData& data) override;
    void OnClose();
    Routine SetUp();
    Routine TurnPage(int step);
    void FillCells();
    void ShowStartingProgress();
    Routine OpenGrid();
    Routine RewardProgress();
    static void ShowThemeReward(const TableTheme& theme);
    static Task<> FocusOnReward(TableTheme theme);

    AlbumView view;
    Ref<UIFoodModelSchedull> schedull;
    List<TableTheme> themes;
    int index = 0;
    List<Ref<UIFoodModelItem>> cells;
    bool isSurplusShown = false;
    std::optional<TableTheme> completed;  // its reward is granted, but not shown yet
};

class UIFoodModelPreviewBuildingController : public UIWindowController {
    COMPONENT(UIFoodModelPreviewBuildingController)
public:
    struct Data {
        List<int> ItemIdList;
        int themeId = 0;
    };

    // The caller begins the town's preview; this ends it.
    static void Open(const Data& data);
    bool OnBack() override;

private:
    struct PreviewView : View {
        VIEW(PreviewView, "Prefabs/UI/UIFoodModel/UIFoodModelPreviewBuilding")
        Bound<Button> back{this, "BottomGroup/BackButton"};
        Bound<Button> apply{this, "BottomGroup/BuildButton"};
    };

    void PrivateAwake() override;
    void OnOpenWindow(const UIWindowData& given) override;
    void OnCloseWindow(bool destroy) override;

    PreviewView view;
    Data data;
};

}  // namespace avatar
