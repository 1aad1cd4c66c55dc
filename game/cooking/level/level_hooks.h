// Where features enter that take part in every level without the level knowing them: live events, offers, videos.
//
//     LevelHooks::Instance().Won.Add(this, &ContinuousPassModel::OnLevelWon);
//
// Events that dress up customers or own a level have their way in game/events/activity_utils.h.
#pragma once

#include "engine/base/function.h"
#include "engine/scene/callbacks.h"
#include "game/config/cooking/boost_type.h"
#include "game/core/singletons.h"

namespace cooking {

class Customer;
class LevelCollection;

// An event that counts wins in a row, and grants boosts for them. The count is at stake while a level is played: it is
// out of the save, so that a level that is never finished loses it too.
class StreakEvent : public Object {
public:
    virtual bool IsActivityOpened() const = 0;
    virtual bool IsHaveBuff(BoostTypeEnum boost) = 0;
    // Takes the count out of the save and remembers it.
    virtual void SaveCurrentWinCount() = 0;
    // Puts it back, with one more.
    virtual void RecoveryWinCount() = 0;
    // Forgets it.
    virtual void ResetSaveWinCount() = 0;
};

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

    Ref<StreakEvent> WinStreak;
    // It counts neither in an event's restaurant nor in that of the continuous pass.
    Ref<StreakEvent> MysteryBox;

    // Calls that operation of each streak that counts in the restaurant.
    void TellStreaks(int mapId, void (StreakEvent::*operation)()) const;
};

}  // namespace cooking
