// The store's own sheet for a rating. It is prepared ahead, and each preparation is good for one launch.
#pragma once

#include "engine/scene/routine.h"
#include "game/core/singletons.h"

namespace ads {

class GooglePlayReviewManager : public Manager<GooglePlayReviewManager> {
    COMPONENT(GooglePlayReviewManager)
public:
    void Prepare() { Start(PrepareAsync()); }
    void OpenReview() { Start(OpenReviewAsync()); }

private:
    Routine PrepareAsync();
    Routine OpenReviewAsync();

    bool isPrepared = false;
};

}  // namespace ads
