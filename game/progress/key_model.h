// The keys that levels give. They are counted twice: as round keys, here, which open rounds and restaurants; and as a
// resource of their kind, which pays for the town. A win raises both, and each is spent by itself.
#pragma once

#include "game/analytics/item_change_reason_args.h"
#include "game/core/resource_id.h"
#include "game/core/singletons.h"

namespace progress {

class KeyModel : public Singleton<KeyModel> {
public:
    int KeyFlyLevelIdx = 0;  // the level whose key was won last

    // The round keys in hand, and all that were ever won.
    static int PlayerKeys();
    static int PlayerKeysRecord();
    // Of either kind. False for less than 1.
    bool AddKey(int num, const ItemChangeReasonArgs& args, ResourceId resourceId);
    // Round keys only. False, and nothing is taken, for less than 1 or more than there are.
    bool CostKey(int costNum, const ItemChangeReasonArgs& args);
    // Whether their bar is shown: until the level is played from which on new keys are won.
    bool CanShow() const;
    // Sets both counts; less than 1 is ignored.
    void Debug_AddKey(int num);
};

// The second kind of key, as the town spends it.
class NewKeyModel : public Singleton<NewKeyModel> {
public:
    int NewKeyNum() const;
    void AddNewKey(int num, const ItemChangeReasonArgs& args);
    void CostNewKey(int costNum, const ItemChangeReasonArgs& args);
};

}  // namespace progress
