/*
 * Checks three kinds of shared instance: plain objects made on first use, managers that live on
 * nodes, and components of which the first one created takes the post. A restart of the game ends
 * the instances, and the next use makes new ones.
 */
#include "game/core/singletons.h"

#include <gmock/gmock.h>

#include "tests/support/test_game.h"

namespace core::singletons_test {

struct Till : Singleton<Till> {
    int coins = 0;
};

class Cashier : public Manager<Cashier> {
    COMPONENT(Cashier)
public:
    int begun = 0;

private:
    // Counts through Instance, so the new manager must already be registered when this runs.
    void InitImmediately() override { ++Instance().begun; }
};

class Visitor : public Component {
    COMPONENT(Visitor)
public:
    int* seenAtTheEnd = nullptr;
    void Destroyed() override { *seenAtTheEnd = Cashier::Instance().begun + Till::Instance().coins; }
};

class Board : public ComponentSingletion<Board> {
    COMPONENT_NAMED(Board, "TestBoard")
};

TEST(Singletons, BeginAnewWithEveryRunOfTheGame) {
    TestGame game;
    Till::Instance().coins = 5;
    EXPECT_EQ(Till::Instance().coins, 5);
    EXPECT_EQ(Cashier::Instance().node->Name(), "Cashier (Singleton)");
    EXPECT_EQ(Cashier::Instance().begun, 1);

    game.Restart();
    EXPECT_FALSE(Till::Existing());
    EXPECT_FALSE(Cashier::Existing());
    EXPECT_EQ(Till::Instance().coins, 0);
}

TEST(Singletons, AManagerInTheSceneIsTakenAsItIsAndReplacedWhenItIsGone) {
    TestGame game;
    Ref<Cashier> placed = Node::Create("Counter")->Add<Cashier>();
    EXPECT_EQ(&Cashier::Instance(), placed.Get());
    // A manager placed by hand is not initialised by Instance, so its count stays 0; the
    // replacement made after its destruction counts 1.
    EXPECT_EQ(placed->begun, 0);

    placed->node->DestroyNow();
    EXPECT_EQ(Cashier::Instance().begun, 1);
}

TEST(Singletons, StillAnswerThoseWhoEndAfterThem) {
    // Declared before the game so that it outlives the visitor, which writes to it when destroyed.
    // The expected 11 is one start plus ten coins.
    int seen = 0;
    TestGame game;
    Node::Create("Visitor")->Add<Visitor>()->seenAtTheEnd = &seen;
    Cashier::Instance();
    Till::Instance().coins = 10;
    game.Restart();
    EXPECT_EQ(seen, 11);
}

TEST(Singletons, TheFirstComponentThatIsCreatedTakesThePost) {
    TestGame game;
    Ref<Board> first = Node::Create("First")->Add<Board>(), second = Node::Create("Second")->Add<Board>();
    EXPECT_EQ(&Board::GetInstance(), first.Get());
    // Taking the post renames the node after the component's registered name.
    EXPECT_EQ(first->node->Name(), "TestBoard (Singleton)");
    EXPECT_EQ(second->node->Name(), "Second");
}

}  // namespace core::singletons_test
