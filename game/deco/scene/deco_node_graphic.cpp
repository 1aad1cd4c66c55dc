/*
 * Runs a node that already exists in its area's template: it borrows that node as its root, swaps
 * the item standing on it and keeps the bubble above it. changeItem sends the old item away, then
 * loads the new one under the root and plays its arrival. The harbour's node takes a path of its
 * own, where HandleArea109Node works out from the locks and IsEndArea109NodeAnim what is visible,
 * and is run again after each change that it depends on here.
 */
#include "game/deco/scene/deco_node_graphic.h"

#include "game/assets/op_utils.h"
#include "game/core/scene/hierarchy.h"
#include "game/deco/deco_world.h"
#include "game/deco/widgets/bubble_button_controller.h"
#include "game/framework/scene/scene_object_pool_manager.h"
#include "game/guide/guide_sub_system.h"
#include "game/save/deco/storage_decoration.h"
#include "game/ui/ui_root.h"

namespace deco {

using CommonUtils::SetVisible;

void DecoNodeGraphic::OnLoad() {
    // The template path is empty, so the base obtained nothing and gathered no renderers; the node
    // given to Load serves as the root.
    sceneObject = parentTransform;
    tipTransform = sceneObject->Find("Tip");
    cameraTipTransform = sceneObject->Find("CameraTip");
    if (node.Id == TownIds::HarbourNode) Area109Node = sceneObject;
    HandleArea109Node();
    if (Ref<Node> guideTip = sceneObject->Find("GuideTip"))
        GuideSubSystem::Instance().RegisterTarget(GuideTargetType::NodeLongPress, guideTip, ToText(node.Id));
}

// The bubble itself goes with its pool.
void DecoNodeGraphic::OnUnload() {
    if (BubbleButton) OpUtils::UnloadObjFromBundleManager(BubbleButtonController::BUBBLE_TEMPLATE_PATH);
    BubbleButton = nullptr;
    tipTransform = cameraTipTransform = nullptr;
}

Ref<Node> DecoNodeGraphic::TipTransform() const {
    if (Ref<DecoItem> item = node.CurrentItem(); item && item->TipTransform()) return item->TipTransform();
    return tipTransform ? tipTransform : sceneObject;
}

Ref<Node> DecoNodeGraphic::CameraTipTransform() const {
    if (Ref<DecoItem> item = node.CurrentItem(); item && item->CameraTipTransform()) return item->CameraTipTransform();
    return cameraTipTransform ? cameraTipTransform : sceneObject;
}

void DecoNodeGraphic::Show() {
    SetVisible(sceneObject, true);
    // The line above would also uncover a harbour that is still locked, and this hides it again.
    HandleArea109Node();
}

void DecoNodeGraphic::Hide() { SetVisible(sceneObject, false); }

// --- another item ----------------------------------------------------------------------------------------------------

void DecoNodeGraphic::changeItem(int itemId) {
    if (!sceneObject) return;
    // This has to come first, as it asks the node for its current item, which must still be the
    // old one.
    RemoveShownItem();
    if (Ref<DecoItem> item = node.ItemDic().Get(itemId)) {
        item->LoadGraphic(sceneObject);
        // The harbour's new item is loaded but not shown here, because the old one is still
        // playing its last motion.
        if (node.Id != TownIds::HarbourNode) item->Show(false);
        item->PlayConfirmAnimation();
    }
    ShowBubble(false);
}

void DecoNodeGraphic::RemoveShownItem() {
    Ref<DecoItem> shown = node.CurrentItem();
    if (node.Id == TownIds::HarbourNode) {
        sceneObject->SetActive(true);
        // From here on HandleArea109Node keeps the old item in view and the new one hidden, until
        // the flag is true again.
        IsEndArea109NodeAnim = false;
        if (shown) shown->PlayArea109NodeAnimation({});
        return;
    }
    if (!shown) return;
    const StorageNode& record = node.Data.Storage();
    int defaultId = node.Config.defaultItem;
    // Only the default item leaves with a motion, whether it is owned or on trial; others
    // disappear at once. The test for 1 or more keeps a missing default, 0, from matching a record
    // whose id is 0 too.
    if (defaultId >= 1 && (record.CurrentItemId == defaultId || record.CurrentFreeTrialItemId == defaultId))
        shown->PlayRemoveAnimation({});
    else
        shown->Hide();
}

void DecoNodeGraphic::HandleArea109Node() {
    if (node.Id != TownIds::HarbourNode) return;
    SetVisible(Area109Node, !node.Locked());
    Ref<DecoArea> area = DecoWorld::AreaLib().Get(TownIds::HarbourArea);
    if (!area) return;
    SetVisible(area->Graphic.WorldArea109Node, !area->IsUnlock());

    Ref<DecoItem> old = node.DefaultItem(), built = node.CurrentItem();
    // If the current item is the default one, it is shown whatever the flag says. If they differ,
    // the flag chooses: false shows the old one, true the new one.
    bool showsBuilt = built != old && IsEndArea109NodeAnim;
    if (built) SetVisible(built->Graphic.Area109Item, showsBuilt || built == old);
    if (old) SetVisible(old->Graphic.Area109Item, !showsBuilt);
}

// --- the bubble ------------------------------------------------------------------------------------------------------

void DecoNodeGraphic::ShowBubble(bool isShow) {
    // Made only when it is first shown, so hiding a bubble that never existed costs nothing. If
    // making it fails, the field can still be empty, hence the second test.
    if (isShow && !BubbleButton) Guarded("a node's bubble", [this] { CreateBubble(); });
    if (BubbleButton) BubbleButton->node->SetActive(isShow && node.Area().Graphic.ResReady());
}

void DecoNodeGraphic::CreateBubble() {
    Ref<Node> bubble =
        SceneObjectPoolManager::Instance().SpawnSceneObject(BubbleButtonController::BUBBLE_TEMPLATE_PATH);
    // It lives in the world's UI and not below the node, so it has to follow its target to stay
    // above it.
    CommonUtils::AddChild(UIRoot::Instance().mWorldUIRoot, bubble, false);
    BubbleButton = bubble->GetOrAdd<BubbleButtonController>();
    BubbleButton->BindNode(&node);
    BubbleButton->FollowTarget(TipTransform());
}

void DecoNodeGraphic::RecycleBubble() {
    // The field is emptied before the bubble goes back, so a later ShowBubble takes a new one from
    // the pool.
    if (Ref<BubbleButtonController> bubble = std::exchange(BubbleButton, nullptr)) bubble->Recycle();
}

}  // namespace deco
