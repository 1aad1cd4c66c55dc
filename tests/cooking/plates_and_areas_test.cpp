/*
 * Checks how food moves through the small breakfast kitchen: from tubs and machines to spots and
 * plates, and from there to guests or into the bin. The tests tap areas, let time run where
 * cooking or flying needs it, and then compare what the plates hold with what the nodes show. What
 * a plate holds can change before its picture has come to rest, so several tests look at both
 * moments. The last test dresses template pictures directly, without taps.
 */
#include <gtest/gtest.h>

#include "engine/assets/template.h"
#include "engine/ui/fly_in.h"
#include "game/cooking/level/food_helper.h"
#include "tests/cooking/kitchen_game.h"
#include "tests/cooking/small_kitchen.h"

namespace cooking::breakfast {
namespace {

// Each row lists taps and what the two plates hold afterwards. In the fourth, two toasts fill both
// plates, the jam goes to the left one, and the ham, which that jam toast refuses, goes on to the
// right one. The order of taps counts: ham and then jam on a single toast make a full toast, as
// the sixth row shows.
TEST(Plates, IngredientsGoToTheFirstPlateOnWhichTheyMakeADish) {
    struct Case {
        List<int> taps;
        int left, right;
        TextView picture;  // of the left one
    };
    // A tap that fits nowhere is lost: jam without toast leaves both plates at 0, and a third
    // toast finds both taken.
    const Case cases[] = {
        {{JamTub}, 0, 0, "StaticSprites Crumbs"},
        {{ToastTub, ToastTub, ToastTub}, Toast, Toast, "StaticSprites Toast Crumbs"},
        {{ToastTub, ToastTub, JamTub, JamTub}, JamToast, JamToast, "StaticSprites Toast Jam"},
        {{ToastTub, ToastTub, JamTub, HamTub}, JamToast, HamToast, "StaticSprites Toast Jam"},  // jam rules ham out
        {{ToastTub, HamTub}, HamToast, 0, "StaticSprites Toast Ham Mustard"},
        {{ToastTub, HamTub, JamTub}, FullToast, 0, "StaticSprites Toast Jam Ham Mustard"},
        {{ToastTub, NapkinTub}, Toast, 0, "StaticSprites Toast Crumbs"},
    };
    KitchenGame game({.assets = PutKitchen});
    for (const Case& c : cases) {
        // The trace names the index of the row, since all rows share the same checks.
        SCOPED_TRACE(&c - cases);
        // One game serves all rows, so the plates must be emptied before each of them.
        game.desk->ResetByGame();
        for (int area : c.taps) game.TapArea(area);
        EXPECT_EQ(game.Plate(LeftPlate).CurrentFoodId, c.left);
        EXPECT_EQ(game.Plate(RightPlate).CurrentFoodId, c.right);
        EXPECT_EQ(game.Plate(Tray).CurrentFoodId, 0);
        EXPECT_EQ(ShownChildren(game.desk->node->Find("LeftPlate/Level0/Scale")), c.picture);
        // The knife belongs to the dishes with jam, so it must show for these two and be hidden
        // for the rest.
        EXPECT_EQ(game.Shows("LeftPlate/Scale/Knife"), c.left == JamToast || c.left == FullToast);
    }
}

// A new tap can come while the last bounce still has a node out of scale. If a bounce took the
// scale of that moment as its resting one, the error would stay, so the test asks for exactly 1 at
// the end.
TEST(Plates, HoweverTapsAndBouncesCutIntoEachOtherAllComesToRest) {
    KitchenGame game({.assets = PutKitchen});
    game.TapArea(ToastTub);
    Ref<Node> dish = game.desk->node->Find("LeftPlate/Level0/Scale");
    EXPECT_GT(game.desk->node->Find("ToastTub/Level0")->LocalScale().x, 1);
    // Halfway through its bounce the toast is wider than high, which shows that there is a
    // movement for the next taps to cut into.
    game.Run(0.15f);
    EXPECT_GT(dish->Find("Toast")->LocalScale().x, dish->Find("Toast")->LocalScale().y);

    for (int area : {HamTub, LeftPlate, JamTub, LeftPlate, LeftPlate, ToastTub}) game.TapArea(area);
    game.Run(0.5f);
    for (Ref<Node> node : {dish->Parent(), dish, dish->Find("Toast")}) EXPECT_EQ(node->LocalScale(), Vec3(1, 1, 1));
}

// The rows build on each other without a reset. The second toast lands on the right plate because
// the left one has toast already, and the pot can be tapped in the last row because the row before
// put an egg in, which then gets 1.1 seconds to cook.
TEST(Plates, FoodIsThereAtOnceButSeenToFlyFromTheTappedStation) {
    struct Case {
        Area station;
        TextView food;
        float secondsBefore;
    };
    const Case cases[] = {
        {ToastTub, "LeftPlate/Level0/Scale/Toast", 0},
        {JamTub, "LeftPlate/Level0/Scale/Jam", 0},
        {ToastTub, "RightPlate/Level0/Scale/Toast", 0},
        {EggTub, "Pot/Normal/Level0/Work/Phase0/food", 0},
        {Pot, "EggCup/Level0", 1.1f},
    };
    KitchenGame game({.assets = PutKitchen});
    // The last row needs a distance between pot and cup: with a way of zero the check below would
    // compare 0 with 0 and fail.
    game.desk->node->Find("EggCup")->SetLocalPosition({300, -300, 0});
    for (const Case& c : cases) {
        SCOPED_TRACE(c.food);
        game.Run(c.secondsBefore);
        game.TapArea(c.station);
        Ref<Node> food = game.desk->node->Find(c.food);
        ASSERT_TRUE(food->IsActiveInHierarchy());
        Vec3 way = food->Position() - game.desk->GetAreaById(c.station)->node->Position();
        ASSERT_TRUE(food->Get<FlyIn>());
        // The node already stands at its goal, and Shift is the offset at which it is seen. With a
        // way of 300, a shift of -300 puts the picture on the station and passes, while no shift
        // leaves 300, which isn't below 150.
        EXPECT_LT((way + food->Get<FlyIn>()->Shift()).Length(), way.Length() / 2);
    }
}

TEST(Plates, AMachinesProductFliesToTheTrayWhichRefusesTapsMeanwhile) {
    KitchenGame game({.orders = {{Waffle}}, .assets = PutKitchen});
    game.TapArea(Iron);
    // The waffle is done by now but still in the air, and 0.2 seconds later it has landed.
    game.Run(1.05f);
    ASSERT_TRUE(game.Plate(Tray).IsFlying());
    game.TapArea(Tray);
    game.TapArea(Tray);
    EXPECT_FALSE(game.Shows("Tray/Level0/Scale/Waffle"));

    game.Run(0.2f);
    EXPECT_TRUE(game.Shows("Tray/Level0/Scale/Waffle"));
    EXPECT_TRUE(game.IsSounding("sfx_cook_done"));
    game.TapArea(Tray);
    // Exactly one waffle is served, by the tap after the landing. Had a tap during the flight
    // counted, the order would have been served too early.
    EXPECT_EQ(game.Told(GameGuideEventTypeEnum::ProvideFood), List<int>{Waffle});
}

TEST(Plates, ThrowingLosesOnlyALevelThatForbidsIt) {
    using enum FailedType;
    // The same throw is made under three rules. It is reported as dropped food each time, but it
    // fails the level only under Throw and All.
    for (auto [rule, failure] : {std::pair{Scorch, Non}, {Throw, Throw}, {All, Throw}}) {
        KitchenGame game({.assets = PutKitchen});
        game.level->CopyConfig.LevelFailType = {rule};
        // The first tap on the plate leaves the jam toast there, since no order wants it, and the
        // second one right after it throws it away.
        for (int area : {ToastTub, JamTub, LeftPlate, LeftPlate}) game.TapArea(area);
        EXPECT_EQ(game.level->LevelResult.TriggeredFailedType, failure);
        EXPECT_EQ(game.Told(GameGuideEventTypeEnum::DropFood), List<int>{JamToast});

        // Taking the throw back must restore the picture too, not just the food's id.
        game.Plate(LeftPlate).RecoverDropFood(JamToast);
        EXPECT_TRUE(game.Shows("LeftPlate/Level0/Scale/Jam"));
    }
}

TEST(FoodAreas, ASpotHoldsOneProductUntilAPlateTakesIt) {
    KitchenGame game({.assets = PutKitchen});
    // The first egg moves from the pot to the cup. The second is cooked as well, but the cup is
    // full, so the tap leaves it in the pot.
    for (int egg = 0; egg < 2; ++egg) {
        game.TapArea(EggTub);
        game.Run(1.1f);
        game.TapArea(Pot);
    }
    game.TapArea(EggCup);
    EXPECT_TRUE(game.Shows("EggCup/Level0")) << "no plate takes an egg yet";
    EXPECT_FALSE(game.Cook(Pot).IsIdle()) << "the second egg has nowhere to go";

    // The toast gives the egg a dish to become part of, so the same tap on the cup that did
    // nothing before now works.
    game.TapArea(ToastTub);
    game.TapArea(EggCup);
    EXPECT_EQ(game.Plate(LeftPlate).CurrentFoodId, EggToast);
    EXPECT_TRUE(game.desk->IsLackLimitFood(Egg));
}

TEST(FoodAreas, ANestedSpotGoesWithItsFoodAndWithoutAnAnchorNothingFlies) {
    KitchenGame game(
        {.orders = {{Tea}}, .assets = PutKitchen, .change = [](auto& level) { level.FoodLevels[Tea] = 2; }});
    // Tapping the empty cup makes the sound but brings no tea.
    game.TapArea(Cup);
    EXPECT_FALSE(game.Shows("Shelf/Cup"));
    EXPECT_TRUE(game.IsSounding("sfx_tap_food"));

    game.TapArea(Kettle);
    game.Run(1.05f);
    // The level set for the tea, 2, picks the node Level2. Nobody tapped the kettle a second time:
    // its product goes to the cup by itself.
    EXPECT_TRUE(game.Shows("Shelf/Cup/Level0/food/Level2"));
    game.TapArea(Cup);
    EXPECT_FALSE(game.Shows("Shelf/Cup"));
    EXPECT_EQ(game.Told(GameGuideEventTypeEnum::ProvideFood), List<int>{Tea});
}

TEST(FoodPictures, OneNodeShowsOneFoodAfterAnotherAtItsUpgrades) {
    auto upgrade = [](LevelCollection& level) {
        level.FoodLevels[Jam] = level.FoodLevels[Tea] = 1;
        level.AreaLevels[LeftPlate] = 2;
    };
    KitchenGame game({.assets = PutKitchen, .change = upgrade});
    Ref<Node> icon = CreateFromTemplate("Prefabs/UI/Cooking/Map1/Toast", nullptr);
    // Each call dresses the same node anew, so a food must also hide what the one before it
    // showed. The egg toast after the full toast proves this: jam, ham and mustard have to go and
    // the crumbs come back.
    auto dressedAs = [&](int food, TextView path) {
        FoodHelper::InitFoodNode(*game.level, food, icon);
        return ShownChildren(icon->Find(path));
    };
    EXPECT_EQ(dressedAs(FullToast, ""), "Scale");
    EXPECT_EQ(dressedAs(FullToast, "Scale"), "StaticSprites Toast Jam Ham Mustard");
    EXPECT_EQ(dressedAs(FullToast, "Scale/Jam"), "Level1");
    EXPECT_EQ(dressedAs(FullToast, "Scale/Toast"), "Level0");
    EXPECT_EQ(dressedAs(EggToast, "Scale"), "StaticSprites Toast Crumbs") << "the egg is of no template";
    EXPECT_EQ(dressedAs(EggToast, "Scale/Crumbs"), "Level1") << "as the jam that it stands for";
    EXPECT_EQ(dressedAs(Toast, "Scale/StaticSprites"), "Level1") << "the tub's binding holds over the plate's";

    // The lambda holds the icon by reference, so from here on it dresses the tea.
    icon = CreateFromTemplate("Prefabs/UI/Cooking/Map1/Tea", nullptr);
    EXPECT_EQ(dressedAs(Tea, "Scale"), "Level1 food");
    EXPECT_EQ(dressedAs(Tea, "Scale/food"), "Level1");
}

}  // namespace
}  // namespace cooking::breakfast
