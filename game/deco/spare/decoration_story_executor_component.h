// Plays a scripted scene (decoration_story_data.h) with the figure that it sits on. The figure's steps and the camera's
// run side by side; the story is over when both are.
#pragma once

#include "engine/draw/camera.h"
#include "engine/motion/figure.h"
#include "game/deco/spare/decoration_story_data.h"

namespace deco {

class UIWorldSceneNPCDialogController;

class DecorationStoryExecutorComponent : public Component {
    COMPONENT(DecorationStoryExecutorComponent)
public:
    Ref<Node> PathRoot;  // with one, it starts by itself
    Ref<Figure> Skeleton;
    float Speed = 1;  // units a second
    Ref<UIWorldSceneNPCDialogController> Dialog;
    Ref<Node> TalkTip;

    static DecorationStoryData ParsePath(const Node& pathRoot);
    const DecorationStoryData& Data() const { return data; }

    // The map's content lies three levels above the path.
    void SetDataByPathRoot(const Node& pathRoot);
    // Calls back once: at the first end, or when it is removed.
    void SetData(const Node& areaRoot, DecorationStoryData story, Ref<Camera> storyCamera, Function<void()> onEnd);
    // The figure does at once what is left; the camera goes on.
    void QuickEnd();
    void OnRemoved() { OnFinished(); }

    // Holds the story meanwhile; with a negative duration until ExitInsertAnimation.
    void InsertHappyAnimation(TextView animationName, float duration);
    void ExitInsertAnimation();
    void PlaySkeletonAnimation(TextView animationName, bool loop);
    void PlaySkeletonAnimationWithDirection(TextView animationName, bool loop);

    void Fields(FieldList& f) override;
    void Created() override;
    void FixedFrame() override;

private:
    void Reset();
    void OnFinished();

    bool HasAction() const { return index < data.actionList.size(); }
    void OnActionStart(const StoryFigureStep& action, bool quickEnd);
    void UpdateAction(const StoryFigureStep& action, float seconds);
    void NextAction();
    DecorationWalkDirection CalculateDirection(Vec2 from, Vec2 to);
    void SetPosition(Vec2 position);

    bool HasCameraAction() const { return cameraIndex < data.cameraActionList.size(); }
    void OnCameraActionStart();
    bool EaseCamera(const StoryCameraStep& action, float duration, float seconds);
    void UpdateCameraAction(const StoryCameraStep& action, float seconds);

    DecorationStoryData data;
    Vec3 areaBaseAnchor;
    Function<void()> callback;
    bool finished = true;  // also before it has a story

    DecorationWalkDirection currentDirection = DecorationWalkDirection::Down;
    int index = 0;
    float currentEscapeTime = 0;

    Ref<Camera> camera;
    int cameraIndex = 0;
    float currentCameraEscapeTime = 0;
    Vec2 cameraStartPosition;
    float cameraStartSize = 0;
    bool inCameraPrepare = false;

    bool inInsert = false;
    FigureEntry beforeInsert;
};

}  // namespace deco
