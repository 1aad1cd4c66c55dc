// How the dice board is tied into the rooms below it.
#include "game/cooking/customers/customer.h"
#include "game/cooking/level/level_collection.h"
#include "game/cooking/level/level_hooks.h"
#include "game/cooking/results/result_hooks.h"
#include "game/events/dice_board/windows/board_side_windows.h"
#include "game/events/dice_board/windows/food_adventure_main_controller.h"
#include "game/events/shared/event_purchase.h"
#include "game/home/screen/event_buttons.h"
#include "game/live/activity_type.h"
#include "game/ui/popup_manager.h"
#include "game/ui/res_util.h"

namespace events::dice_board {

constexpr int FoodAdventureBundle = 24;

// Lets the levels ask about the board through FoodAdventureInLevel without knowing the event. It
// holds no state; each call goes on to Board().
class BoardInLevel : public FoodAdventureInLevel {
    bool IsActivityOpened() const override { return Board().IsActivityOpened(); }
    Text ActivityId() const override { return Board().ActivityId; }
    Text GetResFolder() const override { return Board().GetResFolder(); }
    int OutputCoinNum() const override { return Board().OutputCoinNum; }
    // The board tells customers apart by their index alone.
    bool CanShowCoin(const Customer& customer) override { return Board().CanShowCoin(customer.CustomerIndex); }
    void Init() override { Board().Init(); }
    void OpenWarning(const FailWarning& warning) override {
        UIManager::OpenWindow<FoodAdventureFailedController>(Board().GetUIPath() + "/FoodAdventureFailed", warning);
    }
};

// An event's own level ends in a window that credits no other event.
static void PayForEventLevel(LevelCollection& won) {
    // Wins on ordinary maps are left to the WinCredit::FoodAdventure entry below, which makes the
    // same two calls. Without this exit both would run for one win.
    if (won.UsesMapRows() && InLevelEvents::IsOrdinaryMap(won.MapId)) return;
    Board().AddCoin();
    // Init also runs when an attempt begins, so the coins of the finished level are added before
    // it.
    Board().Init();
}

static void EnterInLevels() {
    BoardInLevel* inLevel = new BoardInLevel;
    // The registrations below use the object's address long after this function has returned, so
    // it has to live on.
    KeepForTheRun(inLevel);
    InLevelEvents::Instance().FoodAdventure.Enter(inLevel);
    LevelHooks::Instance().AttemptBegins.Add(inLevel, [] { Board().Init(); });
    LevelHooks::Instance().OrderFinished.Add(inLevel, [](LevelCollection&, Ref<Customer> customer) {
        // The hook is entered for good and not just for the time of the event, so each order has
        // to ask whether the board is open.
        if (Board().IsActivityOpened()) Board().OnOrderFinish(customer->CustomerIndex);
    });
    LevelHooks::Instance().Won.Add(inLevel, &PayForEventLevel);

    WinEntries& win = WinEntries::Instance();
    win.Credits[WinCredit::FoodAdventure] = [](const LevelCollection&) {
        Board().AddCoin();
        Board().Init();
    };
    win.Rows[WinRow::FoodAdventureCoin] = [](const LevelCollection&) -> std::optional<WinReward> {
        // A closed board or a level without coins gets no row at all, instead of one that shows 0.
        if (!Board().IsActivityOpened() || Board().OutputCoinNum == 0) return std::nullopt;
        return WinReward{ResUtil::GetIcon(DiceCoin, ResourceIconType::Big), Board().OutputCoinNum};
    };
}

static std::optional<RewardSet> GrantBoardBundle(const Sale& sale) {
    // The row's id says which bundle was sold, and the note carries the reward text that was
    // looked up for it.
    std::optional<RewardSet> rewards = Board().PurchasedSuccessfully(sale.row.id, sale.note);
    if (!rewards) return std::nullopt;
    // The windows are closed only after the purchase has gone through; a refused one has returned
    // above and leaves them as they are.
    UIManager::CloseWindow<FoodAdventureBundleController>();
    UIManager::CloseWindow<FoodAdventureLackEventCoinController>();
    return rewards;
}

void EnterFeature() {
    // One list for both entries, so that the activity and its button cover the same kinds.
    List kinds{EActivityType::OPS_EVENT_TYPE_FOOD_ADVENTURE};
    ActivityModel::Enter<FoodAdventureModel>(kinds, &FoodAdventureMainController::Open);
    EventButtons::Enter({.kinds = kinds, .create = FoodAdventureButtonController::Create});
    PopupManager::Instance().Tidying.Add(&PopupManager::Instance(), [] { Board().Clear(); });
    EnterInLevels();
    ProductKinds::Instance().Enter(
        FoodAdventureBundle, {.grant = GrantBoardBundle,
                              .note = [](const TableShop& row) { return FoodAdventureModel::RewardOfBundle(row.id); },
                              .isOfEvent = true});
}

}  // namespace events::dice_board
