/*
 * Plays sounds in a test game and measures the samples that a device would get. The fixture puts a
 * real mixer in place of the speaker: a tick passes the game's wishes on, then the mixer fills a
 * buffer for the same stretch of time. Loudness and the sharpness of bends in the wave stand in
 * for the ear. Two tests do without a mixer and check how long a clip lasts and what a missing
 * device does.
 */
#include <SDL.h>
#include <gtest/gtest.h>

#include "engine/audio/audio_source.h"
#include "engine/audio/mixer.h"
#include "engine/base/threads.h"
#include "tests/support/test_game.h"

using namespace engine;

namespace {

using Heard = std::vector<StereoSample>;

float LoudestOf(std::span<const StereoSample> samples) {
    float peak = 0;
    // Measures the left channel alone.
    for (const StereoSample& sample : samples) peak = std::max(peak, std::abs(sample.left));
    return peak;
}

// How sharply the wave bends: a click is a bend far beyond those around it.
float SharpestBendOf(std::span<const StereoSample> samples) {
    float bend = 0;
    // Samples on a straight slope give 0, while 0, 0, 1 gives 1. It takes three to make a bend, so
    // shorter input yields 0.
    for (size_t i = 2; i < samples.size(); ++i)
        bend = std::max(bend, std::abs(samples[i].left - 2 * samples[i - 1].left + samples[i - 2].left));
    return bend;
}

class AudioTest : public testing::Test {
protected:
    Ref<AudioSource> Playing(TextView path = "Audios/Sound/sxf_ui_cooking_fail") {
        Ref<AudioSource> source = Node::Create("source")->Add<AudioSource>();
        source->clip = Assets::Current().Load<AudioClip>(path);
        source->Play();
        return source;
    }
    // A frame, and what the device plays after it.
    Heard Hear(float seconds = 0.1f) {
        // The tick comes first, so that what the game has just started, stopped or changed can be
        // heard in these samples.
        game.Tick(seconds);
        Heard samples(static_cast<size_t>(seconds * Mixer::SamplesPerSecond));
        mixer.Mix(samples);
        return samples;
    }
    bool FallsSilent() {
        // Leaves a moment for the fade, which isn't judged; after it even the faintest sample
        // fails.
        Hear(0.02f);
        return LoudestOf(Hear()) == 0;
    }
    void SetUp() override {
        game.speaker = &mixer;
        // The engine is made anew so that it starts out with the mixer as its speaker.
        game.Restart();
    }
    // Declared before the game, which holds a pointer to it and so must be destroyed first.
    Mixer mixer;
    TestGame game;
};

}  // namespace

TEST(AudioWithoutDevice, AClipEndsByItsLengthAndPitchInUnscaledTime) {
    TestGame game;
    game.engine->clock.timeScale = 0;
    Ref<AudioSource> source = Node::Create("source")->Add<AudioSource>();
    source->clip = Assets::Current().Load<AudioClip>("Audios/BGM/bgm_map1/bgm_map1");
    ASSERT_NEAR(source->clip->seconds, 30, 0.001);
    for (float pitch : {1.0f, 2.0f, 0.5f}) {
        source->pitch = pitch;
        source->Play();
        // At pitch 2 the 30-second clip lasts 15 seconds: it plays for 14.95, rests for 100 that
        // don't count, and ends within the next 0.1.
        game.Tick(29.9f / pitch);
        source->Pause();
        game.Tick(100);
        EXPECT_FALSE(source->IsPlaying());
        source->Resume();
        EXPECT_TRUE(source->IsPlaying());
        game.Tick(0.2f / pitch);
        // A clip that has ended can't be resumed.
        source->Resume();
        EXPECT_FALSE(source->IsPlaying());
    }
    source->loop = true;
    source->Play();
    // The pitch is still 0.5, so one round takes 60 seconds and the clip passes its end three
    // times.
    game.Run(200, 10);
    EXPECT_TRUE(source->IsPlaying());
}

TEST(AudioWithoutDevice, AMissingDeviceIsToldOnceAndTheGameGoesOn) {
    TestGame game;
    // Names a driver that doesn't exist, so that opening the device fails on any machine. The hint
    // is reset afterwards for the tests that follow.
    SDL_SetHintWithPriority(SDL_HINT_AUDIODRIVER, "unplugged", SDL_HINT_OVERRIDE);
    std::unique_ptr<Speaker> speaker = OpenSpeaker();
    SDL_ResetHint(SDL_HINT_AUDIODRIVER);
    // The speaker must still take calls without a device, and the log gets a single line.
    speaker->Stop(speaker->Start(Assets::Current().Load<AudioClip>("Audios/Sound/sfx_trash")->ogg, {}));
    ASSERT_EQ(game.log.size(), 1u);
    EXPECT_TRUE(game.log[0].View().starts_with("There is no sound device")) << game.log[0].View();
}

TEST_F(AudioTest, MissingAndDamagedClipsPlayNothing) {
    Assets::Current().AddSource(MemorySource({{"torn.ogg", "OggS, and no more"}}));
    EXPECT_FALSE(Playing("nowhere")->IsPlaying());
    EXPECT_FALSE(Playing("torn")->IsPlaying());
    EXPECT_EQ(LoudestOf(Hear()), 0);
    EXPECT_NE(std::find(game.log.begin(), game.log.end(), "damaged sound \"torn\""), game.log.end());
}

TEST_F(AudioTest, SourcesAddUpByTheirVolumesAndNeverBeyondWhatTheDeviceTakes) {
    auto loudestOf = [&](int count, float volume) {
        for (int i = 0; i < count; ++i) Playing()->volume = volume;
        float loudest = LoudestOf(Hear());
        // Clears the sources so that the next measurement doesn't include them.
        game.Restart();
        EXPECT_TRUE(FallsSilent());
        return loudest;
    };
    float one = loudestOf(1, 1);
    EXPECT_GT(one, 0.05f);
    EXPECT_NEAR(loudestOf(3, 0.5f), 1.5f * one, 0.001f);
    // Twenty sources of more than 0.05 would add up to over 1. The result must stay between about
    // 0.98 and 1, loud but within what the device takes.
    EXPECT_NEAR(loudestOf(20, 1), 0.99f, 0.0101f);
}

TEST_F(AudioTest, AHigherPitchPlaysTheSameSooner) {
    Ref<AudioSource> source = Playing();
    Heard slow = Hear(0.2f);
    source->Stop();
    ASSERT_TRUE(FallsSilent());
    source->pitch = 2;
    source->Play();
    Heard fast = Hear(0.1f);
    // At double pitch sample 100 is the slow one's sample 200, so a tenth of a second covers what
    // took two. No value has to be blended, hence the exact comparison.
    for (size_t i = 0; i < fast.size(); i += 97) EXPECT_EQ(fast[i].left, slow[2 * i].left);
}

TEST_F(AudioTest, ASoundThatGetsItsVolumeAFrameLateKeepsItsBeginning) {
    Ref<AudioSource> source = Playing();
    Heard usual = Hear();
    source->Stop();
    ASSERT_TRUE(FallsSilent());
    source->volume = 0;
    // Starts the source from within the next tick, while its volume is still 0.
    Post([source] { source->Play(); });
    EXPECT_EQ(LoudestOf(Hear()), 0);
    source->volume = 1;
    // Had the sound run on during the silent frame, this would be a sample from a tenth of a
    // second later.
    EXPECT_EQ(Hear()[1000].left, usual[1000].left);
}

TEST_F(AudioTest, WhateverSilencesASourceDoesSoWithoutAClick) {
    const std::pair<const char*, std::function<void(Ref<AudioSource>)>> ways[] = {
        {"stop", [](auto source) { source->Stop(); }},
        {"pause", [](auto source) { source->Pause(); }},
        {"mute", [](auto source) { source->mute = true; }},
        {"hide", [](auto source) { source->node->SetActive(false); }},
        {"destroy", [](auto source) { source->Destroy(); }},
        {"background", [](auto) { Application::Current().ReportPause(true); }}};
    for (const auto& [name, silence] : ways) {
        SCOPED_TRACE(name);
        Ref<AudioSource> source = Playing();
        Heard heard = Hear();
        float usual = SharpestBendOf(heard);
        silence(source);
        // Joined to what came before, so that the bend at the very moment of silencing is measured
        // too.
        for (StereoSample sample : Hear(0.02f)) heard.push_back(sample);
        EXPECT_LE(SharpestBendOf(heard), 1.5f * usual);
        EXPECT_EQ(LoudestOf(Hear()), 0);
        game.Restart();
    }
}

TEST_F(AudioTest, EverySoundIsSoftAndEndsInSilence) {
    std::vector<Text> files = Assets::Current().ListFiles("Audios/Sound/");
    ASSERT_FALSE(files.empty());
    for (const Text& file : files) {
        // Loops have no soft end and are judged by the next test.
        if (file.View().starts_with("audios/sound/loops/")) continue;
        SCOPED_TRACE(file.View());
        Heard heard = Hear(Playing(file)->clip->seconds);
        float loudest = LoudestOf(heard);
        EXPECT_TRUE(loudest > 0.04f && loudest < 0.7f) << loudest;
        // A wave that starts or ends away from zero would click, so the first 4 and the last 20
        // samples must be nearly still.
        EXPECT_LT(LoudestOf(std::span(heard).first(4)), 0.01f);
        EXPECT_LT(LoudestOf(std::span(heard).last(20)), 0.01f);
        EXPECT_TRUE(FallsSilent());
    }
}

TEST_F(AudioTest, WhatSoundsAtWorkGoesOnEvenlyAndSoftly) {
    std::vector<Text> files = Assets::Current().ListFiles("Audios/Sound/loops/");
    ASSERT_FALSE(files.empty());
    for (const Text& file : files) {
        SCOPED_TRACE(file.View());
        Ref<AudioSource> source = Playing(file);
        source->loop = true;
        // Two rounds, so that the seam between them is heard as well.
        Heard heard = Hear(2 * source->clip->seconds);
        constexpr size_t Moment = Mixer::SamplesPerSecond / 8;
        // Judges the sound in eighths of a second and skips the first, in which it may still be
        // rising. A dip or a burst in one of the others fails.
        for (size_t at = Moment; at + Moment <= heard.size(); at += Moment) {
            float loudest = LoudestOf(std::span(heard).subspan(at, Moment));
            EXPECT_TRUE(loudest > 0.01f && loudest < 0.15f) << loudest << " after " << at;
        }
        game.Restart();
        EXPECT_TRUE(FallsSilent());
    }
}

TEST_F(AudioTest, MusicLoopsWithoutASeam) {
    for (const char* piece : {"decoration/world1_bg", "bgm_map1/bgm_map1", "bgm_map2/bgm_map2", "bgm_map3/bgm_map3",
                              "bgm_map4/bgm_map4", "bgm_map5/bgm_map5"}) {
        SCOPED_TRACE(piece);
        Ref<AudioSource> source = Playing(Text("Audios/BGM/") + piece);
        source->loop = true;
        Heard heard = Hear(source->clip->seconds + 0.1f);
        // The clip has begun again for a tenth of a second, so the seam lies in the middle of the
        // last fifth.
        auto around = std::span(heard).last(Mixer::SamplesPerSecond / 5);
        EXPECT_LT(SharpestBendOf(around.subspan(around.size() / 2 - 8, 16)), 0.01f);
        // At 44100 samples a second that tenth is 4410 samples, and its last 4000 repeat the clip
        // from sample 410. Both stretches must be equally loud.
        EXPECT_NEAR(LoudestOf(around.last(4000)), LoudestOf(std::span(heard).subspan(410, 4000)), 0.001f);
        game.Restart();
        EXPECT_TRUE(FallsSilent());
    }
}
