// Bundles side by side: the two starter packs, and the three of the special sale. With another number of rows a window
// shows none.
#pragma once

#include "game/config/tables/store_tables.h"
#include "game/store/bundle_cell.h"
#include "game/ui/ui_manager.h"

namespace store {

// Two cells for the starter packs. The model opens this window when a popup is due and closes it
// once a pack has been paid for.
class BeginnerBundleController : public UIWindow {
    COMPONENT(BeginnerBundleController)
public:
    static void Open();
    // Skips the saved record, so a group can be looked at without belonging to it.
    static void Open_Debug(int group);
    static void Close() { UIManager::CloseWindow<BeginnerBundleController>(); }

private:
    struct StarterView : View {
        VIEW(StarterView, "Prefabs/UI/SpecialOffer/BeginnerBundle")
        Bound<Button> close{this, "Root/Close"};
        Bound<Node> bundles{this, "Root/Bundles"};
        // Both cells hang below bundles, so hiding that node hides them together. Their number is
        // what OnOpenWindow compares with the rows.
        Nested<BundleCell> cells[2] = {{bundles, "BundleCell1"}, {bundles, "BundleCell2"}};
    };

    static void OpenWith(const List<TableStarterPack>& rows);
    void PrivateAwake() override;
    void OnOpenWindow(const UIWindowData& data) override;
    void OnCloseWindow(bool) override;
    void OnClickClose();

    StarterView view;
};

// Three cells and a clock. Besides the close button and a purchase, the end of the sale's time
// closes it.
class SpecialSaleController : public UIWindow {
    COMPONENT(SpecialSaleController)
public:
    static void Open();
    static void Open_Debug(int group);
    static void Close() { UIManager::CloseWindow<SpecialSaleController>(); }

private:
    struct SpecialSaleView : View {
        VIEW(SpecialSaleView, "Prefabs/UI/SpecialOffer/SpecialSale")
        Bound<Button> close{this, "Root/Close"};
        Bound<Label> time{this, "Root/Time/TimeText"};
        Bound<Node> bundles{this, "Root/Bundles"};
        // A fourth bundle would need a cell here and in the prefab, or the window would show none.
        Nested<BundleCell> cells[3] = {{bundles, "BundleCell1"}, {bundles, "BundleCell2"}, {bundles, "BundleCell3"}};
    };

    static void OpenWith(const List<TableSpecialSaleConfig>& rows);
    void PrivateAwake() override;
    void OnOpenWindow(const UIWindowData& data) override;
    void OnCloseWindow(bool) override;
    // Runs beside the open window and looks at the model once a second, so a change to the saved
    // start shows at the next tick.
    Routine CountDown();

    SpecialSaleView view;
};

}  // namespace store
