// What the program was asked for on its command line.
#pragma once

#include "engine/base/list.h"
#include "engine/base/text.h"

namespace launch {

struct Options {
    bool gallery = false;                // show the kit and its widgets in place of the game
    engine::Text page;                   // only those of its pages whose names contain this
    engine::Text stub;                   // print a bare template for the views of this path, and end
    bool headless = false;               // without a window
    std::optional<int> level;            // start this one at once, on a save of its own
    std::optional<int> puzzle;           // or this one of the sorting puzzle
    std::optional<uint64_t> seed;        // of that level's draws, or the campaign's
    bool robot = false;                  // plays that level, and prints how it went
    std::optional<int> campaign;         // or so many levels from a first start, and all that lies between them
    std::optional<int> days;             // so many levels on each of these days, and a look at all else
    bool paysNothing = false;            // with money or by watching videos
    bool kills = false, monkey = false;  // meanwhile the game dies, or is touched, at random
    std::optional<float> skill;          // the robot's, from 0 to 1
    std::optional<int> upgrades;         // the level of all dishes and cookers in that level
    std::optional<int> fps;              // frames to a second of the game, without a window
    engine::Text window;                 // open the tour's stop of this name, on a save of its own
    engine::Text tour;                   // visit the stops whose names contain this; empty visits all
    bool offline = false;                // no network and no server
    engine::Text language;               // of the phone, by the code of its texts, as in jp; else this machine's
    engine::Text device;                 // another phone, with a save of its own, at the same server
    engine::List<engine::Text> faults;   // of the server (server/faults.h)
    engine::Text link;                   // the game is opened with this link, once it is at home
    std::optional<int> event;            // the server lists only this kind of live event, for a player who may enter it
    bool isClaimPhase = false;           // that event has ended
    std::optional<int> day;              // the server's clock is so many days ahead
    bool log = false;                    // show all of the log, not only warnings and errors
    bool costs = false;                  // print each second what the game takes
    bool help = false;
    int width = 1334, height = 750;
    std::optional<float> seconds;  // end by itself after that long
    engine::Text shots;            // folder for screenshots; none takes none

    // What the local server is started with, beside its folder.
    engine::List<engine::Text> ServerWords() const;
    bool IsOnTour() const { return !window.IsNone() || !tour.IsNone(); }
    bool WantsServer() const { return !offline && !gallery && (!robot || campaign || event) && tour.IsNone(); }
    // Such a game begins with nothing, and leaves nothing behind.
    bool IsThrowaway() const { return level || puzzle || campaign || event || IsOnTour(); }
};

// Read the words after the program's name. Answers a sentence that says what is wrong with them, or none.
engine::Text ReadOptions(const std::vector<engine::TextView>& words, Options& options);

extern const char* const Usage;

}  // namespace launch
