/*
 * Checks the count that is stored as two masked parts: that any draw reads back exactly, that the
 * stored form stays the same, and how setting it is reported to saveChanges.
 */
#include "game/save/storage_safe_count.h"

#include <gtest/gtest.h>

#include <climits>

#include "engine/base/json.h"
#include "engine/base/listed_random.h"
#include "engine/base/saved.h"

namespace save {

TEST(MaskedAmounts, ReadBackExactlyWhateverIsDrawn) {
    // A float holds all whole numbers up to 2^24; the next one is the first it cannot.
    for (int amount : {1, 750, 1 << 24, (1 << 24) + 1, 123456789, INT_MAX}) {
        for (float draw : {0.f, 0.0001f, 0.37f, 1.f}) {
            ListedRandom random({draw});
            ReplacedRandom replaced(random);
            StorageSafeCount count;
            count.SetValue(amount);
            EXPECT_EQ(FromJson<StorageSafeCount>(ToJson(count)).GetValue(), amount) << draw;
        }
    }
}

TEST(MaskedAmounts, HaveTheFormThatStoredSavesKnow) {
    ListedRandom random({0.25f});
    ReplacedRandom replaced(random);
    StorageSafeCount count;
    count.SetValue(100);
    // A draw of 0.25 puts 25 of the 100 into _vc1, and the other 75 are stored as 75 / 8 = 9.375.
    // Reading reverses this: 12.5 * 8 + 3 = 103, and 2.5 becomes 2.
    EXPECT_EQ(ToJson(count), R"({"_vc0":9.375,"_vc1":25})");
    EXPECT_EQ(FromJson<StorageSafeCount>(R"({"_vc0":12.5,"_vc1":3})").GetValue(), 103);
    EXPECT_EQ(FromJson<StorageSafeCount>(R"({"_vc0":0.3125,"_vc1":0})").GetValue(), 2);
}

TEST(MaskedAmounts, AChangeIsOneUrgentChangeAndNeverGoesBelowZero) {
    StorageSafeCount count{._vc1 = 5};
    // The record of changes is global, so earlier tests must not count here.
    saveChanges = {};
    count.SetValue(5);
    EXPECT_EQ(saveChanges.version, 0u);
    count.SetValue(-5);
    EXPECT_EQ(count.GetValue(), 0);
    EXPECT_EQ(saveChanges.version, 1u);
    EXPECT_TRUE(saveChanges.writeNow);
}

}  // namespace save
