/*
 * Plays the sale of special customers through its windows, once paid in gems and once in money.
 * After the taps the tests look at the gems held, the reports and SpecialCustomerModel, so that
 * windows and bookkeeping have to agree. Both restart the game after the purchase, because what
 * was bought must outlive the running game. The gem test then goes on into a level, where the
 * chosen customer has to come in first.
 */
#include "game/cooking/customers/customer_manager.h"
#include "game/cooking/level/level_collection.h"
#include "game/home/special_customers/special_customer_controller.h"
#include "game/store/special_customer_model.h"
#include "tests/home/level_window/level_window_game.h"
#include "tests/support/reports.h"
#include "tests/support/shopping_game.h"

namespace home::special_customers_test {

constexpr const char* HomeButton = "SpecialCustomerButton";

TEST(ASpecialCustomer, IsBoughtForGemsAndOnceChosenComesFirstToTheNextLevel) {
    LevelWindowGame game({.pastLevel = 1011});
    UserDataMoudule::SetRes(ResourceId::Gem, 100);
    EXPECT_EQ(game.Reads("SpecialCustomerButton/BtnImage/Reminder/Text"), "4");
    game.TapPart(HomeButton, 0.5f);
    // MapButton declines and RetryButton agrees. The 100 gems at the head of the second round
    // prove that declining cost nothing.
    for (const char* answer : {"MapButton", "RetryButton"}) {
        EXPECT_EQ(Held(ResourceId::Gem), 100) << "he is asked first";
        game.TapPart("CustomerStoreItem2/DiamondButton", 0.5f);
        EXPECT_EQ(game.Reads("notice/Text/Text"), "Invite Inspector Sage for good, for 90 gems?");
        game.TapPart(Text("ButtonObject/") + answer, 0.5f);
    }
    EXPECT_TRUE(IsUp<SpecialCustomerRewardController>());
    game.TapPart("BottomBtn", 0.5f);
    EXPECT_FALSE(game.Part("CustomerStoreItem2/DiamondButton"));
    // 100 - 90 leaves 10 gems, too few for this one, so the tap is answered with a text.
    game.TapPart("CustomerStoreItem1/DiamondButton");
    EXPECT_EQ(game.Reads("Bg/DescribeText"), "You need more gems for this.");
    Text firstInStore = game.Reads("BGGroup/Counter/Name");
    EXPECT_EQ(game.Part("BGGroup/PlaceHolderPoint")->ChildCount(), 1);
    EXPECT_EQ(Reported("SpecialCustomer"), Lines{"ItemChange Diamond amount=-90 current=10 SpecialCustomer"});

    game.TapPart("ToggleGroup/MyCustomerGroup");
    EXPECT_FALSE(game.Part("MyCustomerItem1") || game.Part("MyCustomerGroup/DescribeText"));
    // Each tap on the heart turns the choice over. The number of taps must stay odd, or he would
    // not be chosen in the level below.
    for (bool isChosen : {true, false, true}) {
        game.TapPart("MyCustomerItem2/HeartGroup");
        EXPECT_EQ(SpecialCustomerModel::Instance().IsSelected("detective_1"), isChosen);
    }
    game.TapPart("MyCustomerItem2");
    EXPECT_NE(game.Reads("BGGroup/Counter/Name"), firstInStore) << "the tapped one stands at the counter";
    game.TapPart("Root/CloseButton", 1);
    EXPECT_FALSE(game.Part("SpecialCustomerButton/BtnImage/Reminder"));

    game.Restart();
    EXPECT_EQ(Held(ResourceId::Gem), 10);
    game.Open();
    game.TapPart("State1/PlayButton", 0);
    LevelCollection* level = game.RunIntoLevel();
    ASSERT_TRUE(level);
    // Stops at the first arrival, within 200 steps. Running on would let further guests join the
    // list, which has to hold him alone.
    for (int i = 0; i < 200 && level->CustomerMgr->GetShowedAvatarNames().empty(); ++i) game.Tick(game.Step);
    EXPECT_EQ(level->CustomerMgr->GetShowedAvatarNames(), List<Text>{"detective_1"});
    EXPECT_THAT(game.errors, testing::IsEmpty());
}

TEST(ASpecialCustomer, IsBoughtForMoneyAndASecondDeliveryChangesNothing) {
    ShoppingGame game({.before = HaveNoPresentsDue});
    SpecialCustomerController::Open();
    game.Run(0.5f);
    Ref<Node> card =
        UIManager::GetOpenedWindow<SpecialCustomerController>()->node->FindDescendant("CustomerStoreItem3");
    game.Tap(card->Find("BuyButton")->Path());
    game.FinishPurchase();
    EXPECT_TRUE(IsUp<SpecialCustomerRewardController>());
    EXPECT_FALSE(card->Find("BuyButton")->IsActive());

    game.Restart();
    SpecialCustomerModel& customers = SpecialCustomerModel::Instance();
    EXPECT_TRUE(customers.IsOwned("astronaut_1"));
    // A repeated delivery is accepted, yet it opens no second reward and leaves one name in the
    // list of owned customers.
    EXPECT_TRUE(customers.PurchasedSuccessfully(2701));
    EXPECT_FALSE(customers.PurchasedSuccessfully(60)) << "that is a price in gems";
    EXPECT_FALSE(IsUp<SpecialCustomerRewardController>());
    EXPECT_EQ(GetStorage<StorageGlobal>().SpecialCustomer.OwnedNPCNames.size(), 1);
}

}  // namespace home::special_customers_test
