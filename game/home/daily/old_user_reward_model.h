// Buildings for free, for a player who has come far enough: offered past one level, his past a second. They are those
// of the welcome week's last day, so it is silent during that week. Nothing is saved but that he owns them.
#pragma once

#include "engine/base/list.h"
#include "game/core/singletons.h"

namespace deco {
class DecoItem;
}

namespace home {

class OldUserRewardModel : public Singleton<OldUserRewardModel> {
public:
    static int UnlockLevel();
    static int RewardUnlockLevel();
    static List<int> BuildingList();
    // Those of the list that the town has.
    static List<Ref<DecoItem>> Buildings();
    // Makes it the player's, and puts it in its place.
    static void Build(DecoItem& item);

    bool IsUnlock() const;
    bool IsRewardUnlock() const;
    // Those that he neither owns nor has unlocked in advance.
    int CanClaimNum() const;
    // It is on offer.
    bool CanClaim() const;
    // The same, and it is earned.
    bool IsOpen() const { return IsRewardUnlock() && CanClaim(); }
    bool TryAutoOpen();
    void Claim();
    void OnPreview();
};

}  // namespace home
