/*
 * Checks how one prop serves several machines: where it goes, which clip it plays and when it
 * comes home. PropKitchen gives three machines the same prop; a test starts cooks with Begin, lets
 * time pass with Wait or Run, and then reads the place, the clip or the spoon's state. The Props
 * tests cover the bottles, the sandwich tool and the static prop, while the Spoon tests step
 * through the states of a visit. The waits are picked to land inside a phase, so a changed
 * duration means working them out again.
 */
#include <gtest/gtest.h>

#include "engine/motion/animator.h"
#include "game/cooking/stations/spoon_anim_component.h"
#include "tests/cooking/machine_kitchen.h"

namespace cooking::breakfast {
namespace {

// Three machines that work for two seconds on a tap, and share one prop.
class PropKitchen : public MachineKitchen {
public:
    explicit PropKitchen(PropKind kind, KitchenPlan plan = {})
        : MachineKitchen({Row(Pot, kind), Row(Iron, kind), Row(Kettle, kind)}, std::move(plan)) {}

    // The three rows name the same node, so the desk's first component is the prop they share.
    AnimComponent& Prop() const { return *desk->AnimComponents[0]; }
    SpoonAnimState Spoon() const { return Prop().node->Get<SpoonAnimComponent>()->State(); }
    Text Clip() const { return Prop().node->GetBelow<Animator>()->State(); }
    Text CupClip(Area area) const { return Cook(area).GetCupAnimator()->State(); }
    void Begin(Area area) const { Cook(area).OnBtnClick(false); }

    // The name of the machine that the prop is at.
    Text Place() const {
        for (Ref<CookComponent> cook : desk->CookComponents)
            if (std::abs(cook->node->Position().x - Prop().node->Position().x) < 0.01f) return cook->node->Name();
        return Prop().node->LocalPosition().XY() == Vec2{0, 100} ? "home" : "on its way";
    }

private:
    // Every kind but the spoon uses the Bottle node, and the kind itself goes into the row as its
    // number.
    static Text Row(Area area, PropKind kind) {
        return Machine(area, MakesTea, Sizzles,
                       Format(R"("AnimNode": "{0}", "AnimType": {1})", kind == PropKind::Spoon ? "Spoon" : "Bottle",
                              static_cast<int>(kind)));
    }
};

TEST(Props, ABottleStaysWithASingleCookForAllItsWork) {
    PropKitchen game(PropKind::Bottle);
    game.Begin(Iron);
    EXPECT_EQ(game.Clip(), "Map1_drink_move");
    game.Wait(0.3f);
    EXPECT_EQ(game.Clip(), "Map1_drink_work");
    // Now 1.9 of the two seconds are over: the bottle plays its way back but still stands at the
    // cook.
    game.Wait(1.6f);
    EXPECT_EQ(game.Clip(), "Map1_drink_move2");
    EXPECT_EQ(game.Place(), "Iron");
    game.Wait(0.2f);
    EXPECT_EQ(game.Clip(), "Map1_drink_idle");
    EXPECT_EQ(game.Place(), "home");
}

TEST(Props, ABottleSharesTheTimeAndMovesOnlyTheCupThatItIsWith) {
    PropKitchen game(PropKind::BottleAndCup);
    for (Area area : {Kettle, Iron, Pot}) game.Begin(area);
    // Two seconds shared by three cooks give about 0.67 s each. The checks fall at 0.35, 1.05 and
    // 1.75 s, one in each third.
    game.Wait(0.35f);
    // Kettle began first and is served first; the others follow in the order of their rows, not of
    // their taps.
    for (Area area : {Kettle, Pot, Iron}) {
        EXPECT_EQ(game.Place(), game.Cook(area).node->Name());
        for (Area cup : {Pot, Iron, Kettle}) EXPECT_EQ(game.CupClip(cup) == "Map1_drink_water_work", cup == area);
        game.Wait(0.7f);
    }
    EXPECT_EQ(game.Place(), "home");
    EXPECT_EQ(game.CupClip(Iron), "Map1_drink_water_idle");
}

TEST(Props, ASandwichToolHangsAtItsCookAndARetryBringsItHomeForGood) {
    PropKitchen game(PropKind::Sandwich);
    // The shelf is remembered now, because the tool changes its parent when a cook begins.
    Ref<Node> shelf = game.Prop().node->Parent();
    game.Begin(Iron);
    EXPECT_EQ(game.Prop().node->Parent()->Name(), "IronAnimNode");
    EXPECT_EQ(game.Place(), "Iron");

    game.desk->ResetByGame();
    // The wait shows that nothing left over from the visit carries the tool away again after the
    // reset.
    game.Wait(0.3f);
    EXPECT_EQ(game.Prop().node->Parent(), shelf);
    EXPECT_EQ(game.Place(), "home");
    EXPECT_EQ(game.Clip(), "Map1_drink_idle");
    EXPECT_EQ(game.Prop().Cooks.size(), 3);
}

TEST(Props, AStaticOneWorksWhileAnyCookDoes) {
    PropKitchen game(PropKind{0});
    game.Begin(Pot);
    game.Wait(1);
    game.Begin(Iron);
    // Pot works from 0 to 2 s and Iron from 1 to 3 s, so at 2.5 s Iron alone keeps the prop
    // working.
    game.Wait(1.5f);
    EXPECT_EQ(game.Clip(), "Map1_drink_work");
    game.Wait(0.7f);
    EXPECT_EQ(game.Clip(), "Map1_drink_idle");
    EXPECT_EQ(game.Place(), "home");
}

TEST(Props, TheirLookIsChosenOnceAndInstantCookLeavesThemIdle) {
    auto boost = [](LevelCollection& level) {
        level.LevelResult.SetUseSupperCookBoost(true);
        level.AreaLevels[Pot] = 2;
    };
    PropKitchen game(PropKind::Bottle, {.change = boost});
    // The boost is taken back before the switch runs, yet the Ultra look from the start of the
    // level stays. The switch must not enter the cooks a second time either, so their number is
    // still three.
    game.level->LevelResult.SetUseSupperCookBoost(false);
    game.desk->SwitchToSuperCookHalfway();
    EXPECT_TRUE(game.Shows("Bottle/Ultra/Level2"));
    EXPECT_EQ(game.Prop().Cooks.size(), 3);

    game.Begin(Pot);
    game.level->LevelResult.SetUseInstantBoost(true);
    game.desk->SwitchToInstantCookHalfway();
    // Pot was already at work when instant cook came, and Iron starts after it; neither may hold
    // the bottle.
    game.Begin(Iron);
    EXPECT_EQ(game.Place(), "home");
}

// Ready for 0.4 s, then 0.6 s of flight, 0.2 s of drop, 0.6 s of work and 0.2 s of lift.
TEST(Spoon, AVisitEndsWithItsCookWhoIsHeardOnlyWhileTheSpoonWorks) {
    using enum SpoonAnimState;
    PropKitchen game(PropKind::Spoon);
    game.Begin(Iron);
    std::string clips;
    // The checks fall at 0.2, 0.7, 1.15, 1.55 and 1.95 s, while the states end at 0.4, 1.0, 1.2,
    // 1.8 and 2.0 s.
    for (auto [seconds, state] : {std::pair{0.2f, Ready}, {0.5f, Fly}, {0.45f, Drop}, {0.4f, Work}, {0.4f, Lift}}) {
        game.Run(seconds);
        EXPECT_EQ(game.Spoon(), state);
        EXPECT_EQ(game.IsSounding("sfx_cook_start"), state == Work);
        EXPECT_EQ(game.Place(), state == Ready ? "home" : state == Fly ? "on its way" : "Iron");
        clips.append(game.Clip()).append(" ");
    }
    EXPECT_EQ(clips, "map1_drink_ready map1_drink_move map1_drink_move2 map1_drink_work map1_drink_move3 ");
    game.Run(0.1f);
    EXPECT_EQ(game.Spoon(), Idel);
    EXPECT_EQ(game.Place(), "home");
}

TEST(Spoon, APauseHoldsItInTheAirAndSilencesItsWork) {
    PropKitchen game(PropKind::Spoon);
    game.Begin(Iron);
    for (SpoonAnimState state : {SpoonAnimState::Fly, SpoonAnimState::Work}) {
        // Without the pauses, 0.75 s lies in the flight and 1.5 s in the work. The three seconds
        // of each pause must not count, or the second round would miss its state.
        game.Run(0.75f);
        game.desk->Pause();
        Vec3 place = game.Prop().node->Position();
        game.Wait(3);
        EXPECT_EQ(game.Prop().node->Position(), place);
        EXPECT_FALSE(game.IsSounding("sfx_cook_start"));
        game.desk->Resume();
        EXPECT_EQ(game.Spoon(), state);
    }
    EXPECT_TRUE(game.IsSounding("sfx_cook_start"));
}

TEST(Spoon, ASecondCookCutsThePresentVisitShort) {
    PropKitchen game(PropKind::Spoon);
    game.Begin(Iron);
    // Pot joins while the spoon still flies to Iron. That flight is finished, and at 2.15 s the
    // spoon already works at Pot, though Iron alone would have kept it until 2.0 s.
    game.Run(0.5f);
    game.Begin(Pot);
    game.Run(0.7f);
    EXPECT_EQ(game.Place(), "Iron");
    game.Run(0.95f);
    EXPECT_EQ(game.Place(), "Pot");
    EXPECT_EQ(game.Spoon(), SpoonAnimState::Work);
}

TEST(Spoon, ItComesHomeFromPlansThatLeaveNothingToShare) {
    PropKitchen game(PropKind::Spoon);
    game.Begin(Iron);
    game.Run(1);
    // Iron is emptied in the middle of its visit, so the plan made for Pot has a single cook and
    // nothing to divide.
    game.Cook(Iron).Reset();
    game.Begin(Pot);  // the only one that works, in the middle of another's visit
    game.Run(2.3f);
    EXPECT_EQ(game.Place(), "Pot");
    game.Run(0.5f);
    EXPECT_EQ(game.Place(), "home");

    for (Area area : {Pot, Iron, Kettle}) game.Begin(area);
    // Ticking the cooks by hand uses 1.5 of their two seconds. The 0.5 s left can't hold three
    // visits, whose drops and lifts alone take 3 times 0.4, or 1.2 s.
    for (Area area : {Pot, Iron, Kettle}) game.Cook(area).Tick(1.5f);
    game.Prop().CookStartWorkEvent();  // less time than three drops and lifts take
    game.Run(0.75f);
    EXPECT_EQ(game.Spoon(), SpoonAnimState::Lift);
    game.Run(0.15f);
    EXPECT_EQ(game.Place(), "home");
}

}  // namespace
}  // namespace cooking::breakfast
