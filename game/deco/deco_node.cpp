/*
 * Keeps a node's progress and chosen item in the player's saved record, and builds the node and
 * its items from config rows. The constructor first corrects the record, then creates the items,
 * and only then picks the one that stands there. Status is read from the record on every question,
 * so no copy can go stale. Unlocking may run straight through to finished when the node costs
 * nothing. Showing, taps and touches go to the current item, and an empty node lets them pass.
 */
#include "game/deco/deco_node.h"

#include "game/analytics/bi_util.h"
#include "game/config/decoration_config_manager.h"
#include "game/core/debug_util.h"
#include "game/deco/deco_world.h"
#include "game/deco/widgets/bubble_button_controller.h"
#include "game/framework/user_data_moudule.h"
#include "game/ui/home_screen.h"

namespace deco {

// --- the record ------------------------------------------------------------------------------------------------------

StorageNode& DecoNodeData::Storage() const {
    return *UserDataMoudule::GetStorageNode(node.Stage->Data.Storage(), Config.id);
}

void DecoNodeData::CorrectSavedState() {
    // Goes first, because it may already raise a free node to Owned or Finish, which the checks
    // below then see.
    node.NoDependenceTest();
    // Only for a node that isn't finished yet; otherwise each login would overwrite the player's
    // later choice with the first item.
    if (Config.ownDefault && !node.DirtyTest()) {
        MarkFinish();
        if (!Config.itemList.empty()) RecordChoice(Config.itemList.front());
    }
    // Such a node leaves the player nothing to choose, so a record that stopped at Owned is raised
    // to Finish.
    if (node.Is(DecoNode::Type::ChangeDirect) && node.NodeStatus() == DecoNode::Status::Owned) MarkFinish();
}

void DecoNodeData::Unlock() {
    if (node.Locked()) {
        Storage().Status = int(DecoNode::Status::Unlock);
        // A free node that isn't marked as owned by default is owned at once. With price 0 and
        // ChangeDirect, one call goes from Lock through Unlock and Owned to Finish.
        if (Config.price < 1 && Config.defaultOwned == 0) Own();
    }
    node.Graphic.HandleArea109Node();
}

void DecoNodeData::Own() {
    if (!node.IsOwned()) Storage().Status = int(DecoNode::Status::Owned);
    if (node.Is(DecoNode::Type::ChangeDirect)) MarkFinish();
}

void DecoNodeData::MarkFinish() {
    Storage().Status = int(DecoNode::Status::Finish);
    node.Graphic.HandleArea109Node();
}

void DecoNodeData::RecordChoice(int itemId) {
    StorageNode& record = Storage();
    Ref<DecoItem> item = DecoWorld::ItemLib().Get(itemId);
    // A trial leaves CurrentItemId alone, so the former item can return. If 5 stands there and 8
    // is tried, the record holds selected 8, trial 8 and current 5, and SavedItem answers 5 once
    // the trial is over.
    record.CurrentSelectItemId = itemId;
    (item && item->IsFreeTrial() ? record.CurrentFreeTrialItemId : record.CurrentItemId) = itemId;
}

// --- building the model ----------------------------------------------------------------------------------------------

DecoNode::DecoNode(const TableNodes& config, DecoStage& stage)
    : DecoGraphicHost(*this), Id(config.id), Stage(&stage), Data(*this, config) {
    Data.CorrectSavedState();
    DecoWorld::NodeLib()[Id] = this;
    if (Config.defaultItem >= 1) AddItem(Config.defaultItem, true);
    for (int itemId : Config.itemList) AddItem(itemId, false);
    // Needs the items added above, because SavedItem looks up the permanent choice among them.
    currentItem = SavedItem();
    Graphic.HandleArea109Node();
}

void DecoNode::AddItem(int itemId, bool isDefault) {
    const TableItem* row = DecorationConfigManager::Instance().GetItemConfig(itemId);
    if (!row)
        return DebugUtil::LogError(isDefault ? "## ItemConfig [{0}] not exist in Node [{1}] ##"
                                             : "## BuildingConfig [{0}] not exist in BuildingPoint [{1}] ##",
                                   itemId, Id);
    // Makes sure of the item's record before the item itself is constructed.
    UserDataMoudule::GetStorageItem(Data.Storage(), itemId);
    // The vector owns the item; the map only refers to it.
    itemDict[itemId] = items.emplace_back(std::make_unique<DecoItem>(*row, *this, isDefault)).get();
}

// One that is on trial stands there for as long as the trial lasts.
Ref<DecoItem> DecoNode::SavedItem() const {
    const StorageNode& record = Data.Storage();
    Ref<DecoItem> onTrial = DecoWorld::ItemLib().Get(record.CurrentFreeTrialItemId);
    return onTrial && onTrial->IsFreeTrial() ? onTrial : itemDict.Get(record.CurrentItemId);
}

DecoArea& DecoNode::Area() const { return *Stage->Area; }

DecoWorld& DecoNode::World() const { return *Area().World; }

// --- status ----------------------------------------------------------------------------------------------------------

DecoNode::Status DecoNode::NodeStatus() const { return Status(int(Data.Storage().Status)); }

// The list ends at its first node of another stage.
bool DecoNode::DependenceTest() {
    if (!Locked() || Config.dependNodeIds.empty()) return false;
    for (int nodeId : Config.dependNodeIds) {
        Ref<DecoNode> earlier = Stage->NodeDic().Get(nodeId);
        // Stops the search without failing it. For 11, 12, 40 with 40 in another stage, only 11
        // and 12 must be finished, and whatever follows 40 is not looked at. If the first id is
        // foreign, the node unlocks right away.
        if (!earlier) break;
        if (!earlier->DirtyTest()) return false;
    }
    Data.Unlock();
    return true;
}

void DecoNode::NoDependenceTest() {
    // Covers the nodes that DependenceTest turns away for having an empty list. Here the stage's
    // own status decides.
    if (!Stage->Locked() && Locked() && Config.dependNodeIds.empty()) Data.Unlock();
}

// An owned node still counts until an item finishes it.
bool DecoNode::SuggestTest() const { return !Area().IsThemeArea() && !World().IsLocked() && !Locked() && !DirtyTest(); }

void DecoNode::UpdateSuggestNode() {
    // Only appends, so a second round without emptying the list would enter the node twice.
    if (SuggestTest()) DecoWorld::SuggestNode().push_back(this);
}

void DecoNode::Buy() {
    Data.Own();
    BiUtil::SendDecoEvent_BuyNode(Id);
}

// --- in the scene ----------------------------------------------------------------------------------------------------

void DecoNode::Show(bool fromLogin) {
    if (currentItem) currentItem->Show(fromLogin);
    Graphic.Show();
    ShowBubble(false);
}

void DecoNode::PlayAction(DecoNodeAction nodeAction) {
    if (nodeAction == DecoNodeAction::OpenDoor && currentItem) currentItem->PlayAnimation("OpenDoor");
}

bool DecoNode::BubbleVisible() const { return Graphic.BubbleButton && Graphic.BubbleButton->Visible(); }

void DecoNode::HideNodeBuyUI() {
    if (Graphic.BubbleButton) Graphic.BubbleButton->HideNodeBuyUI();
}

void DecoNode::OnTap() {
    Ref<HomeScreen> home = HomeScreen::Opened();
    if (!home || !Area().IsUnlock()) return;
    if (home->Status() == DecoUIStatus::Decoration) EventDispatcher::Instance().DispatchEvent(SelectNodeEvent(true));
    if (home->Status() == DecoUIStatus::Normal && currentItem) currentItem->PlayTabAnimation();
}

DecoItemTouchResult DecoNode::TouchTest(Vec2 screenPos) const {
    return currentItem ? currentItem->TouchTest(screenPos) : DecoItemTouchResult();
}

}  // namespace deco
