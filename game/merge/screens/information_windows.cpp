/*
 * Shows what an item is, which line it belongs to, what produces it, and what a chest can hold.
 * OpenMergeInfo is the way in: it picks the window for the kind of item and gives it a callback
 * that can bring back the item shown before. Each window fills itself in SetInfomations and runs
 * that callback when it is left through ItemWindow::OnBack. The item window also serves as a step
 * of the merge guide, which changes what its buttons do.
 */
#include "game/merge/screens/information_windows.h"

#include "engine/draw/atlas.h"
#include "game/config/global_template_path.h"
#include "game/events/shared/event_button.h"
#include "game/events/shared/event_window.h"
#include "game/merge/board/merge_resource_manager.h"
#include "game/merge/guide/merge_guide_logic.h"
#include "game/merge/guide/merge_guide_sub_system.h"
#include "game/merge/model/merge_manager.h"
#include "game/merge/screens/merge_package_unit.h"
#include "game/ui/ui_manager.h"

namespace merge {

constexpr int ChoiceChestType = 13, ItemThatExplainsChoiceChests = 60000;
// The view shows two rows of four.
constexpr int EntriesInRow = 4, EntriesInView = 8;
constexpr float FewEntriesScale = 1.5f;
constexpr float LineRowHeight = 144, EntryPitch = 128, PaperAroundLine = 232;

// Works on its own copy, so the config's list keeps its order. Dropping ids without a row lets
// callers use ItemRow on the rest unchecked.
static List<int> KnownInOrder(List<int> ids) {
    ids.RemoveIf([](int id) { return !ItemRow(id); });
    std::ranges::sort(ids);
    return ids;
}

// An item whose line isn't configured stands alone, so its window is never left without an entry.
static List<int> ItemsInLineOf(const MergeItem& item) {
    const MergeLine* line = MergeConfigManager::GetMergeLineByLine(item.in_line);
    return line ? KnownInOrder(line->output) : List<int>{item.id};
}

// --- opening ---------------------------------------------------------------------------------------------------------

bool MergeInfoView::OpenMergeInfo(int id, Function<void()> close) {
    const MergeItem* item = ItemRow(id);
    if (!item) return false;
    Ref before = events::OpenedWindow<MergeInformationController>();
    bool goesBack = before && before->mergeId() > 0;
    // The earlier id must be read before CloseAllMergeInfo below. From item 101 to item 205, 101
    // is kept here and shown again when 205 is left. There is room for one id, so going on to a
    // third item replaces 101 with 205.
    if (goesBack && before->mergeId() != id) openMergeInfoId = before->mergeId();
    auto closed = [this, goesBack, close] {
        // Cleared before reopening, so that the call to OpenMergeInfo starts with nothing
        // remembered.
        int earlier = std::exchange(openMergeInfoId, -1);
        if (goesBack) OpenMergeInfo(earlier);
        close();
    };

    CloseAllMergeInfo();
    if (!MergeManager::IsBox(item)) {
        UIManager::OpenWindow<MergeInformationController>("Merge/MergeInformation")->SetInfomations(id, closed);
        return true;
    }
    // Chests of this type share one explaining item if the table has it; otherwise the chest
    // explains itself.
    if (item->type == ChoiceChestType && ItemRow(ItemThatExplainsChoiceChests)) id = ItemThatExplainsChoiceChests;
    UIManager::OpenWindow<MergeInformationExplainController>("Merge/MergeInformationExplain")
        ->SetInfomations(id, closed);
    return true;
}

void MergeInfoView::CloseAllMergeInfo() {
    UIManager::CloseWindow<MergeInformationController>();
    UIManager::CloseWindow<MergeInformationExplainController>();
}

// The callback is copied out and the window dismissed first, because the callback may open another
// item's window straight away.
bool ItemWindow::OnBack() {
    Function<void()> next = CloseEvent;
    Disappear();
    next();
    return true;
}

// --- an item ---------------------------------------------------------------------------------------------------------

void MergeInformationController::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.close, [this] { OnBack(); });
    BindEvent(view.find, &MergeInformationController::OnFindClick);
    // The target is registered before the trigger, so a guide that starts here can already find
    // its button.
    MergeGuides().RegisterTarget(MergeGuideTargetType::CloseItemInfo, view.find.node);
    MergeGuides().Trigger(MergeGuideTrigger::CloseItemInfo);
}

void MergeInformationController::SetInfomations(int id, Function<void()> close) {
    CloseEvent = close;
    // For the item already shown just the callback is renewed; the contents stay as they are.
    if (std::exchange(itemId, id) == id) return;
    view.title->SetTerm(ItemRow(id)->name_key);
    InitItems();
    InitProduct();
    // InitProduct must have run, since it decides whether the bottom is active. A plain item shows
    // the find button if it has both producers and a source; otherwise it shows the text in the
    // same role.
    bool isPlain = ItemRow(id)->Is(MergeItemType::item) && view.bottom->IsActive();
    bool hasSource = MergeResourceManager::HaveMergeItem(id, false);
    view.find.node->SetActive(isPlain && hasSource);
    view.noSource.node->SetActive(ItemRow(id)->Is(MergeItemType::item) && !view.find.node->IsActive());
    // The machine has always been there.
    if (MergeConfigManager::IsCanProductItem(id)) view.noSource->SetTerm(ItemRow(id)->item_des);
    if (!view.bottom->IsActive()) LeaveOutBottom();
}

// The text moves into the middle, and the paper ends below it. A short line is shown larger.
void MergeInformationController::LeaveOutBottom() {
    Ref<Node> paper = view.bottom->Parent(), text = view.noSource.node;
    int rows = (view.line->ChildCount() + EntriesInRow - 1) / EntriesInRow;
    float scale = view.line->ChildCount() < EntriesInRow ? FewEntriesScale : 1;
    view.list->SetLocalScale(scale);
    paper->SetSize({paper->Width(), PaperAroundLine + float(rows) * EntryPitch * scale});
    text->SetAnchoredPosition({0, text->AnchoredPosition().y});
}

void MergeInformationController::InitItems() {
    view.line->DestroyChildrenNow();
    List<int> line = ItemsInLineOf(*ItemRow(itemId));
    for (int id : line)
        MergePackageUnit::Create(view.line)->SetItemInfomation(id, MergePackageUnitType::info, -1, itemId);
    // Positions 0 to 7 fit into the view. From position 8 on, the list moves up by one row, so
    // that the chosen item in the third row can be seen.
    view.line->SetAnchoredPosition({0, line.IndexOf(itemId) >= EntriesInView ? LineRowHeight : 0});
}

void MergeInformationController::InitProduct() {
    view.producers->DestroyChildrenNow();
    for (int id : ItemRow(itemId)->re_line)
        if (ItemRow(id))
            MergePackageUnit::Create(view.producers)->SetItemInfomation(id, MergePackageUnitType::product, -1, id);
    // The old children must be gone at once, as DestroyChildrenNow ensures, or this count would
    // include them. Producers without a row don't count either.
    view.bottom->SetActive(view.producers->ChildCount() > 0);
}

// While the guide points at this window, back is swallowed and the window stays; the find button
// is then the way on.
bool MergeInformationController::OnBack() {
    return MergeGuides().IsTargetTypeGuide(MergeGuideTargetType::CloseItemInfo) || ItemWindow::OnBack();
}

void MergeInformationController::OnFindClick() {
    // The id is kept before the window goes. CloseEvent isn't run here, so no earlier item
    // returns.
    int id = itemId;
    Disappear();
    // Under the guide the button just closes the window. This has to be asked before
    // FinishCurrent, which would end the step being asked about.
    if (!MergeGuides().IsTargetTypeGuide(MergeGuideTargetType::CloseItemInfo))
        MergeResourceManager::Instance().GetMergeResource(id);
    MergeGuides().FinishCurrent(MergeGuideTargetType::CloseItemInfo);
    MergeGuideLogic::Instance().CheckMergeGuide();
}

// --- a chest ---------------------------------------------------------------------------------------------------------

void MergeInformationExplainController::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.close, [this] { OnBack(); });
    // The event carries the id of the item to explain, and one without data is ignored. The window
    // stays open and changes its selection.
    Bus().AddEventListener(MergeEvent::MERGE_INFO_PRODUCT_EXPLAIN, this, [this](const BaseEvent& event) {
        if (!event.datas.empty()) Select(event.Data<int>());
    });
}

void MergeInformationExplainController::SetInfomations(int id, Function<void()> close) {
    CloseEvent = close;
    view.line->DestroyChildrenNow();
    const MergeItem* chest = ItemRow(id);
    // A chest outside any line is listed alone; otherwise its whole line is shown and the chest
    // itself is marked by the last argument.
    for (const MergeItem* entry :
         chest->in_line < 1 ? ItemRows{chest} : GameConfigManager::Instance().GetMergeInLineItems(chest->in_line))
        MergePackageUnit::Create(view.line)->SetItemInfomation(entry->id, MergePackageUnitType::productExplain, -1, id);
    Select(id);
}

void MergeInformationExplainController::Select(int id) {
    const MergeItem* item = ItemRow(id);
    // The row is tested first, so an unknown id leaves the present selection untouched.
    if (!item || std::exchange(itemId, id) == id) return;
    view.title->SetTerm(item->name_key);
    view.contents->DestroyChildrenNow();
    // A box, or an item with a negative line, shows its own output. Any other item shows the items
    // of its line.
    for (int held : MergeManager::IsBox(item) || item->in_line < 0 ? KnownInOrder(item->output) : ItemsInLineOf(*item))
        events::CreateFrom(GlobalTemplatePath::MergeItem4, view.contents)->Find("Icon")->Get<Image>()->sprite =
            MergeConfigManager::IconOf(held);
}

}  // namespace merge
