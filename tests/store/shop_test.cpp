/*
 * Works the shop as a player does, with taps on a running game and a fake store, and checks gems,
 * cells, popups and reports. Shopper opens the shop, finds a pack's cell by its shop id, pays and
 * closes the popup, so many tests just compare what Take brings with the pack's plain amount.
 * Sales are JSON put into the fake server and requested anew; they can change the amount, the
 * product sold or the button shown. The shop must be open before a cell is touched, and it ignores
 * taps in its first moment.
 */
#include <gtest/gtest.h>

#include "engine/base/random.h"
#include "engine/ui/screen_points.h"
#include "engine/ui/scroll_view.h"
#include "game/config/cooking/game_config_manager.h"
#include "game/framework/audio_logic_manager.h"
#include "game/framework/rewards.h"
#include "game/net/api_manager.h"
#include "game/save/storage_common.h"
#include "game/save/storage_global.h"
#include "game/save/storage_manager.h"
#include "game/store/gem_sales/new_chef_model.h"
#include "game/store/gem_sales/store_sale_windows.h"
#include "game/store/product_kinds.h"
#include "game/store/shop/shop_cells.h"
#include "game/store/shop/shop_hooks.h"
#include "game/store/shop/shop_purchase_controller.h"
#include "game/store/shop/store_giftbag_item_controller.h"
#include "game/store/shop/store_purchase_item_controller.h"
#include "game/store/store_ui_controller.h"
#include "game/ui/popup_manager.h"
#include "game/ui/ui_manager.h"
#include "tests/home/at_home.h"
#include "tests/support/allocations.h"
#include "tests/support/leave_shop.h"
#include "tests/support/reports.h"
#include "tests/support/shopping_game.h"

namespace store::shop_test {

constexpr int Handful = 1, Bowl = 3, HandfulGems = 40, BowlGems = 240;

Text Says(Ref<Node> parent, TextView path) { return parent->Find(path)->Get<Label>()->text; }

// With the new chef's offer, or as one who has paid before.
class Shopper : public ShoppingGame {
public:
    // Both settings must be in place before the game starts: no presents due, whose windows could
    // cover the home, and for an old customer some revenue in the save, which keeps the new chef's
    // offer away.
    explicit Shopper(bool isNewChef = false)
        : ShoppingGame({.pastLevel = 1053, .before = [isNewChef] {
                            home::HaveNoPresentsDue();
                            if (!isNewChef) GetStorage<StorageCommon>().RevenueUSDCents = 99;
                        }}) {
        Run(2, 0.1f);
    }

    Ref<Node> Shop() { return StoreUIController::GetUI()->node; }
    // Searches only the short shelf that the shop opens with, not the full one. Answers null for a
    // pack that isn't there, and Take uses the answer without asking.
    Ref<Node> Cell(int shopId) {
        for (Ref<Node> cell :
             Shop()->Find("ScrollViewAbbreviation/Viewport/Content/StoreUIBaseCommodityGroup")->Children())
            if (auto pack = cell->Get<StorePurchaseItemController>(); pack && pack->ShopItemID == shopId) return cell;
        return nullptr;
    }
    // Taps the place where the node is drawn, so a button that something covers isn't pressed. A
    // failed assertion leaves only this method; the test goes on after it.
    void Touch(Ref<Node> target, float thenSeconds = 0.6f) {
        ASSERT_TRUE(target && target->IsActiveInHierarchy());
        Tap(WorldToScreen(target->WorldCentre(), CameraOf(*target)));
        Run(thenSeconds, 0.05f);
    }
    void TouchIn(TextView window, TextView path, float thenSeconds = 0.6f) {
        for (const auto& [type, open] : UIManager::Instance().AllUIWindows())
            if (open && open->WindowName == window) return Touch(open->node->Find(path), thenSeconds);
        FAIL() << window << " is not open";
    }
    void Enter() {
        StoreUIController::Open({});
        Run(0.6f, 0.05f);
    }
    // Answers the gems that it has brought.
    int64_t Take(int shopId, TextView button = "__button") {
        // The shop has to be open. The waits cover the payment and the flight of the gems, so the
        // next Take starts from a shop at rest. Comparing the gems themselves counts a bonus in,
        // whatever number the popup shows.
        int64_t before = Gems();
        Touch(Cell(shopId)->Find(button), 1.5f);
        TouchIn("UIStore/shopPurchase", "Button", 2.5f);
        return Gems() - before;
    }
    // On the bowl of gems, for an hour, with its coupon claimed.
    void RunSale(TextView terms) {
        clock.utcMs += HourMs;  // it asks anew
        // The terms go in as an argument, so their braces stay single while those of the pattern
        // are doubled. Pack 3 is the bowl, and the end lies an hour after the clock's jump.
        backend.data.Put("gem_sales.json", Format(R"([{{"pack": 3, "id": "spring", "style": 1, "end": {0}, {1}}}])",
                                                  APIManager::Instance().GetServerTime() + HourMs, terms));
        StoreSaleModel::Instance().RequestActivityInfosFromServer();
        Run(0.3f);
        ASSERT_NE(StoreSaleModel::Instance().GetGemSaleConfig(Bowl)->kind, StoreSaleGemType::Normal)
            << log.back().View();
        // Without a coupon to claim, the shop is entered plainly. Otherwise the sale stays shut
        // until the button is tapped, which opens the shop too, so both ways end inside it.
        if (!StoreSaleModel::Instance().TryOpenStoreGemDiscountGetCouponDialog()) return Enter();
        EXPECT_FALSE(StoreSaleModel::Instance().SaleIsOpen(Bowl));
        Run(0.6f, 0.05f);
        Text kind = NameOf(StoreSaleModel::Instance().GetGemSaleConfig(Bowl)->kind);
        TouchIn("Common/StoreSale" + kind + "GetCoupon", "Floor/Image/Mail_content/Button");
    }
};

TEST(TheShop, SellsFromTheGemBarAndLetsThePackFlyToItsBar) {
    Shopper game;
    game.Tap(home::BarsPath + "DiamondNum");
    game.Run(0.6f);
    ASSERT_TRUE(StoreUIController::GetUI());
    EXPECT_EQ(Reported("ShopOpen").size(), 1);
    auto bar = [&] { return Says(game.Shop(), "TopGroup/DiamondNum/BgImage/__NumberText"); };
    int64_t before = Gems();
    // The mark promises an end to ads, so it must go once a purchase has ended them: after the
    // handful is paid for, the bowl loses it.
    GameConfigManager::Instance().ShopConfigsDic[Bowl]->noads = true;
    game.Cell(Bowl)->Get<StorePurchaseItemController>()->Refresh();
    EXPECT_TRUE(game.Cell(Bowl)->Find("__noads")->IsActive());
    EXPECT_FALSE(game.Cell(Handful)->Find("__noads")->IsActive()) << "it wouldn't end them";

    game.Touch(game.Cell(Handful)->Find("__button"), 1.5f);
    // The bar keeps its old number until the popup is closed and the gems have flown, and back
    // must not close the shop during that flight.
    EXPECT_EQ(bar(), ToText(before));
    game.TouchIn("UIStore/shopPurchase", "Button", 0.2f);
    game.PressBack();
    game.Run(2.5f, 0.05f);
    ASSERT_TRUE(StoreUIController::GetUI()) << "it stays while the gems fly";
    EXPECT_EQ(bar(), ToText(before + HandfulGems));
    EXPECT_FALSE(game.Cell(Bowl)->Find("__noads")->IsActive());
    EXPECT_NE(Reported("PurchaseClick")[0].find("PlacementLobbyShop"), std::string::npos);

    // The first closing follows the purchase and leaves the count at 0, the second follows a visit
    // without one and makes it 1.
    for (int visitsWithoutPayment : {0, 1}) {
        game.Touch(game.Shop()->Find("CloseButton"));
        EXPECT_FALSE(StoreUIController::GetUI());
        EXPECT_EQ(GetStorage<StorageGlobal>().OpenStoreTimesWithoutPayment, visitsWithoutPayment);
        game.Enter();
    }
    EXPECT_EQ(game.errors, std::vector<Text>{});
}

TEST(TheShop, SellsNothingToATapThatWasMeantForTheTown) {
    Shopper game;
    game.Tap(home::BarsPath + "DiamondNum");
    // A tenth of a second after opening, the shop doesn't listen yet, so a quick second tap buys
    // nothing. A second later the same tap does.
    game.Run(0.1f);
    game.Touch(game.Cell(Handful)->Find("__button"), 1);
    EXPECT_TRUE(Reported("PurchaseClick").empty());
    game.Touch(game.Cell(Handful)->Find("__button"), 1);
    EXPECT_EQ(Reported("PurchaseClick").size(), 1);
}

TEST(TheShop, TellsTheBarsAtHomeOfWhatItHasNoBarFor) {
    Shopper game;
    game.Enter();
    game.Touch(game.Shop()->Find("ScrollViewAbbreviation/Viewport/Content/StoreUIBaseCommodityGroup/"
                                 "StoreUIBaseCommodityCell(Clone)/BgImage/PriceButtonGroup/PriceButton"),
               3);
    while (StoreUIController::GetUI()) {
        game.PressBack();
        game.Run(2, 0.05f);
    }
    int64_t coins = CommonUtils::GetRewardById(ResourceId::Coin);
    EXPECT_GE(coins, 2000);
    EXPECT_EQ(game.TextOf(home::BarsPath + "HomeCoinNum/BgImage/__NumberText"), Format("{0:N0}", coins));
}

TEST(TheShop, MayBeClosedWhileThePlayerPays) {
    // The two rows end in different windows, the handful in its own popup and 101 in one that back
    // closes. Either way the home must be usable again and show the gems, though the shop that
    // began the purchase is gone.
    for (int shopId : {Handful, 101}) {
        Shopper game;
        game.Enter();
        int64_t before = Gems();
        StoreUIModel::Instance().Purchase(shopId, {});
        StoreUIController::GetUI()->Close();
        game.Run(3, 0.1f);
        shopId == Handful ? game.TouchIn("UIStore/shopPurchase", "Button") : game.PressBack();
        game.Run(4, 0.1f);
        EXPECT_GT(Gems(), before);
        EXPECT_EQ(game.TextOf(home::BarsPath + "DiamondNum/BgImage/__NumberText"), ToText(Gems()));
        EXPECT_TRUE(HomeScreen::IsCanCliciked() && !HomeScreen::Opened()->Pausing);
        EXPECT_TRUE(game.store.purchases[0].isConfirmed);
        EXPECT_EQ(game.errors, std::vector<Text>{});
    }
}

TEST(TheShop, ShowsAPackThatComesLateAfterTheOneThatIsShown) {
    Shopper game;
    // Both arrive before a popup is closed, so the second has to wait its turn and their order is
    // kept.
    for (int shopId : {Handful, Bowl}) StoreSaleModel::Debug_Rechargeuccess(shopId);
    for (int gems : {HandfulGems, BowlGems}) {
        game.Run(0.6f, 0.05f);
        Ref<shopPurchaseController> popup = UIManager::GetOpenedWindow<shopPurchaseController>();
        ASSERT_TRUE(popup);
        EXPECT_EQ(Says(popup->node, "Text"), ToText(gems));
        game.Touch(popup->node->Find("Button"));
    }
}

TEST(TheShop, CanSellEachOfItsRows) {
    HomeGame game;
    const List<TableShop>& rows = GameConfigManager::Instance().ShopConfigs;
    for (const TableShop& row : rows) {
        EXPECT_TRUE(ProductKinds::Instance().Find(row.productType)) << row.id;
        EXPECT_EQ(std::ranges::count(rows, row.id, &TableShop::id), 1) << row.id;
    }
}

TEST(TheShop, EndsInAnEventsPacksForWhoComesFromIt) {
    HomeGame game;
    ShopHooks::Pass.Enter([] { return ShopHooks::PassState{true, true, true}; });
    ShopHooks::AddPassBar.Enter([](Ref<Node>) { return Ref<ResBar>(); });
    // Overwritten for each cell made, so in the end it holds the last one, which must stand last
    // in its row and have been scrolled into view.
    Ref<Node> lastOfPass;
    ShopHooks::CreatePassCell.Enter([&](const TableShop&, Ref<Node> parent, ItemEffectType) {
        lastOfPass = CreateShopNode("StoreUIBaseCommodityCell", parent);
    });
    StoreUIController::Open({}, {{"battlepass", OpenStoreSource::BattlePass}});
    game.Run(1, 0.05f);
    EXPECT_EQ(lastOfPass.Get(), lastOfPass->Parent()->Children().back().Get());
    EXPECT_LT(WorldToScreen(lastOfPass->WorldCentre(), CameraOf(*lastOfPass)).x, 1334);
}

TEST(TheShop, ScrollsItsFullShelfWithoutAllocating) {
    RunningGame game;  // without the town, whose people allocate when they turn
    StoreUIController::Open({});
    game.Run(0.6f);
    const Text shop = home::Windows + "StoreUI(Clone)/";
    game.Tap(shop +
             "ScrollViewAbbreviation/Viewport/Content/StoreUIBaseCommodityGroup/"
             "StoreUIBaseCommodityAbbreviationCell(Clone)");
    game.Run(0.6f);
    EXPECT_FALSE(StoreUIController::GetUI()->node->Find("ScrollViewAbbreviation")->IsActive());
    Ref<Node> shelf = game.Find(shop + "ScrollView/Viewport/Content");
    float start = shelf->LocalPosition().x;
    Vec2 finger{1200, 400};
    game.Press(finger);
    // The first five moves aren't measured, so what the start of a drag allocates doesn't count.
    // All thirty take the finger from 1200 to 300, and the shelf has to follow by more than 700.
    for (int i = 0; i < 5; ++i) game.Move(finger += Vec2{-30, 0});
    int framesThatAllocate = 0;
    for (int i = 0; i < 25; ++i) {
        int64_t before = Allocations();
        game.Move(finger += Vec2{-30, 0});
        framesThatAllocate += Allocations() != before;
    }
    EXPECT_LE(framesThatAllocate, 2) << "only the services may, which wake once a second";
    EXPECT_LT(shelf->LocalPosition().x, start - 700);
}

TEST(TheShop, TurnsToTheStoresOwnPricesWhenThatStartsLate) {
    ShoppingGame game(
        {.around = [](TestGame& around) { around.store.startFailure = StoreStartFailure::PurchasingUnavailable; }});
    StoreUIController::Open({});
    Ref<Node> items =
        StoreUIController::GetUI()->node->Find("ScrollViewAbbreviation/Viewport/Content/StoreUIBaseCommodityGroup");
    // The first pass sees the table's prices. Then the store is allowed to start, and the second
    // pass sees its prices in the same cells, without the shop being opened again.
    for (TextView price : {"$1.99", "$0.99"}) {
        EXPECT_EQ(Says(items, "StorePurchaseItem(Clone)/__button/__nowPriceText"), price);
        EXPECT_EQ(Says(items,
                       "StoreUIBaseCommodityCell(Clone)/BgImage/PriceButtonGroup/PriceButton/BtnImage/"
                       "DiscountText"),
                  price);
        game.store.startFailure.reset();
        game.Run(6, 0.1f);
    }
}

TEST(TheShop, ListsWhatThePassSellsOnlyWhileItDoes) {
    HomeGame game;
    List<TableShop>& rows = GameConfigManager::Instance().ShopConfigs;
    rows.clear();
    // Six rows as id, kind and sort. The short list runs by rising sort and leaves out a sort of
    // 0: without a pass it is row 2 (sort 1), then row 1 (sort 5). The longer list keeps row 5 and
    // puts row 3 in front while that is sold. Row 6 is in neither list in any of the four states.
    for (auto [id, kind, sort] : {std::tuple{1, 0, 5}, {2, 1, 1}, {3, 6, 2}, {4, 7, 3}, {5, 0, 0}, {6, 22, 4}}) {
        rows.push_back({.id = id, .productType = kind, .sort = sort});
    }
    auto ids = [](const List<const TableShop*>& listed) {
        std::string digits;
        for (const TableShop* row : listed) digits += std::to_string(row->id);
        return digits;
    };
    const std::tuple<ShopHooks::PassState, const char*, const char*> cases[] = {
        {{}, "21", "125"},
        {{true, true}, "341", "31245"},
        {{true, true, true}, "241", "1245"},
        {{true, true, true, true}, "241", "125"}};
    ShopHooks::PassState pass;
    ShopHooks::Pass.Enter([&] { return pass; });
    for (auto [state, first, more] : cases) {
        pass = state;
        EXPECT_EQ(ids(StoreUIModel::GetInitialShopConfigs()), first);
        EXPECT_EQ(ids(StoreUIModel::GetMoreShopConfigs()), more);
    }
}

TEST(TheShop, SellsBoostsForGemsAndGivesAFreePackOnce) {
    Shopper game;
    GameConfigManager::Instance().BoostConfigs[0].IsFreeinTutorial = true;
    game.Enter();
    game.Touch(game.Shop()->FindDescendant("OpenUpButton"));
    // The boosts stand at the far end of the full shelf, and a tap reaches only what is on the
    // screen.
    game.Shop()->Find("ScrollView")->Get<ScrollView>()->SetPosition(Axis::Horizontal, 1);
    game.Run(1.5f, 0.05f);
    Ref<Node> cell = game.Shop()->Find("ScrollView/Viewport/Content/StoreUIBaseCommodityGroup/StoreBoostItem(Clone)");
    int owned = StoreUIModel::Instance().BoostCount(1);
    int64_t gems = Gems();
    game.Touch(cell->Find("ButtonFree"));
    EXPECT_FALSE(cell->Find("ButtonFree")->IsActive());
    game.Touch(cell->Find("Button"));
    // The 6 are the free pack and the bought one together, while the 9 gems are the price of the
    // second only.
    EXPECT_EQ(Says(cell, "YouHave_Number/Number2"), ToText(owned + 6));
    EXPECT_EQ(Gems(), gems - 9);
}

TEST(AGiftBagsCell, ShowsAndSellsItsBundle) {
    Shopper game;
    game.Enter();
    Ref<StoreGiftbagItemController> cell = CreateCell<StoreGiftbagItemController>("StoreGiftbagItem", game.Shop());
    cell->SetData(*StoreUIModel::GetShopConfigById(102));
    game.Run(0.1f);
    EXPECT_EQ(cell->node->Find("goods/Content")->ChildCount(), 8);
    int64_t gems = Gems();
    game.Touch(cell->node->Find("Button"), 1.5f);
    EXPECT_EQ(Says(cell->node, "goods/reward1/diamond/Text"), ToText(Gems() - gems));
}

TEST(TheNewChef, GetsEachListedPackDoubledOnceAndNoSaleMeanwhile) {
    Shopper game(true);
    // To an old customer this sale would bring three times the gems, 720. The new chef gets 480,
    // so his own bonus counts and the sale doesn't, and his second bowl is a plain 240.
    game.RunSale(R"("type": "HANDSEL_MULTIPLES", "data": [2])");
    EXPECT_EQ(game.Take(Bowl), 2 * BowlGems);
    EXPECT_EQ(game.Cell(Bowl)->Find("__ReminderRoot")->ChildCount(), 0);
    EXPECT_EQ(game.Take(Bowl), BowlGems);
    EXPECT_EQ(game.Cell(5)->Find("__ReminderRoot")->ChildCount(), 0);

    game.Restart();
    EXPECT_TRUE(NewChefModel::Instance().HasBonusFor(Handful));
    EXPECT_FALSE(NewChefModel::Instance().HasBonusFor(Bowl));
    game.clock.utcMs += 4 * DayMs;
    EXPECT_TRUE(NewChefModel::Instance().IsDead());
}

TEST(TheNewChef, PaysForNothingThatHisOfferNoLongerDoubles) {
    Shopper game(true);
    game.Enter();
    auto isShownDoubled = [&] { return game.Cell(Handful)->Find("__ReminderRoot")->ChildCount() > 0; };
    ASSERT_TRUE(isShownDoubled());
    // The offer ends while its cell still shows it. A tap in that moment must not start a payment,
    // or he would pay for a doubling that he no longer gets. About a second later the cell is
    // drawn anew and sells the plain 40.
    GetStorage<StorageGlobal>().NewChef.NewChefEndTime = game.clock.UtcMs() - 1;
    game.Touch(game.Cell(Handful)->Find("__button"), 0);
    EXPECT_FALSE(StoreUIModel::Instance().IsPaying);
    game.Run(1.1f, 0.05f);
    EXPECT_FALSE(isShownDoubled());
    EXPECT_EQ(game.Take(Handful), HandfulGems);
}

TEST(TheNewChef, IsShownARandomBonusAfterThePack) {
    Shopper game(true);
    NewChefConfig& row = GameConfigManager::Instance().NewChefConfigs[0];
    // The upper limit itself isn't drawn, so 7 and 8 leave only 7: he gets 40 + 7 gems, with the
    // bonus in a second popup after the pack's.
    row.LowLimit = 7, row.UpLimit = 8;
    game.Enter();
    EXPECT_EQ(game.Take(Handful), HandfulGems + 7);
    EXPECT_EQ(game.TextOf(home::Windows + "shopPurchase(Clone)/Text"), "7");
}

TEST(AGemSale, ComesRoundByItselfWithItsCouponItsButtonAndItsNotice) {
    constexpr int DaysOfRound = 28, DayOfFreePack = 19;
    Shopper game;
    game.backend.data.Put("gem_sales.json", RealServer().data.Read("gem_sales.json"));
    auto startOn = [&](int64_t day) {
        // Rounds begin at multiples of 28 days. 21'000 / 28 * 28 is 21'000 again, so day 19 of the
        // round is day 21'019 of the clock, one hour in. The clock is set first, as the presents
        // and the last login are written for the day it shows.
        game.clock.utcMs = (21'000 / DaysOfRound * DaysOfRound + day) * DayMs + HourMs;
        home::HaveNoPresentsDue();
        GetStorage<StorageGlobal>().DailyBonus.LastLoginDay = home::LocalDay();  // nor is he welcomed back
        game.Restart();
        game.Run(1, 0.1f);
        PopupManager::Instance().StartPopupChecking(false, false, false);  // the next way home
        game.Run(1, 0.1f);
    };
    auto isUp = [](TextView window) {
        for (const auto& [type, open] : UIManager::Instance().AllUIWindows())
            if (open && open->WindowName.View().ends_with(window)) return true;
        return false;
    };
    startOn(DayOfFreePack - 1);
    EXPECT_FALSE(isUp("GetCoupon"));
    startOn(DayOfFreePack);
    ASSERT_TRUE(isUp("BuyGetFreeGetCoupon"));
    game.TouchIn("Common/StoreSaleBuyGetFreeGetCoupon", "Floor/Image/Mail_content/Button");
    EXPECT_TRUE(StoreUIController::GetUI());

    // The second day brings a notice instead of the coupon, and the button at home with its timer.
    // On the third both are gone.
    startOn(DayOfFreePack + 1);
    ASSERT_TRUE(isUp("BuyGetFreeNotice"));
    game.TouchIn("Common/StoreSaleBuyGetFreeNotice", "Root/CheckButton");
    LeaveShop(game);
    game.Run(1, 0.1f);
    EXPECT_TRUE(home::IsShownAtHome("LeftGroup/SaleGroup/GemSale"));
    Ref<Node> timer = home::Home()->node->Find("LeftGroup/SaleGroup/GemSale")->FindDescendant("__TimerText");
    EXPECT_FALSE(timer->Get<Label>()->text->IsEmpty());
    startOn(DayOfFreePack + 2);
    EXPECT_FALSE(isUp("Notice") || home::IsShownAtHome("LeftGroup/SaleGroup/GemSale"));
}

TEST(AGemSale, MultipliesThePurchaseThatBeganInItAndNoOther) {
    Shopper game;
    game.RunSale(R"("type": "HANDSEL_MULTIPLES", "data": [2])");
    int64_t gems = Gems();
    EXPECT_EQ(Says(game.Cell(Bowl)->FindDescendant("__nowGemNumber"), ""), "720");
    // The purchase begins in the sale but isn't delivered. Two hours later the sale, an hour long,
    // is over, and the recheck still gives 3 * 240 = 720, by the terms of the beginning. The next
    // bowl brings 240.
    game.store.deliveries = 0;
    game.Touch(game.Cell(Bowl)->Find("__button"), 1);
    game.clock.utcMs += 2 * HourMs;
    game.store.deliveries = 1;
    game.Restart();
    game.Run(2, 0.05f);
    StoreUIModel::Instance().CheckVerifyUnfulfilledPayments();
    game.Run(1);
    EXPECT_EQ(Gems() - gems, 3 * BowlGems);
    game.TouchIn("UIStore/shopPurchase", "Button");
    game.Enter();
    EXPECT_EQ(game.Take(Bowl), BowlGems);
}

TEST(AGemSale, WaitsForItsStart) {
    Shopper game;
    // The 90 minutes are counted before RunSale moves the clock on by an hour, so 30 are left once
    // the sale is known. It ends 60 minutes after that jump, and the later step of 40 lands
    // between the two.
    game.RunSale(Format(R"("type": "HANDSEL_MULTIPLES", "data": [2], "start": {0})",
                        APIManager::Instance().GetServerTime() + 90 * MinuteMs));
    EXPECT_EQ(game.Take(Bowl), BowlGems);
    game.clock.utcMs += 40 * MinuteMs;
    game.Run(3, 0.1f);
    EXPECT_EQ(game.Take(Bowl), 3 * BowlGems);
}

TEST(AGemSale, SellsTheSecondPackThroughItsCheaperRowOnce) {
    Shopper game;
    game.RunSale(R"("type": "SECOND_DISCOUNT", "data": [2, 50, 33])");
    // The cheaper row is a product of its own that brings the same gems. Only the second bowl is
    // sold through it; the third goes through the full row again, and the sale is over.
    for (TextView product : {"diamond3", "diamond3_half", "diamond3"}) {
        EXPECT_EQ(game.Take(Bowl), BowlGems);
        EXPECT_EQ(game.store.purchases.back().id, Text("com.lumacrest.tavelo.") + product);
    }
    EXPECT_FALSE(StoreSaleModel::Instance().HasGemSaleLive());
}

TEST(AGemSale, GivesItsFreePackOnceAndAnnouncesItselfOnce) {
    Shopper game;
    game.RunSale(R"("type": "BUY_GET_FREE", "data": [2, 1])");
    StoreSaleModel& sales = StoreSaleModel::Instance();
    int64_t gems = Gems();
    // Nothing has been bought yet, so this claim must give nothing, like the repeated one at the
    // end. The 3 * 240 gems are then two bowls paid for and one free.
    sales.ClaimFreePack(Bowl);
    game.Take(Bowl);
    EXPECT_TRUE(sales.TryOpenNoticeDialog(false));
    game.Take(Bowl);
    EXPECT_FALSE(game.Cell(Bowl)->Find("__button")->IsActive());
    EXPECT_TRUE(sales.TryOpenNoticeDialog(true));
    EXPECT_FALSE(sales.TryOpenNoticeDialog(true));
    game.PressBack();
    game.Run(0.6f);
    game.Take(Bowl, "__buyGetFreeButton");
    sales.ClaimFreePack(Bowl);
    EXPECT_EQ(Gems() - gems, 3 * BowlGems);
    EXPECT_EQ(game.store.purchases.size(), 2);
    EXPECT_EQ(Reported("ClaimCoupon").size(), 1);
}

TEST(AGemSale, KeepsTheWheelsPrizeUntilItIsClaimed) {
    const Text wheel = "Common/StoreSaleBuyGetSpinSpin";
    // Thirty equal slots, each worth as many gems as its number, so the amount read from the wheel
    // also names the slot. The config is JSON inside a JSON string, hence the escaped quotes.
    Text slots = "";
    for (int id = 1; id <= 30; ++id)
        slots = slots +
                Format(R"({0}{{\"Id\": {1}, \"Type\": 101, \"Value\": {1}, \"Weight\": 1}})", id > 1 ? "," : "", id);
    Text terms = R"("type": "BUY_GET_SPIN", "data": [1, 2], "config": "{\"spin\": [)" + slots + R"(]}")";
    // Needs the shop open and the wheel closed. The 4.2 seconds outlast the turning, after which
    // the prize is read from the first cell.
    auto spin = [&](Shopper& game) {
        game.Touch(game.Cell(Bowl)->Find("__buyGetSpinButton"));
        game.TouchIn(wheel, "Root/__MainGroup/SpinButton", 4.2f);
        return game.TextOf(
            home::Windows +
            "StoreSaleBuyGetSpinSpin(Clone)/Root/__MainGroup/CellGroup/**Cell1/Background/__QuantityText");
    };
    Shopper game;
    game.RunSale(terms);
    game.Take(Bowl);
    Text prize = spin(game);
    int64_t gems = Gems();

    // The prize is drawn but not claimed when the game dies. It must be on the disk already, or
    // the restart would bring a new draw.
    game.files.CrashNow();
    game.Restart();
    game.Run(2, 0.1f);
    game.RunSale(terms);
    game.Touch(game.Cell(Bowl)->Find("__buyGetSpinButton"));
    game.TouchIn(wheel, "Root/__MainGroup/SpinButton", 1);
    AudioLogicManager& audio = AudioLogicManager::Instance();
    Ref<Audio> clatter = AudioManager::GetSoundAudio(audio.LoadAudio(AudioType::Sound, "sfx_shopsale_spin"));
    EXPECT_TRUE(clatter);
    // Leaving the wheel early must stop its sound; the Ref turns empty once the sound is gone.
    game.PressBack();
    game.Run(0.1f);
    EXPECT_FALSE(clatter);

    EXPECT_EQ(spin(game), prize);
    game.TouchIn(wheel, "Root/__MainGroup/ClaimButton");
    EXPECT_EQ(ToText(Gems() - gems), prize);
    game.PressBack();
    game.Run(0.6f, 0.05f);
    struct Highest : Random {
        int DrawInt(int, int high) override { return high; }
    } last;
    ReplacedRandom replaced(last);
    EXPECT_EQ(spin(game), "30") << "the next is drawn anew";
    game.TouchIn(wheel, "Root/__MainGroup/ClaimButton");
    // The one bowl paid for was worth two spins, and with both prizes claimed the button goes.
    EXPECT_FALSE(game.Cell(Bowl)->Find("__buyGetSpinButton")->IsActive());
}

}  // namespace store::shop_test
