// Drives a character's figure: its skin, one animation at a time with a call at its end, and walks to the left or
// right. Hiding the node ends the walk and drops all that was still to be called.
#pragma once

#include "engine/motion/tween.h"
#include "game/rooms.h"

namespace engine {
class Figure;
}

namespace cooking {

class SkeletonAnimationController : public Component {
    COMPONENT(SkeletonAnimationController)
public:
    // False when there is no skin of exactly that name.
    bool SetSkin(TextView skinName);
    // "Normal", or else "default".
    void SetNoramlSkin();
    // It turns to the other side.
    void SetMirrored(bool isMirrored);
    // Gives a fresh copy of a character's template its controller and its skin: an event's, or else the normal one.
    static Ref<SkeletonAnimationController> Dress(Ref<Node> character, const Text& avatarName);

    // False, with a line in the log, when the figure has no such animation.
    bool PlayAni(TextView animationName, bool loop);
    // Calls back after `duration` seconds; with 0, when the animation completes for the first time.
    void CallWhenOver(Function<void()> callback, float duration);
    // Both in one.
    bool Play(TextView animationName, bool loop, Function<void()> callback = {}, float duration = 0);
    // What was started last; "" when that failed.
    const Text& AniName() const { return aniName; }

    // Behind its siblings, for as long as the way takes at that speed.
    void WalkTo(float targetX, float speed, Function<void()> callback, Ease ease = Ease::Linear);
    // These two concern only the walk.
    void Stop() { walkTween.Pause(); }
    void Resume() { walkTween.Resume(); }

    void Disabled() override;

private:
    Ref<Figure> SkeletonView();
    void OnAnimationComplete(const Text& animationName);

    Ref<Figure> skeletonView;
    Text aniName;
    Function<void()> currAction;
    Tween walkTween;
};

}  // namespace cooking
