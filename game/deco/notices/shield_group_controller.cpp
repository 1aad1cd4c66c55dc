/*
 * Keeps a row of shield slots and animates gains and losses in it. Each slot remembers whether it
 * is empty, and LocalShieldChange picks the slot to animate by those flags. GetEmptyShieldSlot and
 * GetEmptyShieldSlots go by numbers alone and do not look at the flags.
 */
#include "game/deco/notices/shield_group_controller.h"

#include "engine/motion/animator.h"
#include "game/config/town_defines.h"

namespace deco {

void ShieldItemController::SetNormalState(bool isActive) {
    node->Find("EnabledImage")->SetActive(isActive);
    IsEmpty = !isActive;
}

void ShieldItemController::PlayGetShieldAnim() {
    node->Get<Animator>()->Play("Shield_appear");
    // The state changes at once and does not wait for the animation, so a second gain in the same
    // frame already finds the next slot.
    SetNormalState(true);
}

void ShieldItemController::PlayLoseShieldAnim() {
    node->Get<Animator>()->Play("Shield_disappear");
    SetNormalState(false);
}

// The slot stays full: only the surplus shield is lost, so IsEmpty is left alone.
void ShieldItemController::PlayOverflowShieldAnim() { node->Get<Animator>()->Play("Shield_disappear_spin"); }

void ShieldGroupController::Created() {
    // The nodes count from 1 and the list from 0, so Shield1 is slots[0].
    for (int number = 1; number <= ConstDefine::MAX_SHIELD_NUM; ++number)
        slots.push_back(node->Find(Format("Shield{0}", number))->GetOrAdd<ShieldItemController>());
}

void ShieldGroupController::LocalShieldChange(bool isAdd, bool isOverflow) {
    if (isAdd && isOverflow) return slots.back()->PlayOverflowShieldAnim();
    Ref<ShieldItemController> slot = isAdd ? GetFirstEmptyShieldSlot_Local() : GetLastFullShieldSlot_Local();
    if (slot) isAdd ? slot->PlayGetShieldAnim() : slot->PlayLoseShieldAnim();
}

Ref<ShieldItemController> ShieldGroupController::GetFirstEmptyShieldSlot_Local() const {
    for (Ref<ShieldItemController> slot : slots)
        if (slot->IsEmpty) return slot;
    return nullptr;
}

Ref<ShieldItemController> ShieldGroupController::GetLastFullShieldSlot_Local() const {
    for (int index = slots.size() - 1; index >= 0; --index)
        if (!slots[index]->IsEmpty) return slots[index];
    return nullptr;
}

Ref<ShieldItemController> ShieldGroupController::GetEmptyShieldSlot(int totalNum, bool isAdd) const {
    // A gain that makes 3 and a loss that leaves 2 both mean index 2. The clamp catches the ends:
    // a gain with a total of 0 gives the first slot, not -1.
    return slots[Clamp(isAdd ? totalNum - 1 : totalNum, 0, slots.size() - 1)];
}

List<Ref<Node>> ShieldGroupController::GetEmptyShieldSlots(int fromIdx, int toIndx) const {
    List<Ref<Node>> nodes;
    // Both bounds are cut to the row: from -1 to 2 gives slots 0 and 1, and an empty or reversed
    // range gives an empty list.
    for (int index = std::max(fromIdx, 0); index < std::min(toIndx, slots.size()); ++index)
        nodes.push_back(slots[index]->node);
    return nodes;
}

}  // namespace deco
