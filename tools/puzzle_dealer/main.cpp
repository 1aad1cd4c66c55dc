// Deals the sorting puzzle's levels, and keeps for each the first board that is as hard as planned and proved winnable.
// With --check it only judges those that are shipped. tools/puzzle_round.sh starts it.
#include <cstdio>
#include <fstream>
#include <sstream>

#include "engine/base/json.h"
#include "engine/base/record.h"
#include "engine/base/strings.h"
#include "game/sorting_puzzle/robot/level_search.h"
#include "tools/puzzle_dealer/deal.h"

using namespace sorting_puzzle;

namespace {

constexpr int Games = 100, LongestGame = 80;
// A test repeats every proof, so a deal with a long one is not worth keeping.
constexpr int LongestProof = 1500;

// Taps by chance, but prefers cakes that can land.
Text CarelessTap(const BoardRuntime& board, Random& random) {
    List<Text> landing, others;
    for (const BayRuntime& bay : board.Bays) {
        if (!board.CanTap(bay) || board.IsLoopTap(bay)) continue;
        bool lands = false;
        for (const BayRuntime& other : board.Bays)
            lands |= &other != &bay && board.CanAccept(other, bay.Mouth()->Color) &&
                     !(bay.IsOfOneColor() && !bay.Tunnel && other.Cells.empty() && other.Tag.IsNone());
        (lands ? landing : others).push_back(bay.Id);
    }
    const List<Text>& taps = landing.empty() ? others : landing;
    return taps.empty() ? Text() : taps[random.IntBelow(0, taps.size())];
}

bool CarelessPlayerWins(const BoardRuntime& start, uint64_t seed) {
    auto random = std::make_shared<Random>(seed);
    BoardRuntime board = start.Snapshot();
    board.EnableOrders(random);
    for (int taps = 0; taps < LongestGame && board.Status == PlayStatus::Playing; ++taps)
        PlayOut(board, CarelessTap(board, *random));
    return board.Status == PlayStatus::Won;
}

// -1 as soon as the band is out of reach.
int CarelessWins(const BoardRuntime& board, const Band& band) {
    int wins = 0;
    for (int game = 1; game <= Games; ++game) {
        wins += CarelessPlayerWins(board, game);
        if (wins > band.most || wins + Games - game < band.least) return -1;
    }
    return wins;
}

bool EveryFirstTapWins(BoardRuntime board) {
    board.EnableOrders();
    for (const BayRuntime& bay : board.Bays)
        if (board.CanTap(bay) && !LevelSearch(LongestProof).WinsAfter(board, bay.Id)) return false;
    return true;
}

// How a careless player fares on a board, and how long its proof is.
struct Figures {
    int carelessWins, proof;
};

// None when it is not as planned.
std::optional<Figures> Judge(const BoardDef& def, int level) {
    BoardRuntime board = BoardRuntime::Load(def, LevelPlans[level - 1].conveyorSlots);
    int wins = CarelessWins(board, BandOf(level));
    LevelSearch search(LongestProof);
    if (wins < 0 || !search.ProvesWinnable(board)) return {};
    if (level <= LastGuidedLevel && !EveryFirstTapWins(board)) return {};
    return Figures{wins, search.TapsTried()};
}

void Tell(int level, const std::optional<Figures>& figures) {
    const LevelPlan& plan = LevelPlans[level - 1];
    Text found = figures ? Format("{0}, {1}", figures->carelessWins, figures->proof) : Text("not as planned");
    std::fprintf(stderr, "%3d  %2d plates  %-5s  %s\n", level, plan.plates, plan.pieces.data(), found.Chars());
}

BoardDef FindBoard(int level) {
    for (uint64_t seed = level * 1'000'000ull;; ++seed) {
        std::optional<BoardDef> dealt = Deal(LevelPlans[level - 1], level > LastGuidedLevel, seed);
        std::optional<Figures> figures = dealt ? Judge(*dealt, level) : std::nullopt;
        if (!figures) continue;
        Tell(level, figures);
        dealt->id = level;
        return *dealt;
    }
}

List<FeatureDef> FirstAppearances() {
    List<FeatureDef> features;
    for (const Piece& piece : Pieces) {
        int level = 1;
        while (!LevelPlans[level - 1].Has(piece.letter)) ++level;
        features.push_back({piece.id, level});
    }
    return features;
}

// A row a line, and without what a reader takes for granted.
template <class Row>
Text Lines(const List<Row>& rows) {
    List<Text> lines;
    for (const Row& row : rows) lines.push_back(ToJson(row));
    Text text = "[\n" + Join(lines, ",\n") + "\n]";
    for (const char* plain : {R"(,"hidden":false)", R"(,"reserve":false)", R"(,"offX":0,"offY":0,"offZ":0)",
                              R"(,"camOffsetX":0,"camOffsetY":0)", R"(,"camRotation":0,"colorMix":0)", R"(,"h":0)"})
        text = Replace(text, plain, "");
    return Replace(text, R"({"bay")", "\n  {\"bay\"");
}

int DealAll() {
    GameDatabase game{.features = FirstAppearances(), .economy = {.win = 10, .hard = 20, .superhard = 30}};
    for (const Flavour& flavour : Flavours) game.colors.push_back({flavour.code, flavour.name, flavour.hex});
    for (int level = 1; level <= LevelCount; ++level) {
        game.levels.push_back({level, level, BandOf(level).theme, LevelPlans[level - 1].conveyorSlots});
        game.boards.push_back(FindBoard(level));
    }
    // So many come round for ever. These begin after the first ones, which only teach.
    while (game.levels.size() < TeachingLevels + GameDatabase::LoopTailCount) {
        LevelDef again = game.levels[game.levels.size() - LevelCount + TeachingLevels];
        again.id = game.levels.size() + 1;
        game.levels.push_back(again);
    }
    std::printf("{\"colors\":%s,\n\"features\":%s,\n\"economy\":%s,\n\"levels\":%s,\n\"boards\":%s}\n",
                Lines(game.colors).Chars(), Lines(game.features).Chars(), ToJson(game.economy).Chars(),
                Lines(game.levels).Chars(), Lines(game.boards).Chars());
    return 0;
}

int CheckAll() {
    std::stringstream text;
    text << std::ifstream("content/Tessart/game.json").rdbuf();
    GameDatabase game;
    bool isAsPlanned = game.Read(text.str()) && game.boards.size() == LevelCount;
    if (!isAsPlanned) return 1;
    for (const BoardDef& board : game.boards) {
        std::optional<Figures> figures = Judge(board, board.id);
        Tell(board.id, figures);
        isAsPlanned &= figures.has_value();
    }
    return isAsPlanned ? 0 : 1;
}

}  // namespace

int main(int count, char** arguments) {
    return count > 1 && arguments[1] == TextView("--check") ? CheckAll() : DealAll();
}
