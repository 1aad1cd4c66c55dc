// When the player may travel between the towns, and which tabs the strip of restaurants has for them.
#pragma once

#include "game/core/singletons.h"

namespace progress {

class NewWorldModel : public Singleton<NewWorldModel> {
public:
    int UnlockLevel() const;
    bool IsOpen() const;

    bool DidAutoShowNotice() const;
    void SetAutoShowNoticeState();

    // The tabs that have a restaurant in an open area, in the order of the tables.
    List<int> GetUnlockToggles() const;
};

}  // namespace progress
