// How the pass is tied into the rooms below it.
#include "game/cooking/results/result_hooks.h"
#include "game/events/pass/battle_pass_activity_model.h"
#include "game/events/pass/pass_reports.h"
#include "game/events/pass/windows/battle_pass_main_controller.h"
#include "game/events/pass/windows/pass_offers.h"
#include "game/events/pass/windows/pass_shop_cells.h"
#include "game/events/pass/windows/pass_widgets.h"
#include "game/events/shared/skins.h"
#include "game/home/arrival_hooks.h"
#include "game/home/picker/festival_sales.h"
#include "game/home/screen/event_buttons.h"
#include "game/live/activity_type.h"
#include "game/progress/energy_model.h"
#include "game/progress/energy_notice_controller.h"
#include "game/store/shop/shop_hooks.h"
#include "game/ui/res_util.h"

namespace events::pass {

// Keys under which EnterProducts registers what a sale grants. TicketWithCoins needs no code of
// its own, as the ticket config says how many coins come along.
enum ProductType { Ticket = ShopKind::PassTicket, Coins = ShopKind::PassCoins, TicketWithCoins = 11, Bundle = 15 };
// How many coin pictures fly, whatever amount was won.
constexpr int CoinsThatFly = 3;

static PopResult ShowWhatTheWinBrought(const HomeArrival& arrival) {
    // Nothing is played after a login or a lost level, nor when the pass is closed or has no level
    // left to unlock.
    if (arrival.FromLogin || !arrival.Success || !Pass().IsActivityRealOpened() || Pass().IsUnlockedAllLevels())
        return PopResult::False;
    // The two lambdas run later and ask the pass again, while isWindow is settled now.
    return PlayButtonStage({
        .kind = Pass().ActivityType,
        .playAnimation = [](Ref<Node> button,
                            Function<void()> ended) { button->Get<EventButton>()->PlayAnimation(ended); },
        .tryOpenMain = [] { return Pass().TryAutoOpenMain(); },
        .isManual = true,
        .isWindow = Pass().CheckIfCanAutoOpenMain(),
    });
}

static void EnterAtHome() {
    EventButtons::Enter({.kinds = BattlePassActivityModel::Kinds(), .create = BattlePassButtonController::Create});
    // The bundle is tried only if the announcement did not open, so at most one of the two
    // appears.
    PopupManager::Enter(PopupStage::CheckAutoOpenBattlePassAnnouncement, [](const HomeArrival&) {
        return PopResult::WindowIf(Pass().TryAutoOpenAnnouncement() || Pass().TryAutoOpenBundle());
    });
    PopupManager::Enter(PopupStage::CheckPlayBattlePassAnimation, ShowWhatTheWinBrought);
    PopupManager::Enter(PopupStage::CheckAutoClaimBattlePassRewards,
                        [](const HomeArrival&) { return PopResult::WindowIf(Pass().TryAutoClaimReward()); });
    // An empty text says that no pass is open.
    ArrivalHooks::BattlePassAtlas.Enter([] { return Pass().IsActivityOpened() ? Pass().GetAtlas() : Text(); });
    ArrivalHooks::BattlePassTypeNum.Enter([] { return Pass().GetActivityTypeNum(); });
    FestivalSales::Enter(EActivityType::OPS_EVENT_TYPE_BATTLE_PASS_3,
                         {.isOpen = [] { return Pass().IsActivityOpened(); }});
}

static void EnterWithLives() {
    MaxEnergyOfPass.Enter([] { return Pass().MaxEnergy(); });
    // The folder is given only while the pass really runs and its ticket is not active; otherwise
    // the text is empty.
    PassFolderWithoutTicket.Enter(
        [] { return Pass().IsActivityRealOpened() && !Pass().IsActivedTicket() ? Pass().GetUIPath() : Text(); });
    OpenPassTicketPurchase.Enter([] { BattlePassBuyController::Open(); });
}

// Only describes the row on the win window; the coins themselves are credited in EnterAtWins. No
// row appears when the pass is closed or all its levels are already due to unlock.
static std::optional<WinReward> CoinsOfWin(const LevelCollection&) {
    if (!Pass().IsActivityRealOpened() || Pass().IsWillUnlockAllLevels()) return std::nullopt;
    ResourceId coin = Pass().EventCoinId();
    return WinReward{ResUtil::GetIcon(coin, ResourceIconType::Big), Pass().AddEventCoinNum(), [coin](Ref<Node> from) {
                         // Asked again because the pass may end between the making of the row and
                         // the flight.
                         if (Pass().IsActivityRealOpened())
                             ResUtil::FlyToResBar(ResHostUI::LevelWinUI, coin, CoinsThatFly, from);
                     }};
}

// Pairs the coin's id with the bar's icon, so that the coins have a place to land. If the bar
// cannot be made, there is no widget.
static std::optional<WinWidget> BarOnWin(Ref<Node> parent) {
    Ref<BattlePassProgressBar> bar = BattlePassProgressBar::Create(parent);
    if (!bar) return std::nullopt;
    return WinWidget{.receives = Pass().EventCoinId(), .target = bar->Icon()->node};
}

static void EnterAtWins() {
    WinEntries& win = WinEntries::Instance();
    // This entry changes the balance, while the row and the bar below only show it.
    win.Credits[WinCredit::BattlePass] = [](const LevelCollection&) { Pass().AddEventCoinWhenLevelWin(); };
    win.Rows[WinRow::BattlePassCoin] = CoinsOfWin;
    win.Bars[WinBar::BattlePassNode] = BarOnWin;
}

static void EnterProducts() {
    ProductKinds& kinds = ProductKinds::Instance();
    auto report = [](const Sale& sale, const RewardSet&) { ReportProductBought(sale.row.product_id); };
    // Both ticket kinds share one grant. It opens its own windows and returns an empty set, hence
    // hasOwnDisplay.
    for (int type : {Ticket, TicketWithCoins})
        kinds.Enter(type, {.grant = [](const Sale& sale) { return Pass().TicketPurchasedSuccessfully(sale.row.id); },
                           .hasOwnDisplay = true,
                           .granted = report});
    // The amount comes from the sale's row, as CoinsPurchasedSuccessfully knows no shop ids.
    kinds.Enter(Coins,
                {.grant = [](const Sale& sale) { return Pass().CoinsPurchasedSuccessfully(FirstAmount(sale.row)); },
                 .granted = report});
    // The note keeps the bundle's reward text with the sale, and the grant prefers that text to
    // the config.
    kinds.Enter(Bundle, {.grant = [](const Sale& sale) { return Pass().PurchasedSuccessfully(sale.row.id, sale.note); },
                         .note = [](const TableShop& row) { return BattlePassActivityModel::RewardsOfBundle(row.id); },
                         .granted = report,
                         .isOfEvent = true});
}

static void EnterInShop() {
    ShopHooks::Pass.Enter([] {
        // A pass that is not open leaves the state at its defaults, so the four flags are asked
        // only of an open one.
        if (!Pass().IsActivityOpened()) return ShopHooks::PassState();
        return ShopHooks::PassState{true, Pass().IsActivityRealOpened(), Pass().IsActivedTicket(),
                                    Pass().IsWillUnlockAllLevels()};
    });
    // The written return type turns the pass's own bar into the ResBar that the hook expects.
    ShopHooks::AddPassBar.Enter([](Ref<Node> place) -> Ref<ResBar> { return BattlePassProgressBar::Create(place); });
    ShopHooks::CreatePassCell.Enter(CreatePassCell);
}

// Ties the pass to all the rooms at once. The hooks call Pass() when they run, so they see the
// pass of that moment; only the list of kinds is read here.
void EnterFeature() {
    ActivityModel::Enter<BattlePassActivityModel>(BattlePassActivityModel::Kinds(), &BattlePassMainController::Open);
    Skins::Enter("pass", [] { return ToText(Pass().GetTypeNum()); });
    EnterAtHome();
    EnterWithLives();
    EnterAtWins();
    EnterProducts();
    EnterInShop();
}

}  // namespace events::pass
