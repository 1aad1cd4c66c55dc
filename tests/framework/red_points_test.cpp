/*
 * Sets numbers on dotted keys in RedPointCenter and checks the sums above them, the events sent
 * and the badges shown. Events are collected as pairs of index and value, and are looked at after
 * the game has run for a moment.
 */
#include <gmock/gmock.h>

#include "engine/assets/template.h"
#include "game/core/events/event_dispatcher.h"
#include "game/framework/red_point_center.h"
#include "game/framework/red_point_controller.h"
#include "tests/support/test_game.h"

namespace framework {

namespace {

struct RedPointGame : TestGame, Object {
    RedPointCenter& points = RedPointCenter::Instance();
    List<std::pair<int, int>> heard;  // index and value

    RedPointGame() {
        points.Init();
        EventDispatcher::Instance().AddEventListener(this, &RedPointGame::Hear);
    }
    void Hear(const RedPointEvent& event) { heard.push_back({event.Index, event.Value}); }

    // Builds a template whose controller watches the given key, and puts it on a canvas named
    // after that key, so its text is found under a path that begins with the key.
    Ref<Node> AddBadge(TextView key) {
        assets.Put(
            Format("{0}.xml", key),
            Format(R"(<template><badge text="!"><RedPointController key="{0}" numText="Text"/></badge></template>)",
                   key));
        return CreateFromTemplate(key, AddCanvas(key));
    }
};

}  // namespace

TEST(RedPoints, NodesAboveShowTheSumAndAreToldBeforeTheLeaf) {
    using testing::Pair;
    RedPointGame game;
    game.points.Set("menu.set.contact_us", 2);
    game.points.Set("menu.dailybonus", 1);
    game.points.Init();
    EXPECT_EQ(game.points.Get("menu.set"), 2);
    EXPECT_EQ(game.points.Get("menu"), 3);
    game.Run(0.1f);
    // Index 3 is menu.set, 0 is menu, 4 is contact_us and 1 is dailybonus. The menu is told twice,
    // 2 and then 2 + 1 = 3, before either leaf. The second Init neither loses the values nor
    // repeats an event.
    EXPECT_THAT(game.heard, testing::ElementsAre(Pair(3, 2), Pair(0, 2), Pair(0, 3), Pair(4, 2), Pair(1, 1)));
}

TEST(RedPoints, OnlyAChangeOfALeafCounts) {
    RedPointGame game;
    game.points.Set("menu", 1);
    game.points.Set("menu.nowhere", 1);
    // The value is 0 already, so this is no change.
    game.points.Set("store", 0);
    game.Run(0.1f);
    EXPECT_EQ(game.points.Get("menu"), 0);
    EXPECT_EQ(game.points.Get("menu.nowhere"), 0);
    EXPECT_THAT(game.heard, testing::IsEmpty());
}

TEST(RedPoints, AFlagStopsWhatDoesNotChangeIt) {
    RedPointGame game;
    game.points.FindKey("menu.set")->IsSumValue = false;
    game.points.Set("menu.set.contact_us", 2);
    game.Run(0.1f);
    game.heard.clear();
    game.points.Set("menu.set.contact_us", 5);
    game.Run(0.1f);
    // As a flag, menu.set passes on 1 instead of 2. Going from 2 to 5 leaves it at 1, so only the
    // leaf is told.
    EXPECT_EQ(game.points.Get("menu"), 1);
    EXPECT_THAT(game.heard, testing::ElementsAre(testing::Pair(4, 5)));
}

TEST(RedPoints, ABadgeFollowsItsKeyAlsoWhileHidden) {
    RedPointGame game;
    Ref<Node> badge = game.AddBadge("store"), stranger = game.AddBadge("nowhere");
    game.Tick();
    EXPECT_FALSE(badge->IsActive());
    // A badge with an unknown key is left visible.
    EXPECT_TRUE(stranger->IsActive());

    game.points.Set("store", 3);
    // A change to another key must not reach the store's badge, which should read 3 and not 7.
    game.points.Set("cookingFund", 7);
    game.Run(0.1f);
    EXPECT_EQ(game.TextOf("store/" + badge->Name() + "/Text"), "3");

    game.points.Set("store", 0);
    game.Run(0.1f);
    EXPECT_FALSE(badge->IsActive());
}

}  // namespace framework
