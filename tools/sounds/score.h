// A recipe as it is played: notes at their times, on their instruments. content/sounds/instruments.xml tells how
// recipes are written. A mistake in one throws an exception that names it.
#pragma once

#include <map>
#include <pugixml.hpp>
#include <string>
#include <vector>

struct Partial {
    float ratio = 1;  // times the note's frequency
    float volume = 1;
    float lasts = 1;  // times the instrument's decay
};

// Times are seconds, pitches semitones.
struct Instrument {
    std::vector<Partial> partials;
    float attack, decay, release;
    float bend, bendTime;
    float vibrato;
    float noise, noiseWidth;
};
using Instruments = std::map<std::string, Instrument>;

struct Note {
    const Instrument* instrument;
    double start, held;
    float pitch, lastPitch;  // the A of 440 Hz is 69
    float volume;
};

struct Score {
    std::vector<Note> notes;
    double loopSeconds = 0;  // none: it plays once
    float level = 0;         // dB above the usual loudness
    float room = 0;
};

Instruments ReadInstruments(pugi::xml_node list);
Score ReadScore(pugi::xml_node recipe, const Instruments& instruments);
