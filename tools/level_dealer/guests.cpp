#include "tools/level_dealer/guests.h"

#include <algorithm>
#include <cmath>

#include "engine/base/random.h"
#include "engine/base/strings.h"
#include "game/config/cooking/level_ids.h"

namespace cooking {
namespace {

constexpr int Seats = 4, NewFoodWeight = 4;
// In seconds: a quick hand serves a dish in the first, and then looks at an empty counter for the second. Nobody likes to
// wait while a clock runs, or where it should be hard.
constexpr float QuickestPace = 1.2f, Breath = 2.2f, BreathInHaste = 1;
constexpr float ShareOfArrivals = 0.62f;  // of the stage's time: whoever finds no seat waits outside

float ToHalves(float seconds) { return std::round(seconds * 2) / 2; }

class Dealer {
public:
    Dealer(const StagePlan& stage, const GuestRules& rules, uint64_t seed) : stage(stage), rules(rules), random(seed) {
        for (const FoodConfig& food : rules.map->FoodConfigs()) {
            if (food.Servable != 1 || !Contains(food.Type, "f") || food.UnlockLevel > rules.levelId) continue;
            for (int i = IsPutTogether(food) && IsNew(food) ? NewFoodWeight : 1; i > 0; --i) menu.push_back(food.Id);
        }
    }

    List<Wave> Deal() {
        List<Wave> waves;
        float clock = 0, gap = 0;  // until the next wave
        for (int third = 0; third < stage.acts.size(); ++third) {
            int fad = AnyDish();
            while (!IsPutTogether(*rules.map->GetFoodConfigByFoodId(fad))) fad = AnyDish();
            float end = ShareOfArrivals * rules.seconds * float(third + 1) / float(stage.acts.size());
            while (clock < end) {
                Wave wave = DealWave(stage.acts[third], fad);
                wave[0].Time = gap;
                for (const TimelineCustomerInfo& guest : wave) clock += guest.Time;
                gap = GapAfter(wave);
                waves.push_back(std::move(wave));
            }
        }
        if (CommonUtils::GetSubLevelFromLevelId(rules.levelId) == 1) BringNewFoodForward(waves);
        return waves;
    }

private:
    bool IsNew(const FoodConfig& food) const {
        auto isIn = [&](int part) { return food.Id == part || food.Ingredients.Contains(part); };
        return std::ranges::any_of(rules.newFoods, isIn);
    }
    // Else a machine makes it, and if many wanted it, everybody would wait for that.
    static bool IsPutTogether(const FoodConfig& food) { return !food.Ingredients.empty(); }
    int AnyDish() { return menu[random.IntBelow(0, menu.size())]; }
    float GapAfter(const Wave& wave) {
        float gap = stage.hasClock || stage.mode != LevelMode::Normal ? BreathInHaste : Breath;
        for (const TimelineCustomerInfo& guest : wave) gap += QuickestPace * float(guest.Foods.size());
        return ToHalves(gap * random.Float(0.9f, 1.1f));
    }

    // Everybody makes one at once, and it would burn if nobody wanted it.
    void BringNewFoodForward(List<Wave>& waves) const {
        constexpr int Soon = 3;
        List<List<int>*> orders;
        for (Wave& wave : waves)
            for (TimelineCustomerInfo& guest : wave) orders.push_back(&guest.Foods);
        auto hasNew = [&](const List<int>* foods) {
            return std::ranges::any_of(*foods, [&](int id) { return IsNew(*rules.map->GetFoodConfigByFoodId(id)); });
        };
        auto first = std::ranges::find_if(orders, hasNew);
        if (first != orders.end() && first - orders.begin() >= Soon) std::swap(**first, *orders[0]);
    }

    Wave DealWave(Act act, int fad) {
        int guests = act == Act::rush ? random.IntUpTo(3, Seats) : act == Act::mixed ? random.IntUpTo(1, 2) : 1;
        if (act == Act::fad || act == Act::feast) guests = random.IntUpTo(1, 2);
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
