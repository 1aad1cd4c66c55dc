/*
 * Hands work to the main thread under a guard, passes delayed calls to the scheduler, and polls
 * its listeners by real time.
 */
#include "game/ads/kit/ua_sdk_utility.h"

#include "engine/base/error.h"
#include "engine/base/threads.h"
#include "engine/scene/engine.h"
#include "game/core/timers/time_sheduler.h"

namespace ads {

void UaSdkUtility::EnqueueMainThreadTask(Function<void()> task) {
    Post([task] { Guarded("MainThreadTask failed: ", task); });
}

void UaSdkUtility::DelayCall(Function<void()> action, float delay) { TimeSheduler::Schedule(delay, action); }

void UaSdkUtility::AddLooseUpdateListener(Function<void()> action, float interval) {
    Instance().looseUpdateEvent.push_back({action, interval});
}

// By index: a listener may add another.
void UaSdkUtility::Frame() {
    double now = Engine::Current().clock.realTime;
    for (int i = 0; i < looseUpdateEvent.size(); ++i) {
        // LastUpdate begins at 0, so with an interval of 5 the first call comes once realTime is
        // above 5. A late call moves the next one back.
        if (now <= looseUpdateEvent[i].LastUpdate + looseUpdateEvent[i].UpdateInterval) continue;
        looseUpdateEvent[i].UpdateAction();
        looseUpdateEvent[i].LastUpdate = now;
    }
}

}  // namespace ads
