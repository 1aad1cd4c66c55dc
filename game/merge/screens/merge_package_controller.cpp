/*
 * Shows the bag as a row of cells, one for each slot and one more at the end for buying.
 * RefreshBag draws everything from the board model, both at the start and after a purchase, so the
 * window holds no state of its own but the cells. Taps are handled by the cells, which call back
 * into AddBagUnit.
 */
#include "game/merge/screens/merge_package_controller.h"

#include "engine/motion/tween.h"
#include "game/merge/board/merge_resource_manager.h"
#include "game/merge/model/merge_manager.h"
#include "game/merge/model/merge_user_data.h"
#include "game/ui/ui_manager.h"

namespace merge {

constexpr float RowGap = 12, BagOpeningSeconds = 0.35f;

static const List<MergeBag>& BagRows() { return GameConfigManager::Instance().BagList; }

void MergePackageController::Open() { UIManager::OpenWindow<MergePackageController>("Merge/MergePackage"); }

void MergePackageController::PrivateAwake() {
    // RefreshBag creates its cells under this node, so it must be found first.
    normalRoot = GetItem("Root/ContentGroup/UnitList/Viewport/Content");
    BindEvent("Root/BGGroup/CloseButton", &MergePackageController::Disappear);
    RefreshBag();
}

void MergePackageController::OnCloseWindow(bool) {
    // Only the hint that leads to the bag ends with this window; hints of other kinds stay.
    MergeResourceManager::Instance().CancelMergeResource(MergeResourceManager::MergeSourcesType::Pack);
}

void MergePackageController::RefreshBag() {
    const int capacity = BoardModel().GetBagCapacity(), count = BoardModel().GetBagCount();
    while (Bagunits.size() <= capacity) Bagunits.push_back(MergePackageUnit::Create(normalRoot));
    // With a capacity of 4 and 2 items, cells 0 and 1 show items, 2 and 3 are empty, and cell 4
    // offers the next slot at the price in row 4.
    for (int slot = 0; slot < capacity; ++slot) {
        if (slot < count)
            Bagunits[slot]->SetItemInfomation(BoardModel().GetBagItem(slot).Id, MergePackageUnitType::bag, slot);
        else
            Bagunits[slot]->SetItemInfomation(0, MergePackageUnitType::bagUnlock);
        if (MergeResourceManager::Instance().MergeResourceHandle(slot)) PointAtSlot(slot);
    }
    // The table has one row per slot, so a capacity equal to its size is the most; the last cell
    // then gets price 0, which reads "Max".
    bool canGrow = capacity < BagRows().size();
    Bagunits[capacity]->SetItemInfomation(0, canGrow ? MergePackageUnitType::baglock : MergePackageUnitType::bagMax);
    Bagunits[capacity]->SetBagCost(canGrow ? BagRows()[capacity].cointCost : 0);
}

void MergePackageController::PointAtSlot(int slot) {
    // By then the cells are laid out, and the window stands still.
    CallAfter(this, BagOpeningSeconds, [this, cell = Ref(Bagunits[slot]->node)] {
        // The cell's lower edge, measured down from the top of the content. With a height of 100,
        // a y of -450 and the gap of 12 it is 512; in a view 400 high the content moves up by 112.
        // A cell that already fits moves nothing.
        float bottom = cell->Height() / 2 - cell->LocalPosition().y + RowGap, view = normalRoot->Parent()->Height();
        if (bottom > view) normalRoot->SetAnchoredPosition({normalRoot->AnchoredPosition().x, bottom - view});
        MergePromptManager::ShowPrompt(cell->WorldCentre());
    });
}

void MergePackageController::AddBagUnit() {
    int capacity = BoardModel().GetBagCapacity();
    // The size is tested first, since at full capacity there is no row to read the price from.
    if (capacity >= BagRows().size() || !MergeUserData::CanAford(ResourceType::Coin, BagRows()[capacity].cointCost))
        return;
    // RefreshBag reads the capacity again, so it has to follow this: the buying cell becomes an
    // empty slot and a new one is added behind it.
    ++BoardModel().storageBoard().BagCapacity;
    RefreshBag();
}

}  // namespace merge
