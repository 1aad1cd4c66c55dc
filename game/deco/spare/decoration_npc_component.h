// A figure of a story in the town, for authored scenes to move: it walks, turns, celebrates and leads the camera. It is
// a flat skeleton, whose animations begin with a direction, or a model with an animator, which turns; or both.
#pragma once

#include "engine/motion/animator.h"
#include "engine/motion/figure.h"
#include "game/deco/spare/decoration_story_data.h"

namespace deco {

class UIWorldSceneNPCDialogController;

struct AnimationState {
    Text animationName{};
    bool animationLoop = false;
    float animationSpeed = 1;
    DecorationWalkDirection animationDirection = DecorationWalkDirection::None;  // Auto keeps its facing
    bool animationUseAngle = false;
    float animationAngle = 0;
};

class DecorationNpcComponent : public Component {
    COMPONENT(DecorationNpcComponent)
public:
    Vec3 InitRotation;
    float TurnRate = 10;  // turns a second, whatever their angle
    float WalkSpeed = 1;  // of the walk's animation
    List<Text> HappyAnimationNameList;
    List<float> HappyAnimationDurationList;
    float HappyAnimationDelayTime = 2;
    Ref<UIWorldSceneNPCDialogController> Dialog;

    void CheckInit();
    void BindStory(DecorationStoryComponent& story);
    // These two answer the former value.
    int ChangeAreaId(int newAreaId);
    Text SetWalkAnimationName(Text name) { return std::exchange(walkAnimationName, std::move(name)); }
    Ref<Node> TalkTip() const { return talkTip; }

    // --- Its place ---

    Vec2 WalkPosition() const { return node->Position().XY(); }
    // One step of a walk: it faces that way and moves its legs.
    void SetWalkPosition(Vec2 position);
    void Fly(Vec2 position);
    float ExtraZ() const { return extraZ; }
    void SetExtraZ(float z);
    // False, down and 0 for two equal points.
    static bool CalculateDirection(Vec2 from, Vec2 to, DecorationWalkDirection& direction, float& angle);

    // --- The camera and the mask ---

    Vec2 CameraPosition() const { return WalkPosition(); }
    void SetCameraPosition(Vec2 position);
    float CameraSize() const;
    void SetCameraSize(float size);
    Vec2 CameraFollowDiff() const { return cameraFollowDiff; }
    void SetCameraFollowDiff(Vec2 offset);
    Colour MaskColor() const;
    void SetMaskColor(Colour colour);

    // --- Animations. An animator gets them in the next frame, unless they are forced. ---

    void PlayAnimationWithCheck(TextView animationName, bool loop, DecorationWalkDirection direction,
                                float animationSpeed, bool forceApply);
    void PlayAnimationWithAngle(TextView animationName, float angle, bool loop, float animationSpeed, bool forceApply);
    void PlayAnimation(TextView animationName, bool loop);
    void ApplyAnimation(const AnimationState& state);
    void CacheNpcAnimation();
    void ApplyCacheNpcAnimation();
    // After a delay; then it goes back to what it did, unless it was told otherwise meanwhile.
    void BeHappy(int index);

    void Fields(FieldList& f) override;
    void Created() override { CheckInit(); }
    void Frame() override;

private:
    void Request(const AnimationState& state, bool forceApply, float forcedAngle);
    void TurnTo(float angle);
    void ShowAngle();
    void ShowProps(TextView animationName);

    Ref<Figure> skeleton;
    Ref<Animator> animator;
    Ref<Node> talkTip, saoba, shouji, xiangji;  // the last three are its broom, phone and camera
    bool initFinished = false;

    int areaId = 0;
    Vec3 areaBaseAnchor;
    float extraZ = 0;
    Vec2 cameraFollowDiff;

    DecorationWalkDirection currentDirection = DecorationWalkDirection::Up;
    float currentAngle = 0, startAngle = 0, targetAngle = 0, angleEscapeTime = 0;

    Text walkAnimationName;
    AnimationState animationState, animationCacheState;
    bool animationDirty = false, inHappy = false;
};

}  // namespace deco
