/*
 * Checks how loading behaves when an asset is slow, missing or broken, from the caller's answer to
 * the line in the log. The files come from the test game, which can delay, change or lose them
 * midway.
 */
#include <gmock/gmock.h>

#include "engine/assets/settings.h"
#include "engine/assets/template.h"
#include "engine/base/record.h"
#include "tests/support/test_game.h"

using namespace engine;
using testing::ElementsAre;
using testing::HasSubstr;

struct OvenSettings {
    // These defaults stand wherever a file says nothing or can't be used.
    int trays = 2;
    float heat = 180;
};
RECORD(OvenSettings)

TEST(Assets, ASlowOneAnswersOnceAndLateAlsoWhenItIsMissing) {
    TestGame game;
    game.assets.Put("shop/sign.txt", "Open");
    game.assets.Delay("shop/sign", 1000);
    game.assets.Delay("shop/menu", 2000);
    std::vector<Bytes> heard;
    // Letter case and the kind of slash make no difference. The missing menu is asked for first
    // but is the slower one, so its empty answer comes second.
    for (const char* path : {"shop/menu", "Shop\\Sign"})
        Assets::Current().Load<TextAsset>(path,
                                          [&](Ref<TextAsset> text) { heard.push_back(text ? text->content : "none"); });
    game.Run(0.9f);
    EXPECT_TRUE(heard.empty());
    game.Run(3, 0.5f);
    EXPECT_THAT(heard, ElementsAre("Open", "none"));
}

TEST(Assets, BrokenTemplatesAreNamedOnceAndTheGameGoesOn) {
    struct {
        const char* xml;
        bool isMade;
        const char* message;
    } cases[] = {
        {nullptr, false, "missing: Template \"shop/window\""},
        {"<template>\n<node></template>", false, "shop/window:2: "},
        {"<template><node><Oven/><Group/></node></template>", true, "<Oven>: no component is called that"},
    };
    for (auto [xml, isMade, message] : cases) {
        TestGame game;
        if (xml) game.assets.Put("shop/window.xml", xml);
        Ref<Node> canvas = game.AddCanvas();
        // Three tries in three frames, yet the log may name the fault once. An unknown component
        // is left out and the rest of the window is still made.
        for (int i = 0; i < 3; ++i, game.Tick()) EXPECT_EQ(bool(CreateFromTemplate("shop/window", canvas)), isMade);
        auto says = [&](const Text& line) { return line.View().find(message) != TextView::npos; };
        EXPECT_EQ(std::count_if(game.log.begin(), game.log.end(), says), 1) << message;
    }
}

TEST(Assets, SettingsKeepWhatTheirFileLeavesOut) {
    TestGame game;
    game.assets.Put("settings/oven.json", R"({"trays": 5})");
    EXPECT_EQ(Settings<OvenSettings>("Settings/Oven").trays, 5);
    EXPECT_EQ(Settings<OvenSettings>("Settings/Oven").heat, 180);

    game.assets.Put("settings/oven.json", R"({"trays": 6, "heat": []})");
    // The changed file isn't read while the earlier settings are held, so trays stays 5.
    EXPECT_EQ(Settings<OvenSettings>("Settings/Oven").trays, 5);
    Assets::Current().UnloadBelow("settings");
    // One value of the wrong kind spoils the whole file: trays falls back to 2 and doesn't become
    // 6.
    EXPECT_EQ(Settings<OvenSettings>("Settings/Oven").trays, 2);

    game.assets.Lose("settings/oven.json");
    Assets::Current().UnloadBelow("settings");
    EXPECT_EQ(Settings<OvenSettings>("Settings/Oven").trays, 2);
    EXPECT_THAT(game.log, ElementsAre(testing::Property(&Text::ToString, HasSubstr("settings/oven: ")),
                                      "missing: Settings \"settings/oven\""));
}
