/*
 * Checks the engine's own List and Map. Unlike the standard containers, both tell none, the state
 * of a fresh or reset container, from empty, and they raise Error for an index or key that isn't
 * there. Map also keeps the order of insertion, and its entries stay in place as it grows. Shared
 * pointers serve to count copies, so a leaked or doubly destroyed element shows in the use count.
 */
#include <gmock/gmock.h>

#include <memory>

#include "engine/base/error.h"
#include "engine/base/list.h"
#include "engine/base/map.h"

using namespace engine;
using testing::ElementsAre;

TEST(List, TellsNoneFromEmpty) {
    List<int> list;
    EXPECT_TRUE(list.IsNone());
    EXPECT_TRUE(list.empty());
    // Clearing makes the list empty but no longer none, and a copy keeps that state. Equality
    // doesn't look at it; only assigning {} brings none back.
    list.clear();
    EXPECT_FALSE(list.IsNone());
    EXPECT_FALSE(List<int>(list).IsNone());
    EXPECT_TRUE(list == List<int>());
    list = {};
    EXPECT_TRUE(list.IsNone());
}

TEST(List, KeepsOrderThroughInsertAndErase) {
    List<std::string> list = {"a", "b", "c", "d"};
    list.insert(list.begin() + 1, "a long text that does not fit into the string itself");
    // After the insert the list is a, long, b, c, d; this takes out b and c.
    list.erase(list.begin() + 2, list.begin() + 4);
    list.push_back(list.front());
    EXPECT_THAT(list, ElementsAre("a", "a long text that does not fit into the string itself", "d", "a"));
    std::sort(list.begin(), list.end());
    // Sorted, the two short a stand before the long text, so removing them leaves d at index 1.
    EXPECT_EQ(list.RemoveIf([](const std::string& text) { return text == "a"; }), 2);
    EXPECT_EQ(list.IndexOf("d"), 1);
    EXPECT_FALSE(list.Remove("x"));
    EXPECT_EQ(list.size(), 2);
}

TEST(List, AddsItsOwnElementWhileItGrows) {
    List<std::string> list = {"the first of the texts, long enough to be stored apart"};
    // The argument refers into the list itself, so when the list grows, the new element must be
    // made before the old storage goes away.
    for (int i = 0; i < 20; ++i) list.emplace_back(list[0]);
    EXPECT_EQ(list.back(), list.front());
}

TEST(List, RaisesAnErrorForAnIndexThatIsNotThere) {
    List<int> list = {1, 2, 3};
    EXPECT_THROW(list[3], Error);
    EXPECT_THROW(list[-1], Error);
    EXPECT_THROW(list.RemoveAt(3), Error);
    EXPECT_THROW(List<int>().back(), Error);
    EXPECT_THROW(List<int>().pop_back(), Error);
    // A failed call leaves the list as it was.
    EXPECT_EQ(list.size(), 3);
}

TEST(List, DestroysEachElementOnce) {
    auto owner = std::make_shared<int>(1);
    {
        List<std::shared_ptr<int>> list(5, owner);
        list.erase(list.begin() + 1);
        list.insert(list.begin(), owner);
        List<std::shared_ptr<int>> copy = list, moved = std::move(list);
        copy.resize(2);
        // One for the owner, five in moved, two left in copy; the list that was moved from holds
        // nothing.
        EXPECT_EQ(owner.use_count(), 1 + 5 + 2);
    }
    EXPECT_EQ(owner.use_count(), 1);
}

template <class M>
static std::string Walk(const M& map) {
    std::string text;
    for (auto& [key, value] : map) text += std::to_string(key) + "=" + std::to_string(value) + " ";
    return text;
}

TEST(Map, WalksInOrderOfInsertion) {
    Map<int, int> map = {{5, 1}, {-3, 2}, {4, 3}};
    // Writing to a key that exists keeps its place, while a key erased and added again goes to the
    // end.
    map[5] = 10;
    map.erase(-3);
    map[-3] = 20;
    EXPECT_EQ(Walk(map), "5=10 4=3 -3=20 ");
    EXPECT_EQ(map.front().key, 5);
    EXPECT_EQ(map.back().key, -3);
    // Add leaves the value of an existing key alone and says so with false.
    EXPECT_FALSE(map.Add(4, 99));
    EXPECT_EQ(map.at(4), 3);
    EXPECT_EQ(map.Get(6, -1), -1);
    EXPECT_THROW(map.at(6), Error);
}

TEST(Map, FindsAmongManyAndKeepsReferences) {
    Map<Text, int> map;
    int& first = map["key0"];
    for (int i = 0; i < 5000; ++i) map[Text(std::to_string(i))] = i;
    // The reference was taken before 5000 insertions, so it holds only if entries never move.
    first = 7;
    EXPECT_EQ(map.at("key0"), 7);
    for (int i = 0; i < 5000; i += 2) EXPECT_TRUE(map.erase(std::to_string(i)));
    for (int i = 0; i < 5000; ++i) ASSERT_EQ(map.contains(std::to_string(i)), i % 2 == 1);
    // 2500 odd keys are left, and key0.
    EXPECT_EQ(map.size(), 2501);
    Map<Text, int> copy = map;
    EXPECT_TRUE(copy == map);
    EXPECT_TRUE(copy.Keys() == map.Keys());
}

TEST(Map, TheEntryAtHandMayBeErased) {
    Map<int, int> map;
    for (int i = 0; i < 40; ++i) map[i] = i * i;
    for (auto& [key, value] : map)
        if (key % 10) map.erase(key);
    EXPECT_EQ(Walk(map), "0=0 10=100 20=400 30=900 ");
    EXPECT_EQ(map.RemoveIf([](auto& entry) { return entry.value > 100; }), 2);
    EXPECT_EQ(Walk(map), "0=0 10=100 ");
}

TEST(Map, TellsNoneFromEmptyAndDestroysWhatItHolds) {
    auto owner = std::make_shared<int>(1);
    {
        Map<int, std::shared_ptr<int>> map, none;
        for (int i = 0; i < 10; ++i) map[i] = owner;
        map.erase(3);
        auto copy = map;
        // The owner, and nine in each map after one of ten was erased.
        EXPECT_EQ(owner.use_count(), 1 + 9 + 9);
        copy.clear();
        EXPECT_FALSE(copy.IsNone());
        EXPECT_TRUE(none.IsNone());
        copy = {};
        EXPECT_TRUE(copy.IsNone());
    }
    EXPECT_EQ(owner.use_count(), 1);
}
