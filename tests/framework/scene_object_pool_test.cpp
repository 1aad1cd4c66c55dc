/*
 * Checks how scene objects are lent from a pool, taken back, preloaded and cleared. Each test gets
 * a new TestGame but works on the singleton pool manager, mostly with a small coin template whose
 * component counts its spawn and despawn calls. Objects are asked for by template name, and the
 * outcome is read from the returned node, from the children under the pool's root and from the
 * game's log.
 */
#include <gmock/gmock.h>

#include "engine/motion/particles.h"
#include "game/framework/scene/scene_object_pool_manager.h"
#include "tests/support/test_game.h"

namespace framework::scene_object_pool_test {

class PooledCoin : public Component, public PoolableComponent {
    COMPONENT(PooledCoin)
public:
    int spawns = 0, despawns = 0;
    void OnSpawn() override { ++spawns; }
    void OnDespawn() override { ++despawns; }
};

struct Pools : testing::Test {
    TestGame game;
    SceneObjectPoolManager& pools = SceneObjectPoolManager::Instance();

    Pools() { game.assets.Put("coin.xml", R"(<template><node name="Coin"><PooledCoin/></node></template>)"); }
    Ref<Node> Spawn() { return pools.SpawnSceneObject("coin"); }
    // Idle and lent copies both count, as long as a lent one has not been moved to another parent.
    int Copies() { return pools.Root()->Find("coin")->ChildCount(); }
};

// New copies are made only when none is idle, in batches of 1, 2, 4 and 8, which gives the totals
// 1, 3, 7 and 15. The fourth spawn finds all three lent out and adds four. Clearing the pool sets
// the next batch back to 1.
TEST_F(Pools, GrowByTwiceTheLastBatchAndBeginAgainAfterAClear) {
    for (int copies : {1, 3, 3, 7, 7, 7, 7, 15}) {
        EXPECT_TRUE(Spawn()->IsActive());
        EXPECT_EQ(Copies(), copies);
    }
    pools.ClearObjectPool("coin");
    Spawn();
    EXPECT_EQ(Copies(), 1);
}

TEST_F(Pools, LendInTheOrderOfReturnAndRefuseASecondReturn) {
    Ref<Node> first = Spawn(), second = Spawn(), third = Spawn();
    // Taken out of the pool's node, so that the count of 3 below proves that recycling puts it
    // back there.
    third->SetParent(Node::Create("Purse"));
    for (Ref<Node> copy : {third, first, third}) pools.RecycleSceneObject(copy);
    EXPECT_EQ(game.log.size(), 3u);
    EXPECT_FALSE(third->IsActive());
    EXPECT_EQ(Copies(), 3);

    EXPECT_EQ(Spawn(), third);
    EXPECT_EQ(Spawn(), first);
    EXPECT_EQ(third->Get<PooledCoin>()->spawns, 2);
    // It was handed in twice, but the refused return must not reach OnDespawn.
    EXPECT_EQ(third->Get<PooledCoin>()->despawns, 1);

    pools.RecycleAllSpawnedObjects();
    for (Ref<Node> copy : {first, second, third}) EXPECT_FALSE(copy->IsActive());
}

TEST_F(Pools, PassOverCopiesThatOthersDestroyed) {
    Ref<Node> copy = Spawn();
    pools.RecycleSceneObject(copy);
    copy->Destroy();
    pools.RecycleSceneObject(copy);
    // The destroyed copy was idle when it went, so it must not be lent again. The tick lets the
    // destruction take effect before next is tested.
    Ref<Node> next = Spawn();
    game.Tick();
    EXPECT_TRUE(next);
    EXPECT_THAT(game.log, testing::IsEmpty());
}

TEST_F(Pools, DestroyWhatIsNotTheirs) {
    Ref<Node> stray = Node::Create("Stray");
    pools.RecycleSceneObject(stray);
    EXPECT_TRUE(stray->IsDoomed());
    EXPECT_THAT(game.log.back().ToString(), testing::HasSubstr("Stray"));
}

TEST_F(Pools, LookForALostTemplateOnlyOnce) {
    EXPECT_FALSE(pools.SpawnSceneObject("ghost"));
    game.log.clear();
    EXPECT_FALSE(pools.SpawnSceneObject("ghost"));
    EXPECT_THAT(game.log, testing::IsEmpty());
    pools.PreloadSceneObjectAsync("ghost", 2, [] { ADD_FAILURE(); });
    game.Tick();
}

TEST_F(Pools, PreloadedCopiesJoinThoseMadeMeanwhile) {
    game.assets.Delay("coin", 100);
    bool done = false;
    pools.PreloadSceneObjectAsync("coin", 4, [&] { done = true; });
    // The preload is still waiting for the template, yet this copy comes at once. The four
    // preloaded ones are added to it: 1 + 4 = 5.
    Spawn();
    EXPECT_EQ(Copies(), 1);
    game.Run(0.2f);
    EXPECT_TRUE(done);
    EXPECT_EQ(Copies(), 5);
}

TEST_F(Pools, AnEffectComesBackByItself) {
    Ref<Node> sparks = pools.SpawnSceneObject("effects/sparks");
    sparks->SetParent(game.AddCanvas());
    sparks->Add<ParticleSystemDestroyer>()->DelayRecycle(0.5f);
    game.Run(0.4f);
    EXPECT_TRUE(sparks->IsActive());
    game.Run(0.2f);
    // After 0.4 + 0.2 seconds the delay of 0.5 is over, so the pool has the effect back and lends
    // the very same node.
    EXPECT_EQ(pools.SpawnSceneObject("effects/sparks"), sparks);
}

}  // namespace framework::scene_object_pool_test
