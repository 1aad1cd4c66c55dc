/*
 * Small helpers for texts, nodes, lots and animations. Those given a node, label or animator
 * accept none and then do nothing, so callers needn't check. Play also tells by its result whether
 * the state was started.
 */
#include "game/merge/common/extend_methods.h"

#include <numeric>

#include "engine/motion/animator.h"
#include "engine/motion/tween.h"
#include "game/config/texts/localization_manager.h"
#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/core/debug_util.h"

namespace merge {

Text Localized(TextView key) { return LocalizationManager::Instance().GetLocalizedString(key); }

int ExtendMethods::GetRandomWithPower(const List<int>& powers) {
    int drawn = SharedRandom().IntBelow(0, std::accumulate(powers.begin(), powers.end(), 0));
    for (int i = 0, lower = 0; i < powers.size(); lower += powers[i++])
        if (lower <= drawn && drawn <= lower + powers[i]) return i;
    DebugUtil::LogError("权值范围计算错误！");
    return -1;
}

void ExtendMethods::SafeActive(Ref<Node> node, bool active) {
    if (node) node->SetActive(active);
}

void ExtendMethods::SetString(Ref<LocalizeTextMeshUi> label, TextView key) { SetText(label, Localized(key)); }

void ExtendMethods::SetText(Ref<LocalizeTextMeshUi> label, const Text& text) {
    if (!label) return;
    label->SetTerm("");
    label->SetText(text);
}

// On false nothing was touched and `onComplete` will not run, so a caller that waits for it must
// go on by itself.
bool ExtendMethods::Play(Ref<Animator> animator, const Text& state, Function<void()> onComplete) {
    if (!animator || !animator->HasState(state)) return false;
    animator->node->SetActive(true);
    animator->SetEnabled(true);
    animator->PlayThen(state, animator, [=] {
        // Reports the end only if the animator still lives and is still in this state; one that
        // has moved on to another state stays silent.
        if (animator->IsLive() && animator->State() == state) onComplete();
    });
    animator->Evaluate();
    return true;
}

}  // namespace merge
