// The bag: its items, its empty slots, and one cell that buys another. A tap on an item puts it back on the board.
#pragma once

#include "game/merge/screens/merge_package_unit.h"
#include "game/ui/ui_window_controller.h"

namespace merge {

class MergePackageController : public UIWindowController {
    COMPONENT(MergePackageController)
public:
    static void Open();
    // Nothing happens at the most, or without the coins.
    void AddBagUnit();

private:
    void PrivateAwake() override;
    void OnCloseWindow(bool) override;
    void RefreshBag();
    void PointAtSlot(int slot);

    Ref<Node> normalRoot;
    List<Ref<MergePackageUnit>> Bagunits;
};

}  // namespace merge
