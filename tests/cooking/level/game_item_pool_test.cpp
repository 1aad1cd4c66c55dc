/*
 * Checks the pool that hands out copies of effect, food and avatar templates. A test starts a
 * KitchenGame, asks the pool for clones and mostly judges by counting the nodes named after a
 * template under the parent where they are put. Whether a copy is taken is told by its being
 * active: showing it takes it, hiding it gives it back.
 */
#include "game/cooking/level/game_item_pool.h"

#include <gtest/gtest.h>

#include "engine/base/error.h"
#include "engine/base/strings.h"
#include "game/cooking/customers/skeleton_animation_controller.h"
#include "game/ui/rewards/fly_transform_effect.h"
#include "game/ui/ui_root.h"
#include "tests/cooking/kitchen_game.h"

namespace cooking::game_item_pool_test {

using enum GameTemplateEnum;

GameItemPool& Pool() { return GameItemPool::Instance(); }
Ref<Node> EffectRoot() { return UIRoot::Instance().CookingEffectRoot; }

// A copy that stays hidden counts as free and would be handed out again, so a test that wants
// several different copies has to show each before it asks for the next.
Ref<Node> Show(Ref<Node> clone) {
    clone->SetActive(true);
    return clone;
}

// Looks at direct children only and counts hidden copies too, so the number tells how many were
// made, not how many are in use.
int CopiesOf(TextView name, Ref<Node> parent) {
    int count = 0;
    for (Ref<Node> child : parent->Children()) count += child->Name() == Format("{0}(Clone)", name);
    return count;
}

TEST(GameItemPool, GrowsByOneWhenAllAreShownAndReusesWhatIsHidden) {
    KitchenGame game;
    Pool().TryInitAsync();
    Ref<Node> first = Show(Pool().GetClone(FlyDish));
    // With the first one this makes eight shown copies and no more than eight in all; the ninth
    // request finds none hidden and adds a single one.
    for (int i = 1; i < 8; ++i) Show(Pool().GetClone(FlyDish));
    EXPECT_EQ(CopiesOf("FlyDish", EffectRoot()), 8);
    Show(Pool().GetClone(FlyDish));
    EXPECT_EQ(CopiesOf("FlyDish", EffectRoot()), 9);

    Ref<Node> coin = Show(Pool().GetClone(FlyCoin)), burger = Show(Pool().GetFlyFoodClone("Burger"));
    Pool().HideAll();
    EXPECT_FALSE(coin->IsActive());
    EXPECT_FALSE(burger->IsActive());
    // After HideAll the search begins at the oldest copy again, so the very first node comes back
    // and the count stays at nine.
    EXPECT_EQ(Pool().GetClone(FlyDish), first);
    EXPECT_EQ(CopiesOf("FlyDish", EffectRoot()), 9);
}

TEST(GameItemPool, EveryEffectComesReadyForItsUse) {
    KitchenGame game;
    for (GameTemplateEnum kind : {SmallFood, FlyCoin, FlyDish, FlyPraise})
        EXPECT_TRUE(Pool().GetClone(kind)->Get<FlyTransformEffect>()) << int(kind);
    for (GameTemplateEnum kind : {Combo1, Combo2, Combo3, Combo4, Combo5}) {
        Ref<Node> combo = Pool().GetClone(kind);
        EXPECT_TRUE(combo->Get<Canvas>()->ownOrder);
        for (const char* label : {"Number", "Combo/Number_Cmobo", "Combo/Number_Combo_lingt"})
            EXPECT_TRUE(combo->Find(label)) << label;
    }
    // Pay is put under the desk's coin root, not under the effect root where the dishes of the
    // first test are.
    EXPECT_EQ(Pool().GetClone(Pay)->Parent(), game.desk->FlyCoinRoot);
    EXPECT_TRUE(Pool().GetAvatarClone("girl")->Get<SkeletonAnimationController>());
    // A request that cannot be met throws instead of returning an empty reference, so callers need
    // not check for one.
    EXPECT_THROW(Pool().GetClone(FlySmile), Error);
    EXPECT_THROW(Pool().GetFlyFoodClone("Pancakes"), Error);
}

TEST(GameItemPool, FoodsOfOneTemplateShareTheirCopies) {
    KitchenGame game;
    // The copies are there before any was asked for, and they are counted by template, not by
    // food.
    EXPECT_EQ(CopiesOf("Burger", game.desk->FlyFoodRoot), 5);

    Ref<Node> bubble = Node::Create("Bubble", game.desk->node);
    Pool().PreloadOrderFood(*game.level, bubble);
    const FoodConfig& cheeseburger = *game.level->MapConfigSet->GetFoodConfigByFoodId(123);
    // Food 123 is made from the Burger template. Three shown copies use up what was preloaded for
    // this bubble; the fourth request makes a new one, which comes hidden.
    for (int i = 0; i < 3; ++i) Show(Pool().GetOrderFoodClone(*game.level, bubble, cheeseburger));
    EXPECT_EQ(CopiesOf("Burger", bubble), 3);
    EXPECT_FALSE(Pool().GetOrderFoodClone(*game.level, bubble, cheeseburger)->IsActive());
    EXPECT_EQ(CopiesOf("Burger", bubble), 4);
}

TEST(GameItemPool, AMissingOrderTemplateIsLoggedAndTheOthersAreMade) {
    KitchenGame game;
    game.level->MapId = 2;  // whose folder has none of the burger place's dishes
    // Soda is the one template this folder is given, so loading Burger fails and is logged, and
    // that must not keep Soda from getting its three copies.
    game.assets.Put("Prefabs/UI/Cooking/Map2/Soda.xml", R"(<template><node name="Soda"/></template>)");
    Ref<Node> bubble = Node::Create("Bubble", game.desk->node);
    Pool().PreloadOrderFood(*game.level, bubble);
    EXPECT_EQ(CopiesOf("Soda", bubble), 3);
    EXPECT_TRUE(std::ranges::any_of(game.errors, [](const Text& line) {
        return Contains(line, "Load foodGO failed : Prefabs/UI/Cooking/Map2/Burger");
    }));
}

TEST(GameItemPool, AMapIsPrewarmedOnceUntilTheLevelIsLeft) {
    KitchenGame game;
    Pool().PrewarmAnimatorGame(1);
    // The second call for the same map does nothing; otherwise there would be two copies.
    Pool().PrewarmAnimatorGame(1);
    EXPECT_EQ(CopiesOf("AnimatorPrewarmPoolMap1", EffectRoot()), 1);
    game.Run(0.3f);
    EXPECT_EQ(ShownChildren(EffectRoot()), "");

    // Forgets that the map was prewarmed and drops the copy, which is counted after one more
    // frame. From then on the same map can be prewarmed again.
    Pool().ResetPrewarmAnimatorGame();
    game.Tick();
    EXPECT_EQ(CopiesOf("AnimatorPrewarmPoolMap1", EffectRoot()), 0);
    Pool().PrewarmAnimatorGame(1);
    EXPECT_EQ(CopiesOf("AnimatorPrewarmPoolMap1", EffectRoot()), 1);
}

}  // namespace cooking::game_item_pool_test
