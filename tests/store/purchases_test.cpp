// What is paid is given exactly once.
#include <gtest/gtest.h>

#include "game/analytics/plugins/sdk.h"
#include "game/config/cooking/game_config_manager.h"
#include "game/framework/rewards.h"
#include "game/save/storage_common.h"
#include "game/save/storage_currency.h"
#include "game/save/storage_manager.h"
#include "game/second_game/config/brenvik_config.h"
#include "game/second_game/services/brenvik_item.h"
#include "game/second_game/store/brenvik_iap.h"
#include "game/second_game/store/shop_model.h"
#include "game/store/buy_defeated_notice_controller.h"
#include "game/store/product_kinds.h"
#include "game/store/service/iap_manager.h"
#include "game/store/service/iap_utils.h"
#include "game/store/store_ui_model.h"
#include "game/ui/home_screen.h"
#include "game/ui/notice_controller.h"
#include "game/ui/rewards/common_get_reward_controller.h"
#include "game/ui/ui_manager.h"
#include "tests/second_game/seaside_game.h"
#include "tests/support/fake_device.h"
#include "tests/support/reports.h"
#include "tests/support/shopping_game.h"

namespace store {
namespace {

constexpr int Pack = 4, OtherPack = 5, Bundle = 102;

const TableShop& Row(int shopId) { return *StoreUIModel::GetShopConfigById(shopId); }
IAPManager& Service() { return *SDK::GetInstance().iapManager; }
void Buy(int shopId) {
    StoreUIModel::Instance().Purchase(shopId, {MonetizationIAPEventPlacement::PlacementLobbyShop, "here"});
}

bool IsUp(TextView path) {
    for (const auto& [type, window] : UIManager::Instance().AllUIWindows())
        if (window && window->WindowName == path && window->IsWindowOpened()) return true;
    return false;
}

// What he is told, or "shop closed".
Text Told() {
    // The closed shop is looked for first, so a notice open beside it goes unread.
    if (IsUp(BuyDefeatedNoticeController::Path)) return "shop closed";
    return IsUp("Notice/Notice") ? UIManager::GetOpenedWindow<NoticeController>()->Data.DescString : "";
}

void ComeHome(ShoppingGame& game) {
    StoreUIModel::Instance().CheckVerifyUnfulfilledPayments();
    game.Run(1);
}

// The disk is cut off before the restart, so the next start finds only what had been written by
// then, not what the game still held in memory.
void Die(ShoppingGame& game) {
    game.files.CrashNow();
    game.Restart();
    game.Run(1);
}

// Everything that the store has been paid for is there once, and nothing is open.
void ExpectSettled(ShoppingGame& game, int64_t gemsBefore) {
    for (int visit = 0; visit < 3; ++visit) ComeHome(game);
    int64_t paid = 0;
    for (const FakeStore::Purchase& purchase : game.store.purchases) {
        EXPECT_TRUE(purchase.isConfirmed) << purchase.transactionId.View();
        paid += FirstAmount(Row(purchase.id == Row(Pack).product_id ? Pack : OtherPack));
    }
    EXPECT_EQ(Gems() - gemsBefore, paid);
    EXPECT_EQ(GetStorage<StorageCommon>().RevenueCount, game.store.purchases.size());
    EXPECT_FALSE(Service().HasOpenPayments());
}

}  // namespace

TEST(APurchase, IsGrantedShownReportedAndCounted) {
    ShoppingGame game;
    int64_t gems = Gems();
    Buy(Bundle);
    EXPECT_TRUE(StoreUIModel::Instance().IsPaying);
    EXPECT_TRUE(IsUp("Basic/UIWaiting"));
    game.FinishPurchase();

    EXPECT_FALSE(StoreUIModel::Instance().IsPaying);
    EXPECT_FALSE(IsUp("Basic/UIWaiting"));
    EXPECT_TRUE(IsUp(CommonGetRewardController::Path));
    EXPECT_EQ(Reported("PurchaseSuccess").size(), 9);
    EXPECT_EQ(Reported("PurchaseSuccess").back(),
              "MonetizationIAPEvent MonetizationEventIapPurchaseSuccess MonetizationEventReasonIapNone "
              "PlacementLobbyShop EnergyInfinite "
              "reward_amount=7200000 "
              "product_id=com.lumacrest.tavelo.bundle2 transction_id=transaction-1 data1=here data3=302");
    for (const Text& line : game.log) EXPECT_EQ(line.View().find("Payload"), TextView::npos);
    for (const std::string& line : Reported()) EXPECT_EQ(line.find("Payload"), std::string::npos) << line;
    EXPECT_EQ(game.errors, std::vector<Text>{});

    // What follows is read after a crash, so the goods, the revenue and the end of ads must have
    // been on the disk.
    Die(game);
    EXPECT_EQ(Gems() - gems, 120);
    EXPECT_TRUE(StoreUIModel::Instance().IsBoostUnlocked(int(ResourceId::BigFood)));
    EXPECT_EQ(GetStorage<StorageCommon>().RevenueUSDCents, 699);
    EXPECT_EQ(GetStorage<StorageCommon>().AdsPredictUserGroup, 1);
    EXPECT_TRUE(StoreUIModel::Instance().GetNoADSState());
}

// Each round buys, runs one frame more than the round before and dies there. Gems are compared
// with the start of the test, so a loss or a double gift in an earlier round would show too. A
// round that died before the store took money adds no purchase and must add no gems. The loop ends
// with the first round whose purchase was over before the crash; 22 rounds without one fail.
TEST(APurchase, IsGivenOnceInWhateverFrameTheGameDies) {
    ShoppingGame game;
    game.store.delay = 0.03f;
    int64_t gems = Gems();
    for (int frames = 0; frames < 22; ++frames) {
        SCOPED_TRACE(frames);
        Buy(Pack);
        for (int frame = 0; frame < frames; ++frame) game.Tick();
        bool wasThrough = !StoreUIModel::Instance().IsPaying && !Service().HasOpenPayments();
        Die(game);
        ExpectSettled(game, gems);
        if (wasThrough) return;
    }
    FAIL() << "the purchase never came to its end";
}

struct Mishap {
    const char* name;
    // A plain function pointer, so the lambdas given here can't capture and reach everything
    // through the game they are handed.
    void (*before)(ShoppingGame&);
    int paid;          // purchases that the store takes money for
    const char* told;  // the beginning of what the player reads; empty if nothing
};

class PurchaseMishaps : public testing::TestWithParam<Mishap> {};

// A fault names a call and what befalls it. Without times it lasts until the faults are cleared;
// with times=1 the next try gets through.
#define FAULT(fault) [](ShoppingGame& game) { game.backend.faults.Add(fault); }

// What decides paid is whether the store has taken money: a refused preparation, a cancelled or a
// declined payment give 0, trouble with the verification gives 1, and another product arriving
// meanwhile makes 2. Trouble with the fulfilment tells the player nothing, for he has his goods by
// then. The delays of 125 and 70 seconds both end within the 130 that the tests wait.
INSTANTIATE_TEST_SUITE_P(
    , PurchaseMishaps,
    testing::Values(
        Mishap{"PreparationRefused", FAULT("PreparePayment=status:500"), 0, "shop closed"},
        Mishap{"PreparationLost", FAULT("PreparePayment=drop"), 0, "shop closed"},
        Mishap{"TokenHasRunOutOvernight", FAULT("PreparePayment=expired,times=1"), 1, ""},
        Mishap{"VerificationLostOnce", FAULT("VerifyPayment=cut,times=1"), 1, ""},
        Mishap{"VerificationAlwaysLost", FAULT("VerifyPayment=cut"), 1, "Your purchase isn't confirmed"},
        Mishap{"VerificationLate", FAULT("VerifyPayment=delay:70000,times=1"), 1, ""},
        Mishap{"VerificationGarbled", FAULT("VerifyPayment=garbage"), 1, "Your purchase isn't confirmed"},
        Mishap{"VerificationPending", FAULT("VerifyPayment=error:68"), 1, "Your purchase isn't confirmed"},
        Mishap{"TokenRunsOut", FAULT("VerifyPayment=expired,times=1"), 1, ""},
        Mishap{"FulfilmentRefused", FAULT("FulfillPayment=status:500"), 1, ""},
        Mishap{"FulfilmentLost", FAULT("FulfillPayment=drop"), 1, ""},
        Mishap{"Cancelled", [](ShoppingGame& game) { game.store.failure = StorePurchaseFailure::UserCancelled; }, 0,
               ""},
        Mishap{"Declined", [](ShoppingGame& game) { game.store.failure = StorePurchaseFailure::PaymentDeclined; }, 0,
               "The payment was declined"},
        Mishap{"Offline", [](ShoppingGame& game) { game.device.reach = Reachability::None; }, 0, "shop closed"},
        Mishap{"DeliveredThrice", [](ShoppingGame& game) { game.store.deliveries = 3; }, 1, ""},
        Mishap{"DeliveredTwiceAtOnce", [](ShoppingGame& game) { game.store.deliveries = 2, game.store.delay = 0.01f; },
               1, ""},
        Mishap{"DeliveredAfterTheWaitingWindow", [](ShoppingGame& game) { game.store.delay = 125; }, 1, ""},
        Mishap{"DeliveredAtTheNextStart", [](ShoppingGame& game) { game.store.deliveries = 0; }, 1, ""},
        Mishap{"AnotherProductComesMeanwhile", [](ShoppingGame& game) { game.store.PayFor(Row(OtherPack).product_id); },
               2, ""},
        Mishap{"TheDiskIsFull", [](ShoppingGame& game) { game.files.SetFreeSpace(0); }, 1,
               "Your device is out of storage"}),
    [](const auto& info) { return info.param.name; });

TEST_P(PurchaseMishaps, LeaveNoWaitingWindowAndNothingOwed) {
    ShoppingGame game;
    int64_t gems = Gems();
    GetParam().before(game);
    Buy(Pack);
    game.FinishPurchase();
    // A purchase that still runs gets 130 seconds, more than the longest delay among the mishaps.
    // Repeated deliveries get them as well, or a late copy could come after the checks.
    if (StoreUIModel::Instance().IsPaying || game.store.deliveries > 1) game.Run(130, 0.25f);
    EXPECT_FALSE(StoreUIModel::Instance().IsPaying);
    EXPECT_FALSE(IsUp("Basic/UIWaiting"));
    TextView told = GetParam().told;
    EXPECT_TRUE(told.empty() ? Told().IsEmpty() : Told().View().starts_with(told)) << Told().View();

    game.backend.faults.Clear();
    game.device.reach = Reachability::LocalNetwork;
    // The crash comes before the space is given back, so what the full disk refused can't be
    // written late. Faults and network are cured first because the next start has to settle the
    // purchase.
    game.files.CrashNow();
    game.files.SetFreeSpace(-1);
    Die(game);
    ASSERT_EQ(game.store.purchases.size(), GetParam().paid);
    ExpectSettled(game, gems);
}

TEST_P(PurchaseMishaps, AreSettledInTheSecondGamesLobbyToo) {
    using namespace second_game;
    constexpr int Coins = 12;
    OnBothSides<ShoppingGame> game;
    game.GoToLobby();
    game.Run(3);  // until the save is on the disk
    int coins = BrenvikItem::GetCount(BrenvikItem::Coin), answers = 0;
    GetParam().before(game);
    BrenvikIap::Purchase(BrenvikConfig::GameConfig().GetShop(Coins), [&](bool, const Text&) { ++answers; }, {});
    game.FinishPurchase();
    if (answers == 0 || game.store.deliveries > 1) game.Run(130, 0.25f);
    // One answer however often the store delivers, and none if it doesn't: with 3 deliveries this
    // compares 1 with 1, with 0 it compares 0 with 0.
    EXPECT_EQ(answers, game.store.deliveries > 0);
    EXPECT_FALSE(BrenvikIap::IsPurchasing());

    game.backend.faults.Clear();
    game.device.reach = Reachability::LocalNetwork;
    game.files.CrashNow();
    game.files.SetFreeSpace(-1);
    game.StartAgain();
    for (int visit = 0; visit < 2; ++visit, game.Run(1)) {
        BrenvikEntryModel::ReloadBrenvikHome();
        game.FinishSwitch();
    }
    const Text& product = BrenvikConfig::GameConfig().GetShop(Coins)->GetProductId();
    // Counted by product and kept as a bool, so another product bought meanwhile adds nothing:
    // 2800 coins are due if this one was paid for, otherwise 0.
    bool paid = std::ranges::count(game.store.purchases, product, &FakeStore::Purchase::id);
    EXPECT_EQ(BrenvikItem::GetCount(BrenvikItem::Coin) - coins, paid * 2800);
    EXPECT_EQ(ShopModel::GetShopBoughtTimes(Coins), paid);
}

TEST(APurchase, ThatIsOwedIsFinishedInPlaceOfANewOne) {
    ShoppingGame game;
    int64_t gems = Gems();
    game.backend.faults.Add("VerifyPayment=status:500");
    Buy(Pack);
    game.FinishPurchase();
    EXPECT_EQ(game.backend.Count("CVerifyPayment"), 4);
    EXPECT_EQ(Gems(), gems);

    game.backend.faults.Clear();
    game.backend.faults.Add("FulfillPayment=status:500,times=1");
    // The owed purchase is taken up again instead of charging the player anew, so the store still
    // knows only one. Its goods come although the fulfilment fails once.
    Buy(Pack);
    game.FinishPurchase();
    EXPECT_EQ(game.store.purchases.size(), 1);
    EXPECT_EQ(Gems() - gems, FirstAmount(Row(Pack)));

    Buy(Pack);  // its record still waits for the fulfilment
    game.FinishPurchase();
    EXPECT_EQ(game.store.purchases.size(), 2);
    ExpectSettled(game, gems);
}

TEST(APurchase, ThatThePlatformNeverAnswersHoldsNoOtherUp) {
    ShoppingGame game;
    int64_t gems = Gems();
    game.store.deliveries = 0;
    Buy(Pack);
    game.Run(10, 0.25f);
    game.PressBack();
    EXPECT_FALSE(StoreUIModel::Instance().IsPaying) << "a level couldn't be paused";
    // The first purchase is paid for but unanswered. Leaving the waiting window frees the game,
    // yet a second purchase is still refused for a while; after the 120 seconds that follow, one
    // gets through.
    Buy(OtherPack);
    game.Run(1);
    EXPECT_TRUE(Told().View().starts_with("Another purchase")) << Told().View();
    game.PressBack();
    game.Run(120, 0.25f);

    game.store.deliveries = 1;
    Buy(OtherPack);
    game.FinishPurchase();
    EXPECT_EQ(Gems() - gems, FirstAmount(Row(OtherPack)));
    // The first pack arrives only with the restart, now that the store delivers again. The refused
    // attempt left no purchase, hence two and not three.
    Die(game);
    ASSERT_EQ(game.store.purchases.size(), 2);
    ExpectSettled(game, gems);
}

TEST(APurchase, WithAForgedOrAReplayedReceiptGivesNothing) {
    ShoppingGame game;
    Buy(Pack);
    game.FinishPurchase();
    int64_t gems = Gems();
    Die(game);

    // Makes the store hand out again what has already been given. Two receipts must now be turned
    // down: this old one, and the new one that the test signs itself.
    game.store.purchases[0].isConfirmed = false;
    game.store.makeReceipt = [](const Text& id, const Text& transaction) {
        return Signer().Receipt({id, transaction});
    };
    Buy(OtherPack);
    game.FinishPurchase();
    EXPECT_TRUE(Told().View().starts_with("The payment was declined"));
    Die(game);
    ComeHome(game);

    EXPECT_EQ(game.backend.Count("CVerifyPayment"), 3);
    EXPECT_EQ(Gems(), gems);
    EXPECT_FALSE(Service().HasOpenPayments());
    // The replayed purchase is confirmed although it gives nothing, so that the store stops
    // handing it out.
    EXPECT_TRUE(game.store.purchases[0].isConfirmed);
}

TEST(AKindOfProduct, GrantsByWhatItNotedAndStaysOwedUntilItCan) {
    constexpr int Kind = 900;
    bool canGrant = false;
    Text grantedWith;
    // Called once for each start of the game. The kind's grant sees canGrant and grantedWith by
    // reference, so they are declared before the game and later changes reach it; an empty answer
    // means that nothing can be given yet. The note is copied, because the parameter is gone when
    // the kind is asked for it.
    auto enter = [&](Text note) {
        GameConfigManager& tables = GameConfigManager::Instance();
        tables.ShopConfigsDic[Bundle]->productType = Kind;
        tables.ShopConfigsDic[Bundle]->noads = true;
        ProductKinds::Instance().Enter(Kind, {.grant = [&](const Sale& sale) -> std::optional<RewardSet> {
                                                  if (!canGrant) return {};
                                                  grantedWith = sale.note;
                                                  return RewardSetOf("101,5;101,2");
                                              },
                                              .note = [note](const TableShop&) { return note; },
                                              .hasOwnDisplay = true});
    };
    ShoppingGame game;
    int64_t gems = Gems();
    enter("first event");
    Buy(Bundle);
    game.FinishPurchase();
    EXPECT_TRUE(Told().View().starts_with("Your order can't be delivered"));
    EXPECT_FALSE(game.store.purchases[0].isConfirmed);
    EXPECT_EQ(game.backend.Count("CFulfillPayment"), 0);

    // It keeps no other payment waiting.
    game.store.PayFor(Row(Pack).product_id);
    game.Run(1);
    ComeHome(game);
    ComeHome(game);
    EXPECT_EQ(Gems() - gems, FirstAmount(Row(Pack)));
    gems = Gems();

    // Restarts through the base class and goes home in a separate step, so the kind can be entered
    // before the home looks for owed payments.
    game.engine.reset();
    game.RunningGame::Restart();
    enter("second event");
    canGrant = true;
    // The server's list is unavailable, so the purchase must be finished from the game's own
    // record.
    game.backend.faults.Add("ListUnfulfilledPayments=status:500");
    game.GoHome();
    game.Run(1);
    ComeHome(game);
    // The note was taken when the bundle was bought; the kind entered now would have said "second
    // event".
    EXPECT_EQ(grantedWith, "first event");
    EXPECT_EQ(Gems() - gems, 7);
    EXPECT_TRUE(GetStorage<StorageCurrency>().RemoveAd);
    EXPECT_FALSE(IsUp(CommonGetRewardController::Path));
    EXPECT_TRUE(game.store.purchases[0].isConfirmed);
}

TEST(ARecheck, ComesByItselfToWhoStaysAtHome) {
    ShoppingGame game;
    int64_t gems = Gems();
    game.store.PayFor(Row(Pack).product_id);
    HomeScreen::Opened()->OnUIStatusChanged(DecoUIEvent(DecoUIStatus::Decoration));
    // 62 seconds are enough for one recheck, as the second wait shows. While he decorates, none
    // may disturb him.
    game.Run(62, 0.1f);
    EXPECT_EQ(Gems(), gems) << "he is choosing a building's look";
    HomeScreen::Opened()->OnUIStatusChanged(DecoUIEvent(DecoUIStatus::Normal));
    game.Run(62, 0.1f);
    EXPECT_EQ(Gems() - gems, FirstAmount(Row(Pack)));
}

TEST(ARecheck, LeavesARunningPurchaseAlone) {
    ShoppingGame game;
    int64_t gems = Gems();
    game.backend.faults.Add("VerifyPayment=status:500");
    game.store.PayFor(Row(OtherPack).product_id);
    game.Run(1);
    ComeHome(game);
    game.backend.faults.Clear();
    // Five seconds keep the purchase open while the recheck runs. That must neither close the
    // waiting window nor give the pack that is owed from before; both are settled afterwards.
    game.store.delay = 5;
    Buy(Pack);
    game.Run(1);
    ComeHome(game);
    EXPECT_TRUE(StoreUIModel::Instance().IsPaying);
    EXPECT_TRUE(IsUp("Basic/UIWaiting"));
    EXPECT_EQ(Told(), "");
    EXPECT_EQ(Gems(), gems);
    game.Run(5);
    ExpectSettled(game, gems);
}

TEST(Prices, AreTheStoresOwnOnceItHasStarted) {
    ShoppingGame game({.around = [](TestGame& around) {
        around.store.startFailure = StoreStartFailure::PurchasingUnavailable;
        // Differs from the table in price and currency, so it shows where a price came from.
        around.store.texts["com.lumacrest.tavelo.diamond1"] = {"1.234,50 €", "", "", "EUR", 1234.5};
    }});
    EXPECT_EQ(StoreUIModel::Instance().GetPrice(1), "$1.99");
    Buy(Pack);
    EXPECT_EQ(Told(), "shop closed");

    game.store.startFailure.reset();
    game.Run(6, 0.1f);
    EXPECT_EQ(StoreUIModel::Instance().GetPrice(1), "1.234,50 €");
    EXPECT_EQ(IAPUtils::GetLocalizedPriceString(2000), "€1,499.25");
}

}  // namespace store
