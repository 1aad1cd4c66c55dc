// What is seen of a customer: a figure that walks in from one entrance, stands at its seat with a mood, and leaves by
// the other. Whatever it is asked to play, it calls back: at once when it has no such action.
#pragma once

#include "engine/base/function.h"
#include "engine/scene/node.h"
#include "game/cooking/customers/avatar_config.h"
#include "game/core/hook.h"

namespace cooking {

class SkeletonAnimationController;

class Avatar : public Object {
public:
    using Callback = Function<void()>;

    // Stands at one of the entrances, by chance. Seat and entrances have the figure's parent.
    Avatar(Ref<Node> seatNode, Ref<Node> leftEntranceNode, Ref<Node> rightEntranceNode, const Text& avatarName,
           float speed, TextView actionName = {}, bool isMergeGame = false);
    // A figure of its own, outside of the level's pool.
    static Ref<Node> PreloadAvatarClone(const Text& avatarName, Ref<Node> root);

    const Text AvatarName;
    const cooking::AvatarJsonData AvatarJsonData;
    Text CurrentActionName;
    bool IsWalking = false;

    // "" is "stand". The action that it shows already is not begun again, and that callback is dropped.
    void PlayAction(TextView actionName, Callback endCallback = {}, float duration = 0);
    const ActionConfig* GetAnimationConfig(TextView animName) const { return AvatarJsonData.FindAction(animName); }
    void StandWithEmotion(TextView emotion, Callback cb = {}) { StandWithEmotion(emotion, false, std::move(cb)); }
    void StandWithEmotion(TextView emotion, bool foodFinish, Callback cb);
    void WalkInWithEmotion(TextView emotion, Callback cb);
    // One that has an action for it vanishes where it stands.
    void WalkOutWithEmotion(TextView emotion, Callback cb);
    void RunStandAction();
    // While it simply stands, its pose tells how much patience is left, if it has the actions for that.
    void ShowPatience(float ratio);

    // One that came from the left is mirrored for its walks.
    void TryFlipX();
    void TryRevertFlipX();
    void SetPosition(Vec3 pos, bool bLocal);
    Vec3 GetPosition(bool bLocal) const;
    void ForceSetStandPosition() { SetPosition(standPos, true); }

    void PlayAppearFx() const;
    void PlayDisAppearFx() const;

    // These two concern only a walk.
    void Stop();
    void Resume();
    // Gives the figure back to the pool; nothing calls back after this.
    void Hide();

private:
    Vec3 PlaceOf(Ref<Node> node) const;
    bool HasClipFor(TextView actionName) const;
    void Walk(TextView actionName, const ActionConfig* row, Callback arrived);
    void Appear(Callback cb);
    bool TryDisappear(TextView actionName, Callback cb);
    void Turn(bool isMirrored);

    Ref<SkeletonAnimationController> character;
    Vec3 standPos, walkOutPos;
    float speed;
    TextView standingPose;
    bool needFlipXWhenStand = false;
    bool playAppear = false, playDisAppear = false;
    bool isHidden = false;
};

// Where a figure stands in the merge game; none while that is closed.
inline Hook<Ref<Node>()> MergeNpcPlace;

}  // namespace cooking
