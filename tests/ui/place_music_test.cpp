/*
 * Opens a rally window in a home game and listens to which music plays while it stands and after
 * it is destroyed.
 */
#include "game/ui/place_music.h"

#include <gtest/gtest.h>

#include "engine/assets/template.h"
#include "game/ui/ui_root.h"
#include "tests/support/home_game.h"
#include "tests/support/music.h"

namespace ui::place_music_test {

struct MusicOfAPlace : testing::Test {
    HomeGame game;
    // The window needs a running game and its UI root, so it is declared after game.
    Ref<Node> rally = CreateFromTemplate("Prefabs/UI/Activities/ExpressCompete/ExpressCompeteRankingListMainUI",
                                         UIRoot::Instance().mRoot);
};

TEST_F(MusicOfAPlace, IsHeardUntilTheWindowGoes) {
    game.Run(0.1f);
    EXPECT_TRUE(MusicHeard("places/snack_rally"));
    EXPECT_FALSE(MusicHeard("decoration/world1_bg"));

    game.Run(1.5f);
    rally->Destroy();
    game.Run(0.1f);
    EXPECT_FALSE(MusicHeard("places/snack_rally"));
    EXPECT_TRUE(MusicHeard("decoration/world1_bg"));
}

TEST_F(MusicOfAPlace, LeavesOtherMusicThatHasBegunMeanwhile) {
    // Started while the window is still open; destroying the window must then leave this track
    // playing.
    AudioLogicManager::Instance().PlayMusic("bgm_map1/bgm_map1", true);
    game.Run(0.1f);
    rally->Destroy();
    game.Run(0.1f);
    EXPECT_TRUE(MusicHeard("bgm_map1/bgm_map1"));
}

}  // namespace ui::place_music_test
