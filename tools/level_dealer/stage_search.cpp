#include "tools/level_dealer/stage_search.h"

#include <algorithm>
#include <cmath>

namespace cooking {
namespace {

constexpr int CoinStep = 5, TriesWithoutUpgrades = 8, TriesOfTheBest = 3;
constexpr float CloseEnough = 150;
constexpr float FeltUpgrades = 4;  // what a win without any counts, of a hundred
// Of the stage's time, which even the quick hand should need: a hard one ends narrowly.
constexpr float LeastShare = 60, LeastShareOfHard = 85, LeastSeconds = 30;
// Of a hundred guests: the last third is to be met, too, and not all wishes may be left to others.
constexpr float MostUnseen = 25, LeastShareOfWishes = 50;
// What the tries flatter is taken off the target where nobody should lose.
constexpr float Leniency = 0.88f;
// Coins that may be asked, of what the guests' dishes are worth to whoever has bought half of the upgrades that he could.
constexpr float MostOfWorth = 1.1f, MostOfWorthInHard = 1.25f;
// Of the usual time that guests and clock leave, the nearest first.
constexpr float Changes[] = {1, 0.75f, 1.35f, 0.55f, 1.8f, 2.5f};
constexpr int SlowPlayers = 60, MostOfThemStuck = 1, MostEasings = 16;
constexpr float EasierTarget = 0.93f;
constexpr int Evenings = 2, LeastPatience = 28;  // of guests who aren't said to be hasty

struct Tries {
    List<TrialEnd> ofHand[std::size(Hands)];
    List<TrialEnd> withoutUpgrades;  // of the ordinary hand

    static float Wins(const List<TrialEnd>& all, int target) {
        auto isWon = [=](const TrialEnd& end) { return end.score >= target; };
        return 100.0f * float(std::ranges::count_if(all, isWon)) / float(all.size());
    }
};

int StepOf(const CopyConfig& level) {
    bool isInCoins = level.LevelPassType == LevelPassType::Coin || level.LevelPassType == LevelPassType::Combocoins;
    return isInCoins ? CoinStep : 1;
}

int SecondsTo(int target, const TrialEnd& run) {
    return int(std::ranges::lower_bound(run.scores, target) - run.scores.begin()) + 1;
}

int Middle(List<int> numbers) {
    std::ranges::sort(numbers);
    return numbers.empty() ? 0 : numbers[numbers.size() / 2];
}

// Of a hundred dishes that are ordered, or guests who could be pleased.
float ShareOfWishes(const DealtStage& stage) {
    int wishes = 0;
    for (const Wave& wave : stage.waves)
        for (const TimelineCustomerInfo& guest : wave)
            wishes += stage.level.LevelPassType == LevelPassType::Dish ? guest.Foods.size() : 1;
    return 100 * float(stage.level.LevelPassValue) / float(wishes);
}

void Judge(DealtStage& stage, const Tries& tries, float planned) {
    int target = stage.level.LevelPassValue;
    List<int> secondsOfQuick, unseen;
    for (const TrialEnd& run : tries.ofHand[QuickHand]) secondsOfQuick.push_back(SecondsTo(target, run));
    for (const TrialEnd& run : tries.ofHand[OrdinaryHand])
        if (run.score >= target) unseen.push_back(run.unseen[SecondsTo(target, run) - 1]);
    stage.seconds = float(Middle(secondsOfQuick));
    stage.unseen = float(Middle(unseen));
    float least = stage.level.LevelMode() == LevelMode::Normal ? LeastShare : LeastShareOfHard;
    float share = 100 * stage.seconds / planned, offLength = std::max({least - share, share - 100, 0.0f});
    offLength = std::max({offLength, 2 * (stage.unseen - MostUnseen), 2 * (LeastSeconds - stage.seconds)});
    if (stage.level.LevelPassType == LevelPassType::Dish || stage.level.LevelPassType == LevelPassType::Like)
        offLength = std::max(offLength, LeastShareOfWishes - ShareOfWishes(stage));
    stage.misfit = offLength * offLength;
    for (int hand = 0; hand < int(std::size(Hands)); ++hand) {
        Band band = BandOf(Hands[hand], stage.level);
        float wins = stage.wins[hand] = Tries::Wins(tries.ofHand[hand], target);
        float off = std::max({float(band.least) - wins, wins - float(band.most), 0.0f});
        float offMiddle = wins - float(band.least + band.most) / 2;
        stage.misfit += Hands[hand].weight * (off * off + offMiddle * offMiddle / 10);
    }
    if (NeedsUpgrades(stage.level)) stage.misfit += Tries::Wins(tries.withoutUpgrades, target) * FeltUpgrades;
}

int MostFor(const CopyConfig& level, const Tries& tries) {
    if (level.LevelPassType != LevelPassType::Coin || level.TimeOut > 0) return TrialKitchen::OutOfReach;
    float most = level.LevelMode() == LevelMode::Normal ? MostOfWorth : MostOfWorthInHard;
    return int(most * float(tries.ofHand[0][0].worth + tries.withoutUpgrades[0].worth) / 2);
}

// With more time than the slowest winner took, a clock would frighten nobody.
int ClockFor(const DealtStage& stage, const Tries& tries) {
    int longest = 0, target = stage.level.LevelPassValue;
    for (const List<TrialEnd>& ofHand : tries.ofHand)
        for (const TrialEnd& run : ofHand)
            if (run.score >= target) longest = std::max(longest, SecondsTo(target, run));
    return std::min(stage.level.TimeOut, (longest / 5 + 2) * 5);
}

// With the target that fits best. What is tried more often is tried on other days, or luck would choose it.
DealtStage Try(TrialKitchen& kitchen, const StagePlan& plan, CopyConfig level, const GuestRules& rules,
               const Map<int, int>& upgrades, int times = 1) {
    DealtStage stage{.level = level, .waves = DealGuests(plan, rules, uint64_t(level.LevelId))};
    Trial trial{.level = level, .timeline = AsTimeline(level.LevelId, stage.waves), .upgrades = upgrades};
    trial.level.LevelPassValue = TrialKitchen::OutOfReach;
    uint64_t firstSeed = FirstSeedOf(level.LevelId) + 100 * (times - 1);
    Tries tries;
    for (int hand = 0; hand < int(std::size(Hands)); ++hand)
        for (int attempt = 0; attempt < Hands[hand].tries * times; ++attempt) {
            trial.skill = Hands[hand].skill;
            trial.seed = firstSeed + attempt;
            tries.ofHand[hand].push_back(kitchen.Play(trial));
        }
    trial.upgrades.clear();
    trial.skill = Hands[OrdinaryHand].skill;
    trial.seed = firstSeed;
    for (int attempt = 0; attempt < TriesWithoutUpgrades; ++attempt, ++trial.seed)
        tries.withoutUpgrades.push_back(kitchen.Play(trial));

    List<int> targets;
    int step = StepOf(level), most = MostFor(level, tries);
    for (const List<TrialEnd>& ofHand : tries.ofHand)
        for (const TrialEnd& end : ofHand) targets.push_back(std::max(std::min(end.score, most) / step, 1) * step);
    DealtStage best{.misfit = INFINITY};
    for (int target : targets) {
        stage.level.LevelPassValue = target;
        Judge(stage, tries, rules.seconds);
        if (stage.misfit < best.misfit) best = stage;
    }
    best.shortestClock = ClockFor(best, tries);
    return best;
}

int Eased(const CopyConfig& level, float ease) {
    int step = StepOf(level);
    return std::max(int(float(level.LevelPassValue) * ease) / step, 1) * step;
}

// Whoever loses is helped by the game, which must bring him through.
bool IsWall(TrialKitchen& kitchen, const DealtStage& stage, const Map<int, int>& upgrades) {
    Trial trial{.level = stage.level,
                .timeline = AsTimeline(stage.level.LevelId, stage.waves),
                .upgrades = upgrades,
                .skill = Hands[0].skill};
    int stuck = 0;
    for (int player = 0; player < SlowPlayers && stuck <= MostOfThemStuck; ++player) {
        trial.seed = FirstSeedOf(stage.level.LevelId) + player;
        stuck += kitchen.IsStuckIn(trial);
    }
    return stuck > MostOfThemStuck;
}

}  // namespace

// A lack of patience tries all hands, and more time helps the slow one. Where the win comes before the last guests, the
// evening is made shorter.
DealtStage FindStage(TrialKitchen& kitchen, const StagePlan& plan, const CopyConfig& level, GuestRules rules,
                     const Map<int, int>& upgrades) {
    DealtStage best{.misfit = INFINITY};
    float seconds = rules.seconds;
    for (int evening = 0; evening < Evenings; ++evening) {
        for (float time : Changes) {
            CopyConfig row = level;
            row.OverlappedDefaultPatience = int(float(row.OverlappedDefaultPatience) * time);
            if (!plan.isHasty) row.OverlappedDefaultPatience = std::max(row.OverlappedDefaultPatience, LeastPatience);
            row.TimeOut = int(float(row.TimeOut) * std::max(time, 1.0f) / 5) * 5;
            DealtStage stage = Try(kitchen, plan, row, rules, upgrades);
            if (stage.misfit < best.misfit) {
                best = std::move(stage);
                seconds = rules.seconds;
            }
            if (best.misfit < CloseEnough) break;
        }
        if (best.unseen <= MostUnseen) break;
        rules.seconds *= std::max(1.1f - best.unseen / 100, 0.6f);
    }
    rules.seconds = seconds;
    best = Try(kitchen, plan, best.level, rules, upgrades, TriesOfTheBest);
    best.level.TimeOut = best.shortestClock;
    if (level.RestaurantId() == FirstRestaurant) best.level.LevelPassValue = Eased(best.level, Leniency);
    for (int times = 0; times < MostEasings && IsWall(kitchen, best, upgrades); ++times)
        best.level.LevelPassValue = Eased(best.level, EasierTarget);
    return best;
}

}  // namespace cooking
