// Deals the sorting puzzle's levels, and keeps for each the first board that is as hard as planned and proved winnable:
//
//     ninja -C build puzzle_dealer && build/puzzle_dealer > content/Tessart/game.json
#include <cstdio>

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

BoardDef FindBoard(const LevelPlan& plan, int level) {
    for (uint64_t seed = level * 1'000'000ull;; ++seed) {
        std::optional<BoardDef> dealt = Deal(plan, level > LastGuidedLevel, seed);
        if (!dealt) continue;
        BoardRuntime board = BoardRuntime::Load(*dealt, plan.conveyorSlots);
        int wins = CarelessWins(board, plan.band);
        LevelSearch search(LongestProof);
        if (wins < 0 || !search.ProvesWinnable(board)) continue;
        if (level <= LastGuidedLevel && !EveryFirstTapWins(board)) continue;
        std::fprintf(stderr, "level %d: seed %lu, careless wins %d, proved in %d taps\n", level, seed, wins,
                     search.TapsTried());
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

}  // namespace

int main() {
    GameDatabase game{.features = FirstAppearances(), .economy = {.win = 10, .hard = 20, .superhard = 30}};
    for (const Flavour& flavour : Flavours) game.colors.push_back({flavour.code, flavour.name, flavour.hex});
    for (const LevelPlan& plan : LevelPlans) {
        int level = game.levels.size() + 1;
        game.levels.push_back({level, level, plan.band.theme, plan.conveyorSlots});
        game.boards.push_back(FindBoard(plan, level));
    }
    std::printf("{\"colors\":%s,\n\"features\":%s,\n\"economy\":%s,\n\"levels\":%s,\n\"boards\":%s}\n",
                Lines(game.colors).Chars(), Lines(game.features).Chars(), ToJson(game.economy).Chars(),
                Lines(game.levels).Chars(), Lines(game.boards).Chars());
}
