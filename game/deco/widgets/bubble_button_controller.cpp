/*
 * Runs a node's bubble from binding to purchase. BindNode fills it, and LateFrame keeps it at its
 * place while it is near enough. A tap on the bubble opens the price or, for an owned node, the
 * choice of items; the buy button leads through onBuyNode and PayAndFly to handleNodeBuy, which
 * finishes the purchase. That last part is static and gets the node passed in, because the bubble
 * may be recycled while the keys still fly. Opening one bubble closes the others through
 * HIDE_NODE_BUY.
 */
#include "game/deco/widgets/bubble_button_controller.h"

#include "engine/motion/animator.h"
#include "engine/ui/canvas.h"
#include "game/assets/resources_manager.h"
#include "game/core/utils/utils.h"
#include "game/deco/deco_manager.h"
#include "game/deco/far_frames.h"
#include "game/deco/notices/lack_notices.h"
#include "game/framework/audio_logic_manager.h"
#include "game/framework/scene/scene_object_pool_manager.h"
#include "game/framework/user_data_moudule.h"
#include "game/guide/guide_sub_system.h"
#include "game/guide/ui_guide_custom_controller.h"
#include "game/net/messages/item_changes.h"
#include "game/ui/bars/res_bar_host.h"
#include "game/ui/home_screen.h"
#include "game/ui/res_util.h"
#include "game/ui/ui_root.h"

namespace deco {

constexpr float FollowingDistance = 30;  // from the camera: from beyond it a bubble comes into sight only later
constexpr float OpenedHeight = 232, BarsHeight = 70;

// By BubbleIconType.
constexpr const char* WorkIcons[] = {"CommonWorld_Build", "CommonWorld_Sweep", "CommonWorld_Maintain",
                                     "CommonWorld_Dismantle"};

// --- what it shows ---------------------------------------------------------------------------------------------------

void BubbleButtonController::Created() {
    view.Bind(node);
    view.selectButton->clicked.Add(this, &BubbleButtonController::OnBtnSelectNode);
    view.buyButton->clicked.Add(this, &BubbleButtonController::onBuyNode);
    EventDispatcher::Instance().AddEventListener(EventEnum::HIDE_NODE_BUY, this,
                                                 &BubbleButtonController::HideNodeBuyUI);
    // No node is bound yet, so this hides the price tag as well.
    ShowBuyView(false);
}

void BubbleButtonController::BindNode(Ref<DecoNode> newNode) {
    decoNode = newNode;
    node->SetActive(false);
    // Bubbles come from a pool, so what the last node left behind is undone: a bubble still marked
    // as far would skip frames, and one that had stopped bobbing would stay still.
    isFar = false;
    Bob(true);
    const TableNodes& row = decoNode->Config;
    view.nameText->SetTerm(row.title);
    view.priceText->SetText(Utils::FormatNumber(row.price));
    view.tagPrice->SetText(Utils::FormatNumber(row.price));
    view.keyIcon->sprite = view.tagKey->sprite = ResUtil::GetIcon(ResUtil::ConvertKeyType(row.costKeyType));
    ShowWorkIcons();
    // Needs decoNode to be set already, since the tag and its free mark are worked out from it.
    ShowBuyView(false);
    GuideSubSystem::Instance().RegisterTarget(GuideTargetType::NodeBubble, node, ToText(row.id));
    GuideSubSystem::Instance().RegisterTarget(GuideTargetType::NodeBuy, view.buyButton.node, ToText(row.id));
}

void BubbleButtonController::ShowWorkIcons() {
    auto kind = BubbleIconType(decoNode->Config.icon);
    if (kind < BubbleIconType::Build || kind > BubbleIconType::Dismantle) return;
    // The check above keeps the index inside WorkIcons. An icon number of 2 gives index 1, and so
    // "CommonWorld_Sweep_Checked" and "CommonWorld_Sweep_Lock".
    Text prefix = WorkIcons[int(kind) - int(BubbleIconType::Build)];
    view.checkedIcon->sprite = ResourcesManager::Instance().GetSpriteVariant("CommonGameAtlas", prefix + "_Checked");
    view.lockedIcon->sprite = ResourcesManager::Instance().GetSpriteVariant("CommonGameAtlas", prefix + "_Lock");
}

void BubbleButtonController::ShowBuyView(bool isOpen) {
    view.lockedIcon.node->SetActive(!isOpen);
    view.checkedIcon.node->SetActive(isOpen);
    view.buyButton.node->SetActive(isOpen);
    view.tag->SetActive(bool(decoNode));
    // This is wider than IsFree(), which also asks for defaultOwned. A node that merely costs 0 is
    // marked as free here, yet its first tap opens the buy view.
    bool isFree = decoNode && (decoNode->IsOwned() || decoNode->Config.price == 0);
    view.tagKey.node->SetActive(!isFree);
    view.tagPrice.node->SetActive(!isFree);
    view.tagFree->SetActive(isFree);
}

void BubbleButtonController::HideNodeBuyUI() { ShowBuyView(false); }

// The node may have been bought while the bubble was hidden.
void BubbleButtonController::Enabled() {
    if (decoNode && decoNode->IsOwned()) ShowBuyView(false);
}

void BubbleButtonController::Bob(bool bobs) {
    // LateFrame calls this over and over, so the animator is touched only when the value changes.
    if (std::exchange(isBobbing, bobs) != bobs) view.lockedIcon.node->Get<Animator>()->SetEnabled(bobs);
}

void BubbleButtonController::LateFrame() {
    // A far bubble checks its distance only on some frames, which saves work; a near one goes on
    // every frame.
    if (isFar && !IsFrameToLookFar()) return;
    if (decoNode) SetFollowTarget(decoNode->IconTipTransform());
    bool wasFar = std::exchange(isFar, IsFarFromCamera(Target(), FollowingDistance));
    // On the frame in which it becomes far it still follows once more, and rests from the next one
    // on. Coming near again, it moves at once.
    if (wasFar && isFar) return;
    FollowTargetBase::LateFrame();
    // Comes after the move, because Visible judges by the new position.
    Bob(Visible());
}

bool BubbleButtonController::Visible() const {
    Vec2 at = node->LocalPosition().XY(), half = node->Size() / 2;
    Vec2 screen = UIRoot::Instance().mRootCanvas->node->Size() / 2;
    // Sideways a bubble counts as long as a part of it is inside. In height the point half its
    // size above its position decides: on a canvas 1080 high, a bubble 100 high passes at 490 and
    // no longer at 491.
    return std::abs(at.x) - half.x <= screen.x && std::abs(at.y + half.y) <= screen.y;
}

// Opened, it stays below the bars, also where the town ends and the camera can't go further up.
Vec3 BubbleButtonController::Fitted(Vec3 place) const {
    // Only an open bubble is tall enough to need this; a closed one stays exactly at its place.
    if (!view.buyButton.node->IsActive()) return place;
    Ref<Node> screen = node->Parent();
    // The limit is in canvas units, so the place is taken into the parent's space and back again
    // afterwards.
    Vec3 local = screen->FromWorld().Point(place);
    float top = UIRoot::Instance().mRootCanvas->node->Size().y / 2;
    if (local.y > top) return place;  // it leaves the screen with its place
    // On a canvas 1080 high, top is 540 and an open bubble gets no higher than 540 - 232 - 70 =
    // 238.
    local.y = std::min(local.y, top - OpenedHeight - BarsHeight);
    return screen->ToWorld().Point(local);
}

void BubbleButtonController::Recycle() {
    // A purchase whose keys are still in the air is not lost by this, as PayAndFly holds its own
    // reference to the node.
    decoNode = nullptr;
    SceneObjectPoolManager::Instance().RecycleSceneObject(node);
}

// --- buying ----------------------------------------------------------------------------------------------------------

bool BubbleButtonController::IsFree() const { return decoNode->Config.price < 1 && decoNode->Config.defaultOwned == 1; }

static bool AreKeysFlying() {
    Ref<HomeScreen> home = HomeScreen::Opened();
    return home && home->IsFlying();
}

void BubbleButtonController::OnBtnSelectNode() {
    // While keys fly a purchase is still being finished, so taps are ignored here and in
    // onBuyNode.
    if (AreKeysFlying()) return;
    DecoManager::Current()->CurrentWorld->SelectedNode = decoNode;
    if (decoNode->IsOwned()) {
        AudioLogicManager::Instance().PlaySound("sfx_room_item_build");
        // The last argument is false for a node owned before; handleNodeBuy passes true for one
        // just bought.
        decoNode->World().Select(decoNode, 0, false);
        GuideSubSystem::Instance().FinishCurrent(GuideTargetType::NodeBubble);
    } else {
        showNodeBuyUI();
    }
    UIManager::CloseWindow<UIGuideCustomController>();
}

void BubbleButtonController::showNodeBuyUI() {
    // With nothing to pay, there is no need for a second tap.
    if (IsFree()) {
        onBuyNode();
    } else {
        // This bubble listens to the event too. It must be sent at once and before
        // ShowBuyView(true), or it would close the view that is just being opened.
        EventDispatcher::Instance().DispatchEventImmediately(EventEnum::HIDE_NODE_BUY);
        // Later siblings are drawn on top, so the open bubble covers its neighbours.
        node->SetAsLastSibling();
        ShowBuyView(true);
    }
    GuideSubSystem::Instance().FinishCurrent(GuideTargetType::NodeBubble);
    AudioLogicManager::Instance().PlaySound("sfx_room_item_build");
}

void BubbleButtonController::onBuyNode() {
    if (AreKeysFlying()) return;
    // Nothing is owed in these cases, so payment and flight are left out.
    if (decoNode->IsOwned() || IsFree()) return handleNodeBuy(decoNode);
    ResourceId currency = ResUtil::ConvertKeyType(decoNode->Config.costKeyType);
    if (UserDataMoudule::CanAford(currency, decoNode->Config.price))
        PayAndFly(currency);
    else
        NoticeLackOfKeyController::Open();
}

void BubbleButtonController::PayAndFly(ResourceId currency) {
    Ref<DecoNode> bought = decoNode;
    int price = bought->Config.price;
    // Paying and marking the node as bought both happen before the flight, so the purchase doesn't
    // depend on the animation reaching its end.
    UserDataMoudule::CostRes(currency, price, {ItemChangeReason::PuchaseDecoration, ToText(bought->Id)}, true);
    bought->Buy();

    // The keys are paid, so it goes on also where they can't fly.
    IResBarHost* bars = ResUtil::GetResBarHost(ResHostUI::MainUI);
    if (!bars || !bars->GetResTransform(currency)) return handleNodeBuy(bought);
    // The callback holds the node and not the bubble, and checks that the node still exists when
    // the keys arrive.
    ResUtil::FlyResToTarget(ResHostUI::MainUI, currency, price, view.keyIcon.node, [bought] {
        if (bought) handleNodeBuy(bought);
    });
}

void BubbleButtonController::handleNodeBuy(Ref<DecoNode> bought) {
    // Such a node lets the player choose an item, while a ChangeDirect one gets the first of its
    // list without asking.
    if (bought->Is(DecoNode::Type::SelectRequired)) bought->World().Select(bought, 0, true);
    if (bought->Is(DecoNode::Type::ChangeDirect)) continueChangeDirect(bought);
    GuideSubSystem::Instance().FinishCurrent(GuideTargetType::NodeBuy);
    GuideSubSystem::Instance().Trigger(GuideTrigger::UnlockNode, ToText(bought->Id));
}

static void BringShipIn(Ref<DecoNode> harbour) {
    // The flag has to be set before HandleArea109Node runs, so that the graphic is handled as
    // after the animation.
    harbour->Graphic.IsEndArea109NodeAnim = true;
    harbour->Graphic.HandleArea109Node();
    if (Ref<DecoItem> ship = harbour->CurrentItem()) ship->PlayArea109NodeAnimation({});
}

void BubbleButtonController::continueChangeDirect(Ref<DecoNode> bought) {
    const List<int>& itemIds = bought->Config.itemList;
    // With an empty list there is no item: buying and its sound are skipped, but the change, the
    // event and the bubbles still follow.
    Ref<DecoItem> item = itemIds.empty() ? nullptr : bought->ItemDic().Get(itemIds.front());
    if (item) {
        item->Buy();
        AudioLogicManager::Instance().PlaySound("sfx_room_item_confirm");
        bought->Graphic.HandleArea109Node();
    }
    // BringShipIn is handed over to run later, at the end of the change; the lines below don't
    // wait for it.
    DecoManager::Current()->ChangeItemAsync(bought, item, true, [bought] { BringShipIn(bought); });
    EventDispatcher::Instance().DispatchEvent(DecoUIEvent(DecoUIStatus::Normal));
    bought->World().ShowBubble(true);
}

}  // namespace deco
