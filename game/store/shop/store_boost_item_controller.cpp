/*
 * Runs the shop's cell for one boost: its price in gems, the number owned, the lock and the free
 * pack. BoostId has to be set before Refresh and before the first frame. Refresh picks the button
 * to show, and the handlers then buy, give the free pack or explain in a tip. Neither way of
 * getting boosts calls Refresh itself. CanTouch holds back taps until the tutorial for the first
 * boost is ready.
 */
#include "game/store/shop/store_boost_item_controller.h"

#include "game/config/texts/localization_manager.h"
#include "game/core/utils/utils.h"
#include "game/framework/audio_logic_manager.h"
#include "game/net/messages/item_changes.h"
#include "game/store/shop/shop_cells.h"
#include "game/store/shop/shop_hooks.h"
#include "game/store/store_ui_model.h"
#include "game/ui/animation_utils.h"
#include "game/ui/clicks.h"
#include "game/ui/tips/tip_box_controller.h"

namespace store {

const BoostConfig* StoreBoostItemController::Boost() const { return StoreUIModel::GetBoostConfig(BoostId); }

void StoreBoostItemController::Created() {
    view.Bind(node);
    OnClick(view.buy, this, &StoreBoostItemController::OnButtonBuyButtonClick);
    OnClick(view.describe, this, &StoreBoostItemController::OnButtonItemButtonClick, false);
    OnClick(view.free, this, &StoreBoostItemController::OnButtonFreeBuyClick);
    OnClick(view.lock, this, &StoreBoostItemController::OnButtonLockClick);
}

void StoreBoostItemController::FirstFrame() {
    // Boost 1 with its free pack still to come starts locked to touch, and TryShowGuide unlocks
    // it. Other boosts, or boost 1 without a free pack, can be tapped at once.
    CanTouch = BoostId != 1 || !StoreUIModel::Instance().IsBoostFreeBuy(BoostId);
    if (!CanTouch) Start(TryShowGuide());
}

Routine StoreBoostItemController::TryShowGuide() {
    // The guide points at a node of this cell, so it waits until the frame is done.
    co_await EndOfFrame();
    if (!ShopHooks::IsBoostGuideOn()) co_await Seconds(1);
    // Must precede the guide, whose tap goes through OnButtonFreeBuyClick and would be ignored
    // while CanTouch is false.
    CanTouch = true;
    ShopHooks::ShowBoostGuide(view.buy.node, [cell = Ref(this)] { cell->OnButtonFreeBuyClick(); });
}

void StoreBoostItemController::Refresh() {
    const BoostConfig* boost = Boost();
    if (!boost) return;
    StoreUIModel& hub = StoreUIModel::Instance();
    ShowStoreSprite(view.icon, boost->Image);
    view.name->SetTerm(boost->Name);
    view.packSize->SetText(Utils::TimesText(boost->BuyCount));
    view.ownedNumber->SetText(Utils::FormatNumber(hub.BoostCount(BoostId)));
    view.price->SetText(Utils::FormatNumber(boost->CostDiamond));

    // Free wins over buy, so those two buttons never show together. The lock depends on unlocking
    // alone: a boost that is locked and free shows both the lock and the free button.
    bool isUnlocked = hub.IsBoostUnlocked(BoostId), isFree = hub.IsBoostFreeBuy(BoostId);
    view.lock.node->SetActive(!isUnlocked);
    view.owned->SetActive(isUnlocked);
    view.free.node->SetActive(isFree);
    view.buy.node->SetActive(isUnlocked && !isFree);
}

void StoreBoostItemController::OnButtonBuyButtonClick() {
    if (!CanTouch) return;
    StoreUIModel& hub = StoreUIModel::Instance();
    // A refusal is always explained as a lack of gems.
    if (hub.BuyBoost(BoostId, true, hub.m_IAPBIPara)) return ShowGain();
    // The shop that would open is open already.
    TipBoxController::Open(LocalizationManager::Instance().GetLocalizedString("&key.UI_store_lack_gems"), view.buy.node,
                           0, 0);
}

void StoreBoostItemController::OnButtonItemButtonClick() {
    if (CanTouch && Boost())
        TipBoxController::Open(LocalizationManager::Instance().GetLocalizedString(Boost()->Desc), view.describe.node, 0,
                               0);
}

void StoreBoostItemController::OnButtonFreeBuyClick() {
    StoreUIModel& hub = StoreUIModel::Instance();
    // Asked again at the tap, since the button or the guide may outlast the offer.
    if (!CanTouch || !hub.IsBoostFreeBuy(BoostId)) return;
    ShowGain();
    // The free pack counts as a purchase too, and gives the same BuyCount as a paid one.
    hub.AddBoostBuyCount(BoostId, 1);
    hub.AddBoost(BoostId, Boost()->BuyCount, {ItemChangeReason::Fte}, true);
}

void StoreBoostItemController::OnButtonLockClick() {
    if (Boost()) TipBoxController::Open(Boost()->UnlockLevel, view.lock.node, 0, 0);
}

// Only sound and motion; the callers change the counts.
void StoreBoostItemController::ShowGain() {
    AudioLogicManager::Instance().PlaySound("sfx_gain_diamond");
    CommonUtils::TweenBuyBoost(view.icon.node);
}

}  // namespace store
