#include "tools/level_dealer/stage_search.h"

#include <algorithm>
#include <cmath>

namespace cooking {
namespace {

constexpr int CoinStep = 5, TriesWithoutUpgrades = 4;
constexpr float CloseEnough = 120, LeastShare = 55, LeastShareOfCombos = 35, SlowestPace = 4.5f;
constexpr float FeltUpgrades = 0.5f;  // what a win without any counts, of a hundred

// Of the pace and the patience that are usual, the nearest first.
struct Change {
    float pace, patience;
};
constexpr Change Changes[] = {{1, 1}, {1, 0.7f}, {0.88f, 1}};

struct Scores {
    List<int> ofHand[std::size(Hands)];
    List<int> withoutUpgrades;  // of the ordinary hand

    float Wins(int hand, int target) const { return Wins(ofHand[hand], target); }
    static float Wins(const List<int>& all, int target) {
        return 100.0f * float(std::ranges::count_if(all, [=](int score) { return score >= target; })) /
               float(all.size());
    }
};

// A target far below what the quick hand reaches would end the stage before it has shown its thirds.
float TooShort(const Scores& scores, const CopyConfig& level, int target) {
    float least = level.LevelPassType == LevelPassType::Combocoins ? LeastShareOfCombos : LeastShare;
    List<int> quick = scores.ofHand[2];
    std::ranges::sort(quick);
    float share = 100 * float(target) / float(std::max(quick[quick.size() / 2], 1));
    return std::max(least - share, 0.0f);
}

float Misfit(const Scores& scores, const CopyConfig& level, int target, float* wins) {
    float tooShort = TooShort(scores, level, target), misfit = tooShort * tooShort;
    for (int hand = 0; hand < int(std::size(Hands)); ++hand) {
        Band band = BandOf(Hands[hand], level);
        wins[hand] = scores.Wins(hand, target);
        float off = std::max({float(band.least) - wins[hand], wins[hand] - float(band.most), 0.0f});
        float offMiddle = wins[hand] - float(band.least + band.most) / 2;
        misfit += Hands[hand].weight * (off * off + offMiddle * offMiddle / 10);
    }
    if (!scores.withoutUpgrades.empty()) misfit += Scores::Wins(scores.withoutUpgrades, target) * FeltUpgrades;
    return misfit;
}

DealtStage Try(TrialKitchen& kitchen, const StagePlan& plan, CopyConfig level, const GuestRules& rules,
               const Map<int, int>& upgrades) {
    DealtStage stage{.level = level, .waves = DealGuests(plan, rules, uint64_t(level.LevelId)), .pace = rules.pace};
    Trial trial{.level = level, .timeline = AsTimeline(level.LevelId, stage.waves), .upgrades = upgrades};
    trial.level.LevelPassValue = TrialKitchen::OutOfReach;
    Scores scores;
    for (int hand = 0; hand < int(std::size(Hands)); ++hand)
        for (int attempt = 0; attempt < Hands[hand].tries; ++attempt) {
            trial.skill = Hands[hand].skill;
            trial.seed = FirstSeedOf(level.LevelId) + attempt;
            scores.ofHand[hand].push_back(kitchen.Play(trial).score);
        }
    if (level.RestaurantId() != FirstRestaurant) {
        for (auto& [id, upgradeLevel] : trial.upgrades) upgradeLevel = 0;
        trial.skill = Hands[1].skill;
        trial.seed = FirstSeedOf(level.LevelId);
        for (int attempt = 0; attempt < TriesWithoutUpgrades; ++attempt, ++trial.seed)
            scores.withoutUpgrades.push_back(kitchen.Play(trial).score);
    }

    List<int> targets;
    bool isInCoins = level.LevelPassType == LevelPassType::Coin || level.LevelPassType == LevelPassType::Combocoins;
    int step = isInCoins ? CoinStep : 1;
    for (const List<int>& ofHand : scores.ofHand)
        for (int score : ofHand) targets.push_back(std::max(score / step, 1) * step);
    stage.misfit = INFINITY;
    float idleness = std::max(rules.pace - SlowestPace, 0.0f);
    for (int target : targets) {
        float wins[std::size(Hands)];
        float misfit = Misfit(scores, level, target, wins) + 60 * idleness * idleness;
        if (misfit >= stage.misfit) continue;
        stage.misfit = misfit;
        stage.level.LevelPassValue = target;
        std::ranges::copy(wins, stage.wins);
    }
    return stage;
}

}  // namespace

// Pace parts the hands, and a lack of patience tries all of them.
DealtStage FindStage(TrialKitchen& kitchen, const StagePlan& plan, CopyConfig level, GuestRules rules,
                     const Map<int, int>& upgrades) {
    DealtStage best{.misfit = INFINITY};
    for (Change change : Changes) {
        GuestRules changed = rules;
        changed.pace *= change.pace;
        CopyConfig row = level;
        row.OverlappedDefaultPatience = int(float(row.OverlappedDefaultPatience) * change.patience);
        DealtStage stage = Try(kitchen, plan, row, changed, upgrades);
        if (stage.misfit < best.misfit) best = std::move(stage);
        if (best.misfit < CloseEnough) break;
    }
    return best;
}

}  // namespace cooking
