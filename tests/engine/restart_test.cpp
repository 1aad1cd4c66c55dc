/*
 * Restarts a test game and checks what survives: preferences saved before a crash do, while scene
 * nodes and pending web requests do not.
 */
#include <gtest/gtest.h>

#include "engine/base/http.h"
#include "engine/base/preferences.h"
#include "engine/scene/scene.h"
#include "tests/support/test_game.h"

using namespace engine;

TEST(Restart, WhatWasWrittenOutlivesTheGameAndNothingElseDoes) {
    TestGame game;
    Node::Create("Town");
    game.engine->preferences.SetInt("level", 12);
    game.Tick();
    // No tick follows this change, so it is still unsaved when the crash comes and 12 remains.
    game.engine->preferences.SetInt("level", 13);
    game.files.CrashNow();
    game.Restart();
    EXPECT_EQ(game.engine->preferences.GetInt("level"), 12);
    EXPECT_FALSE(Scene::Current().Find("Town"));
}

TEST(Restart, AnAnswerOnItsWayIsDropped) {
    TestGame game;
    game.server.Answer("/late", {.delay = 1});
    int answers = 0;
    game.engine->http.Send({.address = "https://server/late"}, [&](const HttpAnswer&) { ++answers; });
    game.Restart();
    game.Run(2);
    EXPECT_EQ(answers, 0);
    // Shows that the server does answer, so the earlier silence came from the restart.
    game.engine->http.Send({.address = "https://server/late"}, [&](const HttpAnswer&) { ++answers; });
    game.Run(2);
    EXPECT_EQ(answers, 1);
}
