/*
 * Runs the spring and summer day events on a tiny JSON configuration: tickets and the offers that
 * refill them, the buff a level gets, and the buildings that are earned or sold. DayGame sets the
 * clock and hands the models an event entry as if it had come from the server. The tests then act
 * through the singleton models and read the outcome from resources, button states, owned buildings
 * and reports. Those models and the save carry state from step to step, so the order of calls
 * within a test matters.
 */
#include <gmock/gmock.h>

#include "engine/base/strings.h"
#include "game/config/cooking/map_config_set.h"
#include "game/cooking/level/food_helper.h"
#include "game/cooking/level/game_helper.h"
#include "game/cooking/level/level_collection.h"
#include "game/cooking/level/level_hooks.h"
#include "game/cooking/level/my_tiny_game.h"
#include "game/deco/deco_item.h"
#include "game/deco/deco_world.h"
#include "game/events/season_day/activity_ticket_model.h"
#include "game/events/season_day/spring_day_activity_model.h"
#include "game/events/season_day/spring_summer_day_activity_buff_model.h"
#include "game/events/season_day/summer_day_activity_model.h"
#include "game/framework/my_main.h"
#include "game/framework/rewards.h"
#include "game/home/picker/festival_sales.h"
#include "game/live/activity_type.h"
#include "game/net/api_manager.h"
#include "game/net/messages/item_changes.h"
#include "game/progress/client_mgr.h"
#include "game/progress/energy_model.h"
#include "game/save/storage_cook.h"
#include "game/store/product_kinds.h"
#include "tests/home/at_home.h"
#include "tests/support/event_game.h"
#include "tests/support/reports.h"

namespace events::season_day::season_day_test {

using enum ActivityTicketButtonState;

// These ids tie in with SmallDay: Fountain and Meadow are reward items of levels 2 and 4, Parasol
// and Palm are in the shop, and Boat comes only from the first reward's Rewards list.
constexpr int Fountain = 1010025, Meadow = 1010034, Parasol = 1020025, Palm = 1020035, Boat = 1020064;

// Restaurant 1 stands in for the event's own.
constexpr const char* SmallDay = R"({
"activityconfig": [{"Id": 1, "OpenType": [1], "OpenTypeParam": [1041], "BindMapId": 1, "InitialTickets": 3}],
"bufftype": [{"Id": 1, "LevelPassType": PASS, "HasTimelimit": TIMED, "ChooseBuffType": "AddPatience;AddTime;AddCustomer",
              "ChooseBuffTypeProbability": "[1,40];[41,60];[61,90]"}],
"buff": [{"Id": 1, "BuffType": 3, "BuffValue": 1.25, "BuffWeightInType": "[1,100]"},
         {"Id": 2, "BuffType": 7, "BuffValue": 15.5, "BuffWeightInType": "[1,100]"},
         {"Id": 3, "BuffType": 6, "BuffValue": 1.1, "BuffWeightInType": "[1,50]"},
         {"Id": 4, "BuffType": 6, "BuffValue": 4, "BuffWeightInType": "[51,80]"}],
"ticket": [{"Id": 1, "Type": 0, "Times": 1}, {"Id": 2, "Type": 1, "Times": 2}, {"Id": 3, "Type": 2},
           {"Id": 4, "Type": 3, "LimitType": 1, "Times": 2}, {"Id": 5, "Type": 3, "LimitType": 2, "Times": 2, "ShopId": 45, "ItemList": "1001,10"},
           {"Id": 6, "Type": 3}],
"shop": [{"Id": 1, "RewardItemId": 1020025, "ClaimCost": 4}, {"Id": 2, "UnlockLevel": 3, "RewardItemId": 1020035, "ClaimCost": 6}],
"reward": [{"Id": 1, "level": 2, "rewardItemId": 1010025, "NeedProgress": 1, "Rewards": "101,50;1020064,1", "Style": 2},
           {"Id": 2, "level": 4, "rewardItemId": 1010034, "NeedProgress": 2, "Rewards": "201,5", "Style": 1}]})";

struct DayGame : AtHome {
    explicit DayGame(int pastLevel = 1051)
        : AtHome({.pastLevel = pastLevel, .around = [](TestGame& game) { game.clock.utcMs = MorningOfEvents; }}) {}

    // Beginning again with the same id delivers the same event with a fresh configuration, while
    // another id makes it a new event. Levels fills the PASS and TIMED placeholders, so that the
    // buff type row can be fitted to a level.
    template <class Model>
    void Begin(EActivityType kind, const Text& id = "first", const CopyConfig& levels = {}) {
        ActivityModel::Enter<Model>({kind});
        ResActivity entry;
        entry.activityId = id;
        entry.activityType = NameOf(kind);
        entry.startTime = ActivityEntity::ServerTime() - HourMs;
        // The event began an hour ago and lasts 72 hours, so 71 are left. Passing 3 * DayMs
        // therefore lands an hour after its end.
        entry.endTime = entry.startTime + 3 * DayMs;
        entry.config = Replace(Replace(SmallDay, "PASS", ToText(int(levels.LevelPassType))), "TIMED",
                               levels.TimeOut > 0 ? "true" : "false");
        SGetResActivities list;
        list.activities.push_back(entry);
        ActivityModel::Instance().ParseActivityServerData(list);
    }
    void BeginSpring(const Text& id = "first", const CopyConfig& levels = {}) {
        Begin<SpringDayActivityModel>(EActivityType::OPS_EVENT_TYPE_SPRING_DAY, id, levels);
    }
    void BeginSummer() { Begin<SummerDayActivityModel>(EActivityType::OPS_EVENT_TYPE_SUMMER_DAY); }
    // Moves the test's clock and the saved server time together; a negative amount turns both
    // back.
    void PassTime(int64_t milliseconds) { APIManager::Instance().SaveServerTime(clock.utcMs += milliseconds); }
};

ActivityTicketModel& Tickets() { return ActivityTicketModel::Instance(); }
// Rows are looked up by position, so the ticket ids in SmallDay must run from 1 without gaps and
// in order.
const ActivityTicketConfig& Offer(int id) {
    return ActivityCommonConfigManager::Instance().ActivityTicketConfigs[id - 1];
}
bool Owns(int building) { return DecoWorld::ItemLib().Get(building)->IsOwned(); }

TEST(EventTickets, AreSetOnceAnEventForWhoMeetsItsConditions) {
    {
        // The block ends the beginner's game before the next one is set up.
        DayGame beginner(1011);
        beginner.BeginSpring();
        EXPECT_EQ(Tickets().TicketNumber(), 0);
        EXPECT_EQ(Held(ResourceId::SpringDayTicket), 0);
    }
    DayGame game;
    // Tickets left from before are replaced, not added to: 9 become the initial 3, and paying 2
    // leaves the 1 that the report shows.
    UserDataMoudule::SetRes(ResourceId::SpringDayTicket, 9);
    game.BeginSpring();
    EXPECT_TRUE(Tickets().CostTicket(2, {ItemChangeReason::PlayLevel}));
    // One ticket can't pay for two. The refusal takes nothing and adds no second report, as
    // ElementsAre allows exactly one.
    EXPECT_FALSE(Tickets().CostTicket(2, {ItemChangeReason::PlayLevel}));
    EXPECT_THAT(Reported("ItemChange Ticket"), testing::ElementsAre(testing::HasSubstr("amount=-2 current=1")));
    game.Restart();
    // The same id after a restart must not refill the tickets; only the new id further down sets
    // them to 3 again.
    game.BeginSpring();
    EXPECT_EQ(Tickets().TicketNumber(), 1);
    game.BeginSpring("second");
    EXPECT_EQ(Tickets().TicketNumber(), 3);
}

TEST(EventTickets, CostNothingWhileTheyAreUnlimitedWhichAGrantProlongs) {
    DayGame game;
    game.BeginSummer();
    // The amount is in seconds. After 50 of the 60 minutes 600 seconds are left, and the second
    // grant adds 3600 to them, which makes 4200.
    CommonUtils::AddReward(ResourceId::SummerDayTicket_Infinity, 3600, {ItemChangeReason::Iap}, false);
    game.PassTime(50 * MinuteMs);
    CommonUtils::AddReward(ResourceId::SummerDayTicket_Infinity, 3600, {ItemChangeReason::Iap}, false);
    EXPECT_NEAR(Tickets().TicketUnlimitedLeftTime(), 4200 * SecondMs, 2 * SecondMs);
    // Five tickets are more than the three held, yet the cost is met and the count stays as it
    // was.
    EXPECT_TRUE(Tickets().CostTicket(5, {ItemChangeReason::PlayLevel}));
    EXPECT_EQ(Held(ResourceId::SummerDayTicket), 3);
    EXPECT_FALSE(Tickets().CanFreeClaim());
    // 71 minutes are 4260 seconds, just past the 4200 that were left, so the same cost is now
    // refused.
    game.PassTime(71 * MinuteMs);
    EXPECT_FALSE(Tickets().CostTicket(5, {ItemChangeReason::PlayLevel}));
    EXPECT_TRUE(Tickets().CanFreeClaim());
}

// Three claims exceed the highest Times, 2, so each offer with a limit reaches it, while 3 and 6,
// which have none, count all three. Offer 5 is expected to stay disabled the next day although its
// count reads 0, so a count of 0 alone doesn't mean that an offer can be claimed.
TEST(TheOffersOfTickets, KeepTheirLimitsAndTheDailyOnesComeBackAtMidnight) {
    struct Case {
        int offer;
        ActivityTicketButtonState afterThreeClaims, nextDay;
        int claimsNextDay;
    } cases[] = {{1, ShowCountdown, EnableClaim, 0}, {2, ShowCountdown, LoadingVideo, 0},
                 {3, EnableClaim, EnableClaim, 3},   {4, DisableClaim, EnableClaim, 0},
                 {5, DisableClaim, DisableClaim, 0}, {6, EnableClaim, EnableClaim, 3}};
    DayGame game;
    game.BeginSpring();
    for (const Case& c : cases)
        for (int claim = 0; claim < 3; ++claim) Tickets().ClaimTicket(Offer(c.offer));
    // Stops one millisecond short of the reset, so the states are checked on both sides of the
    // boundary.
    game.PassTime(Tickets().GetTicketCountdown(Offer(1)) - 1);
    for (const Case& c : cases)
        EXPECT_EQ(Tickets().GetTicketButtonState(Offer(c.offer)), c.afterThreeClaims) << c.offer;
    game.PassTime(1);
    for (const Case& c : cases) {
        EXPECT_EQ(Tickets().GetTicketButtonState(Offer(c.offer)), c.nextDay) << c.offer;
        EXPECT_EQ(Tickets().GetClaimCount(Offer(c.offer)), c.claimsNextDay) << c.offer;
    }
}

TEST(TheOffersOfTickets, ComeBackWithinADayThoughTheClockWasAhead) {
    DayGame game;
    game.BeginSpring();
    game.PassTime(DayMs);
    // This claim is made a day ahead of the time the clock is then turned back to. The wait must
    // still be a day at most, rather than reach to the midnight after the claim's date.
    Tickets().ClaimTicket(Offer(1));
    game.PassTime(-DayMs);
    EXPECT_LE(Tickets().GetTicketCountdown(Offer(1)), DayMs);
    EXPECT_EQ(Tickets().GetTicketButtonState(Offer(1)), ShowCountdown);
}

TEST(TheOffersOfTickets, AreOwedUntilTheirEventIsOpenOrOver) {
    DayGame game;
    TableShop row;
    // Matches the ShopId of offer 5, which is how the purchase finds its tickets and its claim
    // count.
    row.id = 45;
    Text note = "";
    // The note is captured by reference, so later grants use the one taken while the event was
    // open.
    auto grant = [&] { return ProductKinds::Instance().Find(8)->grant({row, "paid", note}); };
    EXPECT_FALSE(grant());
    game.BeginSpring();
    note = ProductKinds::Instance().Find(8)->note(row);
    EXPECT_EQ(grant().value().at(ResourceId::SpringDayTicket), 10);
    EXPECT_EQ(Tickets().GetClaimCount(Offer(5)), 1);

    // Puts the player back below the level the event asks for, as with the beginner above. An
    // empty result means the purchase stays owed.
    GetStorage<StorageCook>().MaxLevel = 1011;
    EXPECT_FALSE(grant()) << "it may open yet";
    game.PassTime(3 * DayMs);
    EXPECT_EQ(grant().value().at(ResourceId::SpringDayTicket), 10) << "or what was bought with them would be lost";
}

TEST(ALevelOfTheSpringDay, CostsATicketAndGetsTheBuffOfItsRolls) {
    DayGame game;
    game.BeginSpring();
    int lives = EnergyModel::Instance().EnergyNumber();
    TinyGameFsmParam param;
    param.LevelID = 1031;
    param.ActivityType = EActivityType::OPS_EVENT_TYPE_SPRING_DAY;
    MyMain::myGame().Fsm.ChangeState(FsmStateType::Cooking, param);
    game.Run(4, 0.05f);
    ASSERT_TRUE(MyMain::myGame().IsInTinyGame());
    // The ticket pays for the level in place of a life: 3 become 2 and the energy is untouched.
    EXPECT_EQ(Tickets().TicketNumber(), 2);
    EXPECT_EQ(EnergyModel::Instance().EnergyNumber(), lives);

    LevelCollection& level = *MyMain::myGame().GetTinyGame()->Level();
    SpringSummerDayActivityBuffModel& buff = SpringSummerDayActivityBuffModel::Instance();
    CanShowDebugUI.Enter([] { return true; });
    // The limit has to be set before the event begins again, because Begin writes HasTimelimit as
    // true only for a TimeOut above 0.
    level.CopyConfig.TimeOut = 90;
    game.BeginSpring("first", level.CopyConfig);
    // The first roll picks the type: 1 to 40 patience, 41 to 60 time, 61 to 90 customers, above
    // that none. The second picks the buff within the type by its weight range, so 61-51 finds the
    // value 4 and 61-81 finds nothing.
    struct Case {
        const char* rolls;
        // After a loss the first roll doesn't decide: 1 would mean patience, yet customers are
        // expected. The expected types follow on from the case before: customers after time,
        // patience after customers, and patience again after none. Reordering the cases would
        // change their results.
        bool wasLost;
        // Fractions go up: 10 * 1.25 = 12.5 gives 13, 90 + 15.5 = 105.5 gives 106, and 1.1
        // customers give 2.
        int patience, seconds, customers;
    } cases[] = {{"40-1", false, 13, 90, 0}, {"41-1", false, 10, 106, 0}, {"1-50", true, 10, 90, 2},
                 {"99-1", true, 13, 90, 0},  {"61-51", false, 10, 90, 4}, {"61-81", false, 10, 90, 0},
                 {"91-1", false, 10, 90, 0}, {"99-1", true, 13, 90, 0}};
    for (const Case& c : cases) {
        SCOPED_TRACE(c.rolls);
        // The buff is written into the level's own configuration, so without this reset the cases
        // would add up.
        level.CopyConfig.OverlappedDefaultPatience = 10;
        level.CopyConfig.TimeOut = 90;
        buff.Debug_InputProbability = c.rolls;
        ClientMgr::Instance().ActivityLevelId = c.wasLost ? level.LevelId : -1;
        ActivityBuffModel::Instance().ActivedBuff(level);
        EXPECT_EQ(level.CopyConfig.OverlappedDefaultPatience, c.patience);
        EXPECT_EQ(level.CopyConfig.TimeOut, c.seconds);
        EXPECT_EQ(ActivityBuffModel::Instance().AddCustomer(level), c.customers);
    }
    // A BuffValue of 1.2 is expected to double the reward, not to raise it by a fifth.
    struct Effect {
        ActivityBuffType type;
        int comboFactor, priceFactor;
        bool isInstant;
    } effects[] = {{ActivityBuffType::AddComboReward, 2, 1, false},
                   {ActivityBuffType::AddFoodReward, 1, 2, false},
                   {ActivityBuffType::InstantCook, 1, 1, true}};
    // The last case left a patience buff active; the plain combo reward has to be measured without
    // any.
    buff.ActivedBuffConfig.reset();
    int combo = GameHelper::GetComboReward(level, 3), dish = 0;
    // Takes the last food that has a price, since at 0 a doubled price couldn't be told from a
    // single one.
    for (const FoodConfig& food : level.MapConfigSet->FoodConfigs())
        if (FoodHelper::GetFoodPrice(level, food.Id) > 0) dish = food.Id;
    for (const Effect& effect : effects) {
        SCOPED_TRACE(int(effect.type));
        buff.ActivedBuffConfig = {.BuffType = int(effect.type), .BuffValue = 1.2f};
        EXPECT_EQ(GameHelper::GetComboReward(level, 3), combo * effect.comboFactor);
        level.LevelResult.PassType = LevelPassType::Coin;
        level.LevelResult.CurrentScore = 0;
        level.LevelResult.BookOrder({.ServedFoods = {dish}, .Patience = 0});
        EXPECT_EQ(level.LevelResult.CurrentScore, FoodHelper::GetFoodPrice(level, dish) * effect.priceFactor);
        // The buff was swapped by hand in a running level, so the result has to be set up for it
        // again.
        level.LevelResult.InitActivityBuff();
        EXPECT_EQ(level.LevelResult.UseInstantBoost(), effect.isInstant);
    }
    EXPECT_TRUE(buff.IsActivedAnyBuff(level));
    // The buff is still set here; it stops counting because the event is over.
    game.PassTime(3 * DayMs);
    EXPECT_FALSE(buff.IsActivedAnyBuff(level));
}

TEST(TheSpringDay, SendsOnceTheBuildingsThatWereEarnedAndNotTaken) {
    DayGame game;
    game.BeginSpring();
    // Levels 2 and 4 have reward rows, level 1 has none. Only Fountain is then taken by hand,
    // which leaves Meadow earned but unclaimed.
    for (int level : {1, 2, 4}) SpringDayActivityModel::Instance().OnFinishLevel(level);
    SpringDayActivityModel::Instance().ReceiveRewardItem(Fountain);
    game.Restart();
    EXPECT_TRUE(Owns(Fountain));
    EXPECT_FALSE(Owns(Meadow));
    game.ComeBackAfter(72);
    EXPECT_TRUE(Owns(Meadow));
    game.Restart();
    // One report is for Fountain and one for Meadow; a third would mean that the last restart sent
    // Meadow again.
    EXPECT_EQ(Reported("ClaimReward").size(), 2u);
}

TEST(TheSummerDay, SellsBuildingsByItsMapsLevelAndOpensBoxesByTheirNumber) {
    DayGame game;
    game.BeginSummer();
    SummerDayActivityModel& summer = SummerDayActivityModel::Instance();
    const FestivalSale* sale = FestivalSales::OpenSale(EActivityType::OPS_EVENT_TYPE_SUMMER_DAY);
    ASSERT_TRUE(sale);
    summer.SetCurrentMapLevel(3);
    EXPECT_EQ(sale->offerOf(Parasol).price, 4);
    // Palm has UnlockLevel 3 and is still without a price at map level 3; it goes on sale at 4.
    EXPECT_FALSE(sale->offerOf(Palm).price);
    // Boat has no shop row, so it never gets a price, though BuildingList includes it.
    EXPECT_FALSE(sale->offerOf(Boat).price);
    summer.SetCurrentMapLevel(4);
    EXPECT_EQ(sale->offerOf(Palm).price, 6);
    EXPECT_EQ(summer.BuildingList(), (List<int>{Parasol, Palm, Boat}));

    int gems = Held(ResourceId::Gem);
    EXPECT_FALSE(summer.ClaimReward(1));
    DecoWorld::ItemLib().Get(Parasol)->Buy();
    EXPECT_TRUE(summer.ClaimReward(1));
    EXPECT_FALSE(summer.ClaimReward(1));
    // The second box needs 2. Parasol and Boat are both owned by now, but Boat came out of a box
    // and doesn't count.
    EXPECT_FALSE(summer.ClaimReward(2));
    EXPECT_EQ(Held(ResourceId::Gem), gems + 50);
    EXPECT_TRUE(Owns(Boat));
    EXPECT_THAT(game.errors, testing::IsEmpty());
}

TEST(TheSummerDay, ReportsItsEntryOnceADay) {
    DayGame game;
    game.BeginSummer();
    // The steps add up: the first two reports fall on the same day, the third a day later.
    for (int64_t later : {int64_t(0), int64_t(1), DayMs}) {
        game.PassTime(later);
        SummerDayActivityModel::Instance().ReportEntryShown();
    }
    EXPECT_EQ(Reported("ShowEntry").size(), 2u);
}

}  // namespace events::season_day::season_day_test
