/*
 * Turns the XML of instruments and recipes into notes with times in seconds and pitches in
 * semitones. ReadScore first collects a recipe's lines and works out the beat they share: step
 * length, swing, chords and the number of steps. Only then can AddLine place each line's words on
 * that beat, since a looping line is repeated until it fills the common length. Notes point into
 * the map of instruments, which has to outlive the score. Mistakes throw, and the caller adds
 * which recipe it was.
 */
#include "tools/sounds/score.h"

#include <algorithm>
#include <cstdio>
#include <iterator>
#include <sstream>
#include <stdexcept>

namespace {

constexpr size_t StepsInBar = 8;
constexpr int Octave = 12;
constexpr float OffBeatVolume = 0.8f;

using Words = std::vector<std::string>;
using Chord = std::vector<int>;  // semitones above C, the root first

// What all lines of a recipe share.
struct Beat {
    // Step is in seconds, swing a share of a step, and steps the length of the longest line or of
    // all chords, whichever is more.
    double step;
    double swing;
    bool loops;
    size_t steps = 0;
    std::vector<Chord> chords;

    // Odd steps come late by the swing: with a step of 0.1 and a swing of 0.3, steps 0, 1 and 2
    // fall at 0, 0.13 and 0.2 s.
    double TimeOf(size_t index) const { return (index + (index % 2 ? swing : 0)) * step; }
};

// Spaces part words whatever the separator is, and repeated separators give no empty words: "C||G
// Am" split at '|' is three words.
Words WordsOf(std::string text, char separator = ' ') {
    std::replace(text.begin(), text.end(), separator, ' ');
    std::istringstream stream(text);
    return {std::istream_iterator<std::string>(stream), {}};
}

// Without this a misspelt attribute would be passed over and its default used silently.
void AllowOnly(pugi::xml_node element, const char* attributes) {
    Words known = WordsOf(attributes);
    for (pugi::xml_attribute attribute : element.attributes())
        if (std::find(known.begin(), known.end(), attribute.name()) == known.end())
            throw std::runtime_error(std::string("there is no attribute ") + attribute.name());
}

// Takes a letter and its sharp or flat off the front of a word.
int TakeTone(std::string& word) {
    // The place of a letter in this string is its semitone above C: D is 2, F is 5, B is 11. The
    // gaps are the black keys.
    size_t tone = std::string("C D EF G A B").find(word[0]);
    if (tone == std::string::npos) throw std::runtime_error(word + " is no note");
    // For a word of one letter, word[1] is the terminating null character, which std::string
    // allows to be read. Cb gives -1, so a tone can be negative.
    int shift = word[1] == '#' ? 1 : word[1] == 'b' ? -1 : 0;
    word.erase(0, shift ? 2 : 1);
    return static_cast<int>(tone) + shift;
}

int PitchOf(const std::string& note) {
    std::string octave = note;
    int tone = TakeTone(octave);
    if (octave.size() != 1 || !std::isdigit(octave[0])) throw std::runtime_error(note + " is no note");
    // A4 is 9 + 12 * 5 = 69, the number that stands for 440 Hz. Octaves are a single digit, 0 to
    // 9.
    return tone + Octave * (octave[0] - '0' + 1);
}

Chord ChordOf(const std::string& name) {
    // Each kind needs exactly four tones, because the words 1 to 4 index them directly in
    // TonesOfChord.
    static const std::map<std::string, Chord> kinds = {{"", {0, 4, 7, 12}},   {"m", {0, 3, 7, 12}},
                                                       {"6", {0, 4, 7, 9}},   {"7", {0, 4, 7, 10}},
                                                       {"m7", {0, 3, 7, 10}}, {"maj7", {0, 4, 7, 11}}};
    std::string kind = name;
    int root = TakeTone(kind);
    if (!kinds.contains(kind)) throw std::runtime_error(name + " is no chord");
    Chord chord = kinds.at(kind);
    // Tones may pass the octave here: Am7 becomes 9, 12, 16, 19.
    for (int& tone : chord) tone += root;
    return chord;
}

// The whole chord stays within its octave, so that it moves little from bar to bar.
std::vector<int> TonesOfChord(char which, const Chord& chord, int octave) {
    int lowest = Octave * (octave + 1);
    // A single tone isn't folded back, so 3 in a chord of F at octave 3 is 48 + 12 = 60, the C
    // above.
    if (which != 'x') return {lowest + chord[which - '1']};
    // The root's double an octave up is left out, as folding would sound the root twice. F is 5,
    // 9, 12, 17: at octave 4 that gives 65, 69 and 60. Adding an octave before the remainder keeps
    // the root of Cb, -1, from going negative.
    std::vector<int> tones;
    for (int tone : chord)
        if (tone != chord[0] + Octave) tones.push_back(lowest + (tone + Octave) % Octave);
    return tones;
}

// Each pitch that a word sounds, as it begins and as it ends.
std::vector<std::pair<int, int>> PitchesOf(const std::string& word, const Beat& beat, size_t index, int octave) {
    std::vector<std::pair<int, int>> pitches;
    // The size is checked because find would also accept longer pieces such as "12".
    if (word.size() == 1 && std::string("1234x").find(word) != std::string::npos) {
        if (beat.chords.empty()) throw std::runtime_error(word + " needs chords");
        // Each chord lasts one bar and the row of chords repeats: with two chords, step 17 is in
        // bar 2 and takes the first again.
        const Chord& chord = beat.chords[index / StepsInBar % beat.chords.size()];
        for (int tone : TonesOfChord(word[0], chord, octave)) pitches.emplace_back(tone, tone);
        return pitches;
    }
    // "C4+E4>G4" sounds C4 steadily while a second note glides from E4 to G4. Without '>' both
    // ends are the same pitch.
    for (const std::string& note : WordsOf(word, '+')) {
        Words glide = WordsOf(note, '>');
        pitches.emplace_back(PitchOf(glide.at(0)), PitchOf(glide.back()));
    }
    return pitches;
}

// Bar lines are optional and count as no step; each one only checks that the steps before it make
// whole bars. The error rounds to the nearest bar, so 15 steps and 17 steps both blame bar 2.
Words StepsOf(pugi::xml_node line) {
    Words steps;
    for (const std::string& word : WordsOf(line.attribute("notes").value())) {
        if (word != "|") steps.push_back(word);
        if (word == "|" && steps.size() % StepsInBar)
            throw std::runtime_error("bar " + std::to_string((steps.size() + StepsInBar / 2) / StepsInBar) + " of " +
                                     line.attribute("on").value() + " has not eight steps");
    }
    if (steps.empty()) throw std::runtime_error("there are no notes");
    return steps;
}

void AddLine(pugi::xml_node line, const Beat& beat, const Instruments& instruments, std::vector<Note>& notes) {
    std::string name = line.attribute("on").value();
    if (!instruments.contains(name)) throw std::runtime_error("there is no instrument \"" + name + "\"");
    Words steps = StepsOf(line);
    // A loop of 16 steps takes a line of 8 twice, but one of 12 would break off midway and throws.
    if (beat.loops && beat.steps % steps.size())
        throw std::runtime_error("the line of " + name + " doesn't fit the loop");
    size_t count = beat.loops ? beat.steps : steps.size();
    for (size_t index = 0, end; index < count; index = end) {
        // Each "-" holds the note before it for one more step: "C4 - - ." sounds for three. In a
        // loop the hold may run on into the line's next repeat, but not past the loop's end. A "-"
        // at the very start has nothing to hold and fails as a wrong note.
        for (end = index + 1; end < count && steps[end % steps.size()] == "-";) ++end;
        const std::string& word = steps[index % steps.size()];
        if (word == ".") continue;
        float volume = line.attribute("volume").as_float(1) * (beat.loops && index % 2 ? OffBeatVolume : 1);
        for (auto [first, last] : PitchesOf(word, beat, index, line.attribute("octave").as_int(4)))
            notes.push_back({&instruments.at(name), beat.TimeOf(index), beat.TimeOf(end) - beat.TimeOf(index),
                             static_cast<float>(first), static_cast<float>(last), volume});
    }
}

std::vector<Partial> PartialsOf(const char* text) {
    std::vector<Partial> partials;
    for (const std::string& word : WordsOf(text)) {
        Partial& partial = partials.emplace_back();
        // Parts left out keep the defaults of Partial: "2:0.5" sets ratio and volume and leaves
        // lasts at 1.
        if (std::sscanf(word.c_str(), "%f:%f:%f", &partial.ratio, &partial.volume, &partial.lasts) < 1)
            throw std::runtime_error(word + " is no partial");
    }
    return partials;
}

}  // namespace

Instruments ReadInstruments(pugi::xml_node list) {
    Instruments instruments;
    for (pugi::xml_node one : list.children("instrument")) {
        AllowOnly(one, "name partials attack decay release bend bendTime vibrato noise noiseWidth");
        auto number = [&](const char* name, float usual) { return one.attribute(name).as_float(usual); };
        // Of two instruments with one name, the later replaces the earlier.
        instruments[one.attribute("name").value()] = {.partials = PartialsOf(one.attribute("partials").value()),
                                                      .attack = number("attack", 0.003f),
                                                      .decay = number("decay", 10),
                                                      .release = number("release", 0.08f),
                                                      .bend = number("bend", 0),
                                                      .bendTime = number("bendTime", 0.02f),
                                                      .vibrato = number("vibrato", 0),
                                                      .noise = number("noise", 0),
                                                      .noiseWidth = number("noiseWidth", 0.7f)};
    }
    return instruments;
}

Score ReadScore(pugi::xml_node recipe, const Instruments& instruments) {
    AllowOnly(recipe, "name on notes step tempo swing chords loop level room");
    std::vector<pugi::xml_node> lines;
    // A recipe with notes of its own is also its first line. It may not set volume or octave, so
    // AddLine uses 1 and 4 for it.
    if (recipe.attribute("notes")) lines.push_back(recipe);
    for (pugi::xml_node line : recipe.children()) {
        AllowOnly(line, "on notes volume octave");
        lines.push_back(line);
    }

    double tempo = recipe.attribute("tempo").as_double();
    // A step is half a beat, so a tempo of 120 gives 30 / 120 = 0.25 s. A tempo above zero
    // overrules the step attribute.
    Beat beat{.step = tempo > 0 ? 30 / tempo : recipe.attribute("step").as_double(0.07),
              .swing = recipe.attribute("swing").as_double(),
              .loops = recipe.attribute("loop").as_bool()};
    for (const std::string& name : WordsOf(recipe.attribute("chords").value(), '|'))
        beat.chords.push_back(ChordOf(name));
    beat.steps = beat.chords.size() * StepsInBar;
    // Has to be finished for all lines before the first AddLine, which repeats and checks lines
    // against it.
    for (pugi::xml_node line : lines) beat.steps = std::max(beat.steps, StepsOf(line).size());

    Score score{.loopSeconds = beat.loops ? beat.steps * beat.step : 0,
                .level = recipe.attribute("level").as_float(),
                .room = recipe.attribute("room").as_float()};
    for (pugi::xml_node line : lines) AddLine(line, beat, instruments, score.notes);
    // Reached when the lines hold nothing but rests.
    if (score.notes.empty()) throw std::runtime_error("there are no notes");
    return score;
}
