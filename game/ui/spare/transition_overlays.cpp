/*
 * Covers the screen while a scene changes. ShowNew puts a cover under the curtain root and runs
 * Appear; HideFirst takes the root's first child and runs Leave, which destroys it. The two
 * routines are tied by isShowingNow, which holds Leave back until Appear is through.
 */
#include "game/ui/spare/transition_overlays.h"

#include "engine/assets/template.h"
#include "engine/base/error.h"
#include "engine/motion/animator.h"
#include "game/assets/resources_manager.h"
#include "game/ui/animation_utils.h"
#include "game/ui/transitions/transition_windows.h"
#include "game/ui/ui_root.h"

namespace ui {

void TransitionOverlay::ShowNew(const ComponentType& type, TextView path, Function<void()> callback) {
    Ref<Template> picture = ResourcesManager::Instance().LoadResource<Template>(path);
    // Returns before touch is turned off, so nothing has to be undone.
    if (!picture) return callback();
    Ref<Node> cover = picture->Create(UIRoot::Instance().mCurtainRoot);
    cover->Add(type);
    Ref<TransitionOverlay> overlay = cover->Get<TransitionOverlay>();
    overlay->Start(overlay->Appear(callback));
}

void TransitionOverlay::HideFirst(const ComponentType& type, Function<void()> callback) {
    Ref<Node> first = UIRoot::Instance().mCurtainRoot->Child(0);
    Ref<TransitionOverlay> overlay = first ? first->Get<TransitionOverlay>() : nullptr;
    // The type must match exactly. Another overlay in first place is left standing, and the caller
    // goes on all the same.
    if (!overlay || &overlay->Type() != &type) return callback();
    overlay->Start(overlay->Leave(callback));
}

Seconds TransitionOverlay::PlayAni(TextView name) {
    Ref<Animator> animator = node->Get<Animator>();
    animator->Play(name);
    return Seconds(CommonUtils::GetAnimTime(animator, name));
}

Routine TransitionOverlay::Appear(Function<void()> callback) {
    PlayTransitionMusic();
    UIRoot::Instance().EnableTouch(false);
    isShowingNow = true;
    co_await PlayAni(showName);
    Guarded("the work behind an overlay", callback);
    // Goes down only after the callback, so a Hide called from inside it waits until it has
    // returned.
    isShowingNow = false;
}

Routine TransitionOverlay::Leave(Function<void()> callback) {
    while (isShowingNow) co_await NextFrame();
    co_await PlayAni(hideName);
    node->Destroy();
    // Touch is back on before the callback, which may therefore start another overlay that turns
    // it off again.
    UIRoot::Instance().EnableTouch(true);
    callback();
}

}  // namespace ui
