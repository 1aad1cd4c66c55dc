/*
 * Mixes all voices into blocks of stereo samples. Start, Change and Stop only add a voice or set
 * its settings and flags; Mix, under the same lock, carries them out sample by sample in AddTo. A
 * voice leaves the list only in Mix, once its file has run out or a stop has faded to silence.
 */
#include "engine/audio/mixer.h"

namespace engine {

namespace {

constexpr float VolumeGlideSeconds = 0.01f;  // from silent to full
constexpr float PressedAbove = 0.8f;

float PressedTogether(float sample) {
    // Samples up to 0.8 pass unchanged, and tanh bends the rest into the room below 1: a sum of
    // 1.0 becomes about 0.95, and far louder ones come close to 1.
    float excess = std::abs(sample) - PressedAbove, room = 1 - PressedAbove;
    return excess <= 0 ? sample : std::copysign(PressedAbove + room * std::tanh(excess / room), sample);
}

}  // namespace

struct Mixer::Playing {
    // Members are initialised in the order of their declaration, so `settings` and `isStopped`
    // must stay above `volume`, whose first value is read from them. A new voice thus begins at
    // its wanted volume, without a glide.
    Playing(std::shared_ptr<const Bytes> ogg, VoiceSettings settings)
        : reader(std::move(ogg)), settings(settings), volume(WantedVolume()) {}

    float WantedVolume() const { return settings.isPaused || isStopped ? 0 : settings.volume; }
    bool IsOver() const { return hasRunOut || (isStopped && volume == 0); }

    void AddTo(std::span<StereoSample> block) {
        constexpr float glide = 1 / (VolumeGlideSeconds * SamplesPerSecond);
        float wanted = WantedVolume();
        // How far to move in the file for each sample of output: a file of 22050 samples per
        // second at pitch 1 moves by 0.5, so every second output sample lies halfway between two
        // of the file.
        float stride = settings.pitch * (static_cast<float>(reader.SamplesPerSecond()) / SamplesPerSecond);
        for (StereoSample& sum : block) {
            // A paused voice first glides to silence and then stands still, so it resumes at the
            // same place.
            if (settings.isPaused && volume == 0) return;
            // `between` begins at 1, so the first sample is read here. A stride above 1 may need
            // several reads in one step.
            for (; between >= 1 && !hasRunOut; --between) ReadOn();
            if (hasRunOut) return;
            volume = std::clamp(wanted, volume - glide, volume + glide);
            sum.left += volume * std::lerp(before.left, after.left, between);
            sum.right += volume * std::lerp(before.right, after.right, between);
            between += stride;
        }
    }

    void ReadOn() {
        before = after;
        if (reader.Next(after)) return;
        if (settings.loops) reader.Rewind();
        // After a rewind the last sample blends into the first. A file without any samples fails
        // this second read too and ends, even when it loops.
        hasRunOut = !settings.loops || !reader.Next(after);
    }

    Voice voice = Voice::None;
    OggReader reader;
    VoiceSettings settings;
    bool isStopped = false, hasRunOut = false;
    float volume;
    StereoSample before, after;  // the file's two samples around the present moment
    float between = 1;
};

Mixer::Mixer() = default;

Mixer::~Mixer() = default;

Voice Mixer::Start(std::shared_ptr<const Bytes> ogg, VoiceSettings settings) {
    // Opens the file before taking the lock, so that Mix doesn't wait for it.
    auto playing = std::make_unique<Playing>(std::move(ogg), settings);
    std::lock_guard hold(lock);
    // Numbers count from 1 and aren't given out again, so Find answers null for Voice::None and
    // for a voice that has ended.
    return voices.emplace_back(std::move(playing))->voice = Voice{++voicesStarted};
}

void Mixer::Change(Voice voice, VoiceSettings settings) {
    std::lock_guard hold(lock);
    if (Playing* playing = Find(voice)) playing->settings = settings;
}

void Mixer::Stop(Voice voice) {
    std::lock_guard hold(lock);
    if (Playing* playing = Find(voice)) playing->isStopped = true;
}

Mixer::Playing* Mixer::Find(Voice voice) {
    for (const auto& playing : voices)
        if (playing->voice == voice) return playing.get();
    return nullptr;
}

void Mixer::Mix(std::span<StereoSample> block) {
    std::fill(block.begin(), block.end(), StereoSample());
    std::lock_guard hold(lock);
    for (const auto& playing : voices) playing->AddTo(block);
    std::erase_if(voices, [](const auto& playing) { return playing->IsOver(); });
    for (StereoSample& sample : block) sample = {PressedTogether(sample.left), PressedTogether(sample.right)};
}

}  // namespace engine
