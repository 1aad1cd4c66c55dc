// A row of slots for the shields that protect the town: the template "town/shields". It shows what its callers set.
#pragma once

#include "engine/base/list.h"
#include "engine/scene/node.h"
#include "game/rooms.h"

namespace deco {

class ShieldItemController : public Component {
    COMPONENT(ShieldItemController)
public:
    bool IsEmpty = true;

    void SetNormalState(bool isActive);
    void PlayGetShieldAnim();
    void PlayLoseShieldAnim();
    void PlayOverflowShieldAnim();
};

class ShieldGroupController : public Component {
    COMPONENT(ShieldGroupController)
public:
    // A loss takes the last shield, a gain fills the first empty slot; one too many spins off the last slot.
    void LocalShieldChange(bool isAdd, bool isOverflow);

    // Both are none where there is no such slot.
    Ref<ShieldItemController> GetFirstEmptyShieldSlot_Local() const;
    Ref<ShieldItemController> GetLastFullShieldSlot_Local() const;
    // The one that has changed when the town has so many shields.
    Ref<ShieldItemController> GetEmptyShieldSlot(int totalNum, bool isAdd) const;
    // Up to the second, which is left out.
    List<Ref<Node>> GetEmptyShieldSlots(int fromIdx, int toIndx) const;
    Ref<Node> GetLastShieldSlot() const { return slots.back()->node; }

    void Created() override;

private:
    List<Ref<ShieldItemController>> slots;
};

}  // namespace deco
