// What stands on a node: changing it, building it for the first time, and previews.
#include "engine/ui/pointer.h"
#include "game/analytics/bi_util.h"
#include "game/core/events/event_dispatcher.h"
#include "game/deco/deco_manager.h"
#include "game/deco/scene/deco_streaming_system.h"
#include "game/guide/guide_sub_system.h"
#include "game/save/deco/storage_decoration.h"
#include "game/ui/story_door.h"

namespace deco {

constexpr int BuildingMs = 1500, HarbourBuildingMs = 2000;

// --- changing --------------------------------------------------------------------------------------------------------

void DecoNode::ChangeItem(int itemId) {
    const StorageNode& record = Data.Storage();
    int shownId = record.CurrentFreeTrialItemId != 0 ? record.CurrentSelectItemId : record.CurrentItemId;
    bool isThemed = Area().IsThemeArea();
    if (isThemed) HideAllItems();
    if (isThemed || itemId != shownId) {
        Graphic.changeItem(itemId);
        ChangeItemSilence(itemId);
    } else {
        Data.RecordChoice(itemId);  // it may have stood there on trial until now
    }
    if (!isThemed && !DirtyTest()) UnlockNextAfterFirstBuy();
    BiUtil::SendDecoEvent_ChangeItem(Id, itemId);
}

void DecoNode::ChangeItemSilence(int itemId) {
    Data.RecordChoice(itemId);
    currentItem = itemDict.Get(itemId);
    if (Ref<DecoManager> town = DecoManager::Current()) town->Streaming().NotifyItemChanged(*this, currentItem);
}

void DecoNode::HideAllItems() {
    for (const auto& [itemId, item] : itemDict) item->Hide();
}

// --- the first time --------------------------------------------------------------------------------------------------

bool DecoNode::UnlockNextAfterFirstBuy() {
    MarkNodeFinish();
    Stage->NodeDependenceTest();
    if (!Stage->TryFinish()) return false;
    if (Area().TryFinish()) World().TryWorldFinish();
    return true;
}

void DecoNode::BuildIfOwed() {
    bool isEmpty = IsFinish() && Data.Storage().CurrentSelectItemId == 0;
    if (!isEmpty || !Is(Type::ChangeDirect) || Config.price < 1 || Area().IsThemeArea()) return;
    Ref<DecoItem> item = Config.itemList.empty() ? nullptr : itemDict.Get(Config.itemList.front());
    if (item) item->Buy();
    ChangeItem(item ? item->Id : -1);
    UnlockNextAfterFirstBuy();
}

Task<> DecoNode::BuyFirstItem(int itemId, Function<void()> onFinished, bool recycleBubble) {
    ChangeItem(itemId);
    if (recycleBubble) Graphic.RecycleBubble();
    return continueToStoryOrCameraFocus(this, UnlockNextAfterFirstBuy(), onFinished);
}

namespace {

// Neither the town nor a window takes touches while this lasts.
class Standstill {
public:
    explicit Standstill(Ref<Object> owner) : lock(owner) {
        if (town) town->PauseAll();
    }
    ~Standstill() {
        if (town) town->ResumeAll();
    }

private:
    TouchLock lock;
    Ref<DecoManager> town = DecoManager::Current();
};

}  // namespace

Task<> DecoNode::continueToStoryOrCameraFocus(Ref<DecoNode> node, bool stageFinish, Function<void()> delayFinished) {
    {
        Standstill standstill(node);
        co_await Milliseconds(node->Id == TownIds::HarbourNode ? HarbourBuildingMs : BuildingMs);
        if (!node) co_return;  // another player has logged in
        delayFinished();
    }
    auto lookAtNextNode = [area = node->Stage->Area](bool hasGuide) {
        bool needsBubbleInView = !hasGuide || GuideSubSystem::Instance().PointsAt(GuideTargetType::NodeBubble);
        if (needsBubbleInView && area && !area->IsFinish())
            EventDispatcher::Instance().DispatchEvent(EventEnum::FocusOnSuggestNode);
    };
    bool hasStory = stageFinish ? Doors::Story(StoryTrigger::FinishStage, ToText(node->Stage->Id), {}, lookAtNextNode)
                                : Doors::Story(StoryTrigger::FinishNode, ToText(node->Id), {}, lookAtNextNode);

    // The end of an area's story unveils the next area. Without a story that would stay dark until the next login. It
    // is unveiled already when an update has brought a place to a finished area.
    const DecoArea& area = node->Area();
    Ref<DecoArea> next = DecoWorld::AreaLib().Get(area.Config.nextAreaId);
    bool isUnveiled = next && next->AreaStatus() > DecoArea::Status::Unlock;
    Ref<DecoManager> town = DecoManager::Current();
    if (town && !hasStory && !isUnveiled && area.IsFinish() && !area.IsThemeArea()) town->CelebrateArea(area);
}

// --- previews --------------------------------------------------------------------------------------------------------

void DecoNode::PreviewItem(int itemId, bool showSelectEffect) {
    if (Ref<DecoItem> item = itemDict.Get(itemId)) return PreviewItem(item, showSelectEffect);
    if (currentItem) currentItem->Hide();
    if (previewItem) previewItem->Hide();
}

// The lock comes first: it loads the current item of a node that is far away, which must be hidden then too.
void DecoNode::PreviewItem(Ref<DecoItem> item, bool showSelectEffect) {
    if (previewItem) EndPreview();
    if (Ref<DecoManager> town = DecoManager::Current()) town->Streaming().Lock(*this);
    if (currentItem && currentItem != item) {
        currentItem->RefreshSelectEffect(false);
        currentItem->Hide();
    }
    if (Area().IsThemeArea()) HideAllItems();

    previewItem = item;
    item->LoadGraphic(SceneObject());
    item->Show(false);
    if (!showSelectEffect) return;
    item->RefreshSelectEffect(true);
    item->ShowSelectStatus(true);
}

void DecoNode::EndPreview() {
    if (Ref<DecoItem> item = std::exchange(previewItem, nullptr)) {
        if (Ref<DecoManager> town = DecoManager::Current()) town->Streaming().Unlock(*this);
        item->ShowSelectStatus(false);
        item->RefreshSelectEffect(false);
        if (item != currentItem) item->Hide();
    }
    if (currentItem) currentItem->Show(false);
}

void DecoNode::RefreshSelectEffect(bool isShow) {
    if (currentItem) currentItem->RefreshSelectEffect(isShow);
}

}  // namespace deco
