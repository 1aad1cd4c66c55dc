/*
 * Draws one item cell in any of its modes and acts on taps according to the mode.
 * SetItemInfomation comes first: it stores the mode, from which State picks the face that later
 * writes go to. SetBagCost, SetTaskStatus and SetGalleryAwards then adjust that face. Taps either
 * change the bag, open the item's information or select an entry by an event that the cells listen
 * to.
 */
#include "game/merge/screens/merge_package_unit.h"

#include "engine/draw/atlas.h"
#include "game/events/shared/event_button.h"
#include "game/merge/board/merge_board.h"
#include "game/merge/board/merge_resource_manager.h"
#include "game/merge/common/extend_methods.h"
#include "game/merge/guide/merge_guide_sub_system.h"
#include "game/merge/screens/information_windows.h"
#include "game/merge/screens/merge_package_controller.h"
#include "game/ui/ui_manager.h"

namespace merge {

using UnitMode = MergePackageUnitType;

static bool IsAmong(UnitMode mode, std::initializer_list<UnitMode> modes) {
    return std::ranges::count(modes, mode) > 0;
}

Ref<MergePackageUnit> MergePackageUnit::Create(Ref<Node> parent) {
    return events::CreateFrom(ObjectPoolName::MergePackageUnit, parent)->Get<MergePackageUnit>();
}

void MergePackageUnit::Created() {
    OnClick(node->Get<Button>(), this, &MergePackageUnit::OnClickItem);
    // Each face may carry its own information button, so all are bound once here, whichever face
    // shows later.
    for (Ref<Node> state : node->Children())
        if (Ref<Node> tips = state->Find("TipsBtn")) OnClick(tips->Get<Button>(), this, &MergePackageUnit::OnClickTips);
    Bus().AddEventListener(MergeEvent::MERGE_INFO_PRODUCT_EXPLAIN, this, &MergePackageUnit::MergeInfoProductEvent);
}

// --- showing ---------------------------------------------------------------------------------------------------------

Ref<Node> MergePackageUnit::State() const {
    using enum MergePackageUnitType;
    // The three modes without an item share a face; modes not named here fall to State1.
    if (IsAmong(type, {baglock, bagUnlock, bagMax})) return node->Find("State2");
    return node->Find(type == info ? "State3" : type == productExplain ? "State4" : "State1");
}

void MergePackageUnit::Write(TextView child, const Text& text) const {
    State()->Find(child)->Get<Label>()->text = text;
}

void MergePackageUnit::SetItemInfomation(int id, MergePackageUnitType mode, int choosedIndex, int parentId) {
    // Set before anything else, because State, Show and Write all go by it.
    type = mode;
    itemId = id;
    index = choosedIndex;
    // An empty slot hides all faces, leaving only what belongs to the cell itself.
    for (Ref<Node> state : node->Children()) state->SetActive(state == State() && mode != UnitMode::bagUnlock);
    if (IsAmong(mode, {UnitMode::baglock, UnitMode::bagMax})) return Show("Currency", mode == UnitMode::baglock);
    // An id without a row, such as 0, leaves the contents of the face as they were.
    if (const MergeItem* item = ItemRow(id); item && mode != UnitMode::bagUnlock) ShowItem(*item, parentId);
}

void MergePackageUnit::ShowItem(const MergeItem& item, int parentId) {
    using enum MergePackageUnitType;
    // Only an entry of a line can be unseen. The window's own item shows its icon even then, but
    // keeps the LevelBGNone background; other unseen entries show IconNone in place of the icon.
    bool isOwn = item.id == parentId, isUnseen = type == info && !MergeManager::IsShowedItemId(item.id);
    State()->Find("Icon")->Get<Image>()->sprite = MergeConfigManager::IconOf(&item);
    Show("Icon", !isUnseen || isOwn);
    Show("IconNone", isUnseen && !isOwn);
    Show("LevelBGNone", isUnseen);
    Show("SelectedBG", type == product || (isOwn && IsAmong(type, {info, productExplain})));
    // The last item of a line has -1 as its next level and so no arrow behind it.
    Show("ArrowGray", IsAmong(type, {info, productExplain}) && item.next_level != -1);
    Show("TipsBtn", IsAmong(type, {bag, bigInfo, product, infoTips, warning}));
    Show("NameText", IsAmong(type, {bigInfo, warning}));
    Write("NameText", Localized(item.name_key));
    Show("LevelText", !IsAmong(type, {product, infoTips, warning}));
    Write("LevelText", Format("{0} {1}", Localized("UI_choose_progress_level_text1"), item.level));
}

void MergePackageUnit::SetBagCost(int price) {
    // Goes to the face of the current mode, so the mode must be set before the price.
    Write("NumText", price == 0 ? Localized("UI_merge_max") : ToText(price));
}

void MergePackageUnit::SetTaskStatus(int current, int needed) {
    // ShowItem may have turned the level on, so this has to be called after SetItemInfomation.
    Show("LevelText", false);
    Show("TaskText", true);
    Write("TaskText", Format("{0}/{1}", current, needed));
    // At 2 of 3 TaskBGNone shows; at 3 of 3, or more, TaskBG does.
    Show("TaskBG", current >= needed);
    Show("TaskBGNone", current < needed);
}

void MergePackageUnit::SetGalleryAwards() {
    const MergeItem* item = ItemRow(itemId);
    if (!item) return;
    // Due means that the row names an award, it hasn't been taken, and the item has been seen. The
    // size of the award is checked only then, and any other than 2 throws.
    bool isDue = !item->gallery_award.empty() && !MergeManager::IsItemGetGalleryAwards(itemId) &&
                 MergeManager::IsShowedItemId(itemId);
    if (isDue && item->gallery_award.size() != 2) throw Error(Format("当前图鉴奖励配置出错:{0}", itemId));
    Show("TipsBtn", isDue);
}

void MergePackageUnit::MergeInfoProductEvent(const BaseEvent& event) {
    // Every cell in this mode compares the id in the event with its own, so selecting one entry
    // also clears the one before. An event without data changes nothing.
    if (type == UnitMode::productExplain && !event.datas.empty()) Show("SelectedBG", event.Data<int>() == itemId);
}

// --- taps ------------------------------------------------------------------------------------------------------------

void MergePackageUnit::OnClickItem() {
    using enum MergePackageUnitType;
    if (type == bag) return UseBagItem();
    if (type == baglock) return node->GetAbove<MergePackageController>()->AddBagUnit();
    // The tapped cell doesn't mark itself; it gets its mark through the same event as the others.
    if (type == productExplain) Bus().DispatchEvent(MergeEvent::MERGE_INFO_PRODUCT_EXPLAIN, {itemId});
    // While the guide is at the step of closing the information, a tap mustn't open it again.
    if (IsAmong(type, {product, infoTips, taskRewards}) &&
        !MergeGuides().IsTargetTypeGuide(MergeGuideTargetType::CloseItemInfo))
        MergeInfoView::Instance().OpenMergeInfo(itemId);
}

void MergePackageUnit::OnClickTips() {
    // Copied because closing the bag window may take this cell with it.
    int id = itemId;
    if (type == UnitMode::bag) {
        UIManager::CloseWindow<MergePackageController>();
        // Open is handed along so that the bag can come back after the information.
        MergeInfoView::Instance().OpenMergeInfo(id, &MergePackageController::Open);
    } else if (type == UnitMode::warning || !MergeGuides().IsShowingGuide()) {
        MergeInfoView::Instance().OpenMergeInfo(id);
    }
}

void MergePackageUnit::UseBagItem() {
    int cell = BoardModel().FindEmptyGrid(index);
    // On a full board the item stays in its slot and the bag stays open.
    if (cell < 0) return MergePromptManager::ShowTextPrompt();
    MergeBoard::TellNothingIsSelected();
    BoardModel().UseBgItem(index, cell);
    // Closed last, since the slot index above is read from this cell.
    UIManager::CloseWindow<MergePackageController>();
}

}  // namespace merge
