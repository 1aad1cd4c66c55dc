#include "tools/level_dealer/stage_search.h"

#include <algorithm>
#include <cmath>

namespace cooking {
namespace {

constexpr int CoinStep = 5, TriesWithoutUpgrades = 8, TriesOfTheBest = 3;
constexpr float CloseEnough = 150;
constexpr float FeltUpgrades = 4;  // what a win without any counts, of a hundred
// Of the stage's time, which even the quick hand should need, and of what the guests wish for: the thirds are to be seen,
// and a hard one ends narrowly.
constexpr float LeastShare = 60, LeastShareOfHard = 85, LeastShareOfWishes = 50;
// What the tries flatter is taken off the target where nobody should lose.
constexpr float Leniency = 0.88f;
// Coins that may be asked, of what the guests' dishes are worth to whoever has bought half of the upgrades that he could.
constexpr float MostOfWorth = 1.1f, MostOfWorthInHard = 1.25f;
// Of the usual time that guests and clock leave, the nearest first.
constexpr float Changes[] = {1, 0.75f, 1.35f, 0.55f, 1.8f};
constexpr int SlowPlayers = 20, MostEasings = 8;  // all of them must get through in the end
constexpr float EasierTarget = 0.93f;

struct Scores {
    List<int> ofHand[std::size(Hands)];
    List<int> withoutUpgrades;  // of the ordinary hand
    List<List<int>> ofQuick;    // second by second
    int worth = 0, worthWithoutUpgrades = 0;

    float Wins(int hand, int target) const { return Wins(ofHand[hand], target); }
    static float Wins(const List<int>& all, int target) {
        return 100.0f * float(std::ranges::count_if(all, [=](int score) { return score >= target; })) /
               float(all.size());
    }
};

int StepOf(const CopyConfig& level) {
    bool isInCoins = level.LevelPassType == LevelPassType::Coin || level.LevelPassType == LevelPassType::Combocoins;
    return isInCoins ? CoinStep : 1;
}

float SecondsTo(int target, const Scores& scores) {
    List<int> seconds;
    for (const List<int>& run : scores.ofQuick)
        seconds.push_back(int(std::ranges::lower_bound(run, target) - run.begin()) + 1);
    std::ranges::sort(seconds);
    return float(seconds[seconds.size() / 2]);
}

// Of a hundred dishes that are ordered, or guests who could be pleased.
float ShareOfWishes(const DealtStage& stage) {
    int wishes = 0;
    for (const Wave& wave : stage.waves)
        for (const TimelineCustomerInfo& guest : wave)
            wishes += stage.level.LevelPassType == LevelPassType::Dish ? guest.Foods.size() : 1;
    return 100 * float(stage.level.LevelPassValue) / float(wishes);
}

void Judge(DealtStage& stage, const Scores& scores, float planned) {
    int target = stage.level.LevelPassValue;
    stage.seconds = SecondsTo(target, scores);
    float least = stage.level.LevelMode() == LevelMode::Normal ? LeastShare : LeastShareOfHard;
    float share = 100 * stage.seconds / planned, offLength = std::max({least - share, share - 100, 0.0f});
    if (stage.level.LevelPassType == LevelPassType::Dish || stage.level.LevelPassType == LevelPassType::Like)
        offLength = std::max(offLength, LeastShareOfWishes - ShareOfWishes(stage));
    stage.misfit = offLength * offLength;
    for (int hand = 0; hand < int(std::size(Hands)); ++hand) {
        Band band = BandOf(Hands[hand], stage.level);
        float wins = stage.wins[hand] = scores.Wins(hand, target);
        float off = std::max({float(band.least) - wins, wins - float(band.most), 0.0f});
        float offMiddle = wins - float(band.least + band.most) / 2;
        stage.misfit += Hands[hand].weight * (off * off + offMiddle * offMiddle / 10);
    }
    if (NeedsUpgrades(stage.level)) stage.misfit += Scores::Wins(scores.withoutUpgrades, target) * FeltUpgrades;
}

int MostFor(const CopyConfig& level, const Scores& scores) {
    if (level.LevelPassType != LevelPassType::Coin || level.TimeOut > 0) return TrialKitchen::OutOfReach;
    float most = level.LevelMode() == LevelMode::Normal ? MostOfWorth : MostOfWorthInHard;
    return int(most * float(scores.worth + scores.worthWithoutUpgrades) / 2);
}

// With the target that fits best. What is tried more often is tried on other days, or luck would choose it.
DealtStage Try(TrialKitchen& kitchen, const StagePlan& plan, CopyConfig level, const GuestRules& rules,
               const Map<int, int>& upgrades, int times = 1) {
    DealtStage stage{.level = level, .waves = DealGuests(plan, rules, uint64_t(level.LevelId))};
    Trial trial{.level = level, .timeline = AsTimeline(level.LevelId, stage.waves), .upgrades = upgrades};
    trial.level.LevelPassValue = TrialKitchen::OutOfReach;
    uint64_t firstSeed = FirstSeedOf(level.LevelId) + 100 * (times - 1);
    Scores scores;
    for (int hand = 0; hand < int(std::size(Hands)); ++hand)
        for (int attempt = 0; attempt < Hands[hand].tries * times; ++attempt) {
            trial.skill = Hands[hand].skill;
            trial.seed = firstSeed + attempt;
            TrialEnd end = kitchen.Play(trial);
            scores.ofHand[hand].push_back(end.score);
            scores.worth = end.worth;
            if (hand == QuickHand) scores.ofQuick.push_back(std::move(end.scores));
        }
    trial.upgrades.clear();
    trial.skill = Hands[1].skill;
    trial.seed = firstSeed;
    for (int attempt = 0; attempt < TriesWithoutUpgrades; ++attempt, ++trial.seed) {
        TrialEnd end = kitchen.Play(trial);
        scores.withoutUpgrades.push_back(end.score);
        scores.worthWithoutUpgrades = end.worth;
    }

    List<int> targets;
    int step = StepOf(level), most = MostFor(level, scores);
    for (const List<int>& ofHand : scores.ofHand)
        for (int score : ofHand) targets.push_back(std::max(std::min(score, most) / step, 1) * step);
    DealtStage best{.misfit = INFINITY};
    for (int target : targets) {
        stage.level.LevelPassValue = target;
        Judge(stage, scores, rules.seconds);
        if (stage.misfit < best.misfit) best = stage;
    }
    return best;
}

int Eased(const CopyConfig& level, float ease) {
    int step = StepOf(level);
    return std::max(int(float(level.LevelPassValue) * ease) / step, 1) * step;
}

// Whoever loses is helped by the game; this must bring everybody through.
bool IsWall(TrialKitchen& kitchen, const DealtStage& stage, const Map<int, int>& upgrades) {
    Trial trial{.level = stage.level,
                .timeline = AsTimeline(stage.level.LevelId, stage.waves),
                .upgrades = upgrades,
                .skill = Hands[0].skill};
    for (int player = 0; player < SlowPlayers; ++player) {
        trial.seed = FirstSeedOf(stage.level.LevelId) + player;
        if (kitchen.IsStuckIn(trial)) return true;
    }
    return false;
}

}  // namespace

// A lack of patience tries all hands, and more time helps the slow one.
DealtStage FindStage(TrialKitchen& kitchen, const StagePlan& plan, const CopyConfig& level, const GuestRules& rules,
                     const Map<int, int>& upgrades) {
    DealtStage best{.misfit = INFINITY};
    for (float time : Changes) {
        CopyConfig row = level;
        row.OverlappedDefaultPatience = int(float(row.OverlappedDefaultPatience) * time);
        row.TimeOut = int(float(row.TimeOut) * std::max(time, 1.0f) / 5) * 5;
        DealtStage stage = Try(kitchen, plan, row, rules, upgrades);
        if (stage.misfit < best.misfit) best = std::move(stage);
        if (best.misfit < CloseEnough) break;
    }
    best = Try(kitchen, plan, best.level, rules, upgrades, TriesOfTheBest);
    if (level.RestaurantId() == FirstRestaurant) best.level.LevelPassValue = Eased(best.level, Leniency);
    for (int times = 0; times < MostEasings && IsWall(kitchen, best, upgrades); ++times)
        best.level.LevelPassValue = Eased(best.level, EasierTarget);
    return best;
}

}  // namespace cooking
