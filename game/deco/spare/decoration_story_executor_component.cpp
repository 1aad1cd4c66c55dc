/*
 * Plays a story's two tracks, the figure's steps and the camera's, side by side. ParsePath turns a
 * node tree into data, SetData stores it and Reset begins it; from then on FixedFrame advances
 * both tracks, each with its own index and clock. Two states interrupt this: while the camera
 * eases to an Init step the figure waits, and an inserted animation halts both tracks. The story
 * ends when both are used up, and then the callback runs.
 */
#include "game/deco/spare/decoration_story_executor_component.h"

#include "engine/motion/tween.h"
#include "engine/scene/engine.h"
#include "game/core/debug_util.h"
#include "game/core/look_constants.h"
#include "game/deco/deco_manager.h"
#include "game/deco/spare/decoration_property_component.h"
#include "game/ui/ui_root.h"

namespace deco {

using StoryExecutor = DecorationStoryExecutorComponent;

constexpr float StoryArrivalDistance = 0.001f;

// A marker without a component is a step with all defaults.
template <class Marker, class Step>
static void ReadStoryTrack(Ref<Node> track, List<Step>& steps) {
    if (!track) return;
    for (Ref<Node> child : track->Children()) {
        Ref<Marker> marker = child->Get<Marker>();
        steps.emplace_back(marker ? marker->step : Step()).Position = child->Position();
    }
}

DecorationStoryData StoryExecutor::ParsePath(const Node& pathRoot) {
    DecorationStoryData story;
    if (Ref settings = pathRoot.Get<DecorationStoryActionPath>()) story.path = settings->path;
    ReadStoryTrack<DecorationStoryAction>(pathRoot.Find("NpcPath"), story.actionList);
    ReadStoryTrack<DecorationStoryCameraAction>(pathRoot.Find("CameraPath"), story.cameraActionList);
    return story;
}

// --- the whole story -------------------------------------------------------------------------------------------------

void StoryExecutor::Fields(FieldList& f) {
    f("path", PathRoot);
    f("figure", Skeleton);
    f("speed", Speed);
}

void StoryExecutor::Created() {
    TalkTip = node->Find("TalkTip");
    if (PathRoot) SetDataByPathRoot(*PathRoot);
}

void StoryExecutor::SetDataByPathRoot(const Node& pathRoot) {
    DecorationStoryData story = ParsePath(pathRoot);
    // The path must lie three levels below the node that holds "Areas".
    Ref<Node> area = pathRoot.Parent()->Parent()->Parent()->Find(Format("Areas/{0}", story.path.AreaId));
    // SetData overwrites the callback, so the present one is handed back in to keep it.
    SetData(*area, story, Camera::Main(), callback);
}

void StoryExecutor::SetData(const Node& areaRoot, DecorationStoryData story, Ref<Camera> storyCamera,
                            Function<void()> onEnd) {
    // Anchor, data and camera must all be set before Reset, which already places the figure by the
    // anchor and reads the camera's view.
    areaBaseAnchor = areaRoot.Find("BaseAnchor")->Position();
    data = std::move(story);
    camera = storyCamera;
    callback = std::move(onEnd);
    Reset();
}

void StoryExecutor::Reset() {
    finished = inCameraPrepare = false;
    index = cameraIndex = 0;
    currentEscapeTime = currentCameraEscapeTime = 0;
    if (HasAction()) {
        // The figure jumps to the first step's place whatever its type, so a first walk is over on
        // its first update.
        SetPosition(data.actionList[0].Position.XY());
        OnActionStart(data.actionList[0], false);
    }
    if (HasCameraAction()) OnCameraActionStart();
}

void StoryExecutor::FixedFrame() {
    if (finished) return;
    float seconds = Engine::Current().clock.frameTime;
    if (inCameraPrepare) {
        // Takes MoveDuration, not the step's own, and leaves cameraIndex as it is: a later tick
        // still finds the Init step, and UpdateCameraAction closes it.
        inCameraPrepare = !EaseCamera(data.cameraActionList[cameraIndex], AnimationConfig::MoveDuration, seconds);
        return;
    }
    if (inInsert) return;

    // Asked before the updates, so the story ends on a tick after its last step, not within that
    // step's own tick.
    bool isOver = !HasAction() && !HasCameraAction();
    if (HasAction()) UpdateAction(data.actionList[index], seconds);
    if (HasCameraAction()) UpdateCameraAction(data.cameraActionList[cameraIndex], seconds);
    if (!isOver) return;

    // The callback comes last, so that it may give the figure its next story.
    if (data.path.IsLoop) {
        Reset();
    } else {
        finished = true;
        DebugUtil::Log("Action Finished");
    }
    OnFinished();
}

// The callback is taken out before it is called. If it calls SetData, the new one that this stores
// isn't wiped afterwards.
void StoryExecutor::OnFinished() { std::exchange(callback, {})(); }

void StoryExecutor::QuickEnd() {
    // Begins with the current step, which is thus started a second time. The camera's steps
    // remain, so the story ends only after them.
    for (; HasAction(); ++index) OnActionStart(data.actionList[index], true);
}

// --- the figure ------------------------------------------------------------------------------------------------------

void StoryExecutor::OnActionStart(const StoryFigureStep& action, bool quickEnd) {
    auto face = [&](TextView animation, bool loop) {
        currentDirection = action.Direction;
        PlaySkeletonAnimationWithDirection(animation, loop);
    };
    switch (action.Type) {
        using enum DecorationStoryActionType;
        case Walk:
            face("Walk", true);
            if (!quickEnd) return;
            // Needs the old place, so it comes before the jump.
            currentDirection = CalculateDirection(node->Position().XY(), action.Position.XY());
            return SetPosition(action.Position.XY());
        case Idle:
            return face("Idle", true);
        case PlayAnimation:
            return PlaySkeletonAnimation(action.AnimationName, action.IsLoop);
        case PlayDirectionAnimation:
            return face(action.AnimationName, action.IsLoop);
        // Done in a quick end too, so the building gets its animation either way.
        case PlayBuildingAnimation:
            return DecoManager::Current()->BuildingPlayAnimation(action.BuildingPointId, action.BuildingId,
                                                                 action.AnimationName);
        case ShowMaskLoading:
            if (quickEnd) return;
            UIRoot::Instance().CreateMaskLoading();
            return UIRoot::Instance().ShowMaskLoading(action.Duration);
        case PlayUnlockNewRestaurantEffect:
            if (!quickEnd) DecoManager::Current()->PlayUnlockNewRestaurantEffect(action.Duration);
            return;
        case Fly:
            return SetPosition(action.Position.XY());
        default:
            return;
    }
}

void StoryExecutor::UpdateAction(const StoryFigureStep& action, float seconds) {
    currentEscapeTime += seconds;
    if (action.Type != DecorationStoryActionType::Walk) {
        if (currentEscapeTime >= action.Duration) NextAction();
        return;
    }
    Vec2 from = node->Position().XY(), target = action.Position.XY();
    // A walk ignores its Duration: at Speed 2, a tick of 0.02 seconds moves it by 0.04. Speed must
    // be above 0, or it never arrives.
    Vec2 to = MoveTowards(from, target, Speed * seconds);
    currentDirection = CalculateDirection(from, target);
    SetPosition(to);
    if ((target - to).Length() < StoryArrivalDistance) NextAction();
}

void StoryExecutor::NextAction() {
    ++index;
    currentEscapeTime = 0;
    if (HasAction()) OnActionStart(data.actionList[index], false);
}

// Also lets it walk that way.
DecorationWalkDirection StoryExecutor::CalculateDirection(Vec2 from, Vec2 to) {
    DecorationWalkDirection direction = DirectionOfBearing(Bearing(from, to));
    Text walk = AnimationFacing(direction, "Walk");
    // A walk asks this on each tick, so it plays only when the name changes; otherwise the
    // animation would be started anew every time.
    const FigureEntry* playing = Skeleton ? Skeleton->Current() : nullptr;
    if (!playing || playing->name != walk) PlaySkeletonAnimation(walk, true);
    return direction;
}

void StoryExecutor::SetPosition(Vec2 position) {
    node->SetPosition(
        DecorationPropertyComponent::ConvertBuildingPosition(data.path.AreaId, areaBaseAnchor, position, 0));
}

void StoryExecutor::PlaySkeletonAnimation(TextView animationName, bool loop) {
    if (Skeleton && !Skeleton->Play(animationName, loop))
        DebugUtil::LogError("[{0}] has no animation {1}", node->Name(), animationName);
}

void StoryExecutor::PlaySkeletonAnimationWithDirection(TextView animationName, bool loop) {
    PlaySkeletonAnimation(AnimationFacing(currentDirection, animationName), loop);
}

void StoryExecutor::InsertHappyAnimation(TextView animationName, float duration) {
    if (!Skeleton || !Skeleton->Current()) return;
    // A copy, since the Play below changes what is current.
    FigureEntry playing = *Skeleton->Current();
    if (!Skeleton->Play(AnimationFacing(currentDirection, animationName), true)) return;
    beforeInsert = playing;
    inInsert = true;
    // A negative duration sets no timer: the animation lasts until ExitInsertAnimation is called.
    if (duration >= 0) CallAfter(this, duration, &StoryExecutor::ExitInsertAnimation).Unscaled();
}

void StoryExecutor::ExitInsertAnimation() {
    if (!std::exchange(inInsert, false)) return;
    if (HasAction())
        OnActionStart(data.actionList[index], false);
    else
        PlaySkeletonAnimation(beforeInsert.name, beforeInsert.loops);
}

// --- the camera ------------------------------------------------------------------------------------------------------

void StoryExecutor::OnCameraActionStart() {
    // The ease runs from these fixed values; reading the camera anew in each tick would distort
    // the curve.
    cameraStartPosition = camera->node->Position().XY();
    cameraStartSize = camera->halfHeight;
    inCameraPrepare = data.cameraActionList[cameraIndex].Type == DecorationStoryCameraActionType::Init;
}

// True when it is there.
bool StoryExecutor::EaseCamera(const StoryCameraStep& action, float duration, float seconds) {
    currentCameraEscapeTime += seconds;
    bool isThere = currentCameraEscapeTime >= duration;
    // Testing isThere first also covers a duration of 0, which would otherwise be divided by.
    float eased = isThere ? 1 : AnimationConfig::curve.At(currentCameraEscapeTime / duration);
    // Init and MoveAndSize pass both tests and change size and place. From size 5 to 3, an eased
    // value of 0.5 gives 4.
    if (action.Type != DecorationStoryCameraActionType::Move)
        camera->halfHeight = Lerp(cameraStartSize, action.Size, eased);
    if (action.Type != DecorationStoryCameraActionType::Size)
        camera->node->SetPosition({Lerp(cameraStartPosition, action.Position.XY(), eased), camera->node->Position().z});
    return isThere;
}

void StoryExecutor::UpdateCameraAction(const StoryCameraStep& action, float seconds) {
    // An Init step has had its ease in FixedFrame, so a duration of 0 lets it end here at once.
    if (!EaseCamera(action, action.Type == DecorationStoryCameraActionType::Init ? 0 : action.Duration, seconds))
        return;
    ++cameraIndex;
    currentCameraEscapeTime = 0;
    if (HasCameraAction()) OnCameraActionStart();
}

}  // namespace deco
