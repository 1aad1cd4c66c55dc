/*
 * Works out what remains of a level and writes it on the bar. Init prepares an attempt, then
 * Refresh is polled and rewrites the text only when the whole number changes. Both it and the
 * added-time count start from the limit less AddTime, which the count clears at its end.
 */
#include "game/cooking/screens/level_clock.h"

#include <cmath>

#include "game/cooking/customers/customer_manager.h"
#include "game/cooking/level/level_collection.h"
#include "game/cooking/level/my_tiny_game.h"
#include "game/ui/animation_utils.h"

namespace cooking {

constexpr float AddedTimeDelaySeconds = 0.3f, AddedTimeCountSeconds = 0.3f;

void LevelClock::Init(Ref<LevelCollection> levelCollection) {
    level = levelCollection;
    // A count left running from an earlier attempt would write over the new text and clear
    // AddTime.
    counting.Stop();
    lastRemain = -1;
    view.count->text = ToText(IsTimed() ? StartingSeconds() : 0);
    view.time->SetActive(IsTimed());
    view.customer->SetActive(!IsTimed());
}

int LevelClock::Refresh() {
    int remaining = IsTimed() ? RunClock() : level->CustomerMgr->GetLeftCustomerCount();
    if (remaining >= 0 && remaining != lastRemain) {
        view.count->text = ToText(remaining);
        lastRemain = remaining;
    }
    return remaining;
}

void LevelClock::ShowAddedTime() {
    if (IsTimed() && level->AddTime > 0) counting = Start(CountAddedTime());
}

bool LevelClock::IsTimed() const { return level->CopyConfig.TimeOut != 0; }

int LevelClock::StartingSeconds() const { return level->CopyConfig.TimeOut - level->AddTime; }

int LevelClock::RunClock() {
    MyTinyGame& play = *level->SceneFsmGame;
    if (!level->StartTimeoutAfterFirstCustomerShowOrder) {
        // Holds the elapsed time at zero, so the clock stands still until the first customer's
        // order shows.
        play.ResetSceneTotalElapseTime();
    } else if (!level->PlayStartTimeoutAnimation) {
        level->PlayStartTimeoutAnimation = true;
        view.animator->Play("time_start");
    }
    // Floor rather than a plain cast: 60 - 60.5 gives -1, where a cast would give 0.
    return int(std::floor(float(StartingSeconds()) - play.SceneTotalElapseTime));
}

Routine LevelClock::CountAddedTime() {
    co_await Seconds(AddedTimeDelaySeconds);
    co_await CommonUtils::DoNumberJump(view.count, StartingSeconds(), level->CopyConfig.TimeOut, AddedTimeCountSeconds);
    // With a limit of 60 and AddTime 10 the text runs from 50 to 60; clearing AddTime makes
    // RunClock start from 60 too.
    level->AddTime = 0;
}

}  // namespace cooking
