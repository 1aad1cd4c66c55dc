/*
 * Builds a TestGame, which enters the features, and then looks for gaps: a hook, popup stage or
 * home button that nothing was entered for. It also holds that entering leaves the save storage
 * uncreated and lasts no longer than the engine.
 */
#include "game/launch/features.h"

#include <gtest/gtest.h>

#include "game/core/hook.h"
#include "game/save/storage_manager.h"
#include "game/ui/doors.h"
#include "game/ui/home_buttons.h"
#include "game/ui/popup_manager.h"
#include "tests/support/test_game.h"

namespace launch {
namespace {

TEST(Features, EveryHookIsEntered) {
    TestGame game;
    // An empty list would let the loop below pass without checking a single hook.
    ASSERT_TRUE(AnyHook::first);
    for (const AnyHook* hook = AnyHook::first; hook; hook = hook->next)
        EXPECT_TRUE(*hook) << hook->place.file_name() << ":" << hook->place.line();
}

TEST(Features, EveryPopupStageAndHomeButtonIsEntered) {
    TestGame game;
    for (PopupStage stage : ValuesOf<PopupStage>())
        EXPECT_TRUE(PopupManager::Instance().IsEntered(stage)) << NameOf(stage).View();
    // The range ends at LikeUs, so a button added behind it would go unchecked.
    for (int button = 0; button <= int(HomeButton::LikeUs); ++button)
        EXPECT_TRUE(HomeButtons::IsEntered(HomeButton(button))) << "button " << button;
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
    // Only the engine goes here, while `game` stays. The second call then finds nothing entered,
    // so `opened` stays at 1.
    game.engine.reset();
    Doors::Rating();
    EXPECT_EQ(opened, 1);
}

}  // namespace
}  // namespace launch
