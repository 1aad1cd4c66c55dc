// The whole game, in a level of the sorting puzzle:
//
//     PuzzleGame game({.level = 3, .bays = "r rrr"});      // that level's board is this one (small_boards.h)
//     game.TapBay("A");
//     game.Settle();
#pragma once

#include "game/sorting_puzzle/robot/puzzle_robot.h"
#include "tests/second_game/seaside_game.h"
#include "tests/sorting_puzzle/small_boards.h"

namespace sorting_puzzle {

struct PuzzlePlan {
    int level = 5;
    TextView bays{};  // of all levels; empty for the shipped ones
    int beltPlaces = 4;
    bool isOpenBelt = false;
    bool hasCubes = false;  // the look with rigid bodies
    bool meetsObstacles = false;
    int coins = 1000, boosters = 0;  // of each kind
};

class PuzzleGame : public SeasideGame {
public:
    static constexpr float Frame = 1.0f / 30;

    explicit PuzzleGame(const PuzzlePlan& plan = {});

    static GameController& Ctrl();
    static BoardRuntime& Board() { return *Ctrl().Runtime(); }
    static std::string Position() { return Words(Board()); }
    static int Coins();
    static int Lives();
    static Text Hud(TextView path) { return Text("CanvasBrenvik/Root/TessartHud/") + path; }
    // A child of one of the host's windows, as "TessartWin(Clone)/LevelWinUI".
    static Text Window(TextView path) { return Text("Main/UI/Canvas/Root/") + path; }

    void TapBay(TextView id) { Tap(Ctrl().BayScreenPos(id).XY()); }
    void TapBooster(BoosterKind kind) { Tap(Hud("Safe/Boosters/" + NameOf(kind))); }
    // Taps each of these bays, when the one before has left its bay.
    void TapBays(TextView ids);
    // The test fails when it isn't so after half a minute.
    void RunUntil(const Function<bool()>& isSo);
    // Until nothing moves but blocks that ride, and the outcome and its window have had their time.
    void Settle();
    // What the board shows and should not, a line each: nothing, once it has settled.
    static std::vector<std::string> Discrepancies();
};

}  // namespace sorting_puzzle
