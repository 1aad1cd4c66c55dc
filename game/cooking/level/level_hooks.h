// The moments of a level, for features that only listen: live events, offers, videos.
//
//     LevelHooks::Instance().Won.Add(this, &ContinuousPassModel::OnLevelWon);
//
// Events that the level asks in turn enter in_level_events.h; those that dress up customers or own a level have their
// way in game/cooking/events/activity_utils.h.
#pragma once

#include "engine/scene/callbacks.h"
#include "game/core/hook.h"
#include "game/core/singletons.h"

namespace cooking {

class Customer;
class LevelCollection;

class LevelHooks : public Singleton<LevelHooks> {
public:
    // Before a level is gathered: what the last one has left is forgotten.
    Callbacks<> Entering;
    // Before every attempt, the first and each retry: the videos may be offered anew.
    Callbacks<> AttemptBegins;
    // The level's rows are there, and nothing of it is built yet.
    Callbacks<LevelCollection&> Gathered;
    // A customer has got all of the order.
    Callbacks<LevelCollection&, Ref<Customer>> OrderFinished;
    Callbacks<LevelCollection&> Won;
    // After Won, unless an event ends the level with windows of its own.
    Callbacks<LevelCollection&> WinCounted;
    Callbacks<LevelCollection&> Left;
};

// The developer's menu of a level, and whether this build shows the way to it.
inline Hook<void(LevelCollection&)> OpenLevelDebugMenu;
inline Hook<bool()> CanShowDebugUI;

}  // namespace cooking
