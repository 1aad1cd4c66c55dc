/*
 * Runs the shop window: it fills shelves with cells made from table rows, shows the player's
 * currencies above them and controls when the player may leave. Open creates the window, and
 * OnOpenWindow stores the data of the visit; Open needs that data to choose between the short
 * shelf and, for a visit from an event, the full one. Later, bus events bring up the full shelf or
 * refresh cells in place. Flights and the close button share canClicked, while tempCachedUI holds
 * a window hidden behind the shop, which is shown again or closed when the shop goes.
 */
#include "game/store/store_ui_controller.h"

#include "engine/ui/layout.h"
#include "game/analytics/bi_util.h"
#include "game/config/cooking/game_config_manager.h"
#include "game/core/debug_util.h"
#include "game/core/events/store_events.h"
#include "game/framework/audio_logic_manager.h"
#include "game/progress/bars/currency_bars.h"
#include "game/progress/client_mgr.h"
#include "game/store/shop/shop_cells.h"
#include "game/store/shop/shop_hooks.h"
#include "game/store/shop/store_boost_item_controller.h"
#include "game/store/shop/store_purchase_item_controller.h"
#include "game/store/store_utils.h"
#include "game/ui/hasty_taps.h"
#include "game/ui/layout_utils.h"
#include "game/ui/ui_manager.h"

namespace store {

// AutoScrollSeconds is both the wait before the scroll and the length of the move, 0.6 seconds
// together.
constexpr float AutoScrollSeconds = 0.3f, LongestFlightSeconds = 4;

void StoreUIController::Open(const StoreUIModel::IAPBIPara& iapBIPara, const std::optional<StoreBIParm>& storeBIParm,
                             ItemEffectType effectType) {
    // Set before the check for an open shop, so the model gets the new context either way. A shop
    // that is already open ignores storeBIParm and effectType.
    StoreUIModel::Instance().m_IAPBIPara = iapBIPara;
    if (Ref<StoreUIController> open = GetUI()) {
        open->IAPBIPara = iapBIPara;
        return;
    }
    Ref<StoreUIController> shop = UIManager::OpenWindow<StoreUIController>(Path, Data{storeBIParm, iapBIPara});
    if (!shop->IsVisitFromEvent()) return shop->InitDefaultItems(effectType);
    shop->InitMoreItems(effectType);
    shop->Start(shop->AutoScroll());
}

Ref<StoreUIController> StoreUIController::GetUI() {
    Ref<StoreUIController> shop = UIManager::GetOpenedWindow<StoreUIController>();
    return shop && shop->IsWindowOpened() ? shop : nullptr;
}

void StoreUIController::PurchasedSuccessfully() {
    if (Ref<StoreUIController> shop = GetUI()) shop->IsOnCloseOpenAD = false;
}

void StoreUIController::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.close, &StoreUIController::OnCloseClick, false);
    AddBars();
    isPlayDefaultOpenAudio = false;

    EventDispatcher& bus = EventDispatcher::Instance();
    bus.AddEventListener(EventEnum::ShowStoreMoreItem, this, &StoreUIController::OnShowMore);
    for (const EventName& name :
         {EventEnum::REFRESH_PURCHASE_STORE, EventEnum::STORE_SALE_UPDATE, EventEnum::REFRESH_BOOST_STORE})
        bus.AddEventListener(name, this, &StoreUIController::RefreshCells);
}

void StoreUIController::AddBars() {
    diamondNum = view.gems->Add<DiamondNum>();
    diamondRedNum = view.redGems->Add<DiamondRedNum>();
    gachaNum = view.gachaCoins->Add<GachaNum>();

    ShopHooks::PassState pass = ShopHooks::Pass();
    view.pass->SetActive(pass.isOpen);
    if (pass.isOpen) battlePassProgressBar = ShopHooks::AddPassBar(view.pass);
    if (pass.isReallyOpen) ShiftTitle();

    view.halloweenCoins->SetActive(ShopHooks::IsHalloweenOpen());
    if (view.halloweenCoins->IsActive()) {
        halloweenCoinNum = view.halloweenCoins->Add<HalloweenCurrencyNum>();
        ShiftTitle();
    }
    // The pass and Halloween bars are null while their events are off.
    for (Ref<ResBar> bar : {diamondNum, diamondRedNum, gachaNum, battlePassProgressBar, halloweenCoinNum})
        if (bar) bar->HideAdd();
}

// Each call adds to the present position. With the pass and Halloween both on, the title moves by
// 200 in all, or by 100 where IsLE_16_10 holds.
void StoreUIController::ShiftTitle() {
    view.title->SetLocalPosition(view.title->LocalPosition() + Vec3{CommonUtils::IsLE_16_10() ? 50.0f : 100.0f, 0, 0});
}

void StoreUIController::OnOpenWindow(const UIWindowData& data) {
    LetHastyTapsPass(this);  // next to all that it shows costs money
    storeBIParm = data.Get<Data>().opening;
    IAPBIPara = data.Get<Data>().context;
    SendOpenBi(storeBIParm.value_or(StoreBIParm{}));
    AudioLogicManager::Instance().PlaySound("sfx_ui_common_openspecial");
}

void StoreUIController::SendOpenBi(const StoreBIParm& parm) {
    BiUtil::SendGameEvent(GameEventType::GameEventShopOpen, parm.data1, {},
                          ToText(ClientMgr::Instance().MainLastFightLevelId()));
}

bool StoreUIController::IsVisitFromEvent() const {
    return storeBIParm &&
           (storeBIParm->Source == OpenStoreSource::BattlePass || storeBIParm->Source == OpenStoreSource::Halloween);
}

// --- the shelves -----------------------------------------------------------------------------------------------------

void StoreUIController::InitDefaultItems(ItemEffectType effect) {
    CreateItems(StoreUIModel::GetInitialShopConfigs(), *view.shortShelf, effect);
    CreateCell<StoreUIBaseCommodityAbbreviationCell>("StoreUIBaseCommodityAbbreviationCell", view.shortShelf->items);
}

void StoreUIController::InitMoreItems(ItemEffectType effect) {
    view.shortShelf->Root()->SetActive(false);
    view.fullShelf->Root()->SetActive(true);
    List<const TableShop*> rows = StoreUIModel::GetMoreShopConfigs();
    // Who comes from an event is scrolled to the far end, so its packs must lie there.
    if (IsVisitFromEvent())
        std::ranges::stable_partition(rows, [](const TableShop* row) {
            // Rows for which this is true come first, and both groups keep their order: pass
            // coins, gems, Halloween coins, bundle becomes gems, bundle, pass coins, Halloween
            // coins.
            return row->productType != ShopKind::PassCoins && row->productType != ShopKind::HalloweenCoins;
        });
    CreateItems(rows, *view.fullShelf, effect);
    // CreateBoosts appends to the same items, which would put the boosts beyond the event's packs.
    if (!IsVisitFromEvent()) CreateBoosts();
}

void StoreUIController::CreateBoosts() {
    // A copy is sorted, so the table keeps its own order. Boosts with an equal Order stay as the
    // table has them.
    List<BoostConfig> boosts = GameConfigManager::Instance().BoostConfigs;
    std::ranges::stable_sort(boosts, {}, &BoostConfig::Order);
    for (const BoostConfig& boost : boosts) {
        if (boost.Index < 0) continue;  // sold only when a level runs short
        auto cell = CreateCell<StoreBoostItemController>("StoreBoostItem", view.fullShelf->items);
        cell->BoostId = boost.Id;
        cell->Refresh();
    }
}

void StoreUIController::CreateItems(const List<const TableShop*>& rows, const ShopShelfView& shelf,
                                    ItemEffectType effect) {
    for (const TableShop* row : rows) {
        if (row->productType == ShopKind::PassTicket || row->productType == ShopKind::PassCoins) {
            ShopHooks::CreatePassCell(*row, row->productType == ShopKind::PassTicket ? shelf.bundles : shelf.items,
                                      effect);
        } else if (IsGemPack(*row)) {
            auto cell = CreateCell<StorePurchaseItemController>("StorePurchaseItem", shelf.items);
            cell->ShopItemID = row->id;
            cell->view.highlight->SetActive(IsLit(*row, effect));
            cell->Refresh();
        } else if (row->productType != ShopKind::Bundle) {
            // Whatever is neither pass, gem pack nor bundle lands here, so a new kind of product
            // gets this cell unless it is given a branch of its own.
            CreateCell<StoreUIBaseCommodityCell>("StoreUIBaseCommodityCell", shelf.items)->Init(*row, effect);
        } else if (const TableBundle* bundle = BundleOf(*row); !bundle) {
            // Only this row is skipped. The branches below can rely on a bundle that isn't null,
            // as the variable declared in this condition is still in scope there.
            DebugUtil::LogError("Row {0} of the shop names no bundle", row->id);
        } else if (bundle->type != 0) {
            CreateCell<StoreUIGiftGroup>("StoreUIGiftGroup", shelf.bundles)->Init(*row, effect);
        } else {
            CreateCell<StoreUIBundlesGroup>("StoreUIBundlesGroup", shelf.bundles)->Init(*row, effect);
        }
    }
}

void StoreUIController::OnShowMore() {
    // Filling the full shelf again would append a second set of cells. A visit from an event has
    // it filled from the start.
    if (view.fullShelf->Root()->IsActive()) return;
    AudioLogicManager::Instance().PlaySound("sfx_ui_common_clickbutton");
    InitMoreItems(ItemEffectType::None);
}

// Goes through both shelves, the hidden one too, but refreshes only gem packs and boosts; other
// cells are passed over.
void StoreUIController::RefreshCells() {
    for (Ref<Node> items : {Ref<Node>(view.shortShelf->items), Ref<Node>(view.fullShelf->items)})
        for (Ref<Node> cell : items->Children()) {
            if (auto pack = cell->Get<StorePurchaseItemController>()) pack->Refresh();
            if (auto boost = cell->Get<StoreBoostItemController>()) boost->Refresh();
        }
}

// To the far end, where an event's packs are.
Routine StoreUIController::AutoScroll() {
    co_await Seconds(AutoScrollSeconds);
    // Content 3000 wide in a viewport of 1800 moves to -1200. Content of 1500 gives -300, which is
    // raised to 0, so a shelf that fits stays where it is.
    float beyond = view.fullShelf->content->Width() - view.fullShelf->viewport->Width();
    MoveAnchoredXTo(view.fullShelf->content, -std::max(beyond, 0.0f), AutoScrollSeconds);
}

// --- flights, and leaving --------------------------------------------------------------------------------------------

Ref<Node> StoreUIController::GetResTransform(ResourceId id) {
    using enum ResourceId;
    Ref<ResBar> bar = id == Gem ? diamondNum : id == RedGem ? diamondRedNum : id == GachaCoin ? gachaNum : nullptr;
    if (id >= BattlePassEventCoin && id <= BattlePassEventCoin_12) bar = battlePassProgressBar;
    if (id == HalloweenCoin) bar = halloweenCoinNum;
    return bar ? bar->Icon()->node : nullptr;
}

// Not every flight ends in a bar that counts, and the way out must come back.
void StoreUIController::FlyFromBegin() {
    // FlyToBegin comes here too. The timer starts afresh with each flight: after flights at 0 and
    // 3 seconds it allows leaving at 7, not at 4.
    canClicked = false;
    longestFlight.Kill();
    longestFlight = CallAfter(this, LongestFlightSeconds, &StoreUIController::OnNumberAnimationEnd);
}

bool StoreUIController::OnBack() {
    OnCloseClick();
    return true;
}

void StoreUIController::OnCloseClick() {
    // The flag is read and cleared in one step, so a second tap can't start CloseSoon again, and a
    // tap during a flight does nothing.
    if (!std::exchange(canClicked, false)) return;
    AudioLogicManager::Instance().PlaySound("sfx_ui_common_clickbutton");
    Start(CloseSoon());
}

Routine StoreUIController::CloseSoon() {
    co_await NextFrame();
    if (IsOnCloseOpenAD) CommonUtils::IncreaseOpenStoreTimesWithoutPayment();
    PopTempCahcedUI();
    Disappear();
}

// A window that stayed hidden would keep the home screen waiting.
void StoreUIController::Close() {
    // Unlike CloseSoon, this closes the window hidden by PushCacheUI instead of showing it again,
    // and doesn't count the visit as one without a payment.
    ClearTempCachedUI();
    Disappear();
}

void StoreUIController::OnCloseWindow(bool) {
    ShopHooks::EndBoostGuide();
    EventDispatcher::Instance().DispatchEvent(EventEnum::REFRESH_GACHA_UI);
}

void StoreUIController::PushCacheUI(Ref<Component> window) {
    tempCachedUI = window;
    As<ITempCacheUI>(window.Get())->HideTemp();
}

void StoreUIController::PopTempCahcedUI() {
    // The slot is emptied before the call, so a second pop, or one made from within ReShow, finds
    // nothing to do.
    if (Ref<Component> window = std::exchange(tempCachedUI, nullptr)) As<ITempCacheUI>(window.Get())->ReShow();
}

void StoreUIController::ClearTempCachedUI() {
    if (Ref<Component> window = std::exchange(tempCachedUI, nullptr)) As<ITempCacheUI>(window.Get())->Close();
}

}  // namespace store
