/*
 * Runs a CustomerManager inside a whole kitchen game and checks arrivals, orders, patience, boosts
 * and departures. Open builds the level from a timeline, and Seat uses it to bring everybody in at
 * once; one of the two has to come first, because the game and the manager don't exist before. The
 * tests then set patience directly, serve dishes through Send and let time pass with Run or Tick.
 * Events are noted by name in a shared list, which is cleared before the part that a test
 * examines.
 */
#include <gtest/gtest.h>

#include "engine/base/strings.h"
#include "engine/ui/label.h"
#include "game/cooking/customers/order_frame_controller.h"
#include "game/cooking/customers/skeleton_animation_controller.h"
#include "game/cooking/level/game_event_dispatcher.h"
#include "game/cooking/level/game_helper.h"
#include "game/cooking/screens/game_ui_controller.h"
#include "game/core/settings/small_food_helper.h"
#include "game/framework/rewards.h"
#include "game/ui/ui_root.h"
#include "tests/cooking/kitchen_game.h"

namespace cooking {
namespace {

// The first restaurant, whose customers have 100 seconds of patience and change their moods at 60, 40 and 20.
struct Customers : testing::Test, Object {
    static constexpr int Soda = 110, Burger = 120;
    using State = CustomerStateEnum;

    void Open(List<TimelineCustomerInfo> timeline, Function<void(CopyConfig&)> change = {}) {
        game.emplace(KitchenPlan{.change = [&](LevelCollection& level) {
            level.TimelineConfig.Infos = timeline;
            // Set before the test's own change runs, so that the change can override it.
            level.CopyConfig.OverlappedDefaultPatience = 100;
            change(level.CopyConfig);
        }});
        customers = game->level->CustomerMgr;
        customers->ResetByGame();

        GameEventDispatcher& bus = GameEventDispatcher::Instance();
        // These two events carry a food and a customer, the three below only a customer, so they
        // need listeners of different shapes.
        for (auto key : {RobotEventConst::C_ProvideFood, GameEventConst::C_ProvideFood})
            bus.AddListener(key, this, [this, name = key.Name.data()](int, Ref<Customer>) { heard.push_back(name); });
        for (auto key : {GameEventConst::C_OrderFinish, GameEventConst::C_Happy, GameEventConst::C_OrderHalfDone})
            bus.AddListener(key, this, [this, name = key.Name.data()](Ref<Customer>) { heard.push_back(name); });
    }
    // All are seated at once.
    void Seat(const List<List<int>>& orders, Function<void(CopyConfig&)> change = {}) {
        List<TimelineCustomerInfo> timeline;
        // A gap of 1000 seconds keeps the queue from sending anybody by itself;
        // ForceProduceCustomer alone brings them in.
        for (const List<int>& foods : orders) timeline.push_back({1000, foods});
        Open(timeline, change);
        customers->ForceProduceCustomer(orders.size());
    }
    // The tests that use small or big food call this first. It needs the level, so it comes after
    // Open or Seat.
    void OpenScreen() {
        game->level->GameUICtr = GameUIController::Open();
        game->level->GameUICtr->Init(game->level);
    }

    Ref<Customer> Present(int place) const { return customers->CustomerBornList[place]; }
    // ResetPatience takes the seconds already used up, not those left: 70 left is passed as 30,
    // and -1 as 101, which is beyond the maximum. This holds only while the maximum is 100.
    void SetPatience(const List<float>& seconds) const {
        for (int i = 0; i < seconds.size(); ++i) Present(i)->ResetPatience(100 - seconds[i]);
    }
    // As the desk does it: the slot is reserved, and the answer lets the dish land.
    Function<void()> Send(int foodId) const {
        // Somebody must still want the dish, since value() needs a match.
        OrderMatch match = customers->GetMatchOrderByFoodId(foodId).value();
        match.customer->OrderController->FreezedOrderFoodIndexList.push_back(match.foodIndex);
        // The answer holds copies, so it may be called much later, or not at all to leave the slot
        // reserved and the dish in the air.
        return [=] { match.customer->ProvideFood(foodId, match.foodIndex); };
    }
    std::vector<Ref<SkeletonAnimationController>> Figures() const {
        return game->desk->NPCsNode->AllBelow<SkeletonAnimationController>();
    }

    std::optional<KitchenGame> game;
    Ref<CustomerManager> customers;
    List<Text> heard;
};

TEST_F(Customers, ArriveOneATickWhenTheirGapIsPast) {
    Open({{2, {Soda}}, {5, {}}, {0.5f, {Soda}}, {0, {Soda}}, {0, {Soda}}});
    List<int> present;
    // The first gap of 2 is exceeded only in the third second. The second left over covers the
    // next gap of 0.5, so the others follow in ticks of no length, still one in each.
    for (float dt : {1, 1, 1, 0, 0, 0}) {
        customers->Tick(dt);
        present.push_back(customers->GetCustomerCountOnScreen());
    }
    EXPECT_EQ(present, (List<int>{0, 0, 1, 2, 3, 4}));
    // The entry without foods is left out and takes no index.
    EXPECT_EQ(Present(1)->CustomerIndex, 1);
}

TEST_F(Customers, WaitOutsideUntilSomebodyBeginsToLeave) {
    Open({{0, {Soda}}, {3, {Soda}}, {3, {Soda}}});
    customers->SetCustomerMaxCount(1);
    game->Run(20);
    EXPECT_EQ(customers->GetLeftCustomerCount(), 3);
    // Below zero the customer gives up, which frees the only place allowed.
    SetPatience({-1});
    game->Run(0.1f);
    EXPECT_EQ(Present(0)->CustomerIndex, 1);
    EXPECT_EQ(customers->GetLeftCustomerCount(), 2);
    // The long wait outside isn't saved up; otherwise the third customer's gap of 3 seconds would
    // be over already.
    EXPECT_LT(customers->QueueElapseTime, 0.1f);
}

TEST_F(Customers, NeverRunOutOnlyInALevelWithAClock) {
    // Both customers are seated, so the queue is empty. With a clock of 60 one tick fills it again
    // with the two of the timeline.
    for (auto [timeOut, queued] : {std::pair{0, 0}, {60, 2}}) {
        Seat({{Soda}, {Burger}}, [&](CopyConfig& level) { level.TimeOut = timeOut; });
        game->Tick();
        EXPECT_EQ(customers->CustomerWaitQueue.size(), queued);
    }
}

TEST_F(Customers, GetGapAndPatienceOfTheirStepAndTheSameAfterARetry) {
    Open(List<TimelineCustomerInfo>(8, {4, {Soda}}), [](CopyConfig& level) {
        level.PromptLocation = {2, 7};
        level.CustomerGapTime = {2, 0.5f};
        level.PatientTime = {30, 25};
    });
    // Open has already reset once. If the factors were applied to values multiplied before, the
    // first gap would now be 16 and not 8.
    customers->ResetByGame();
    List<float> gaps, patience;
    for (Ref<Customer> customer : customers->CustomerWaitQueue) {
        gaps.push_back(customer->TimelineInfo.Time);
        patience.push_back(customer->MaxPatientTime);
    }
    // The first two get 4 * 2 = 8. After the location 2 four customers come without a gap, then
    // the seventh gets 4 * 0.5 = 2, and the one after the location 7 again has none.
    EXPECT_EQ(gaps, (List<float>{8, 8, 0, 0, 0, 0, 2, 0}));
    // The second step's patience stays in force beyond the last location.
    EXPECT_EQ(patience, (List<float>{30, 30, 25, 25, 25, 25, 25, 25}));
}

TEST_F(Customers, OrderWhenTheyHaveWalkedInAndStandStillInAPause) {
    Open({{0, {Soda}}});
    game->Run(0.2f);
    customers->Pause();
    Vec3 stopped = Present(0)->GetPosition(true);
    game->Run(5);
    EXPECT_EQ(Present(0)->GetPosition(true).x, stopped.x);
    // A customer who is still walking in has no order that a dish could match.
    EXPECT_FALSE(customers->GetMatchOrderByFoodId(Soda));
    EXPECT_FALSE(game->level->StartTimeoutAfterFirstCustomerShowOrder);

    customers->Resume();
    game->Run(4);
    EXPECT_TRUE(customers->GetMatchOrderByFoodId(Soda));
    // The level's clock waits for the first order shown, not for the first customer on the screen.
    EXPECT_TRUE(game->level->StartTimeoutAfterFirstCustomerShowOrder);
    EXPECT_EQ(game->Told(GameGuideEventTypeEnum::CustomerShowOrder).size(), 1);
}

TEST_F(Customers, ShowTheirMoodInPoseFaceAndBar) {
    Seat({{Soda}});
    Ref<Node> bubble = Present(0)->OrderController->node;
    // Limits belong to the lower mood: 61 and 60 differ only in the bar. Pose and face change at
    // 40 while the bar stays yellow, so the three don't switch together. The last row goes back up
    // to show that no mood is final.
    struct {
        float patience;
        const char *pose, *face, *bar;
    } moods[] = {
        {76, "greet", "arrives", "GreenBar"}, {61, "stand", "orders", "GreenBar"}, {60, "stand", "orders", "YellowBar"},
        {45, "wait", "waits", "YellowBar"},   {40, "upset", "sad", "YellowBar"},   {20, "angry", "angry", "RedBar"},
        {90, "greet", "arrives", "GreenBar"},
    };
    for (auto [patience, pose, face, bar] : moods) {
        SCOPED_TRACE(patience);
        SetPatience({patience});
        EXPECT_EQ(Figures()[0]->AniName(), pose);
        EXPECT_TRUE(EndsWith(bubble->Find("Mood")->Get<Image>()->ShownSprite()->name, face));
        EXPECT_EQ(ShownChildren(bubble->Find("ProgressBar")), bar);
        EXPECT_FLOAT_EQ(bubble->GetBelow<Slider>()->Value(), patience / 100);
    }
}

TEST_F(Customers, LandInTheStageThatTheTutorialNamesWhateverTheirPatience) {
    Seat({{Soda}});
    // Many maxima are tried, because a boundary computed as a share of one of them could be
    // rounded into the neighbouring stage.
    for (int full = 20; full < 60; ++full) {
        Present(0)->MaxPatientTime = float(full);
        for (int stage = 1; stage <= 3; ++stage) {
            customers->SetCustomerPatience(stage);
            EXPECT_EQ(static_cast<int>(Present(0)->PatienceStage), stage) << full;
        }
    }
}

TEST_F(Customers, ADishGoesToTheLeastPatientWhoStillWantsIt) {
    Seat({{Soda}, {Burger, Soda, Soda}, {Soda}, {Soda}});
    // The last customer has no patience left and gets nothing, although his is the lowest.
    SetPatience({50, 30, 50, 0});
    // The customer with 30 seconds gets both of his sodas first, in slots 1 and 2. Of the two with
    // 50, the later place goes before the earlier.
    for (auto [place, slot] : {std::pair{1, 1}, {1, 2}, {2, 0}, {0, 0}}) {
        EXPECT_EQ(customers->GetMatchOrderByFoodId(Soda)->customer, Present(place));
        EXPECT_EQ(customers->GetMatchOrderByFoodId(Soda)->foodIndex, slot);
        // The answer is not called: reserving the slot is enough to send the next soda elsewhere.
        Send(Soda);
    }
    EXPECT_FALSE(customers->GetMatchOrderByFoodId(Soda));
}

TEST_F(Customers, RegainPatienceWithADishAndLeaveTwoSecondsAfterTheLast) {
    Seat({{Burger, Soda, Soda}});
    Ref<Customer> customer = Present(0);
    EXPECT_EQ(customer->OrderController->GetFoodNodeByIndex(0)->Name(), "Burger(Clone)");
    EXPECT_EQ(customer->OrderController->GetFoodNodeByIndex(1)->Name(), "Soda(Clone)");
    SetPatience({70});
    Send(Soda)();
    // A dish that lands gives back 4 of the 100 seconds.
    EXPECT_EQ(customer->PatientTime, 74);

    // With these two on their way no slot is open any more, so patience stands still during the
    // next second.
    Function<void()> burger = Send(Burger), soda = Send(Soda);
    game->Run(1);
    EXPECT_EQ(customer->PatientTime, 74);
    EXPECT_FALSE(customer->OrderController->GetFoodNodeByIndex(1)->IsActive());
    heard.clear();
    burger();
    soda();
    // The burger gives the first two words. The soda is the last dish, and it reports the finished
    // order and the happy customer before its own serving.
    EXPECT_EQ(Join(heard, " "), "Robot_ProvideFood ProvideFood OrderFinish C_Happy Robot_ProvideFood ProvideFood");
    // Listed in the order of landing, not in that of the slots.
    EXPECT_EQ(customer->OrderController->GetDoneFoods(), (List<int>{Soda, Burger, Soda}));
    // The share left at the end counts: 74 / 100.
    EXPECT_FLOAT_EQ(game->level->LevelResult.TotalPatience, 0.74f);

    game->Run(0.5f);
    EXPECT_EQ(ShownChildren(customer->OrderController->GetFoodNodeByIndex(0)), "Checked");
    // 1.9 seconds after the last dish the bubble is gone but the customer still sits; the next 0.2
    // pass the limit of 2.
    game->Run(1.4f);
    EXPECT_FALSE(customer->OrderController->IsShow());
    EXPECT_EQ(customer->State, State::E_WaitFinishing);
    game->Run(0.2f);
    EXPECT_EQ(Figures()[0]->AniName(), "walk_happy");
    // The seat is free as soon as the customer starts to leave, not when the figure has gone.
    EXPECT_EQ(game->desk->GetEmptySeatCount(), 4);
    game->Run(4);
    EXPECT_TRUE(Figures().empty());
    EXPECT_TRUE(customers->CustomerWasteList.empty());
}

TEST_F(Customers, GiveUpBelowZeroWhichSomeLevelsForbid) {
    // Each pair has the level's rule and the failure expected from it. The customer leaves in the
    // same way under all three.
    for (auto [rule, failure] : {std::pair{FailedType::Throw, FailedType::Non},
                                 {FailedType::Angry, FailedType::Angry},
                                 {FailedType::All, FailedType::Angry}}) {
        Seat({{Soda}}, [&](CopyConfig& level) { level.LevelFailType = {rule}; });
        heard.clear();
        // 4 seconds at 0.8 a second last 5 seconds, between the two runs below.
        SetPatience({4});
        game->Run(4.9f);  // the angry lose 0.8 a second
        EXPECT_TRUE(heard.empty());
        game->Run(0.2f);
        EXPECT_EQ(Join(heard, " "), "OrderHalfDone");
        EXPECT_EQ(Figures()[0]->AniName(), "walk_angry");
        EXPECT_EQ(game->level->LevelResult.TriggeredFailedType, failure);
    }
}

TEST_F(Customers, AllGoHomeWithoutOrderingAgainOnceTheLevelIsWon) {
    Open({{0, {Soda}}, {0, {Soda}}, {0, {Burger}}});
    customers->ForceProduceCustomer(2);
    game->Tick();
    Send(Soda)();
    // The score is reached while one customer is served, one still waits and the third hasn't come
    // in.
    game->level->LevelResult.CurrentScore = game->level->LevelResult.NeedScore;
    game->Run(8);
    // Only the two who were let in have shown an order.
    EXPECT_EQ(game->Told(GameGuideEventTypeEnum::CustomerShowOrder).size(), 2);
    EXPECT_EQ(customers->GetLeftCustomerCount(), 0);
    EXPECT_TRUE(Figures().empty());
}

TEST_F(Customers, ARetryLeavesNobodyBehindInAnySecond) {
    Open(List<TimelineCustomerInfo>(6, {0.5f, {Soda}}));
    // Stops at 0.6, 1.5, 2.4 seconds and so on, to catch customers while they walk in, wait, eat
    // or leave.
    for (float seconds = 0.6f; seconds < 7; seconds += 0.9f) {
        for (float played = 0; played < seconds; played += 0.3f) {
            game->Run(0.3f);
            if (customers->GetMatchOrderByFoodId(Soda)) Send(Soda)();
        }
        game->desk->ResetByGame();
        customers->ResetByGame();
        // With the queue halted, a figure or bubble seen after the next 3 seconds can only be left
        // over from before the reset.
        customers->PauseQueueTick();
        game->Run(3, 0.1f);
        EXPECT_TRUE(Figures().empty());
        EXPECT_FALSE(game->desk->NPCsNode->GetBelow<OrderFrameController>());
        EXPECT_EQ(customers->GetLeftCustomerCount(), 6);
        customers->ResumeQueueTick();
    }
    EXPECT_EQ(game->errors, std::vector<Text>{});
}

TEST_F(Customers, NobodyComesTwiceAtOnceOrWhereHeIsKeptOut) {
    Open(List<TimelineCustomerInfo>(4, {1000, {Soda}}));
    // The level gets a pointer to this changed copy, so the shared row stays as it is.
    WorldMapConfig restaurant = *game->level->WorldMapConfig;
    restaurant.CustomerBlackList = "girl#builder";
    game->level->WorldMapConfig = &restaurant;
    // Who comes is drawn at random, so one play would prove little.
    for (int play = 0; play < 30; ++play) {
        game->desk->ResetByGame();
        customers->ResetByGame();
        customers->ForceProduceCustomer(4);
        // The set starts with the two who are kept out. It reaches 6 only if four different others
        // have come.
        std::set<Text> present{"girl", "builder"};
        for (Ref<Customer> each : customers->CustomerBornList) present.insert(each->Avatar->AvatarName);
        EXPECT_EQ(present.size(), 6u);
    }
}

TEST_F(Customers, AComboShowsAtTheDishAndKeepsItsTick) {
    Seat({{Soda, Burger}});
    Send(Soda)();
    Present(0)->AddComboEffect(3);
    Ref<Node> dish = Present(0)->OrderController->GetFoodNodeByIndex(0);
    // The dish has landed and would be hidden by now, but the combo keeps it visible for about 2
    // seconds.
    game->Run(1.9f);
    EXPECT_TRUE(dish->IsActive());
    game->Run(0.2f);
    EXPECT_FALSE(dish->IsActive());
    EXPECT_EQ(game->errors, std::vector<Text>{});
}

TEST_F(Customers, TheLatestComboStandsInFrontOfTheOnesBefore) {
    Seat({{Soda, Burger}});
    Send(Soda)();
    for (int combo = 3; combo <= 7; ++combo) {
        Present(0)->AddComboEffect(combo);
        // The last child is drawn on top. The odd spelling in the path has to match the node's
        // name.
        Ref<Node> number = UIRoot::Instance().CookingEffectRoot->Children().back()->Find("Combo/Number_Cmobo");
        ASSERT_TRUE(number);
        EXPECT_EQ(number->Get<Label>()->text, ToText(combo));
    }
}

TEST_F(Customers, SmallFoodRefillsTheLeastPatientAndIsRefusedByTheContent) {
    Seat({{Soda}, {Soda}});
    OpenScreen();
    // Nobody has lost enough patience yet, so the food is refused.
    EXPECT_FALSE(customers->TryUseSmallFood());
    SetPatience({70, 55});
    ASSERT_TRUE(customers->TryUseSmallFood());
    game->Run(1.1f);
    EXPECT_TRUE(game->IsSounding("sfx_order_get"));
    game->Run(1.9f);
    // The first customer only lost the 3 seconds that passed. The second was filled up to 100 on
    // the landing and has been losing again since.
    EXPECT_NEAR(Present(0)->PatientTime, 67, 0.1);
    EXPECT_GT(Present(1)->PatientTime, 97);
    EXPECT_LT(Present(1)->PatientTime, 100);
}

TEST_F(Customers, WhoAreServedGetNoFoodBoost) {
    Seat({{Soda}, {Burger}});
    OpenScreen();
    SetPatience({30, 70});
    Function<void()> land = Send(Soda);
    // The first customer has less patience, yet the food goes to the other, both while the soda is
    // in the air and after it has landed.
    for (bool hasLanded : {false, true}) {
        if (hasLanded) land();
        ASSERT_TRUE(customers->TryUseSmallFood());
        EXPECT_FALSE(Present(0)->IsSmallFoodNow);
        // Clears the mark while reading it, so that the second round starts afresh.
        EXPECT_TRUE(std::exchange(Present(1)->IsSmallFoodNow, false));
    }
    // Now both are served and neither kind of food has anybody to go to.
    Send(Burger);
    EXPECT_FALSE(customers->TryUseSmallFood());
    EXPECT_FALSE(customers->UseBigFood());
}

TEST_F(Customers, AskForSmallFoodBelowHalfTheirPatienceIfThereIsSome) {
    Seat({{Soda}});
    GameEventDispatcher::Instance().AddListener(GameEventConst::C_UseBoost, this,
                                                [this](BoostTypeEnum boost) { heard.push_back(NameOf(boost)); });
    auto asksAt = [&](float patience) {
        heard.clear();
        SetPatience({patience});
        // A tick of no length makes the manager look without using up patience, so 50 stays
        // exactly half.
        customers->Tick(0);
        return heard == List<Text>{"SmallFood"};
    };
    ASSERT_EQ(GameHelper::GetBoostCount(BoostTypeEnum::SmallFood), 0);
    EXPECT_FALSE(asksAt(49));
    CommonUtils::AddReward(static_cast<ResourceId>(BoostTypeEnum::SmallFood), 1, {}, false);
    EXPECT_TRUE(asksAt(49));
    EXPECT_FALSE(asksAt(50));
    // The player's switch silences the request even though the food is there and patience is low.
    SmallFoodHelper::Instance().AutomaticGetSmallFoodSwitch = false;
    EXPECT_FALSE(asksAt(49));
}

TEST_F(Customers, AskForNoSecondSmallFoodWhenTheirBubbleHasGoneBeforeTheFirstLands) {
    Seat({{Soda}});
    OpenScreen();
    GameEventDispatcher::Instance().AddListener(GameEventConst::C_UseBoost, this,
                                                [this](BoostTypeEnum boost) { heard.push_back(NameOf(boost)); });
    CommonUtils::AddReward(static_cast<ResourceId>(BoostTypeEnum::SmallFood), 1, {}, false);
    SetPatience({49});
    ASSERT_TRUE(customers->TryUseSmallFood());
    // Finishes the order while the small food is still on its way, so the bubble it was meant for
    // goes away.
    Send(Soda)();
    heard.clear();
    game->Run(1.5f);
    // The mark must be taken back although the food had no bubble to land in.
    EXPECT_FALSE(Present(0)->IsSmallFoodNow);
    EXPECT_TRUE(heard.empty());
}

TEST_F(Customers, BigFoodHoldsThoseWhoAreSeated) {
    Open({{0, {Soda}}, {0, {Soda}}});
    OpenScreen();
    // Only the first is seated. The tick below lets the second start walking in, since his gap is
    // 0.
    customers->ForceProduceCustomer(1);
    SetPatience({55});
    game->Tick();
    ASSERT_TRUE(customers->UseBigFood());
    // A second use is refused while the first still holds.
    EXPECT_FALSE(customers->UseBigFood());
    game->Run(10);
    EXPECT_EQ(Present(0)->CurrentProcess, 1);
    // The one who was still walking isn't held and loses patience during the 10 seconds.
    EXPECT_LT(Present(1)->CurrentProcess, 0.95f);
}

TEST_F(Customers, AContinueRefillsThoseWhoWaitWhereNobodyMayLeave) {
    Seat({{Soda}, {Soda}}, [](CopyConfig& level) { level.LevelFailType = {FailedType::Angry}; });
    SetPatience({10, 10});
    customers->ResetPatienceByBoost();
    EXPECT_EQ(Present(0)->PatientTime, 100);
    // The second gets 0.05 less than the first, so their patience isn't equal.
    EXPECT_FLOAT_EQ(Present(1)->PatientTime, 99.95f);
}

TEST_F(Customers, AVoiceIsHeardOnlySoOften) {
    Open({});
    EXPECT_FALSE(customers->IsPlayable("sfx_guest_angry", 0));
    for (int plays = 0; plays < 3; ++plays) {
        // PlaySound raises the count that IsPlayable compares with the limit: with 2 allowed, the
        // third is refused.
        EXPECT_EQ(customers->IsPlayable("sfx_guest_angry", 2), plays < 2);
        customers->PlaySound("sfx_guest_angry");
    }
}

}  // namespace
}  // namespace cooking
