// Deals the levels of a restaurant from its plan, or tells how hard the levels are that there are. tools/levels.sh
// starts it.
#include <algorithm>
#include <cstdio>
#include <fstream>
#include <sstream>

#include "engine/base/error.h"
#include "engine/base/json.h"
#include "engine/base/strings.h"
#include "game/config/cooking/find_row.h"
#include "game/config/cooking/map_config_manager.h"
#include "tools/level_dealer/purse.h"
#include "tools/level_dealer/tables.h"

using namespace cooking;

namespace {

// Games for each hand and level in the table, so one win counts 100 / 40 = 2.5 of a hundred.
constexpr int LevelTries = 40;

const MapConfigSet& TablesOf(int mapId) { return *MapConfigManager::Instance().MapConfigDict.at(mapId); }

// The path is relative, so the program has to run from the root of the repository.
List<LevelPlan> ReadPlan(int mapId) {
    std::ifstream file(Format("tools/level_dealer/plans/map{0}.json", mapId).Chars());
    std::stringstream text;
    text << file.rdbuf();
    return FromJson<List<LevelPlan>>(text.str());
}

// What the restaurants before have left in the player's purse.
Purse PurseAtOpening(int mapId) {
    // Looked up by the restaurant's number, which must be 0 to 5: restaurant 3 opens with 1500. A
    // further restaurant needs its entry here.
    constexpr int Coins[] = {0, 0, 1000, 1500, 2000, 2500};
    return {.coins = Coins[mapId]};
}

List<int> FoodsCalled(const List<Text>& names, const MapConfigSet& map) {
    List<int> ids;
    for (const Text& name : names) {
        const FoodConfig* food = FindRow(map.FoodConfigs(), &FoodConfig::Name, name);
        // A misspelt name would otherwise leave the new food as rare as the rest without a word.
        if (!food) throw Error(Format("Restaurant {0} has no food \"{1}\"", map.MapID, name));
        ids.push_back(food->Id);
    }
    return ids;
}

// Points into the list of plans that it was made from, which must live as long and not grow.
struct PlannedStage {
    const LevelPlan* level;
    Text text;
    StagePlan plan;
    float seconds;   // that it is to take
    CopyConfig row;  // without a target
};

// Stages grow longer and guests less patient along the road.
PlannedStage Plan(const LevelPlan& level, int stage, int mapId) {
    // Gems and Exp go by stage, so a level has three stages at most.
    constexpr int PatienceAtFirst = 40, PatienceOfHasty = -12, Gems[] = {0, 0, 1}, Exp[] = {3, 4, 5};
    const Text& text = level.Stages[stage - 1];
    StagePlan plan = StagePlan::Parse(text);
    // Level 4, stage 2 takes 60 + 3 * 6 = 78 seconds; from a sum of 15 on it stays at 105.
    float seconds = std::min(60.0f + 3 * float(level.Level + stage), 105.0f);
    // Level 4, stage 2 of restaurant 1 gets the id 1042. Its patience is 40 - 4 / 2 = 38, or 26 if
    // hasty, and with a clock its 78 seconds become 75, rounded down to a multiple of 5. A
    // super-hard stage gives 3 gems wherever it comes, else only the third gives 1.
    CopyConfig row{
        .LevelId = mapId * 1000 + level.Level * 10 + stage,
        .MapId = ToText(mapId),
        .UnlockFragment = plan.givesKey,
        .ShuffleTimeline = 1,
        .OverlappedDefaultPatience = PatienceAtFirst - level.Level / 2 + (plan.isHasty ? PatienceOfHasty : 0),
        .BonusDiamond = plan.mode == LevelMode::SuperHard ? 3 : Gems[stage - 1],
        .LevelPassType = plan.target,
        .TimeOut = plan.hasClock ? int(seconds / 5) * 5 : 0,
        .LevelFailType = {plan.forbidden},
        .CookerExp = Exp[stage - 1],
        .LevelDifficult = int(plan.mode)};
    return {&level, text, plan, seconds, row};
}

List<PlannedStage> StagesOf(const List<LevelPlan>& levels, int mapId) {
    List<PlannedStage> stages;
    for (const LevelPlan& level : levels)
        for (int stage = 1; stage <= level.Stages.size(); ++stage) stages.push_back(Plan(level, stage, mapId));
    return stages;
}

// The game only enters levels that it knows.
void PutMissingRows(LevelTables& tables, const List<PlannedStage>& stages) {
    // A missing level gets a single wave of one default guest until it is dealt; rows that exist
    // stay as they are.
    for (const PlannedStage& stage : stages)
        if (!tables.Has(stage.row.LevelId)) tables.Put({.level = stage.row, .waves = {{TimelineCustomerInfo{}}}});
    tables.Save();
}

int CoinsOf(TrialKitchen& kitchen, const CopyConfig& row, const TimelineConfig& timeline,
            const Map<int, int>& upgrades) {
    // One game, with the seed and skill that a trial has by default.
    return kitchen.Play({.level = row, .timeline = timeline, .upgrades = upgrades}).coins;
}

// All levels, or those that are named.
void Deal(int mapId, const List<int>& named) {
    List<LevelPlan> levels = ReadPlan(mapId);
    List<PlannedStage> stages = StagesOf(levels, mapId);
    LevelTables tables(mapId);
    PutMissingRows(tables, stages);
    TrialKitchen kitchen;
    const MapConfigSet& map = TablesOf(mapId);
    std::ranges::sort(stages, {}, [](const PlannedStage& stage) { return TurnOnTheRoad(stage.row); });
    // One player brings coins from the restaurants before, the other starts with a default purse.
    // Both earn and spend by the same rules; levels that need upgrades are tried with the first,
    // the rest with the second, so that they don't lean on the savings.
    Purse purse = PurseAtOpening(mapId), fromNothing;
    for (const PlannedStage& stage : stages) {
        int levelId = stage.row.LevelId, level = stage.level->Level;
        purse.SpendBefore(levelId, map);
        fromNothing.SpendBefore(levelId, map);
        const Map<int, int>& upgrades = NeedsUpgrades(stage.row) ? purse.upgrades : fromNothing.upgrades;
        auto earn = [&](int coins) {
            purse.coins += coins;
            fromNothing.coins += coins;
        };
        // A number may be a level or an id: 4 deals all stages of level 4, 1042 only the second.
        bool isWanted = named.empty() || named.Contains(level) || named.Contains(levelId);
        if (!isWanted || tables.IsEdited(levelId)) {
            if (isWanted) std::printf("%d stays as it was edited\n", levelId);
            // Still played, as its coins count for the levels after it.
            earn(CoinsOf(kitchen, *map.GetCopyConfig(levelId), *map.GetTimeLineConfigByLvId(levelId), upgrades));
            continue;
        }
        GuestRules rules{
            .map = &map, .levelId = levelId, .newFoods = FoodsCalled(stage.level->New, map), .seconds = stage.seconds};
        DealtStage found = FindStage(kitchen, stage.plan, stage.row, rules, upgrades);
        int coins = CoinsOf(kitchen, found.level, AsTimeline(levelId, found.waves), upgrades);
        earn(coins);
        std::printf(
            "%d %-48s target %4d, in %.0f s, %.0f unseen, clock %d, patience %d; wins %3.0f %3.0f %3.0f, misfit %.0f, "
            "%d coins\n",
            levelId, stage.text.Chars(), found.level.LevelPassValue, found.seconds, found.unseen, found.level.TimeOut,
            found.level.OverlappedDefaultPatience, found.wins[0], found.wins[1], found.wins[2], found.misfit, coins);
        std::fflush(stdout);
        tables.Put(found);
        // Saved after each level, so a run that is broken off keeps what it has found.
        tables.Save();
    }
}

// --- the table -------------------------------------------------------------------------------------------------------

struct Played {
    float wins[std::size(Hands)]{};
    float winsWithoutUpgrades = 0;  // of the ordinary hand
    float stuck = 0;                // slow players, of a hundred, who have lost as often as one may
    int longestLull = 0;            // seconds in which the quick hand saw nobody
    float unseen = 0;               // of a hundred guests, who hadn't come yet when the ordinary hand won or lost
};

// Within an attempt all hands play on the same seed, with upgrades and without, so what differs
// comes from skill and upgrades and not from luck.
Played PlayLevel(TrialKitchen& kitchen, const MapConfigSet& map, const CopyConfig& row, const Map<int, int>& upgrades) {
    Played played;
    Trial trial{.level = row, .timeline = *map.GetTimeLineConfigByLvId(row.LevelId)};
    constexpr float Share = 100.0f / LevelTries;
    for (int attempt = 0; attempt < LevelTries; ++attempt) {
        trial.seed = FirstSeedOf(row.LevelId) + 500 + attempt;  // not those that it was dealt with
        trial.skill = Hands[OrdinaryHand].skill;
        // The trial is used again, and the last attempt left its upgrades in it.
        trial.upgrades.clear();
        played.winsWithoutUpgrades += Share * float(kitchen.Play(trial).isWon);
        trial.upgrades = upgrades;
        for (int hand = 0; hand < int(std::size(Hands)); ++hand) {
            trial.skill = Hands[hand].skill;
            TrialEnd end = kitchen.Play(trial);
            played.wins[hand] += Share * float(end.isWon);
            // A mean over the attempts, while the lull is the worst of them.
            if (hand == OrdinaryHand) played.unseen += float(end.unseen.back()) / LevelTries;
            if (hand == QuickHand) played.longestLull = std::max(played.longestLull, end.longestLull);
        }
        // The upgrades are still in the trial here, so a slow player is stuck in spite of them.
        trial.skill = Hands[0].skill;
        played.stuck += Share * float(kitchen.IsStuckIn(trial));
    }
    return played;
}

// Writes one row of a table: how many levels, for each hand the mean and in brackets the worst
// level, the same for the stuck, and last how many levels the ordinary hand wins at least half the
// time without upgrades.
void PrintMeans(const char* kind, const List<Played>& all) {
    // The means below divide by the number of levels.
    if (all.empty()) return;
    std::printf("| %s | %d |", kind, all.size());
    for (int hand = 0; hand < int(std::size(Hands)); ++hand) {
        float sum = 0, least = 100;
        for (const Played& each : all) {
            sum += each.wins[hand];
            least = std::min(least, each.wins[hand]);
        }
        std::printf(" %.0f (%.0f) |", sum / float(all.size()), least);
    }
    float stuck = 0, most = 0;
    for (const Played& each : all) {
        stuck += each.stuck;
        most = std::max(most, each.stuck);
    }
    auto isWon = [](const Played& each) { return each.winsWithoutUpgrades >= 50; };
    std::printf(" %.0f (%.0f) | %d |\n", stuck / float(all.size()), most, int(std::ranges::count_if(all, isWon)));
}

// Unlike Deal, this plays every level with the purse that has the savings in it.
void Table(int mapId, bool listsLevels) {
    TrialKitchen kitchen;
    const MapConfigSet& map = TablesOf(mapId);
    Purse purse = PurseAtOpening(mapId);
    List<Played> usual, hard;
    List<CopyConfig> road = map.CopyConfigs();
    std::ranges::sort(road, {}, TurnOnTheRoad);
    for (const CopyConfig& row : road) {
        // Comes before the games, so that they have the upgrades that the coins so far can buy.
        purse.SpendBefore(row.LevelId, map);
        Played played = PlayLevel(kitchen, map, row, purse.upgrades);
        int coins = CoinsOf(kitchen, row, *map.GetTimeLineConfigByLvId(row.LevelId), purse.upgrades);
        purse.coins += coins;
        (row.LevelMode() == LevelMode::Normal ? usual : hard).push_back(played);
        if (!listsLevels) continue;
        std::printf(
            "%d%s wins %3.0f %3.0f %3.0f, %3.0f without upgrades, %3.0f stuck; %d coins, %d in hand; nobody there for "
            "%d s, %.0f guests unseen\n",
            row.LevelId, row.LevelDifficult ? " hard" : "     ", played.wins[0], played.wins[1], played.wins[2],
            played.winsWithoutUpgrades, played.stuck, coins, purse.coins, played.longestLull, played.unseen);
        std::fflush(stdout);
    }
    PrintMeans(Format("{0}", mapId).Chars(), usual);
    PrintMeans(Format("{0}, hard", mapId).Chars(), hard);
}

}  // namespace

int main(int argc, char** argv) {
    TextView command = argc > 2 ? argv[1] : "";
    int mapId = argc > 2 ? std::atoi(argv[2]) : 0;
    List<int> numbers;
    for (int i = 3; i < argc; ++i) numbers.push_back(std::atoi(argv[i]));
    try {
        if (command == "deal") {
            Deal(mapId, numbers);
        } else if (command == "table" || command == "stages") {
            // Both commands play everything; stages also prints a line for each level. The level
            // numbers only count for deal.
            Table(mapId, command == "stages");
        } else {
            std::fputs("Usage: level_dealer deal|table|stages RESTAURANT [LEVEL...]\n", stderr);
            return 1;
        }
        return 0;
    } catch (const Error& error) {
        std::fprintf(stderr, "%s.\n", error.Message().Chars());
        return 1;
    }
}
