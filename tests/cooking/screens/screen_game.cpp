/*
 * Puts the fake live events in the places where the level code looks them up, and reads and drives
 * the level's screen by node paths. The fakes write to one shared diary, so a test sees their
 * notes in the order they came. LevelGame is built first, then the fakes enter, and then the
 * counter of ended games starts to listen.
 */
#include "tests/cooking/screens/screen_game.h"

#include "engine/base/strings.h"
#include "engine/ui/slider.h"
#include "game/cooking/customers/customer_manager.h"
#include "game/cooking/customers/order_frame_controller.h"

namespace cooking {

FakeLevelEvents::FakeLevelEvents() {
    auto enter = [this](auto& place, auto& event, TextView name) {
        event.diary = &diary;
        event.name = name;
        place.Enter(&event);
    };
    InLevelEvents& places = InLevelEvents::Instance();
    enter(places.WinStreak, streak, "streak");
    enter(places.MysteryBox, box, "box");
    enter(places.MagicHat, hat, "hat");
    enter(places.ComboMaster, master, "master");
    enter(places.FoodAdventure, adventure, "adventure");
    enter(places.HalloweenCandy, candy, "candy");
    enter(places.CollectionRank, rank, "rank");
    enter(places.SummerDay, summer, "summer");
    enter(places.ContinuousPass, pass, "pass");
    buff.diary = &diary;
    ActivityBuffModel::Instance().Buff = &buff;
}

ScreenGame::ScreenGame(const LevelPlan& plan) : LevelGame(plan) {
    GameEventDispatcher::Instance().AddListener(GameEventConst::C_GameEnd, &ends, [this] { ++ends.count; });
}

Text ScreenGame::ShownOf(TextView path, const List<Text>& names) const {
    List<Text> shown;
    // The result keeps the order of the names asked for, not that of the tree, and is empty when
    // none shows.
    for (const Text& name : names)
        if (Part(path)->Find(name)->IsActiveInHierarchy()) shown.push_back(name);
    return Join(shown, " ");
}

float ScreenGame::Fill() const { return Part("TopGameUI/Image/Slider")->Get<Slider>()->Value(); }

Ref<Customer> ScreenGame::ServeCustomer() {
    Level().CustomerMgr->ForceProduceCustomer(1);
    // The customer just produced is taken to be the last in the born list.
    Ref<Customer> customer = Level().CustomerMgr->CustomerBornList.back();
    for (int food : customer->TimelineInfo.Foods) {
        int slot = customer->OrderController->GetFoodIndex(food);
        customer->OrderController->FreezedOrderFoodIndexList.push_back(slot);
        customer->ProvideFood(food, slot);
    }
    return customer;
}

}  // namespace cooking
