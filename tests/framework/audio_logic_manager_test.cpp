/*
 * Plays clips by name through AudioLogicManager and reads the outcome from return values, the game
 * log and AudioManager. Three tests share a bare TestGame. The last one enters the Decoration
 * state of a running game, because the tune it expects is the one resumed there.
 */
#include "game/framework/audio_logic_manager.h"

#include <gmock/gmock.h>

#include "tests/support/running_game.h"

namespace framework::audio_logic_manager_test {

struct NamedAudio : testing::Test {
    TestGame game;
    AudioLogicManager& audio = AudioLogicManager::Instance();
};

TEST_F(NamedAudio, AMissingClipIsLookedForOnceAndLeavesTheMusicPlaying) {
    audio.PlayMusic("decoration/world1_bg", true);
    EXPECT_EQ(audio.KDPlayMusic("no_such_tune", true), -1);
    // Counted after the first miss, so that the second request for the same name has to add no
    // line at all.
    size_t lines = game.log.size();
    audio.PlayMusic("no_such_tune", true);
    EXPECT_EQ(game.log.size(), lines);

    EXPECT_EQ(audio.PlaySound("no_such_sound"), NoChannel);
    game.Run(1.5f);
    EXPECT_TRUE(AudioManager::AnyMusicPlaying());
}

TEST_F(NamedAudio, AClipThatWasUnloadedIsLoadedAgain) {
    Assets::Current().Unload(audio.LoadAudio(AudioType::Sound, "sfx_get_coin"));
    // The clip has just been unloaded, so playing it by name has to load it again.
    int id = audio.PlaySound("sfx_get_coin", 0.3f);
    game.Tick();
    EXPECT_FLOAT_EQ(AudioManager::GetAudio(id)->Source()->volume, 0.3f);
}

TEST_F(NamedAudio, TheMergeGameLearnsTheLengthOfWhatIsPlayed) {
    EXPECT_EQ(audio.KDPlaySound("sfx_get_coin", false), audio.LoadAudio(AudioType::Sound, "sfx_get_coin")->seconds);
    audio.SetSoundClose(true);
    EXPECT_EQ(audio.KDPlaySound("sfx_get_coin", false), -1);
}

TEST(ResumedMusic, ThatOfTheHomeTownBeginsOnlyWhenNoneIsLeft) {
    RunningGame game;
    MyMain::myGame().Fsm.ChangeState(FsmStateType::Decoration);
    game.Run(0.1f);
    AudioLogicManager& audio = AudioLogicManager::Instance();
    audio.PlayMusic("bgm_map1/bgm_map1", true);
    AudioManager::StopAllMusic(0.01f);
    // Ten times the 0.01 given to StopAllMusic, so no tune is left when ResumeAllMusic is called.
    game.Run(0.1f);

    audio.ResumeAllMusic();
    Ref<Audio> town = AudioManager::GetMusicAudio(audio.LoadAudio(AudioType::Music, "decoration/world1_bg"));
    ASSERT_TRUE(town);
    audio.PauseAllMusic();
    game.Tick();
    audio.ResumeAllMusic();
    EXPECT_TRUE(town->IsPlaying());
    EXPECT_FALSE(town->IsStopping());
}

}  // namespace framework::audio_logic_manager_test
