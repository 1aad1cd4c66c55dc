#include "game/ui/place_music.h"

#include <gtest/gtest.h>

#include "engine/assets/template.h"
#include "game/framework/audio_logic_manager.h"
#include "game/ui/ui_root.h"
#include "tests/support/home_game.h"

namespace ui::place_music_test {

static bool IsHeard(TextView music) {
    Ref<Audio> channel = AudioManager::GetMusicAudio(AudioLogicManager::Instance().LoadAudio(AudioType::Music, music));
    return channel && channel->IsPlaying() && !channel->IsStopping();
}

struct MusicOfAPlace : testing::Test {
    HomeGame game;
    Ref<Node> rally = CreateFromTemplate("Prefabs/UI/Activities/ExpressCompete/ExpressCompeteRankingListMainUI",
                                         UIRoot::Instance().mRoot);
};

TEST_F(MusicOfAPlace, IsHeardUntilTheWindowGoes) {
    game.Run(0.1f);
    EXPECT_TRUE(IsHeard("places/snack_rally"));
    EXPECT_FALSE(IsHeard("decoration/world1_bg"));

    game.Run(1.5f);
    rally->Destroy();
    game.Run(0.1f);
    EXPECT_FALSE(IsHeard("places/snack_rally"));
    EXPECT_TRUE(IsHeard("decoration/world1_bg"));
}

TEST_F(MusicOfAPlace, LeavesOtherMusicThatHasBegunMeanwhile) {
    AudioLogicManager::Instance().PlayMusic("bgm_map1/bgm_map1", true);
    game.Run(0.1f);
    rally->Destroy();
    game.Run(0.1f);
    EXPECT_TRUE(IsHeard("bgm_map1/bgm_map1"));
}

}  // namespace ui::place_music_test
