// The cell in which every merge window shows an item. Its mode says which of its four faces shows, and what a tap does.
#pragma once

#include "game/core/events/base_event.h"
#include "game/merge/tables/merge_rows.h"

namespace merge {

// clang-format off
enum class MergePackageUnitType {
    bag,             // an item in the bag
    baglock,         // buys a slot
    bagUnlock,       // an empty slot
    bagMax,          // no more can be bought
    info,            // an entry of a line; a question mark until it has been seen
    product,         // what produces the window's item
    productExplain,  // an entry of a chest's line, which can be selected
    bigInfo, infoTips, taskRewards, taskXpRewards, warning, splite, buildBundle, notMergeIcon, increasItem
};
// clang-format on

class MergePackageUnit : public Component {
    COMPONENT(MergePackageUnit)
public:
    // A new one from the template, as the parent's last child.
    static Ref<MergePackageUnit> Create(Ref<Node> parent);

    // `choosedIndex` is the slot of the bag; `parentId` the item that the window is about.
    void SetItemInfomation(int itemId, MergePackageUnitType type, int choosedIndex = -1, int parentId = 0);
    // 0 reads "Max".
    void SetBagCost(int price);
    // "2/3", on green once there are enough.
    void SetTaskStatus(int current, int needed);
    // Its information button becomes the sign of an award in the gallery that is due.
    void SetGalleryAwards();

    void Created() override;

private:
    Ref<Node> State() const;
    void Show(TextView child, bool isShown) const { State()->Find(child)->SetActive(isShown); }
    void Write(TextView child, const Text& text) const;
    void ShowItem(const MergeItem& item, int parentId);
    void OnClickItem();
    void OnClickTips();
    void UseBagItem();
    void MergeInfoProductEvent(const BaseEvent& event);

    MergePackageUnitType type = MergePackageUnitType::bagUnlock;
    int itemId = 0, index = -1;
};

}  // namespace merge
