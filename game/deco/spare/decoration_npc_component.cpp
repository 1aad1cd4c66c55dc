/*
 * Moves, turns and animates a figure of a story, which is drawn by a skeleton or by a model with
 * an animator. A skeleton plays a request at once and has its direction in the animation's name.
 * For an animator the request is stored and applied by the next Frame, unless it is forced, and
 * Frame then turns the node step by step towards the target angle. Camera and mask values are kept
 * in the town's camera and the UI root, not here.
 */
#include "game/deco/spare/decoration_npc_component.h"

#include "engine/draw/camera.h"
#include "engine/scene/engine.h"
#include "game/core/debug_util.h"
#include "game/deco/deco_manager.h"
#include "game/deco/spare/decoration_property_component.h"
#include "game/ui/ui_root.h"

namespace deco {

using StoryFigure = DecorationNpcComponent;

// A prop is shown only while the animation's name is in its table; any other animation hides it.
constexpr TextView BroomAnimations[] = {"cleanop", "cleanloop", "cleaned"};
constexpr TextView PhoneAnimations[] = {"phoneop",  "phoning",    "phoned",   "phone1",   "callop",     "calling",
                                        "called",   "lookphone",  "photo1",   "photo2op", "photo2loop", "photo2ed",
                                        "phone1op", "phone1loop", "phone1ed", "phone2op", "phone2loop", "phone2ed"};
constexpr TextView CameraAnimations[] = {"photo3op", "photo3loop1", "photo3", "photo3loop2", "photo3ed"};

// Keeps the camera's depth. A town must be present.
static void PutTownCameraAt(Vec2 position) {
    Node& camera = *DecoManager::Current()->GetCamera()->node;
    camera.SetPosition({position, camera.Position().z});
}

void StoryFigure::Fields(FieldList& f) {
    f("rotation", InitRotation);
    f("turnRate", TurnRate);
    f("walkSpeed", WalkSpeed);
    f("happy", HappyAnimationNameList, ReadStoryTexts);
    f("happySeconds", HappyAnimationDurationList, ReadStoryNumbers);
    f("happyDelay", HappyAnimationDelayTime);
}

void StoryFigure::CheckInit() {
    // The flag is set before the search, so this runs once; parts added later are not found.
    if (std::exchange(initFinished, true)) return;
    skeleton = node->GetBelow<Figure>(true);
    animator = node->GetBelow<Animator>(true);
    talkTip = node->Find("TalkTip");
    if (!talkTip) talkTip = node;
    if (Ref story = node->Parent() ? node->Parent()->Get<DecorationStoryComponent>() : nullptr) BindStory(*story);
    // The props are looked for beside the animator's node, so a figure without an animator has
    // none.
    Ref<Node> props = animator ? animator->node->Parent() : nullptr;
    if (!props) return;
    saoba = props->Find("SaoBa");
    shouji = props->Find("shouji_01");
    xiangji = props->Find("xiangji");
}

void StoryFigure::BindStory(DecorationStoryComponent& story) {
    areaId = story.AreaId;
    areaBaseAnchor = story.FindAreaBaseAnchor();
}

// Returns the former id, so that a caller can put it back. The figure stays where it is until it
// is next placed.
int StoryFigure::ChangeAreaId(int newAreaId) {
    if (Ref<DecoManager> town = DecoManager::Current(); town && town->CurrentWorld)
        areaBaseAnchor = town->CurrentWorld->FindAreaBaseAnchor(newAreaId);
    return std::exchange(areaId, newAreaId);
}

// --- its place -------------------------------------------------------------------------------------------------------

void StoryFigure::Fly(Vec2 position) {
    node->SetPosition(DecorationPropertyComponent::ConvertBuildingPosition(areaId, areaBaseAnchor, position, extraZ));
}

void StoryFigure::SetExtraZ(float z) {
    extraZ = z;
    // Places the figure anew where it stands, so that the new depth takes effect at once.
    Fly(WalkPosition());
}

// Without a move the result is false, with angle 0 and direction Down, so both outputs are always
// set.
bool StoryFigure::CalculateDirection(Vec2 from, Vec2 to, DecorationWalkDirection& direction, float& angle) {
    bool moves = !NearlyEqual(from.x, to.x) || !NearlyEqual(from.y, to.y);
    angle = moves ? Bearing(from, to) : 0;
    direction = moves ? DirectionOfBearing(angle) : DecorationWalkDirection::Down;
    return moves;
}

void StoryFigure::SetWalkPosition(Vec2 position) {
    DecorationWalkDirection direction;
    float bearing;
    // A step too small to have a direction changes neither pose nor place. The next one is
    // measured from the same spot, so a slow walk still gets on.
    if (!CalculateDirection(WalkPosition(), position, direction, bearing)) return;
    currentDirection = direction;
    Text modelsWalk = walkAnimationName.IsEmpty() ? "walk" : walkAnimationName;
    // A skeleton's name already holds the direction here, so None keeps it from being added twice.
    // For a model, None leaves the angle to the exact bearing set below.
    PlayAnimationWithCheck(skeleton ? AnimationFacing(direction, "Walk") : modelsWalk, true,
                           DecorationWalkDirection::None, WalkSpeed, false);
    if (!skeleton) TurnTo(bearing);
    Fly(position);
}

// --- the camera and the mask -----------------------------------------------------------------------------------------

void StoryFigure::SetCameraPosition(Vec2 position) {
    // Unlike in Fly, the position is used as it is, without the area's anchor.
    node->SetPosition(position);
    PutTownCameraAt(position);
}

float StoryFigure::CameraSize() const { return DecoManager::Current()->GetCamera()->halfHeight; }
void StoryFigure::SetCameraSize(float size) { DecoManager::Current()->GetCamera()->halfHeight = size; }

void StoryFigure::SetCameraFollowDiff(Vec2 offset) {
    cameraFollowDiff = offset;
    PutTownCameraAt(WalkPosition() + offset);
}

Colour StoryFigure::MaskColor() const { return UIRoot::Instance().GetMaskColor(); }
void StoryFigure::SetMaskColor(Colour colour) { UIRoot::Instance().SetMaskColor(colour); }

// --- animations ------------------------------------------------------------------------------------------------------

void StoryFigure::PlayAnimationWithCheck(TextView animationName, bool loop, DecorationWalkDirection direction,
                                         float animationSpeed, bool forceApply) {
    CheckInit();
    // Any new animation ends the happy one; its timer then finds the flag cleared and restores
    // nothing.
    inHappy = false;
    bool isGiven = direction < DecorationWalkDirection::Auto;
    DecorationWalkDirection facing = isGiven ? direction : currentDirection;
    Text name(animationName);
    if (skeleton) {
        if (direction != DecorationWalkDirection::None) name = AnimationFacing(facing, animationName);
        // The same animation is not started again, so a walk that is asked for at every step runs
        // on smoothly. The speed is still updated.
        if (const FigureEntry* playing = skeleton->Current(); !playing || playing->name != name)
            PlayAnimation(name, loop);
        skeleton->speed = animationSpeed;
    }
    Request({name, loop, animationSpeed, direction}, forceApply, AngleOf(facing));
}

void StoryFigure::PlayAnimationWithAngle(TextView animationName, float angle, bool loop, float animationSpeed,
                                         bool forceApply) {
    Request({Text(animationName), loop, animationSpeed, DecorationWalkDirection::None, true, angle}, forceApply, angle);
}

// Unforced requests wait for Frame, and of several in one frame the last one counts. A forced one
// also discards a request that is waiting.
void StoryFigure::Request(const AnimationState& state, bool forceApply, float forcedAngle) {
    if (!animator) return;
    animationState = state;
    animationDirty = !forceApply;
    if (!forceApply) return;
    ApplyAnimation(state);
    // Comes after ApplyAnimation, which may have begun a turn. With both angles equal nothing is
    // left to turn, and the figure faces the new way at once.
    currentAngle = targetAngle = forcedAngle;
    ShowAngle();
}

void StoryFigure::PlayAnimation(TextView animationName, bool loop) {
    if (skeleton && !skeleton->Play(animationName, loop))
        DebugUtil::LogWarning("[{0}] PlayAnimationError: {1}", node->Name(), animationName);
}

// A given angle or direction starts a turn, Auto stops a turn where it is, and None lets it go on.
void StoryFigure::ApplyAnimation(const AnimationState& state) {
    if (!animator) return;
    if (state.animationUseAngle)
        TurnTo(state.animationAngle);
    else if (state.animationDirection == DecorationWalkDirection::Auto)
        TurnTo(currentAngle);
    else if (state.animationDirection != DecorationWalkDirection::None)
        TurnTo(AngleOf(currentDirection = state.animationDirection));
    if (animator->State() != state.animationName) animator->Play(state.animationName);
    animator->speed = state.animationSpeed;
    ShowProps(state.animationName);
}

void StoryFigure::ShowProps(TextView animationName) {
    if (saoba) saoba->SetActive(std::ranges::count(BroomAnimations, animationName));
    if (shouji) shouji->SetActive(std::ranges::count(PhoneAnimations, animationName));
    if (xiangji) xiangji->SetActive(std::ranges::count(CameraAnimations, animationName));
}

void StoryFigure::CacheNpcAnimation() {
    // A skeleton's own state is read, as it may differ from the last request. With nothing
    // playing, the last state meant for the animator is kept.
    if (const FigureEntry* playing = skeleton ? skeleton->Current() : nullptr)
        animationCacheState = {playing->name, playing->loops, skeleton->speed, currentDirection};
    else
        animationCacheState = animationState;
}

void StoryFigure::ApplyCacheNpcAnimation() {
    // What a skeleton played has its direction in its name already.
    PlayAnimationWithCheck(animationCacheState.animationName, animationCacheState.animationLoop,
                           skeleton ? DecorationWalkDirection::None : animationCacheState.animationDirection,
                           animationCacheState.animationSpeed, false);
}

void StoryFigure::BeHappy(int index) {
    // Only entries with both a name and a duration count. With three names and two durations,
    // index 2 is past the end and plays entry 0; a negative index plays nothing.
    int count = std::min(HappyAnimationNameList.size(), HappyAnimationDurationList.size());
    if (index < 0 || count == 0) return;
    if (index >= count) index = 0;
    auto begin = [this, name = HappyAnimationNameList[index], seconds = HappyAnimationDurationList[index]] {
        // Taken after the delay, so that what is restored is what was playing just before, not at
        // the time of the call.
        CacheNpcAnimation();
        PlayAnimationWithCheck(name, animationCacheState.animationLoop, animationCacheState.animationDirection, 1,
                               false);
        // Must follow the call above, which clears the flag.
        inHappy = true;
        CallAfter(this, seconds, [this] {
            if (inHappy) ApplyCacheNpcAnimation();
        }).Unscaled();
    };
    CallAfter(this, HappyAnimationDelayTime, begin).Unscaled();
}

// --- turning ---------------------------------------------------------------------------------------------------------

void StoryFigure::TurnTo(float angle) {
    // Starts from the angle reached so far, so a new target in mid-turn causes no jump.
    startAngle = currentAngle;
    targetAngle = angle;
    angleEscapeTime = 0;
}

void StoryFigure::Frame() {
    // Applied before the turning below, so a new target angle takes effect in this same frame.
    if (std::exchange(animationDirty, false)) ApplyAnimation(animationState);
    if (std::abs(ShortestTurn(currentAngle, targetAngle)) <= 1e-6f) return;
    angleEscapeTime += Engine::Current().clock.frameTime;
    // TurnRate is the share of the turn made per second, so large and small turns take equally
    // long. From 350 to 10 the shortest turn is 20; at rate 2, after 0.25 s, half is done and the
    // angle is 360.
    currentAngle = startAngle + Clamp01(angleEscapeTime * TurnRate) * ShortestTurn(startAngle, targetAngle);
    ShowAngle();
}

void StoryFigure::ShowAngle() {
    // Only a model is rotated. The angle turns it about its own upright axis, and InitRotation
    // then tilts the result.
    if (animator) node->SetRotation(Quat::Euler(InitRotation) * Quat::AngleAxis(currentAngle, {0, 1, 0}));
}

}  // namespace deco
