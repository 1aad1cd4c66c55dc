// The picker's tick: the look is paid for, its price flies to its cell, and then it is built.
#include "engine/base/numbers.h"
#include "game/core/debug_util.h"
#include "game/deco/deco_manager.h"
#include "game/deco/notices/lack_notices.h"
#include "game/deco/widgets/deco_item_cell_controller.h"
#include "game/framework/audio_logic_manager.h"
#include "game/framework/user_data_moudule.h"
#include "game/guide/guide_sub_system.h"
#include "game/home/picker/deco_picker.h"
#include "game/home/picker/festival_sales.h"
#include "game/home/ui_world_main_controller.h"
#include "game/live/activity_type.h"
#include "game/net/messages/item_changes.h"
#include "game/ui/doors.h"
#include "game/ui/home_buttons.h"
#include "game/ui/res_util.h"

namespace home {

namespace {

// Shows the notice and hands back false, so that a refusing caller can do both in a single return.
bool RefuseBuilding(const Text& notice) {
    HomeScreen::ShowFloatingNoticeAtScreenCenter(notice);
    return false;
}

}  // namespace

// The price is taken inside Acquire, before anything moves on the screen; the flight of the price
// only delays applySelection. With no cell selected, the first of the row stands in.
void DecoPicker::OnBuildConfirm() {
    // The row must not be empty, since the fallback below takes its front().
    if (home->IsFlying() || ActiveRow().empty()) return;
    // Whatever comes of it: a guide that went on pointing here would hold whoever has chosen a look that he can't have.
    GuideSubSystem::Instance().FinishCurrent(GuideTargetType::ItemSelectConfirm);
    // Inactive cells are passed over: cells are reused from row to row, so a spare one may not
    // belong to what is shown now.
    auto selected =
        std::ranges::find_if(ActiveRow(), [](Cell cell) { return cell->node->IsActive() && cell->IsSelected(); });
    Cell cell = selected != ActiveRow().end() ? *selected : ActiveRow().front();
    // While a theme area is set the cells stand for themes, so this must come before the calls of
    // Item() below.
    if (themeArea) return ApplyTheme(*cell->Theme());
    // Also with a look that was won before the place was bought: its story and the way to the next place follow, over
    // which no catalogue may come back.
    bool isFirst = !cell->Item()->Node->IsFinish();
    // Both flags start from the same test, but AcquireFestivalItem can later set clearTempCache
    // alone.
    Purchase purchase{.item = cell->Item(), .firstBuyOnNode = isFirst, .clearTempCache = isFirst};
    if (!purchase.item->IsOwned() && !Acquire(purchase)) return;

    // A look bought for 30 sends 30 of its resource flying first. An owned look, a free trial or a
    // price of 0 leaves the count at 0 and is built at once.
    if (purchase.charged.count > 0) {
        // Runs after this method has returned: the purchase is captured by value, and the Ref is
        // tested because the picker may be gone by then.
        auto landed = [self = Ref(this), purchase] {
            if (self) self->applySelection(purchase);
        };
        // The flight aims at the price icon of this cell, so the cells are reset only when it has
        // landed, in applySelection.
        ResUtil::FlyResToTarget(ResHostUI::MainUI, purchase.charged.id, purchase.charged.count, cell->PriceIcon()->node,
                                landed);
    } else {
        applySelection(purchase);
    }
}

// False covers more than a refusal: it also means that the player has been sent to another window,
// where the look may be had. The festival test comes first, so such an item doesn't reach the
// cases below.
bool DecoPicker::Acquire(Purchase& purchase) {
    const DecoItem& item = *purchase.item;
    if (item.Data.IsFestivalItem()) return AcquireFestivalItem(purchase);
    if (item.Data.IsModelReward()) {
        // Tested before LeaveForOtherWindow, so that a refusal leaves the row as it is.
        if (!HomeButtons::CanOpen(HomeButton::Gachapon)) return RefuseBuilding("UI_collect_tip_notOpen");
        LeaveForOtherWindow();
        // A sourceParam that isn't a number is passed on as 0.
        Doors::FoodModels(ParseInt(item.Config.sourceParam).value_or(0));
        return false;
    }
    if (item.Data.IsCookingReward()) {
        LeaveForOtherWindow();
        Doors::PremiumShop(item.Id);
        return false;
    }
    // A free trial ends the test early: nothing is charged and Buy() isn't called here.
    return item.IsFreeTrial() || buyItemWithResource(purchase, ResourceId(item.Config.openResource), item.Config.price);
}

bool DecoPicker::AcquireFestivalItem(Purchase& purchase) {
    const TableItem& row = purchase.item->Config;
    std::optional<EActivityType> kind = FindValue<EActivityType>(row.sourceParam);
    if (!kind) DebugUtil::LogError("活动建筑参数解析错误");
    // A sourceParam that names no event is logged and then treated like a closed event.
    const FestivalSale* sale = kind ? FestivalSales::OpenSale(*kind) : nullptr;
    if (!sale) {
        // Outside a running sale the price and the resource come from the item's own row, not from
        // the sale's coin and offer.
        if (!purchase.item->IsAdvanceUnlock()) return RefuseBuilding(FestivalOffer().refusal);
        return buyItemWithResource(purchase, ResourceId(row.openResource), row.price);
    }

    FestivalOffer offer = sale->offerOf(row.id);
    // A window takes precedence: an offer that has both a window and a price isn't charged here.
    if (offer.openWindow) {
        LeaveForOtherWindow();
        offer.openWindow();
        return false;
    }
    // This tests whether there is a price, not its size: a price of 0 goes on to be bought.
    if (!offer.price) return RefuseBuilding(offer.refusal);
    if (!buyItemWithResource(purchase, sale->coin, *offer.price)) return false;
    // Set only once the purchase has gone through. The event is told after the charge and before
    // the building starts.
    purchase.clearTempCache = true;
    offer.onBought();
    return true;
}

// Every way out that returns false lies before CostRes, so a failed purchase costs nothing and
// leaves `charged` at zero.
bool DecoPicker::buyItemWithResource(Purchase& purchase, ResourceId resourceId, int count) {
    if (!UserDataMoudule::CanAford(resourceId, count)) {
        // Lack of either of these coins brings only a notice, and the row stays. For other
        // resources a window opens instead, so what had stepped aside is dropped first.
        if (resourceId == ResourceId::SummerDayCoin) return RefuseBuilding("UI_event_summer_coin_short");
        if (resourceId == ResourceId::HalloweenCoin) return RefuseBuilding("UI_halloween_2021_coin_short");
        home->clearTempCachedUI();
        NoticeLackOfCrystalController::Open();
        return false;
    }
    UserDataMoudule::CostRes(resourceId, count, {ItemChangeReason::PuchaseDecorationGem, NameOf(resourceId)}, true);
    purchase.item->Buy();
    // A count above zero is what makes OnBuildConfirm fly the price.
    purchase.charged = {resourceId, count};
    return true;
}

// Called just before another window opens, once nothing can refuse any more.
void DecoPicker::LeaveForOtherWindow() {
    ResetCells();
    home->clearTempCachedUI();
}

// Whatever becomes of the building, the player gets the screen back.
Task<> DecoPicker::applySelection(Purchase purchase) {
    // The picker may be destroyed during the wait below, so the screen is held in a local and no
    // member is read afterwards. The purchase is taken by value for the same reason.
    Ref<UIWorldMainController> screen = home;
    ResetCells();
    screen->OnUIStatusChanged(DecoUIEvent(DecoUIStatus::Hide));
    AudioLogicManager::Instance().PlaySound("sfx_room_item_confirm");
    try {
        co_await DecoManager::Current()->ChangeItemAsync(purchase.item->Node, purchase.item, purchase.firstBuyOnNode);
    } catch (...) {
        LogCaught("the building of a chosen look");
    }
    // The screen itself may have gone during the wait.
    if (!screen) co_return;
    // Must come before the test below: with the cache cleared, a first building or a festival
    // purchase ends in the Normal state and not in the earlier window.
    if (purchase.clearTempCache) screen->clearTempCachedUI();
    if (screen->HasTempCachedUI())
        screen->popTempCahcedUI();
    else
        screen->OnUIStatusChanged(DecoUIEvent(DecoUIStatus::Normal));
}

}  // namespace home
