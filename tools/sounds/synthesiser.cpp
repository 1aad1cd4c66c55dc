/*
 * Renders a score to samples. Each note is built by itself from decaying sine waves and filtered
 * noise, shaped by its attack and release, and added into one shared buffer that grows as needed.
 * Play then adds the room, folds the tail of a loop onto its start, scales the whole to the wanted
 * loudness, and trims and fades a sound that doesn't loop. Each of these steps relies on the one
 * before it.
 */
#include "tools/sounds/synthesiser.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <random>

namespace {

constexpr float HalfTurn = std::numbers::pi_v<float>;
constexpr float UsualLoudness = 0.14f;  // -17 dB
constexpr float HighestPeak = 0.6f;
constexpr float Inaudible = 0.001f;
constexpr float HighestHertz = 11000;  // what lies above is harsh
constexpr float VibratoHertz = 5.2f, VibratoSwellSeconds = 0.3f;
constexpr double MomentSeconds = 0.05, RoomSeconds = 1, LastFadeSeconds = 0.01;

size_t SampleAt(double seconds) { return static_cast<size_t>(std::lround(seconds * SamplesPerSecond)); }

// From 0 to 1 without a corner.
float Swell(float part) {
    // The clamp matters to callers: times before the start give 0, and times past the end stay at
    // 1.
    part = std::clamp(part, 0.0f, 1.0f);
    return part * part * (3 - 2 * part);
}

float HertzAt(const Note& note, float time) {
    const Instrument& instrument = *note.instrument;
    // The glide takes the held time; during the release the pitch rests at lastPitch.
    float pitch = std::lerp(note.pitch, note.lastPitch, Swell(time / static_cast<float>(note.held)));
    // The note starts off by the whole bend and nears its pitch, with 37% of the bend left after
    // bendTime.
    if (instrument.bend) pitch += instrument.bend * std::exp(-time / instrument.bendTime);
    if (instrument.vibrato)
        pitch += instrument.vibrato * Swell(time / VibratoSwellSeconds) * std::sin(2 * HalfTurn * VibratoHertz * time);
    return 440 * std::exp2((pitch - 69) / 12);
}

// What is left of a volume after one sample.
float Remainder(float decay) { return std::exp(-1 / (decay * SamplesPerSecond)); }

void AddPartial(const Partial& partial, float decay, const Samples& hertz, Samples& tone) {
    // After `decay * lasts` seconds the volume is down to 1/e, about 37%.
    float volume = partial.volume, remainder = Remainder(decay * partial.lasts), turns = 0;
    for (size_t i = 0; i < tone.size() && volume > Inaudible / 10; ++i, volume *= remainder) {
        float own = hertz[i] * partial.ratio;
        // Partials are at full volume up to 9000 Hz, at half at 10000 and silent from 11000, so a
        // rising glide fades out instead of being cut.
        tone[i] += volume * Swell((HighestHertz - own) / 2000) * std::sin(2 * HalfTurn * turns);
        // The phase is summed sample by sample, because frequency times time would jump whenever
        // the pitch moves. Taking off whole turns keeps the float precise.
        turns += own / SamplesPerSecond;
        if (turns >= 1) turns -= 1;
    }
}

// Noise in a band around the note, through a state-variable filter that stays stable while it moves.
void AddNoise(const Instrument& instrument, const Samples& hertz, std::minstd_rand& chance, Samples& tone) {
    float volume = instrument.noise, remainder = Remainder(instrument.decay), bandState = 0, lowState = 0;
    for (size_t i = 0; i < tone.size(); ++i, volume *= remainder) {
        float noise = 2.0f * static_cast<float>(chance()) / static_cast<float>(chance.max()) - 1;
        // The limit keeps the angle under a quarter of pi, so the gain stays below 1 and far from
        // where the tangent shoots up.
        float gain = std::tan(HalfTurn * std::min(hertz[i], HighestHertz) / SamplesPerSecond);
        // The band is solved for together with the low output it depends on, not taken from the
        // previous sample. This is what keeps the filter stable; the two states must be updated
        // after it, from the same band.
        float band = (bandState + gain * (noise - lowState)) / (1 + gain * (gain + instrument.noiseWidth));
        bandState = 2 * band - bandState;
        lowState += 2 * gain * band;
        tone[i] += volume * band * std::sqrt(instrument.noiseWidth / gain);  // as loud for every band
    }
}

void AddNote(const Note& note, std::minstd_rand& chance, Samples& all) {
    const Instrument& instrument = *note.instrument;
    // The release comes after the held time, so a note overlaps the one that follows it.
    float seconds = static_cast<float>(note.held) + instrument.release;
    auto timeOf = [](size_t i) { return static_cast<float>(i) / SamplesPerSecond; };
    Samples tone(SampleAt(seconds)), hertz(tone.size());
    for (size_t i = 0; i < hertz.size(); ++i) hertz[i] = HertzAt(note, timeOf(i));
    for (const Partial& partial : instrument.partials) AddPartial(partial, instrument.decay, hertz, tone);
    if (instrument.noise) AddNoise(instrument, hertz, chance, tone);

    size_t start = SampleAt(note.start);
    // Lines are added one after another, so a later note may start earlier; the buffer only ever
    // grows.
    all.resize(std::max(all.size(), start + tone.size()));
    for (size_t i = 0; i < tone.size(); ++i) {
        // Both swells apply at once, so a note shorter than its attack still rises and falls
        // without a click.
        float envelope = Swell(timeOf(i) / instrument.attack) * Swell((seconds - timeOf(i)) / instrument.release);
        all[start + i] += note.volume * envelope * tone[i];
    }
}

// Echoes between four pairs of walls, duller each time, and then smeared.
void AddRoom(float share, Samples& all) {
    constexpr float Feedback = 0.76f, Dullness = 0.4f, Smear = 0.5f;
    // Gives the echoes a second to ring out.
    all.resize(all.size() + SampleAt(RoomSeconds));
    Samples echoes(all.size());
    // The delays, about 25 to 37 ms, share no common factor, so that their echoes seldom fall
    // together and ring as one tone.
    for (size_t delay : {1123, 1301, 1487, 1619}) {
        Samples line(delay);
        float dull = 0;
        for (size_t i = 0; i < all.size(); ++i) {
            // The slot is read before it is overwritten, so it holds what went in `delay` samples
            // ago. Feedback has to stay below 1 for the echoes to die away.
            float& held = line[i % delay];
            echoes[i] += held / 4;
            dull = std::lerp(held, dull, Dullness);
            held = all[i] + Feedback * dull;
        }
    }
    for (size_t delay : {557, 227}) {
        Samples line(delay);
        for (size_t i = 0; i < all.size(); ++i) {
            float& held = line[i % delay];
            // An all-pass filter: it spreads each echo in time and leaves the balance of high and
            // low as it was.
            float entering = echoes[i] + Smear * held;
            echoes[i] = held - Smear * entering;
            held = entering;
        }
    }
    for (size_t i = 0; i < all.size(); ++i) all[i] += share * echoes[i];
}

void CloseLoop(size_t length, Samples& all) {
    // The remainder lets a tail longer than the loop go round several times. A sound shorter than
    // the loop is filled up with silence.
    for (size_t i = length; i < all.size(); ++i) all[i % length] += all[i];
    all.resize(length);
}

void EndInSilence(Samples& all) {
    // The sample tested lies one fade, 441 samples, before the end, so trimming stops while the
    // last audible sample is still at the fade's start, where it is hardly lowered.
    size_t fade = SampleAt(LastFadeSeconds);
    while (all.size() > fade && std::abs(all[all.size() - fade]) < Inaudible) all.pop_back();
    for (size_t i = 0; i < std::min(fade, all.size()); ++i)
        all[all.size() - 1 - i] *= Swell(static_cast<float>(i) / fade);
}

}  // namespace

float Peak(const Samples& samples) {
    float peak = 0;
    for (float sample : samples) peak = std::max(peak, std::abs(sample));
    return peak;
}

float Loudness(const Samples& samples) {
    // The window is 2205 samples. Its energy is a running sum, kept in double so that adding and
    // subtracting doesn't drift. A sound shorter than the window is still divided by all of it and
    // counts as quieter.
    size_t moment = SampleAt(MomentSeconds);
    double energy = 0, most = 0;
    for (size_t i = 0; i < samples.size(); ++i) {
        energy += samples[i] * samples[i];
        if (i >= moment) energy -= samples[i - moment] * samples[i - moment];
        most = std::max(most, energy);
    }
    return static_cast<float>(std::sqrt(most / moment));
}

Samples Play(const Score& score) {
    Samples all;
    // Shared by all notes, so each gets different noise; a noisy note added early changes the
    // noise of those after it.
    std::minstd_rand chance;  // the same draws in every build
    for (const Note& note : score.notes) AddNote(note, chance, all);
    if (score.room) AddRoom(score.room, all);
    if (score.loopSeconds) CloseLoop(SampleAt(score.loopSeconds), all);
    // The smaller gain wins: with loudness 0.07, peak 0.5 and level 0, loudness asks for 2 but the
    // peak allows 1.2. Measured after the loop is closed, as folding can raise both.
    float gain = std::min(UsualLoudness * std::pow(10.0f, score.level / 20) / Loudness(all), HighestPeak / Peak(all));
    for (float& sample : all) sample *= gain;
    // Comes after the gain, since its threshold is meant for the final volume. A loop must keep
    // its exact length and isn't trimmed.
    if (!score.loopSeconds) EndInSilence(all);
    return all;
}
