/*
 * Tests the list, map and random helpers and the search for components in a node tree. The random
 * tests replace chance with a fixed list of draws, which makes both the result and the number of
 * draws part of what is checked. A change to a helper that keeps the results fair but draws more
 * or less often therefore fails here.
 */
#include "game/core/collections/collections.h"

#include <gmock/gmock.h>

#include "engine/base/listed_random.h"
#include "engine/ui/group.h"
#include "game/core/collections/random_choice.h"
#include "game/core/scene/hierarchy.h"
#include "game/core/spare/component_extensions.h"
#include "tests/support/test_game.h"

namespace core {

namespace {

// Chance brings exactly these, for as long as it lives.
struct Draws {
    // The replacement refers to the source, so the source has to be declared before it and outlive
    // it.
    Draws(std::initializer_list<double> results) : source(results), count(results.size()) {}
    // Runs at the end of the test, so draws that were left over fail it too.
    ~Draws() { EXPECT_EQ(source.Taken(), count); }
    ListedRandom source;
    ReplacedRandom replaced{source};
    int count;
};

}  // namespace

TEST(RandomChoice, PicksDifferentElementsInTheOrderOfTheirDraws) {
    // The first draw takes 12, the second hits the same place and is repeated, and the third takes
    // 10. Asking for all four elements, or for one out of one, uses no draw.
    Draws draws{2, 2, 0};
    List<int> dishes{10, 11, 12, 13};
    EXPECT_THAT(IListExtensions::RandomList(dishes, 2), testing::ElementsAre(12, 10));
    EXPECT_EQ(IListExtensions::RandomList(dishes, 4), dishes);
    EXPECT_EQ(IListExtensions::Random(List<int>{7}), 7);
    EXPECT_THROW(IListExtensions::Random(List<int>()), Error);
}

TEST(RandomChoice, AShuffleDrawsAgainForThePlaceItselfExceptInAPair) {
    // From the last place down: place 2 draws itself, then 0, giving 3, 2, 1; place 1 draws
    // itself, then 2, giving 3, 1, 2. The final 1 is for the pair, where drawing the place itself
    // counts and leaves the order as it was.
    Draws draws{2, 0, 1, 2, 1};
    List<int> three{1, 2, 3}, two{1, 2};
    IListExtensions::Shuffle(three);
    EXPECT_THAT(three, testing::ElementsAre(3, 1, 2));
    IListExtensions::Shuffle(two);
    EXPECT_THAT(two, testing::ElementsAre(1, 2));
}

TEST(RandomChoice, SelectsByWeight) {
    Draws draws{0, 1, 4, 0.5, 1};
    std::identity itself;
    EXPECT_EQ(IListExtensions::WeightedSelectionIndex(List<int>{1, 0, 3}, 0, itself), 0);
    // The draw of 1 is no longer below the first weight of 1, and the element of weight 0 can't be
    // hit, so it falls to the third.
    EXPECT_EQ(IListExtensions::WeightedSelection(List<int>{1, 0, 3}, 0, itself), 3);
    // The second argument is the total to draw from, with 0 standing for the sum of the weights.
    // Here a draw of 4 out of 6 lies beyond the weights, which add up to 4.
    EXPECT_THROW(IListExtensions::WeightedSelectionIndex(List<int>{2, 2}, 6, itself), Error);
    EXPECT_THROW(IListExtensions::WeightedSelectionIndex(List<int>(), 0, itself), Error);
    EXPECT_EQ(IListExtensions::WeightedSelectionIndex(List<float>{0.5f, 0.5f}, 0, itself), 1);
    // A draw at the very top of the range goes to the last element that has any weight, not to the
    // last one.
    EXPECT_EQ(IListExtensions::WeightedSelectionIndex(List<float>{0.1f, 0.7f, 0}, 0, itself), 1);
}

TEST(RandomChoice, DifferentNumbersTakeOneDrawEachFromTheSharedSource) {
    // The second 2 finds its number taken and gives 3 without another draw.
    Draws draws{2, 2, 1};
    EXPECT_THAT(CommonUtils::GenerateRandom(3, 1, 5), testing::ElementsAre(2, 3, 1));
    EXPECT_TRUE(CommonUtils::GenerateRandom(0, 1, 5).empty());
    // The upper bound is excluded, so there are only four numbers from 1 to 4.
    EXPECT_THROW(CommonUtils::GenerateRandom(5, 1, 5), Error);
    EXPECT_THROW(CommonUtils::GenerateRandom(0, 5, 5), Error);
}

TEST(RandomChoice, AMixedCopyTakesEachElementAtADrawnPlace) {
    // The 1 needs no draw; the 2 is put at place 0, before it, and the 3 at place 2, the end.
    Draws draws{0, 2};
    EXPECT_THAT(CommonUtils::RandomSortList(List<int>{1, 2, 3}), testing::ElementsAre(2, 1, 3));
}

TEST(Collections, AListServesAsQueueAndStack) {
    List<int> list{1, 2};
    ListExtension::Enqueue(list, 3);
    // ArrayAdd leaves the list itself alone, which is why the first Pop below gives 3 and not 4.
    EXPECT_EQ(Utils::ArrayToString(Utils::ArrayAdd(list, 4)), "1,2,3,4");
    EXPECT_EQ(Utils::ArrayFind(list, [](int number) { return number > 1; }), 2);
    EXPECT_EQ(ListExtension::Dequeue(list), 1);
    EXPECT_EQ(ListExtension::Pop(list), 3);
    EXPECT_EQ(ListExtension::Pop(list), 2);
    EXPECT_THROW(ListExtension::Dequeue(list), Error);
}

TEST(Collections, MergingOverwritesNothingAndOfEqualValuesTheLastGoes) {
    Map<int, Text> menu{{1, "soup"}, {2, "tea"}};
    // Key 2 keeps "tea", so "cake" never gets in, while key 3 is new and makes "soup" occur twice.
    CommonUtils::Merge(menu, {{2, "cake"}, {3, "soup"}});
    EXPECT_EQ(DictionaryExtensions::FindKeyByValue(menu, "soup"), 3);
    EXPECT_FALSE(DictionaryExtensions::RemoveByValue(menu, "cake"));
    EXPECT_TRUE(DictionaryExtensions::RemoveByValue(menu, "soup"));
    EXPECT_EQ(menu, (Map<int, Text>{{1, "soup"}, {2, "tea"}}));
}

TEST(ComponentExtensions, ADeepComponentOfTheFirstChildComesBeforeTheSecondChilds) {
    TestGame game;
    Ref<Node> root = Node::Create("Root"), first = Node::Create("First", root), second = Node::Create("Second", root);
    Ref<Node> deep = Node::Create("Deep", first);
    // The empty reference at the end shows that a missing node is tolerated.
    for (Ref<Node> node : {root, second, deep, Ref<Node>()}) SceneObjectExtensions::GetOrCreateComponent<Group>(node);
    EXPECT_EQ(SceneObjectVisitor::FindComponentInChildren<Group>(root)->node->Name(), "Deep");
    // The node where the search begins doesn't count, though it has a Group itself.
    EXPECT_FALSE(SceneObjectVisitor::FindComponentInChildren<Group>(second));
}

}  // namespace core
