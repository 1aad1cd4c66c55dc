#include "tools/level_dealer/guests.h"

#include <algorithm>
#include <cmath>

#include "engine/base/random.h"
#include "engine/base/strings.h"

namespace cooking {
namespace {

constexpr int Seats = 4, NewFoodWeight = 4;

float ToHalves(float seconds) { return std::round(seconds * 2) / 2; }

class Dealer {
public:
    Dealer(const StagePlan& stage, const GuestRules& rules, uint64_t seed) : stage(stage), rules(rules), random(seed) {
        for (const FoodConfig& food : rules.map->FoodConfigs()) {
            if (food.Servable != 1 || !Contains(food.Type, "f") || food.UnlockLevel > rules.levelId) continue;
            bool isNew = std::ranges::any_of(rules.newFoods, [&](int id) { return IsMadeOf(food, id); });
            for (int i = isNew ? NewFoodWeight : 1; i > 0; --i) menu.push_back(food.Id);
        }
    }

    List<Wave> Deal() {
        List<Wave> waves;
        float clock = 0, due = 0;  // due: when the next wave may come, by what was ordered
        for (int third = 0; third < stage.acts.size(); ++third) {
            int fad = AnyDish();
            float end = rules.seconds * float(third + 1) / float(stage.acts.size());
            while (due < end) {
                Wave wave = DealWave(stage.acts[third], fad);
                wave[0].Time = waves.empty() ? 0 : std::max(1.0f, ToHalves(due - clock));
                for (const TimelineCustomerInfo& guest : wave) clock += guest.Time, due += Work(guest);
                waves.push_back(std::move(wave));
            }
        }
        return waves;
    }

private:
    bool IsMadeOf(const FoodConfig& food, int part) const { return food.Id == part || food.Ingredients.Contains(part); }
    int AnyDish() { return menu[random.IntBelow(0, menu.size())]; }
    float Work(const TimelineCustomerInfo& guest) {
        return rules.pace * float(guest.Foods.size()) * random.Float(0.9f, 1.1f);
    }

    Wave DealWave(Act act, int fad) {
        int guests = act == Act::rush ? random.IntUpTo(3, Seats) : act == Act::mixed ? random.IntUpTo(1, 2) : 1;
        if (act == Act::fad) guests = random.IntUpTo(1, 2);
        Wave wave;
        for (int i = 0; i < guests; ++i) {
            int dishes = act == Act::feast ? random.IntUpTo(2, 3) : act == Act::mixed ? random.IntUpTo(1, 2) : 1;
            TimelineCustomerInfo guest{.Time = i == 0 ? 0 : act == Act::rush ? 0.5f : float(random.IntUpTo(2, 4)) / 2};
            // Nobody orders one dish twice, unless it is all the fashion.
            for (int tries = 0; guest.Foods.size() < dishes && tries < 20; ++tries)
                if (int dish = act == Act::fad ? fad : AnyDish(); !guest.Foods.Contains(dish))
                    guest.Foods.push_back(dish);
            wave.push_back(std::move(guest));
        }
        return wave;
    }

    const StagePlan& stage;
    const GuestRules& rules;
    Random random;
    List<int> menu;  // a dish that comes up more often is in it more than once
};

}  // namespace

List<Wave> DealGuests(const StagePlan& stage, const GuestRules& rules, uint64_t seed) {
    return Dealer(stage, rules, seed).Deal();
}

TimelineConfig AsTimeline(int levelId, const List<Wave>& waves) {
    TimelineConfig timeline{.LevelId = levelId};
    for (const Wave& wave : waves) timeline.Infos.insert(timeline.Infos.end(), wave.begin(), wave.end());
    return timeline;
}

}  // namespace cooking
