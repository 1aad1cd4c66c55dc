/*
 * Opens the gallery by a part of a template path and turns its pages, which here are three small
 * templates served from memory.
 */
#include "game/launch/gallery.h"

#include <gtest/gtest.h>

#include "engine/assets/assets.h"
#include "engine/base/error.h"
#include "engine/scene/scene.h"
#include "tests/support/test_game.h"

using namespace engine;

TEST(Gallery, KeysAndArrowsTurnThePagesThatWereAskedFor) {
    TestGame game;
    Assets::Current().AddSource(MemorySource({{"gallery/tried_a.xml", "<template><node name='A'/></template>"},
                                              {"gallery/tried_b.xml", "<template><node name='B'/></template>"},
                                              {"gallery/tried_c.xml", "<template><node name='C'/></template>"}}));
    launch::Gallery::Open("tried_");
    auto shown = [&] { return game.Find("Gallery/Paper")->Child(0)->Name(); };
    EXPECT_EQ(shown(), "A(Clone)");
    // Going back from the first page wraps to the last. From C, Right wraps to A and then goes on
    // to B.
    game.Tap("Gallery/Arrows/Previous");
    EXPECT_EQ(shown(), "C(Clone)");
    for (const char* expected : {"A(Clone)", "B(Clone)"}) {
        Input::Current().ReportKey("Right");
        game.Tick();
        EXPECT_EQ(shown(), expected);
    }
    // A text that fits no template is an error, not an empty gallery.
    EXPECT_THROW(launch::Gallery::Open("tried_d"), Error);
    // Case doesn't matter, and the page is named in lower case.
    EXPECT_EQ(launch::Gallery::Open("Prefabs/UI/Common/PublicGet")->Pages().at(0), "prefabs/ui/common/publicgetaward");
}
