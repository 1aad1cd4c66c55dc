// Choosing and building items, and what follows when an area is done.
#include "game/config/decoration_config_manager.h"
#include "game/core/debug_util.h"
#include "game/core/events/home_events.h"
#include "game/deco/deco_manager.h"
#include "game/deco/widgets/ui_world_new_area_unlock_controller.h"
#include "game/ui/rewards/effect_manager.h"

namespace deco {

// --- choosing --------------------------------------------------------------------------------------------------------

void DecoManager::SelectNodeWithItemId(int itemId) {
    // The item must exist: its node is read without a test.
    Ref<DecoNode> node = DecoWorld::ItemLib().at(itemId)->Node;
    OnceIn(&node->World(), [=](DecoWorld& world) {
        // The selection is set before the event, so that listeners find the node in SelectedNode.
        world.SelectedNode = node;
        EventDispatcher::Instance().DispatchEvent(SelectNodeEvent(true, itemId));
        world.FocusNodeUntouched(node->Id);
    });
}

void DecoManager::OnPreviewItem(const SelectItemEvent& event) {
    Ref<DecoItem> item = GetItem(event.itemId);
    if (!item) return;
    // This has to be worked out before EndPreviewNode clears previewNode. On an unfinished node
    // the first item tried gives true; a second one, tried while the first is still previewed,
    // gives false.
    bool isFirstLook = !previewNode && !item->Node->IsFinish();
    EndPreviewNode();
    Ref<DecoNode> node = FindNode(event.nodeId);
    if (!node) return;
    Preview(node, event.itemId);
    // The item that already stands there needs no reveal.
    if (item != node->CurrentItem()) item->PlayReveal(isFirstLook);
}

void DecoManager::EnterPreviewSingleBuilding(int nodeId, int itemId) {
    // A running preview ends even if the new pair turns out not to match, so one node at most is
    // in preview.
    ExitPreviewSingleBuilding();
    if (Ref<DecoNode> node = FindNode(nodeId); node && node->ItemDic().contains(itemId)) Preview(node, itemId);
}

void DecoManager::Preview(Ref<DecoNode> node, int itemId) {
    previewNode = node;
    node->PreviewItem(itemId, true);
}

void DecoManager::EndPreviewNode() {
    // The field is emptied before the node is told, which makes a second call do nothing.
    if (Ref<DecoNode> node = std::exchange(previewNode, nullptr)) node->EndPreview();
}

void DecoManager::OnUnSelectNode() {
    EndPreviewNode();
    Ref<DecoNode> node = CurrentWorld ? CurrentWorld->SelectedNode : nullptr;
    if (!node) return;
    node->RefreshSelectEffect(false);
    node->HideNodeBuyUI();
}

// --- building --------------------------------------------------------------------------------------------------------

Task<> DecoManager::ChangeItemAsync(Ref<DecoNode> node, Ref<DecoItem> item, bool firstUnlock,
                                    Function<void()> onFinished, bool recycleBubble) {
    // The node's methods take -1 for no item.
    int itemId = item ? item->Id : -1;
    if (firstUnlock)
        co_await node->BuyFirstItem(itemId, onFinished, recycleBubble);
    else
        node->ChangeItem(itemId);
}

Task<> DecoManager::PlaceItems(List<Ref<DecoItem>> items) {
    // Plain changes come first and both groups keep their order: with A and C on unfinished nodes
    // and B and D on finished ones, A B C D becomes B D A C. IsFinish is asked again at each
    // item's turn, so it takes in what the earlier ones have done.
    std::ranges::stable_partition(items, [](Ref<DecoItem> item) { return item->Node->IsFinish(); });
    for (Ref<DecoItem> item : items)
        if (item) co_await ChangeItemAsync(item->Node, item, !item->Node->IsFinish());
}

void DecoManager::GuideTapBuildingPoint(int buildingPointId) {
    if (Ref<DecoNode> node = FindNode(buildingPointId)) node->OnTap();
}

void DecoManager::BuildingPlayAnimation(int /*buildingPointId*/, int buildingId, TextView animationName) {
    if (Ref<DecoItem> item = GetItem(buildingId)) return item->PlayAnimation(animationName);
    DebugUtil::LogError("BuildingPlayAnimation not found building: {0}", buildingId);
}

// --- areas -----------------------------------------------------------------------------------------------------------

bool DecoManager::TriggerAreaUnlock(int storyId) {
    if (!CurrentWorld) return false;
    for (const auto& [areaId, area] : CurrentWorld->AreaDict()) {
        // The search covers the current world, and the first area with this story wins.
        if (area->Config.storyId != storyId) continue;
        CelebrateArea(*area);
        return true;
    }
    return false;
}

void DecoManager::CelebrateArea(const DecoArea& area) {
    if (area.World != CurrentWorld) return;
    UIWorldNewAreaUnlockController::Data data{.CurrentAreaId = area.Id, .WillUnlcokAreaId = area.Config.nextAreaId};
    // The data is captured by value because the window opens from a callback, when the local
    // variable may be gone.
    CurrentWorld->PlayAreaFinishCameraAnimation(area.Id, [data] { UIWorldNewAreaUnlockController::Open(data); });
}

void DecoManager::PlayUnlockNewRestaurantEffect(float duration) {
    EffectManager::Instance().PlayUnlockNewRestaurantEffect(duration);
}

void DecoManager::RewardAreaTheme(int themeId, int stageId) {
    const TableActivityAreaStage* row =
        DecorationConfigManager::Instance().GetActivityAreaStageConfig(themeId, stageId);
    Ref<DecoArea> area = FindArea(row ? row->areaId : TownIds::DefaultThemeArea);
    // RewardTheme returns false for a stage already owned, which keeps ChangeTheme from writing a
    // lower stage over a higher one: with stage 3 saved, a reward of stage 2 leaves the stage and
    // the items as they are.
    if (area && area->RewardTheme(themeId, stageId)) area->ChangeTheme(themeId, stageId);
}

}  // namespace deco
