#include "tools/level_dealer/stage_search.h"

#include <algorithm>
#include <cmath>

namespace cooking {
namespace {

constexpr int CoinStep = 5, TriesWithoutUpgrades = 8;
constexpr float CloseEnough = 150;
constexpr float FeltUpgrades = 1;  // what a win without any counts, of a hundred
// Of the stage's time, which even the quick hand should need, and of what the guests wish for: the thirds are to be seen,
// and a hard one ends narrowly.
constexpr float LeastShare = 60, LeastShareOfHard = 85, LeastShareOfWishes = 50;
// What the tries flatter is taken off the target where nobody should lose.
constexpr float Leniency = 0.88f;
// Coins that may be asked, of what the guests' dishes are worth with half of the upgrades: not everybody buys them all.
constexpr float MostOfWorth = 1, MostOfWorthInHard = 1.15f;
// Of the usual time that guests and clock leave, the nearest first.
constexpr float Changes[] = {1, 1.4f, 0.7f, 2};

struct Scores {
    List<int> ofHand[std::size(Hands)];
    List<int> withoutUpgrades;  // of the ordinary hand
    List<List<int>> ofQuick;    // second by second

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
    if (!scores.withoutUpgrades.empty()) stage.misfit += Scores::Wins(scores.withoutUpgrades, target) * FeltUpgrades;
}

DealtStage Try(TrialKitchen& kitchen, const StagePlan& plan, CopyConfig level, const GuestRules& rules,
               const Map<int, int>& upgrades) {
    DealtStage stage{.level = level, .waves = DealGuests(plan, rules, uint64_t(level.LevelId))};
    Trial trial{.level = level, .timeline = AsTimeline(level.LevelId, stage.waves), .upgrades = upgrades};
    trial.level.LevelPassValue = TrialKitchen::OutOfReach;
    Scores scores;
    for (int hand = 0; hand < int(std::size(Hands)); ++hand)
        for (int attempt = 0; attempt < Hands[hand].tries; ++attempt) {
            trial.skill = Hands[hand].skill;
            trial.seed = FirstSeedOf(level.LevelId) + attempt;
            TrialEnd end = kitchen.Play(trial);
            scores.ofHand[hand].push_back(end.score);
            if (hand == QuickHand) scores.ofQuick.push_back(std::move(end.scores));
        }
    if (level.RestaurantId() != FirstRestaurant) {
        trial.upgrades.clear();
        trial.skill = Hands[1].skill;
        trial.seed = FirstSeedOf(level.LevelId);
        for (int attempt = 0; attempt < TriesWithoutUpgrades; ++attempt, ++trial.seed)
            scores.withoutUpgrades.push_back(kitchen.Play(trial).score);
    }

    List<int> targets;
    int step = StepOf(level);
    for (const List<int>& ofHand : scores.ofHand)
        for (int score : ofHand) targets.push_back(std::max(score / step, 1) * step);
    DealtStage best{.misfit = INFINITY};
    for (int target : targets) {
        stage.level.LevelPassValue = target;
        Judge(stage, scores, rules.seconds);
        if (stage.misfit < best.misfit) best = stage;
    }
    return best;
}

int WorthOf(int foodId, const MapConfigSet& map) {
    const FoodConfig& food = *map.GetFoodConfigByFoodId(foodId);
    if (!food.Price.empty()) return food.Price[1];
    int worth = 0;
    for (int part : food.Ingredients) worth += WorthOf(part, map);
    return worth;
}

int FairTarget(const DealtStage& stage, const GuestRules& rules) {
    const CopyConfig& level = stage.level;
    float target = float(level.LevelPassValue);
    if (level.RestaurantId() == FirstRestaurant) target *= Leniency;
    if (level.LevelPassType == LevelPassType::Coin && level.TimeOut == 0) {
        int worth = 0;
        for (const Wave& wave : stage.waves)
            for (const TimelineCustomerInfo& guest : wave)
                for (int food : guest.Foods) worth += WorthOf(food, *rules.map);
        float most = level.LevelMode() == LevelMode::Normal ? MostOfWorth : MostOfWorthInHard;
        target = std::min(target, most * float(worth));
    }
    int step = StepOf(level);
    return std::max(int(target) / step, 1) * step;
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
    best.level.LevelPassValue = FairTarget(best, rules);
    return best;
}

}  // namespace cooking
