/*
 * Switches buttons off and lets a delayed call switch them on again. The manager does it on
 * request and keeps the pending calls by node, while ShieldButtonOnClick does it on each tap of
 * its own node's button as long as isUse is set.
 */
#include "game/merge/spare/shield_button.h"

namespace merge {

static Tween WakeAfter(Ref<Button> button, float seconds) {
    return CallAfter(button, seconds, [button] { button->interactable = true; }).Unscaled();
}

void ShieldButtonManager::RegisteredButton(Ref<Button> button, bool isRecover) {
    if (!button) return;
    button->interactable = false;
    if (!isRecover) return;
    // The earlier wait is dropped, so calls at 0 and 0.6 seconds bring the button back at 1.6, not
    // at 1.
    recoveries.Get(button->node->Id()).Kill();
    // Finished waits are swept out here, or the map would grow with every new node.
    recoveries.RemoveIf([](const auto& entry) { return !entry.value.IsRunning(); });
    recoveries[button->node->Id()] = WakeAfter(button, shieldingTime).OwnedBy(this);
}

void ShieldButtonOnClick::Fields(FieldList& f) {
    f("shieldButTime", shieldButTime);
    f("isUse", isUse);
}

void ShieldButtonOnClick::FirstFrame() {
    Ref<Button> button = node->Get<Button>();
    if (!button) return;
    button->clicked.Add(this, [this, button] {
        if (!isUse) return;
        button->interactable = false;
        WakeAfter(button, shieldButTime);
    });
}

void KD4::CommonUtils::SetShieldButTime(Ref<Node> node, float time) {
    if (node && node->Get<ShieldButtonOnClick>()) node->Get<ShieldButtonOnClick>()->shieldButTime = time;
}

void KD4::CommonUtils::SetShieldButUnEnable(Ref<Node> node) {
    if (node && node->Get<ShieldButtonOnClick>()) node->Get<ShieldButtonOnClick>()->isUse = false;
}

}  // namespace merge
