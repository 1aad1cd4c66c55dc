// The row of looks at the foot of the home screen, among which the player chooses for a place in the town. A cell shows
// its look in the town; the tick pays for it and builds it (deco_picker_purchase.cpp).
#pragma once

#include "engine/assets/view.h"
#include "engine/scene/task.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/scroll_view.h"
#include "game/core/events/home_events.h"
#include "game/core/ui_item_data.h"

// clang-format off
namespace config { struct TableActivityAreaStage; }
namespace deco { class DecoArea; class DecoItem; class DecoItemCellController; class DecoNode; class LongPressArrowComponent; }
// clang-format on

namespace home {

class UIWorldMainController;

class DecoPicker : public Component {
    COMPONENT(DecoPicker)
public:
    void Init(Ref<UIWorldMainController> homeScreen);
    // As if the cross were tapped. Without one, a look is to be chosen first. False while the picker isn't open.
    bool Back();

    void Destroyed() override;

private:
    using Cell = Ref<DecoItemCellController>;

    struct PickerView : View {
        Bound<Node> selectGroup{this, "BuildGroup/SelectGroup"};
        Bound<ScrollView> scrollView{this, "BuildGroup/SelectGroupScrollView"};
        Bound<Button> cancel{this, "BuildGroup/CancelButton/CancelIButton"};
        Bound<Button> determine{this, "BuildGroup/DetermineButton/DetermineButton"};
        Bound<Image> determineImage{determine, "BtnImage"};
    };
    // What one press of the tick has come to.
    struct Purchase {
        Ref<DecoItem> item;
        UIItemData charged{};
        bool firstBuyOnNode = false;
        bool clearTempCache = false;  // the window that has stepped aside doesn't come back
    };

    List<Cell>& ActiveRow() { return isScrolling ? scrollDecoItemCells : decoItemCells; }
    Cell CellAt(int index);
    void ResetCells();
    void ShowRow(int choices, bool mayCancel);
    void ShowOnlyCells(int count);
    void OnSelectNode(const SelectNodeEvent& e);
    void FillRow(Ref<DecoNode> site, int selectId);
    void Scroll2Cell(int targetIndex);
    void OnChooseItemEvent(const SelectItemEvent& e);
    void OnBtnCancel();
    void onLongPressArrowEvent(const LongPressArrowEvent& e);

    void onSelectThemeArea(const SelectThemeAreaEvent& e);
    void ApplyTheme(const TableActivityAreaStage& theme);

    void OnBuildConfirm();
    // These three are false when the item is not to be built.
    bool Acquire(Purchase& purchase);
    bool AcquireFestivalItem(Purchase& purchase);
    bool buyItemWithResource(Purchase& purchase, ResourceId resourceId, int count);
    void LeaveForOtherWindow();
    Task<> applySelection(Purchase purchase);

    Ref<UIWorldMainController> home;
    PickerView view;
    List<Cell> decoItemCells, scrollDecoItemCells;  // made as they are first needed, and used again
    bool isScrolling = false;
    Ref<DecoArea> themeArea;  // whose themes the row shows, in place of looks
    Ref<LongPressArrowComponent> longPressArrow;
};

}  // namespace home
