// The two numbers by which the merge game tunes its ads: the group that the config hub has drawn, and a sub group that
// follows from when the player first paid. And the pacing of offers that follow spending.
#pragma once

#include "engine/base/enum.h"
#include "game/core/singletons.h"

namespace merge {

// A player only ever moves to a higher number.
ENUM(CommercialUserType, JustEntered = 101, NotPaidWithin96hours = 201, FirstPayBetween24To48Hours = 301,
     FirstPayBetween48To72Hours, FirstPayBetween72To96Hours, FirstPayOver96Hours, FirstPayWithin24hours = 401)

namespace KD4 {

class UserGroupManager : public Singleton<UserGroupManager> {
public:
    static int UserGroup();
    static int SubUserGroup();
    // "100_101"
    static Text GetPlatformUserGroupString() { return Format("{0}_{1}", UserGroup(), SubUserGroup()); }
    // Milliseconds.
    static int64_t TimeAfterInstall();

    // From now on it hears of purchases and of new configs.
    void Init();
    // Only into a sub group that has a Common row.
    static void SetSubUserGroup(CommercialUserType type);
    // For whoever hasn't paid in his first four days.
    static void UpdateSubUserGroup();

private:
    void OnIAPItemPaid();
    void OnConfigHubUpdated();

    bool isAddEvent = false;
};

}  // namespace KD4

// An offer without a row may always show, and nothing is booked of it.
class ConsumeExtendManager {
public:
    static bool CanShowConsumeExtend(int id) { return !IsFailedByCDOK(id) && !IsFailedWithinLimit(id); }
    static bool IsFailedByCDOK(int id);
    static bool IsFailedWithinLimit(int id);
    static void ADConsumeRecord(int id);
    static void ADConsumeRecord(const Text& placement);
};

}  // namespace merge
