/*
 * Keeps the bar in step with the selected cell and carries out what its buttons ask. A selection
 * or a change of that cell leads to Refresh, which blanks the bar and rebuilds it from the item's
 * state; a wait then ticks each second and refreshes again when it ends. OnSpeedUp acts by the
 * same state, changes the board and refreshes. A sale steps outside this cycle: a copy of the item
 * is held for undoing, and while it is held, board changes don't redraw the bar.
 */
#include "game/merge/screens/merge_click_tips.h"

#include "engine/base/strings.h"
#include "engine/draw/atlas.h"
#include "engine/scene/engine.h"
#include "game/core/utils/utils.h"
#include "game/framework/audio_logic_manager.h"
#include "game/framework/user_data_moudule.h"
#include "game/merge/ads/ad_config_handle.h"
#include "game/merge/ads/user_group_manager.h"
#include "game/merge/common/common_utils.h"
#include "game/merge/common/extend_methods.h"
#include "game/merge/guide/merge_guide_logic.h"
#include "game/merge/guide/merge_guide_sub_system.h"
#include "game/merge/model/experence_model.h"
#include "game/merge/screens/information_windows.h"
#include "game/merge/screens/merge_main_controller.h"
#include "game/merge/screens/small_windows.h"
#include "game/ui/res_util.h"

namespace merge {

// The item stays on the board for SaleDelay after the sale. The pause is longer, so that an undo
// can't come before the removal.
constexpr float SaleDelay = 0.3f, PauseAfterSale = 0.8f;
constexpr int SoldSound = 19, DiamondPriceKind = 1;
// Compared with the stored BubbleType, so the order matters: 0 is for diamonds, 1 for a video. For
// other values the row's price decides.
enum BubbleKind { DiamondBubble, VideoBubble };

static bool HasDiamonds(int price) { return MergeUserData::CanAford(ResourceType::Diamond, price); }

// The merge game keeps no coins of its own.
static bool HasActiveCost(const MergeItem& item) {
    // The second number of active_cost depends on the cost type: an amount for diamonds and coins,
    // minutes for a timed chest. Types other than diamonds and coins can't be paid here, so they
    // give false.
    ActiveCostType cost = MergeConfigManager::GetActiveCostType(&item);
    return cost == ActiveCostType::diamonds
               ? HasDiamonds(item.active_cost[1])
               : cost == ActiveCostType::coin && UserDataMoudule::CanAford(ResourceId::Coin, item.active_cost[1]);
}

static bool IsHurryingTaught() {
    return MergeGuides().IsTargetTypeGuide(MergeGuideTargetType::BoxSpeedUp) ||
           MergeGuides().IsTargetTypeGuide(MergeGuideTargetType::ChoseBox);
}

// The seconds that one video takes off a refill; 0 for an item without a price.
static int VideoStepOf(const MergeItem& item) {
    if (item.cdspeed_cost.size() < 2 || item.cdspeed_cost[1] < 1) return 0;
    // The share of the price that one video is worth, taken of the whole refill, with cd_time in
    // minutes. For 30 minutes, a factor of 1 and a price of 4, it is 30 * 0.25 * 60 = 450 seconds.
    return int(
        std::ceil(item.cd_time * (float(AdConfigHandle::GetRvSpeedUpFactor()) / float(item.cdspeed_cost[1])) * 60));
}

void MergeClickTips::Created() {
    view.Bind(node);
    // The bar has to sit below the main controller in the tree, as the board is reached through
    // it.
    board = node->GetAbove<MergeMainController>()->Board();
    OnClick(view.sell, this, &MergeClickTips::OnClickSell);
    OnClick(view.undo, this, &MergeClickTips::UndoOperate);
    OnClick(view.start, this, &MergeClickTips::OnClickTime);
    OnClick(view.speed, this, [this] { OnSpeedUp(false); });
    OnClick(view.info, this, [this] { MergeInfoView::Instance().OpenMergeInfo(selected.id); });
    MergeGuides().RegisterTarget(MergeGuideTargetType::BoxOpen, view.start.node);
    MergeGuides().RegisterTarget(MergeGuideTargetType::BoxSpeedUp, view.speed.node);
    MergeGuides().RegisterTarget(MergeGuideTargetType::CdProductSpeedUp, view.speed.node);
    Bus().AddEventListener(MergeEvent::MERGE_BORAD_SELECTED_GRID, this, [this](const BaseEvent& event) {
        if (!event.datas.empty()) OnSelectGrid(event.Data<SelectedGrid>());
    });
    // The selected item may go without a word: a card takes it, its bubble bursts.
    Bus().AddEventListener(MergeEvent::MERGE_BOARD_REFRESH, this, [this](const BaseEvent& event) {
        // While a sale can be undone its cell empties by itself; a refresh then would take the
        // undo button away.
        if (!event.datas.empty() && event.Data<int>() == selected.index && !sellItem) Refresh();
    });
    BoardModel().ResumAllCdTime();
    Refresh();
}

void MergeClickTips::OnSelectGrid(SelectedGrid grid) {
    selected = grid;
    sellItem.reset();
    Refresh();
}

// --- showing ---------------------------------------------------------------------------------------------------------

void MergeClickTips::InitView() {
    // Both the countdown and the wait for another chest run under this name, so a rebuilt bar
    // never has two timers.
    StopCalling(this, "countdown");
    // This hides all the buttons beside the info button as well as that one. The code for each
    // state shows again what it needs.
    for (Ref<Node> button : view.info.node->Parent()->Children()) button->SetActive(false);
}

void MergeClickTips::SetContentText(const Text& text) {
    // Text and countdown share one place. A state that shows both must set the text first and
    // start the countdown after it, or the text would cover the time.
    view.countdown->SetActive(false);
    view.content.node->SetActive(true);
    view.content->text = text;
}

void MergeClickTips::Refresh() {
    InitView();
    // The id is compared as well as the cell: if another item has moved in, the selection is stale
    // and the bar shows its empty state.
    const MergeItem* item = BoardModel().IdAt(selected.index) == selected.id ? ItemRow(selected.id) : nullptr;
    MergeItemStatus state = BoardModel().StatusAt(selected.index);
    bool isHidden = item && state == MergeItemStatus::box;
    view.icon.node->SetActive(item && !isHidden);
    view.item->Find("Unknown")->SetActive(!item || isHidden);
    view.title->text = Localized(!item      ? Text("UI_merge_title")
                                 : isHidden ? Text("&key.UI_merge_Item_box")
                                            : item->name_key);
    if (!item || isHidden) {
        // A boxed item is described but not kept as selected, so later clicks find no cell to act
        // on.
        selected = {-1, -1};
        return SetContentText(Localized(isHidden ? "UI_merge_box_text" : "UI_info_text1"));
    }

    view.icon->sprite = MergeConfigManager::IconOf(item);
    view.info.node->SetActive(state == MergeItemStatus::locked || state == MergeItemStatus::open);
    // The description comes first as the default; the states below replace it where they have
    // something more pressing to say.
    InitContentText(*item);
    if (state == MergeItemStatus::open) SetSpeedUpStatus();
    if (state == MergeItemStatus::time) SetTimeStatus(*item);
    if (state == MergeItemStatus::locked) {
        SetContentText(Localized("UI_info_text5"));
        SetSpeedButton("button_unlock", item->unlcok_cost_net > 0, ToText(item->unlcok_cost_net));
    }
    if (state == MergeItemStatus::bubble) {
        int kind = BoardModel().GetBoardItem(selected.index)->BubbleType;
        SetContentText(Localized("UI_info_text6"));
        // A diamond bubble shows the button whatever its price, a video bubble doesn't, and one of
        // another kind needs a price above 0.
        SetSpeedButton("button_open", kind == DiamondBubble || (kind != VideoBubble && item->unlcok_cost_bubble > 0),
                       ToText(item->unlcok_cost_bubble));
        CountDown([this] { return BoardModel().GetBubbleLeftCdTime(selected.index); });
    }
}

void MergeClickTips::InitContentText(const MergeItem& item) {
    // Without a match below, "{0}" is replaced by itself and the text stays as it is. A chest with
    // a two-part cost is tried first, then a resource, then the name of the next level.
    Text text = item.item_des.IsEmpty() ? Text("") : Localized(item.item_des), filling = "{0}";
    if (item.Is(MergeItemType::box) && item.active_cost.size() == 2)
        filling = ToText(item.active_cost[1]);
    else if (item.IsResource())
        filling = ToText(item.value);
    else if (const MergeItem* next = ItemRow(item.next_level))
        filling = Localized(next->name_key);
    SetContentText(Replace(text, "{0}", filling));
}

void MergeClickTips::SetSpeedButton(TextView label, bool isShown, const Text& price, bool isInCoins) {
    view.speed.node->SetActive(isShown);
    view.priceIcon->sprite = ResUtil::GetIcon(isInCoins ? ResourceId::Coin : ResourceId::Gem);
    view.speedLabel->SetTerm(label);
    view.price->text = price;
}

void MergeClickTips::SetSellButtonActive() {
    view.sell.node->SetActive(UnlockManager::IsOpen(UnlockManager::MergeUnlockType::ItemSell) &&
                              BoardModel().IsCanSold(selected.id));
}

void MergeClickTips::SetTimeStatus(const MergeItem& item) {
    SetSellButtonActive();
    ActiveCostType cost = MergeConfigManager::GetActiveCostType(&item);
    if (cost == ActiveCostType::diamonds || cost == ActiveCostType::coin)
        SetSpeedButton("button_open", true, ToText(item.active_cost[1]), cost == ActiveCostType::coin);
    if (cost != ActiveCostType::time_inactive) return;
    // One chest opens at a time. Until the other is done this one shows a note and asks again each
    // second; the Refresh that follows brings the start button.
    if (BoardModel().IsHaveOpenBox()) {
        SetContentText(Localized("item_note_text32"));
        auto isItsTurn = [this] {
            if (!BoardModel().IsHaveOpenBox()) Refresh();
        };
        CallEvery(this, 1, 1, isItsTurn, "countdown");
        return;
    }
    view.start.node->SetActive(true);
    view.openingTime->text = Format("{0} {1}", item.active_cost[1], Localized("UI_common_time_min"));
    MergeGuides().Trigger(MergeGuideTrigger::BoxOpen);
}

// --- waits -----------------------------------------------------------------------------------------------------------

int MergeClickTips::SecondsLeftOf(SpeedUpType type) const {
    MergeManager& model = BoardModel();
    if (type == SpeedUpType::active) return model.GetLeftActiveTime(selected.index).seconds;
    if (type == SpeedUpType::product) return model.GetLeftProductTime(selected.index).seconds;
    // While finished products still lie ready, the timed wait counts as 0, so no countdown is
    // shown for it.
    return model.GetTimeProductItems(selected.index).empty() ? model.GetTimeProductCd(selected.index).seconds : 0;
}

void MergeClickTips::SetSpeedUpStatus() {
    // The first wait with at least a second left wins, in this order, and speedUpType remembers it
    // for the price and for hurrying. The item can be sold from here only if none is running.
    for (SpeedUpType type : {SpeedUpType::active, SpeedUpType::product, SpeedUpType::timeProduct}) {
        if (SecondsLeftOf(type) < 1) continue;
        speedUpType = type;
        CountDown([this] {
            // Each tick also renews the price and the number of videos, since both fall as the
            // time runs down.
            int left = SecondsLeftOf(speedUpType);
            SetSpeedUpPrice(left);
            SetAdSpeedUpStatus(left);
            return left;
        });
        if (type == SpeedUpType::product) MergeGuides().Trigger(MergeGuideTrigger::CdProductSpeedUp);
        return;
    }
    SetSellButtonActive();
}

// In place of the description, until it is over.
void MergeClickTips::CountDown(Function<int()> secondsLeft) {
    auto show = [this](int left) {
        view.countdown->SetActive(true);
        view.content.node->SetActive(false);
        view.timeLeft->text = Utils::ClockText(left);
    };
    int first = secondsLeft();
    // With nothing left to wait for, the description stays and no timer starts.
    if (first < 1) return;
    // Shown at once, because the first tick comes a second later.
    show(first);
    auto tick = [=, this] {
        if (int left = secondsLeft(); left > 0) return show(left);
        // Read before Refresh, which may already move speedUpType on to the item's next wait.
        bool wasTaught = speedUpType == SpeedUpType::active && IsHurryingTaught();
        Refresh();
        if (!wasTaught) return;
        MergeGuides().FinishCurrent(MergeGuideTargetType::BoxSpeedUp);
        MergeGuideLogic::Instance().CheckChoseItemGuide();
    };
    CallEvery(this, 1, 1, tick, "countdown");
}

// A wait without a price can't be hurried.
void MergeClickTips::SetSpeedUpPrice(int secondsLeft) {
    const MergeItem& item = *ItemRow(selected.id);
    bool isTimed = speedUpType == SpeedUpType::timeProduct;
    const List<int>& price = isTimed ? item.time_cdspeed_cost : item.cdspeed_cost;
    // The whole wait in seconds: timeOutput_cost holds seconds, the other two hold minutes.
    int whole = isTimed ? item.timeOutput_cost[1]
                        : 60 * (speedUpType == SpeedUpType::active ? item.active_cost[1] : int(item.cd_time));
    // The check for 0 also protects the division below.
    bool hasPrice = price.size() >= 2 && price[0] == DiamondPriceKind && whole != 0;
    // The price shrinks with the time left and is rounded up. For a whole of 600 seconds and a
    // full price of 20, 150 seconds left cost 5 and 151 cost 6. It is 0 while the guide teaches
    // hurrying.
    if (hasPrice) cdCost = IsHurryingTaught() ? 0 : int(std::ceil(float(secondsLeft) / float(whole) * float(price[1])));
    SetSpeedButton("button_speedup", hasPrice, ToText(cdCost));
}

void MergeClickTips::SetAdSpeedUpStatus(int secondsLeft) {
    int step = speedUpType == SpeedUpType::product ? VideoStepOf(*ItemRow(selected.id)) : 0;
    int watched = BoardModel().GetBoardItem(selected.index)->PlayRvNum;
    // Videos already watched plus those still needed, rounded up. With a step of 450, 1000 seconds
    // left and 1 watched, it is 1 + 1449 / 450 = 4, shown as "1/4". Waits other than a refill take
    // one video.
    int total = step > 0 ? watched + (secondsLeft + step - 1) / step : 1;
    view.videosNeeded->text = total > 1 ? Format("{0}/{1}", watched, total) : Localized("UI_common_free");
}

// --- unlocking and hurrying ------------------------------------------------------------------------------------------

void MergeClickTips::OnSpeedUp(bool useVideo) {
    MergeGuides().FinishCurrent(MergeGuideTargetType::BoxSpeedUp);
    MergeGuides().FinishCurrent(MergeGuideTargetType::CdProductSpeedUp);
    const MergeItem* item = BoardModel().RowAt(selected.index);
    if (!item) throw Error(Format("加速或者解锁物品id出错：{0}", selected.id));
    if (useVideo) ++BoardModel().GetBoardItem(selected.index)->PlayRvNum;
    // The same button does four things, and the cell's state now, not when the bar was drawn,
    // picks which. What is left for the default is a chest.
    switch (BoardModel().StatusAt(selected.index)) {
        case MergeItemStatus::locked:
            UnlockNet(*item);
            break;
        case MergeItemStatus::open:
            useVideo ? HurryByVideo(*item) : HurryByDiamonds();
            break;
        case MergeItemStatus::bubble:
            OpenBubble(*item, useVideo);
            break;
        default:
            OpenChest(*item, useVideo);
    }
    Refresh();
    MergeGuideLogic::Instance().CheckChoseItemGuide();
}

void MergeClickTips::UnlockNet(const MergeItem& item) {
    if (!HasDiamonds(item.unlcok_cost_net)) return;
    // Kept in a local, so that the lines below still name this cell if a Refresh resets the
    // selection meanwhile.
    int index = selected.index;
    if (MergeConfigManager::GetActiveCostType(&item) == ActiveCostType::none)
        BoardModel().SetBoardItem(index, item.id, MergeItemStatus::open, RefreshItemSource::webUnlock);
    else
        BoardModel().SetNewBoardItem(index, item.id, MergeItemStatus::open, RefreshItemSource::webUnlock);
    board->TryOpenBoxes(index);
    board->ViewAt(index)->PlayAnimator("Lock_Open");
}

void MergeClickTips::HurryByVideo(const MergeItem& item) {
    if (!AdConfigHandle::GetRvAd(KD4::UserGroupManager::SubUserGroup(), ADConstDefine::RV_BULIDING_CD)) return;
    MergeManager& model = BoardModel();
    StorageMergeItem& cell = *model.GetBoardItem(selected.index);
    // One video ends a timed wait entirely, but takes just one step off a refill.
    if (speedUpType == SpeedUpType::timeProduct) {
        MergeManager::SetTimeProductStoreCount(cell, true);
        model.ResetTimeProductCD(selected.index);
    } else {
        // Capped by what is left: a step of 450 with 200 seconds to go takes off 200.
        MergeManager::SpeedUpOneItem(cell, std::min(VideoStepOf(item), SecondsLeftOf(SpeedUpType::product)));
    }
    board->ViewAt(selected.index)->PlaySpeedUpAnimator();
}

void MergeClickTips::HurryByDiamonds() {
    // cdCost was last set by the countdown, so the diamonds are held against the price that the
    // button shows.
    if (!HasDiamonds(cdCost)) return;
    MergeManager& model = BoardModel();
    StorageMergeItem& cell = *model.GetBoardItem(selected.index);
    if (speedUpType == SpeedUpType::active) {
        model.ResetActiveCD(selected.index);
    } else if (speedUpType == SpeedUpType::product) {
        // The stock is restored together with the clock, so that the hurried producer has
        // something to give.
        MergeManager::SetOrginalStoreCount(cell);
        model.ResetProductCD(selected.index);
    } else {
        MergeManager::SetTimeProductStoreCount(cell, false);
        model.ResetTimeProductCD(selected.index);
    }
    board->ViewAt(selected.index)->PlaySpeedUpAnimator();
}

void MergeClickTips::OpenBubble(const MergeItem& item, bool useVideo) {
    int index = selected.index;
    // Either a video now or a bubble of the video kind makes it free; otherwise the row's price
    // must be affordable.
    bool isFree = useVideo || BoardModel().GetBoardItem(index)->BubbleType == VideoBubble;
    if (!isFree && !HasDiamonds(item.unlcok_cost_bubble)) return;
    BoardModel().ResumAllCdTime();
    BoardModel().SetBoardItem(index, item.id, MergeItemStatus::open, RefreshItemSource::webUnlock);
    board->ViewAt(index)->PlayBubbleAnimtion("disappear");
}

void MergeClickTips::OpenChest(const MergeItem& item, bool useVideo) {
    if (!useVideo && !HasActiveCost(item)) return;
    BoardModel().SetBoardItem(selected.index, item.id, MergeItemStatus::open, RefreshItemSource::webUnlock);
    board->ViewAt(selected.index)->PlaySpeedUpAnimator();
}

void MergeClickTips::OnClickTime() {
    if (!MergeGuides().isFinished(MergeGuideTrigger::BoxOpen)) {
        MergeGuides().FinishCurrent(MergeGuideTargetType::BoxOpen);
        MergeGuides().Trigger(MergeGuideTrigger::BoxSpeedUp);
        MergeGuides().SaveStorage(MergeGuideTrigger::BoxSpeedUp);
    }
    if (!BoardModel().IsActiveItem(selected.index) || BoardModel().IsHaveOpenBox()) return;
    // The start time is written before the state changes, so whoever reacts to the open chest can
    // already work out the time left.
    BoardModel().GetBoardItem(selected.index)->ActiveTime = MergeManager::Now();
    BoardModel().SetBoardItem(selected.index, selected.id, MergeItemStatus::open, RefreshItemSource::notDeal);
}

void MergeClickTips::DecomposItem() {
    if (BoardModel().GetEmptyGridNum() == 0 || !BoardModel().IsOpen(selected.index)) return;
    // The answer comes later, when the bar may be gone or the cell may hold something else. So the
    // cell is copied, and both are checked again.
    MergeSpliteController::Open(selected.id, [self = Ref(this), cell = selected] {
        if (!self || BoardModel().IdAt(cell.index) != cell.id) return;
        AudioLogicManager::Instance().PlaySound("mhm_slipt");
        self->board->ViewAt(cell.index)->SpliteItem();
    });
}

// --- selling ---------------------------------------------------------------------------------------------------------

bool MergeClickTips::IsAfterSale() const {
    // Measured on the game clock; before the first sale there is no pause. A sale at 10.0 blocks
    // selling and undoing until 10.8.
    return sellTime && Engine::Current().clock.gameTime - *sellTime < PauseAfterSale;
}

void MergeClickTips::OnClickSell() {
    // Nothing selected means id -1, which is taken to have no row.
    if (IsAfterSale() || !ItemRow(selected.id)) return;
    if (!ItemRow(selected.id)->sold_confirm) return SellItem();
    MergeWarningController::Open(selected.id, [self = Ref(this)] {
        if (self) self->SellItem();
    });
}

void MergeClickTips::SellItem() {
    // Not what the finger holds, nor while anything flies to the order.
    bool isAtRest = !board->IsFlying() && board->ActiveIndex() < 0;
    // Checked here and not just at the click, since the board can change while the player is
    // answering the warning.
    if (!isAtRest || BoardModel().IdAt(selected.index) != selected.id || !BoardModel().IsOpen(selected.index)) return;
    // Copied before anything is told of the sale: the listener for board changes goes by it, and
    // after the removal there would be nothing left to copy.
    sellItem.emplace(MergeManager::CopyOf(*BoardModel().GetBoardItem(selected.index)));
    sellTime = Engine::Current().clock.gameTime;
    Bus().DispatchEventImmediately(MergeEvent::MERGE_BORAD_SELL_ITEM, {selected.index});
    // The sold cell is captured by value because the selection may move during the delay. The id
    // check spares an item that has taken its place.
    CallAfter(this, SaleDelay, [sold = selected] {
        if (BoardModel().IdAt(sold.index) == sold.id) BoardModel().RemoveBoardItem(sold.index);
    });
    InitView();
    view.undo.node->SetActive(true);
    SetContentText(Localized("UI_info_text2"));
    AudioLogicManager::Instance().KDPlaySound(SoldSound, false);
}

void MergeClickTips::UndoOperate() {
    if (IsAfterSale() || !sellItem) return;
    // Moving out of an optional leaves it filled, so it is reset as well; otherwise the same item
    // could be brought back twice.
    StorageMergeItem record = std::move(*sellItem);
    sellItem.reset();
    // If something has taken the cell since, the item goes to the rewards and the selection is
    // cleared. If not, it returns to its old cell and gets the focus.
    if (BoardModel().IsBoardItemExist(selected.index)) {
        BoardModel().AddRewardItem(record, 1);
        Bus().DispatchEventImmediately(MergeEvent::MERGE_REWARD_REFRESH);
        return OnSelectGrid({-1, -1});
    }
    int index = selected.index;
    BoardModel().SetBoardItem(index, std::move(record), RefreshItemSource::notDeal);
    board->SelectFocus(index);
}

}  // namespace merge
