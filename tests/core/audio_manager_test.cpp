/*
 * Tests the audio manager through its static calls: each test starts music or sounds, lets game
 * time pass and then asks by id whether the channel still exists and how loud it is. Starting and
 * stopping only show their full effect once the game has ticked, so most checks come after a Tick
 * or a Run. The clips and the game are shared through one fixture, which is built anew for each
 * test.
 */
#include "game/core/audio/audio_manager.h"

#include <gmock/gmock.h>

#include "tests/support/test_game.h"

namespace core::audio_manager_test {

// The game is declared first because members are built in order, and the clips are loaded through
// Assets::Current().
struct AudioChannels : testing::Test {
    TestGame game;
    Ref<AudioClip> town = Assets::Current().Load<AudioClip>("Audios/BGM/decoration/world1_bg");
    Ref<AudioClip> kitchen = Assets::Current().Load<AudioClip>("Audios/BGM/bgm_map1/bgm_map1");
    Ref<AudioClip> coin = Assets::Current().Load<AudioClip>("Audios/Sound/sfx_get_coin");

    // Needs a channel that still lives, as the result of GetAudio is used unchecked; Lives is the
    // question to ask first.
    static float Heard(int id) { return AudioManager::GetAudio(id)->Source()->volume; }
    static bool Lives(int id) { return bool(AudioManager::GetAudio(id)); }
};

// Fades last one second and are linear: after 0.25 s the old music is at 1 - 0.25 = 0.75 and the
// new one at 0.8 * 0.25 = 0.2. The time scale of 0 shows that they run on unscaled time.
TEST_F(AudioChannels, NewMusicFadesInWhileTheOldFadesOutWhateverTheTimeScale) {
    int first = AudioManager::PlayMusic(town, 1, true);
    game.Run(1.1f);
    game.engine->clock.timeScale = 0;
    int second = AudioManager::PlayMusic(kitchen, 0.8f, true);
    game.Run(0.25f);
    EXPECT_NEAR(Heard(first), 0.75f, 0.02f);
    EXPECT_NEAR(Heard(second), 0.2f, 0.02f);

    game.Run(0.8f);
    EXPECT_FALSE(Lives(first));
    EXPECT_EQ(Heard(second), 0.8f);
    // The faded music must take its AudioSource with it, or sources would pile up with each
    // change.
    EXPECT_EQ(AudioManager::Instance().node->AllBelow<AudioSource>().size(), 1u);
}

TEST_F(AudioChannels, StoppingMusicTakesTheGivenLengthOrElseItsOwn) {
    // A given length of 0 means none, so the music's own 2 seconds, its last argument, apply.
    for (auto [given, seconds] : {std::pair(0.5f, 0.5f), {0, 2}}) {
        int id = AudioManager::PlayMusic(town, 1, true, false, 0, 2);
        game.Tick();
        AudioManager::StopAllMusic(given);
        game.Run(seconds - 0.1f);
        EXPECT_TRUE(Lives(id));
        game.Run(0.2f);
        EXPECT_FALSE(Lives(id));
    }
}

TEST_F(AudioChannels, MusicStartedWhileItIsOffWaitsForTheSwitch) {
    AudioManager::SetMusicClose(true);
    int id = AudioManager::PlayMusic(town);
    // Resuming everything must not get round the switch: the channel stays alive but silent.
    AudioManager::ResumeAll();
    game.Run(2);
    EXPECT_TRUE(Lives(id));
    EXPECT_FALSE(AudioManager::AnyMusicPlaying());

    // The focus is not given back, so it is the switch alone that starts the music.
    Application::Current().ReportFocus(false);
    game.Tick();
    AudioManager::SetMusicClose(false);
    game.Tick();
    EXPECT_TRUE(AudioManager::AnyMusicPlaying());
}

TEST_F(AudioChannels, SoundsEndByThemselvesUnlessTheyLoop) {
    AudioManager::Instance().globalSoundsVolume = 0.5f;
    int once = AudioManager::PlaySound(coin, 0.3f), looped = AudioManager::PlaySound(coin, true);
    // The first id is 0, so an id must be compared with NoChannel and not tested for being
    // nonzero.
    EXPECT_EQ(once, 0);
    game.Tick();
    // The sound's own volume is multiplied by the global one: 0.3 * 0.5.
    EXPECT_FLOAT_EQ(Heard(once), 0.15f);

    AudioManager::StopSoundById(NoChannel);
    game.Run(coin->seconds + 0.1f);
    EXPECT_FALSE(Lives(once));
    EXPECT_TRUE(Lives(looped));
    AudioManager::StopSoundById(looped);
    game.Tick();
    EXPECT_FALSE(Lives(looped));
}

TEST_F(AudioChannels, EqualSoundsOfOneFrameAreHeardAsOne) {
    int first = AudioManager::PlaySound(coin), together = AudioManager::PlaySound(coin);
    int looped = AudioManager::PlaySound(coin, true), alsoLooped = AudioManager::PlaySound(coin, true);
    EXPECT_EQ(together, first);
    EXPECT_NE(looped, first);
    EXPECT_NE(alsoLooped, looped);  // each is stopped by itself
    // Sharing a channel ends with the frame, so the same clip gets a new id after the tick.
    game.Tick();
    EXPECT_NE(AudioManager::PlaySound(coin), first);
}

TEST_F(AudioChannels, SwitchingSoundsOffStopsThemAndRefusesNewOnes) {
    int id = AudioManager::PlaySound(coin, true);
    AudioManager::SetSoundClose(true);
    EXPECT_EQ(AudioManager::PlaySound(coin), NoChannel);
    // Switching back on before the next tick must not bring the stopped loop back.
    AudioManager::SetSoundClose(false);
    game.Tick();
    EXPECT_FALSE(Lives(id));
}

TEST_F(AudioChannels, AChannelEndsWithItsNodeAndWithoutAClip) {
    Ref<Node> stove = Node::Create("Stove");
    int sizzle = AudioManager::PlaySound(coin, 1, true, stove), silence = AudioManager::PlayMusic(nullptr);
    stove->DestroyNow();
    game.Tick();
    EXPECT_FALSE(Lives(sizzle));
    EXPECT_FALSE(Lives(silence));
}

TEST_F(AudioChannels, ANewSceneKeepsOnlyPersistentMusic) {
    int lasting = AudioManager::PlayMusic(town, 1, true, true);
    game.Run(0.5f);
    int passing = AudioManager::PlayMusic(kitchen), sound = AudioManager::PlaySound(coin, true);
    game.Tick();
    // No tick follows, so the passing channels have to be gone when this call returns.
    AudioManager::OnSceneLoaded();
    EXPECT_THAT((std::array{Lives(lasting), Lives(passing), Lives(sound)}), testing::ElementsAre(true, false, false));
}

}  // namespace core::audio_manager_test
