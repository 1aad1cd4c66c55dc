#include "game/launch/features.h"

#include <gtest/gtest.h>

#include "game/core/hook.h"
#include "game/save/storage_manager.h"
#include "game/ui/doors.h"
#include "tests/support/test_game.h"

namespace launch {
namespace {

TEST(Features, EveryHookIsEnteredUnlessItAwaitsItsFeature) {
    TestGame game;
    ASSERT_TRUE(AnyHook::first);
    for (const AnyHook* hook = AnyHook::first; hook; hook = hook->next)
        EXPECT_NE(bool(*hook), hook->awaitsFeature) << hook->place.file_name() << ":" << hook->place.line();
}

TEST(Features, EnteringThemReadsNoSave) {
    TestGame game;
    EXPECT_FALSE(StorageManager::Existing());
}

TEST(Features, WhatIsEnteredEndsWithTheRun) {
    TestGame game;
    int opened = 0;
    Doors::Rating.Enter([&] { ++opened; });
    Doors::Rating();
    game.engine.reset();
    Doors::Rating();
    EXPECT_EQ(opened, 1);
}

}  // namespace
}  // namespace launch
