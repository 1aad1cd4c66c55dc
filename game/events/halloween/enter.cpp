// How Halloween is tied into the rooms below it.
#include "game/cooking/results/result_hooks.h"
#include "game/deco/deco_hooks.h"
#include "game/events/halloween/halloween_bundle_controller.h"
#include "game/events/halloween/halloween_main_controller.h"
#include "game/events/halloween/halloween_notices.h"
#include "game/events/halloween/halloween_reports.h"
#include "game/home/picker/festival_sales.h"
#include "game/home/screen/event_buttons.h"
#include "game/live/activity_type.h"
#include "game/store/shop/shop_hooks.h"
#include "game/ui/res_util.h"

namespace events::halloween {

constexpr EActivityType Kind = EActivityType::OPS_EVENT_TYPE_HALLOWEEN2021;
constexpr ResourceId Coin = ResourceId::HalloweenCoin;
constexpr int BundleProductType = 12;

// Picks one of three answers. A building without a shop row gets an empty offer; one with
// ClaimCost 0 leads to the bundle window while the bundle is unbought; the rest get a coin price,
// so a ClaimCost of 300 gives a price of 300.
static FestivalOffer OfferOf(int itemId) {
    const HalloweenShopConfig* row = HalloweenModel::GetShopConfigByBuildingId(itemId);
    if (!row) return {};
    if (row->ClaimCost == 0 && !Halloween().IsPurchasedBundle())
        return {.openWindow = [] { HalloweenBundleController::Open(); }};
    return {.price = row->ClaimCost, .onBought = [itemId] { ReportBuildingBought(itemId); }};
}

static void EnterAtHome() {
    EventButtons::Enter({.kinds = {Kind}, .create = HalloweenButtonController::Create});
    PopupManager::Enter(PopupStage::CheckAutoOpenHalloweenBundleOrNotice, [](const HomeArrival&) {
        // The || stops at the first window that opens, so the two never open together, and a day
        // on which the notice comes up does not use up the bundle's turn in the same check.
        return PopResult::WindowIf(Halloween().TryAutoOpenAnnouncement() || Halloween().TryAutoOpenBundle());
    });
    DecoHooks::HalloweenBuildingCost.Enter(HalloweenModel::GetShopBuildingCost);
    FestivalSales::Enter(Kind,
                         {.isOpen = [] { return Halloween().IsActivityOpened(); }, .offerOf = OfferOf, .coin = Coin});
}

// Draws the coins once and keeps them in CoinsOfThisWin for the credit below, so the amount shown
// is the amount added. The field is overwritten even by 0, which keeps an earlier win's coins from
// being credited to this one.
static std::optional<WinReward> CoinsOfWin(const LevelCollection&) {
    int coins = Halloween().CoinsOfThisWin = Halloween().RandomCoinNum();
    if (coins == 0) return std::nullopt;
    // Captures the number rather than reading CoinsOfThisWin later, because the credit sets that
    // field to 0.
    return WinReward{ResUtil::GetIcon(Coin, ResourceIconType::Big), coins,
                     [coins](Ref<Node> from) { ResUtil::FlyToResBar(ResHostUI::LevelWinUI, Coin, coins, from); }};
}

static std::optional<WinWidget> BarOnWin(Ref<Node> parent) {
    if (!Halloween().IsActivityOpened()) return std::nullopt;
    Ref bar = CreateFrom<HalloweenCurrencyNum>(Halloween().GetResFolder() + "/HalloweenWinBar", parent);
    return WinWidget{.receives = Coin, .target = bar->Icon()->node};
}

// The three entries depend on one another: the row draws the amount, the bar gives the flying
// coins their target, and the credit adds what the row has drawn. A credit that ran before its row
// would find nothing to add.
static void EnterAtWins() {
    WinEntries& win = WinEntries::Instance();
    win.Rows[WinRow::HalloweenCoin] = CoinsOfWin;
    win.Bars[WinBar::HalloweenCurrencyNum] = BarOnWin;
    // The exchange empties the field as it reads it, so a second run adds 0.
    win.Credits[WinCredit::Halloween] = [](const LevelCollection&) {
        Halloween().AddCoin(std::exchange(Halloween().CoinsOfThisWin, 0));
    };
}

static void EnterProducts() {
    ShopHooks::IsHalloweenOpen.Enter([] { return Halloween().IsActivityOpened(); });
    ProductKinds::Instance().Enter(ShopKind::HalloweenCoins, {GrantFirstReward});
    // The note is made from the bundle's config row, and the grant reads the same format back from
    // the sale.
    ProductKinds::Instance().Enter(BundleProductType,
                                   {.grant = [](const Sale& sale) { return Halloween().PurchasedSuccessfully(sale); },
                                    .note = [](const TableShop& row) { return HalloweenModel::NoteOfPurchase(row.id); },
                                    .hasOwnDisplay = true,
                                    .granted = HalloweenModel::ShowPurchase,
                                    .isOfEvent = true});
}

void EnterFeature() {
    ActivityModel::Enter<HalloweenModel>({Kind}, &HalloweenMainController::Open);
    EnterAtHome();
    EnterAtWins();
    EnterProducts();
}

}  // namespace events::halloween
