// The kit's way to the main thread and the clock.
#pragma once

#include "engine/base/function.h"
#include "game/core/singletons.h"

namespace ads {

class UaSdkUtility : public Manager<UaSdkUtility> {
    COMPONENT(UaSdkUtility)
public:
    // From any thread. Tasks run in their order, in the next frame; one that fails is logged.
    static void EnqueueMainThreadTask(Function<void()> task);
    // After game seconds.
    static void DelayCall(Function<void()> action, float delay);
    // For the rest of the run, at most once in so many real seconds.
    static void AddLooseUpdateListener(Function<void()> action, float interval);

    void Frame() override;

private:
    struct UpdateEntity {
        Function<void()> UpdateAction;
        float UpdateInterval;
        double LastUpdate = 0;
    };
    List<UpdateEntity> looseUpdateEvent;
};

}  // namespace ads
