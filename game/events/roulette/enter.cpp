// How the two roulettes are tied into the rooms below them.
#include "game/assets/resources_manager.h"
#include "game/cooking/results/result_hooks.h"
#include "game/events/roulette/windows/roulette_draw_controller.h"
#include "game/events/roulette/windows/roulette_draw_new_controller.h"
#include "game/home/screen/event_buttons.h"
#include "game/live/activity_type.h"
#include "game/ui/popup_manager.h"
#include "game/ui/res_util.h"

namespace events::roulette {

constexpr int SpecialSpinProduct = 20, CoinsThatFly = 3;

static std::optional<WinReward> CoinsOfWin(const LevelCollection&) {
    if (!Roulette().IsActivityOpened()) return std::nullopt;
    ResourceId coin = Roulette().GetResourceId();
    // This row only displays the coins. They are credited by AddLevelWinRewards, which
    // EnterRoulette enters under Credits.
    return WinReward{ResUtil::GetIcon(coin, ResourceIconType::Big), Roulette().GetAddNum(false),
                     [coin](Ref<Node> from) {
                         // Asked again because this runs later than the check above, and the event
                         // may have ended in between.
                         if (Roulette().IsActivityOpened())
                             ResUtil::FlyToResBar(ResHostUI::LevelWinUI, coin, CoinsThatFly, from);
                     }};
}

static std::optional<WinWidget> BarOnWin(Ref<Node> parent) {
    if (!Roulette().IsActivityOpened()) return std::nullopt;
    Ref bar = CreateFrom<RouletteDrawNum>(Roulette().GetResFolder() + "/RouletteDrawNum", parent);
    // Names the bar's icon as the target for the roulette's coin.
    return WinWidget{.receives = Roulette().GetResourceId(), .target = bar->Icon()->node};
}

static std::optional<WinVideoExtra> VideoAfterWin() {
    if (!Roulette().IsActivityOpened()) return std::nullopt;
    // Passes true to GetAddNum, where CoinsOfWin passes false, so the offer after the win states
    // its own amount.
    return WinVideoExtra{VideoPosition::DoubleRouletteDrawCoin, WinRow::TurntablesCoin, Roulette().GetResourceId(),
                         Roulette().GetAddNum(true)};
}

static void EnterRoulette() {
    // Both kinds share one model, one window and one kind of button, so they are entered together
    // as a list.
    List kinds{EActivityType::OPS_EVENT_TYPE_ROULETTE_DRAW_DIAMOND, EActivityType::OPS_EVENT_TYPE_ROULETTE_DRAW_BOOST};
    ActivityModel::Enter<RouletteDrawActivityModel>(kinds, &RouletteDrawController::Open);
    EventButtons::Enter({.kinds = kinds, .create = RouletteDrawButtonController::Create});
    WinEntries& win = WinEntries::Instance();
    // The three entries share the work on a win: the credit grants, the row shows the amount, and
    // the bar gives the coins a place to land. Each of them checks for itself or leaves it to the
    // model whether the event is open.
    win.Credits[WinCredit::RouletteDraw] = [](const LevelCollection&) { Roulette().AddLevelWinRewards(); };
    win.Rows[WinRow::TurntablesCoin] = CoinsOfWin;
    win.Bars[WinBar::TurntableNum] = BarOnWin;
    EventVideoAfterWin.Enter(VideoAfterWin);
}

// Opens the new roulette by itself when the player comes home from a success, the event is open
// and its progress is full. The result tells the popup queue whether a window was opened.
static PopResult OfferFreeSpin(const HomeArrival& arrival) {
    bool isDue = arrival.Success && NewRoulette().IsActivityOpened() && NewRoulette().IsFull();
    if (isDue) RouletteDrawNewController::Open();
    return PopResult::WindowIf(isDue);
}

// Turns a sale into a spin. The sale carries the note that NoteForPayment wrote for it, and the
// model finds the spin by that note. If it gives none, the nullopt says that nothing was granted.
static std::optional<RewardSet> GrantSpecialSpin(const Sale& sale) {
    std::optional<Spin> spin = NewRoulette().PurchasedSuccessfully(sale.note);
    if (!spin) return std::nullopt;
    // The spin has been obtained by now and showing it is a separate step, so it runs under
    // Guarded, apart from the result of the sale.
    Guarded("showing a bought spin", [&] { RouletteDrawNewController::ShowBoughtSpin(*spin); });
    // An empty set differs from the nullopt above: the sale has been dealt with, but there are no
    // items to hand out here. ShowBoughtSpin presents the spin, which is why the product is
    // entered with hasOwnDisplay.
    return RewardSet();
}

static void EnterNewRoulette() {
    List kinds{EActivityType::OPS_EVENT_TYPE_ROULETTE_DRAW_NEW};
    ActivityModel::Enter<RouletteDrawNewActivityModel>(kinds, &RouletteDrawNewController::Open);
    EventButtons::Enter({.kinds = kinds, .create = RouletteDrawNewButtonController::Create});
    // A win adds progress here instead of coins, so this roulette enters no row, bar or video for
    // the win window.
    WinEntries::Instance().Credits[WinCredit::RouletteDrawNew] = [](const LevelCollection&) {
        NewRoulette().AddProgress();
    };
    PopupManager::Enter(PopupStage::CheckAutoOpenRouletteDrawNew, OfferFreeSpin);
    ProductKinds::Instance().Enter(SpecialSpinProduct,
                                   {.grant = GrantSpecialSpin,
                                    .note = [](const TableShop&) { return NewRoulette().NoteForPayment(); },
                                    .hasOwnDisplay = true,
                                    .isOfEvent = true});
}

// The sprites returned are dropped, as the calls are made only to get the atlases loaded ahead of
// the windows. One sprite is asked for per atlas, and only for an event that is open.
static void WarmAtlases() {
    ResourcesManager& assets = ResourcesManager::Instance();
    if (Roulette().IsActivityOpened()) assets.GetSpriteVariant(Roulette().GetAtlas(), "RouletteDraw_BG_00");
    if (NewRoulette().IsActivityOpened())
        assets.GetSpriteVariant(NewRoulette().GetAtlas(), "UI_RouletteDrawNew_BG_Person");
}

void EnterFeature() {
    EnterRoulette();
    EnterNewRoulette();
    // The warming is tied to the opening of the home screen and not done here, so whether the
    // events are open is asked at that time.
    HomeHooks::Instance().Opened.Add(&HomeHooks::Instance(), [] { WarmAtlases(); });
}

}  // namespace events::roulette
