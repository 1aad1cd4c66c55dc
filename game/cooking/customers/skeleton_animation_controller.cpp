/*
 * Plays animations on a Figure below the node and runs one stored callback when the animation that
 * was started last completes. The figure is looked up on demand, and its completion event is
 * hooked up at that moment, so that skins, mirroring and animations can be asked for in any order.
 * PlayAni records the name in aniName, and OnAnimationComplete compares against it before it runs
 * currAction. A walk is a separate tween with its own callback, so it can pause or end without
 * touching the animation.
 */
#include "game/cooking/customers/skeleton_animation_controller.h"

#include <cmath>

#include "engine/motion/figure.h"
#include "game/cooking/events/activity_utils.h"
#include "game/core/debug_util.h"
#include "game/ui/animation_utils.h"

namespace cooking {

constexpr int CharacterTrack = 1;

// Found at first use, since a pool dresses its characters while they are hidden.
Ref<Figure> SkeletonAnimationController::SkeletonView() {
    // Only a successful search is kept, so the completion handler is added once, and a character
    // without a figure is searched again at the next call.
    if (skeletonView) return skeletonView;
    skeletonView = node->GetBelow<Figure>(true);
    if (skeletonView) skeletonView->completed.Add(this, &SkeletonAnimationController::OnAnimationComplete);
    return skeletonView;
}

bool SkeletonAnimationController::SetSkin(TextView skinName) {
    return SkeletonView() && skeletonView->SetSkin(skinName);
}

void SkeletonAnimationController::SetNoramlSkin() {
    if (!SetSkin("Normal")) SetSkin("default");
}

void SkeletonAnimationController::SetMirrored(bool isMirrored) {
    if (SkeletonView()) skeletonView->mirrored = isMirrored;
}

Ref<SkeletonAnimationController> SkeletonAnimationController::Dress(Ref<Node> character, const Text& avatarName) {
    Ref<SkeletonAnimationController> controller = character->GetOrAdd<SkeletonAnimationController>();
    Text skin = ActivityUtils::GetAvatarSkin(avatarName);
    // An empty skin name goes straight to the normal skin without a log line; a name that the
    // figure refuses gets the normal skin and a log line.
    if (!skin.IsEmpty() && controller->SetSkin(skin)) return controller;
    controller->SetNoramlSkin();
    if (!skin.IsEmpty()) DebugUtil::LogError("PreloadAvatarClone skin error {0} {1}", avatarName, skin);
    return controller;
}

bool SkeletonAnimationController::PlayAni(TextView animationName, bool loop) {
    if (animationName.empty()) return false;
    bool plays = SkeletonView() && skeletonView->Play(animationName, loop, CharacterTrack);
    if (!plays && skeletonView) DebugUtil::LogError("{0}:Animation not found: {1}", node->Name(), animationName);
    // After a failed start the name is empty, so a late completion of the animation before it no
    // longer matches.
    aniName = plays ? animationName : "";
    return plays;
}

void SkeletonAnimationController::CallWhenOver(Function<void()> callback, float duration) {
    // Without a duration even an empty callback is stored, which clears an older one; with a
    // duration an empty one is ignored.
    if (duration <= 0)
        currAction = std::move(callback);
    else if (callback)
        Start(CommonUtils::DelayWork(duration, std::move(callback)));
}

bool SkeletonAnimationController::Play(TextView animationName, bool loop, Function<void()> callback, float duration) {
    bool plays = PlayAni(animationName, loop);
    if (plays || duration <= 0) CallWhenOver(std::move(callback), duration);
    return plays;
}

void SkeletonAnimationController::OnAnimationComplete(const Text& animationName) {
    // The callback is taken out of currAction before it runs, so it may start the next animation
    // and store a new callback, and a loop calls it only once.
    if (animationName == aniName) std::exchange(currAction, {})();
}

void SkeletonAnimationController::WalkTo(float targetX, float speed, Function<void()> callback, Ease ease) {
    int place = node->SiblingIndex();
    node->SetAsFirstSibling();
    // From x = -300 to 100 at speed 200 this is 400 / 200 = 2 seconds; a speed of 0 or less gives
    // 0 seconds.
    float seconds = speed > 0 ? std::abs(node->LocalPosition().x - targetX) / speed : 0;
    walkTween.Kill();
    walkTween = MoveLocalXTo(node, targetX, seconds).Ease(ease).OnComplete(this, [this, place, callback] {
        node->SetSiblingIndex(place);
        callback();
    });
}

void SkeletonAnimationController::Disabled() {
    walkTween.Kill();
    currAction = {};
}

}  // namespace cooking
