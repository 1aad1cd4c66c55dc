/*
 * Shows either a building or a stage of a theme in a cell and handles its being chosen. Init must
 * come first, as it binds the view; then SetData or SetThemeData fills the cell, each clearing
 * what the other has set. A choice passes through changeSelectStatus, which updates the look and,
 * for a building, sends SelectItemEvent. Other cells reset themselves when they hear that event.
 * Theme cells send none, so OnClicked resets the neighbours directly.
 */
#include "game/deco/widgets/deco_item_cell_controller.h"

#include "engine/motion/animator.h"
#include "engine/ui/image.h"
#include "game/assets/resources_manager.h"
#include "game/core/debug_util.h"
#include "game/core/utils/utils.h"
#include "game/deco/deco_area.h"
#include "game/deco/deco_hooks.h"
#include "game/deco/widgets/activity_download_state.h"
#include "game/framework/audio_logic_manager.h"
#include "game/framework/my_main.h"
#include "game/guide/guide_sub_system.h"
#include "game/live/activity_type.h"
#include "game/ui/client_helper.h"
#include "game/ui/home_screen.h"
#include "game/ui/picture_utils.h"
#include "game/ui/res_util.h"

namespace deco {

// By CornerTag, from High on.
constexpr const char* CornerBadges[] = {
    "Common_Icon_HighGrade_1", "Common_Icon_SpringDay_1", "Common_Icon_CollectReward_1", "Common_Icon_UpgradeReward_1",
    "Common_Icon_Halloween_1", "Common_Icon_easterday_1", "Common_Icon_FoodAdventrue_1"};

// Defined here, so that users of the cell's class don't need the types of its parts.
struct DecoItemCellController::CellView : View {
    VIEW(CellView, DecoItemCellController::TemplatePath)
    Bound<Button, Animator> button{this, ""};
    Bound<Image> board{this, "LevelBackground"};
    Bound<Image> picture{this, "PropImage"};
    Bound<Image> badge{this, "CoinTypeGroup/TypeImage"};
    Bound<engine::Node> locked{this, "LockedText"};
    Bound<engine::Node> price{this, "RedDiamondGroup"};
    Bound<LocalizeTextMeshUi> priceText{price, "PriceText"};
    Bound<Image> priceIcon{price, "RedDiamondIcon"};
    Bound<engine::Node> info{this, "MessageGroup"};
    Bound<LocalizeTextMeshUi> name{info, "MessageBg/MessageText"};
    Bound<engine::Node> tip{info, "MessageBg/StateTip"};
    Bound<LocalizeTextMeshUi> tipText{tip, "GetTipText"};
    Bound<ActivityDownloadState> download{this, "DownloadState"};
};

static UIItemData PriceOf(const DecoItem& item) {
    const TableItem& row = item.Config;
    // An ordinary item is priced by its table row, and one without a resource has no price. For a
    // festival item the event named in sourceParam decides, and any event but these two gives an
    // empty price.
    if (!item.Data.IsFestivalItem())
        return row.openResource != 0 ? UIItemData{ResourceId(row.openResource), row.price} : UIItemData();
    std::optional event = FindValue<EActivityType>(row.sourceParam);
    if (event == EActivityType::OPS_EVENT_TYPE_HALLOWEEN2021) return DecoHooks::HalloweenBuildingCost(item.Id);
    if (event == EActivityType::OPS_EVENT_TYPE_SUMMER_DAY) return DecoHooks::SummerDayBuildingCost(item.Id);
    return {};
}

static const char* WhereToGet(const DecoItemData& item) {
    // The event is asked about first, so an item that is both a festival item and a model reward
    // gets the event's text.
    if (item.IsFestivalItem()) return "UI_catalog_decoration_event";
    return item.IsModelReward() ? "UI_catalog_decoration_collect_reward" : "UI_catalog_decoration_special_deco";
}

DecoItemCellController::DecoItemCellController() : view(std::make_unique<CellView>()) {}

// Stands here because deleting the view needs the complete CellView.
DecoItemCellController::~DecoItemCellController() = default;

void DecoItemCellController::Init() {
    view->Bind(node);
    // Cleared first, so that a repeated Init doesn't make one tap count twice.
    view->button->clicked.Clear();
    view->button->clicked.Add(this, &DecoItemCellController::OnClicked);
    view->download->Init(view->button);
    // Enabled may run before Init. Until this is set, changeSelectStatus leaves the unbound view
    // alone.
    inited = true;
}

Ref<Image> DecoItemCellController::PriceIcon() const { return view->priceIcon; }

// --- what it shows ---------------------------------------------------------------------------------------------------

void DecoItemCellController::SetData(Ref<DecoNode> newNode, Ref<DecoItem> newItem) {
    decoNode = newNode;
    item = newItem;
    theme = nullptr;
    // Drops a choice left from the cell's earlier content. As isSelected is false by then, no
    // SelectItemEvent is sent for the new item.
    Reset();
    view->board->sprite = MyMain::myGame().ClientHelper->GetBuildingBoardSprite(&item->Config);
    view->picture->sprite = CommonUtils::LoadDecoItemIconSprite(item->Node->Area().Id, item->Config.buildingIcon);
    ShowCornerTag();
    updateNameAndPrice();
    // Comes after Init has handed over the cell's button, which this switches off while the files
    // of the item's event are missing.
    view->download->RefreshDownloadState(item->Data.GetActivityType());
    GuideSubSystem::Instance().RegisterTarget(GuideTargetType::ItemSelectCell, node, ToText(item->Id));
}

void DecoItemCellController::SetThemeData(const TableActivityAreaStage& stage, bool isLocked) {
    decoNode = nullptr;
    item = nullptr;
    // Only the address is kept, so the stage's row must outlive its use in this cell.
    theme = &stage;
    priceInfo = {};
    Reset();
    view->board->sprite = MyMain::myGame().ClientHelper->GetBuildingBoardSprite(nullptr);
    view->picture->sprite = CommonUtils::LoadDecoItemIconSprite(stage.areaId, stage.stageIcon);
    view->name->SetTerm(stage.name);
    view->locked->SetActive(isLocked);
    view->badge.node->SetActive(false);
    view->price->SetActive(false);
    view->tip->SetActive(false);
    // An activity name that matches no type falls back to the enum's zero value.
    view->download->RefreshDownloadState(FindValue<EActivityType>(stage.activityName).value_or(EActivityType{}));
}

void DecoItemCellController::ShowCornerTag() {
    auto tag = CornerTag(item->Config.cornerTag);
    view->badge.node->SetActive(tag != CornerTag::None);
    if (tag == CornerTag::None) return;
    // The table's number is cast as it is, so it has to be checked before it serves as an index
    // into CornerBadges.
    if (tag < CornerTag::High || tag > CornerTag::FoodAdventrue)
        return DebugUtil::LogError("三选一角标类型未处理:{0}", int(tag));
    const char* name = CornerBadges[int(tag) - int(CornerTag::High)];
    if (Ref<Sprite> badge = ResourcesManager::Instance().GetSpriteVariant("CommonGameAtlas", name))
        view->badge->sprite = badge;
    else
        DebugUtil::LogError("三选一角标图片没有：{0}", name);
}

void DecoItemCellController::updateNameAndPrice() {
    const TableItem& row = item->Config;
    view->name->SetTerm(row.name);
    // Kept in the member as well, since the count decides below whether a price is shown at all.
    priceInfo = PriceOf(*item);

    // An item that is owned or on free trial shows no price, whatever its row says.
    bool showsPrice = !item->IsOwned() && priceInfo.count >= 1 && !item->IsFreeTrial();
    bool showsTip = !item->IsOwned() && !item->Data.IsNomalItem();
    view->price->SetActive(showsPrice);
    view->tip->SetActive(showsTip);
    // The lock goes with a price or a tip, so an owned item has none. An unowned special item
    // without a price shows tip and lock; on free trial it keeps the tip and loses the lock.
    view->locked->SetActive((showsPrice || showsTip) && !item->IsAdvanceUnlock() && !item->IsFreeTrial());
    if (showsTip) view->tipText->SetTerm(WhereToGet(item->Data));
    if (!showsPrice) return;
    // If the row names a resource, its own price is shown, also for a festival item whose
    // priceInfo came from the event. With 5 from the event and 3 in the row, the cell shows 3.
    UIItemData shown = row.openResource != 0 ? UIItemData{ResourceId(row.openResource), row.price} : priceInfo;
    view->priceText->SetText(Utils::FormatNumber(shown.count));
    view->priceIcon->sprite = ResUtil::GetIcon(shown.id);
}

// --- being chosen ----------------------------------------------------------------------------------------------------

void DecoItemCellController::Enabled() {
    EventDispatcher::Instance().AddEventListener(this, &DecoItemCellController::OnChooseItemEvent);
    EventDispatcher::Instance().AddEventListener(EventEnum::UNSELECT_NODE, this, &DecoItemCellController::Reset);
    // Brings the look up to date, as the animator can't play while the cell is hidden. A building
    // that is still selected sends its event again here.
    changeSelectStatus();
}

void DecoItemCellController::Disabled() {
    // When the game shuts down the bus may be gone already, so it is only used if it still exists.
    if (EventDispatcher* bus = EventDispatcher::Existing()) bus->RemoveEventListeners(this);
}

void DecoItemCellController::OnClicked() {
    if (Ref<HomeScreen> home = HomeScreen::Opened()) home->ShowRedGemGuide();
    // This resets the tapped cell too, so SetSelected below sees a change even when the same theme
    // is tapped twice. A building that is already selected stays as it is and sends nothing.
    if (theme)
        for (Ref<DecoItemCellController> other : node->Parent()->AllBelow<DecoItemCellController>()) other->Reset();
    SetSelected(true);
    GuideSubSystem::Instance().FinishCurrent(GuideTargetType::ItemSelectCell);
    AudioLogicManager::Instance().PlaySound("sfx_room_item_select");
}

void DecoItemCellController::OnChooseItemEvent(const SelectItemEvent& event) {
    // The cell hears its own event as well, and the matching id keeps it selected. A theme cell
    // has no item, so the choice of any building resets it.
    if (!item || event.itemId != item->Id) Reset();
}

void DecoItemCellController::SetSelected(bool selected, bool /*isInit*/) {
    if (std::exchange(isSelected, selected) != selected) changeSelectStatus();
}

void DecoItemCellController::Reset() {
    // Unlike SetSelected, this refreshes the view even if nothing was selected, which a newly
    // filled cell relies on.
    isSelected = false;
    changeSelectStatus();
}

void DecoItemCellController::changeSelectStatus() {
    if (!inited) return;
    view->info->SetActive(isSelected);
    if (isSelected && item) {
        EventDispatcher::Instance().DispatchEvent(SelectItemEvent(decoNode->Id, item->Id));
        // Ownership or a trial may have changed since the cell was filled, so price, tip and lock
        // are worked out again.
        updateNameAndPrice();
    }
    // A hidden cell has no live animator; Enabled calls this method again once the cell is shown.
    if (Ref<Animator> animator = view->button.Its<Animator>(); animator && animator->IsLive())
        animator->Play(isSelected ? "Selected" : "Normal");
}

}  // namespace deco
