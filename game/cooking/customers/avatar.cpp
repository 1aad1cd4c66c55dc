/*
 * Leads one customer's figure from an entrance to the seat, through its moods there and out again.
 * The constructor picks the sides, fetches the figure and starts the first action. Actions go
 * through PlayAction, which hands walks to Walk and drops one that is already current;
 * ShowPatience alone changes the pose without it. The flags playAppear and playDisAppear take
 * turns, so each effect comes once until the other has been. After Hide the figure must not be
 * used, as the pool may have given it away.
 */
#include "game/cooking/customers/avatar.h"

#include <cmath>

#include "engine/assets/template.h"
#include "engine/base/random.h"
#include "engine/motion/particles.h"
#include "game/assets/resources_manager.h"
#include "game/cooking/customers/patience_stage.h"
#include "game/cooking/customers/skeleton_animation_controller.h"
#include "game/cooking/level/game_const.h"
#include "game/cooking/level/game_item_pool.h"

namespace cooking {

constexpr float AtTheSeatWithin = 5;
constexpr float AvatarEffectSeconds = 1;

// The poses of "stand", by the patience that is left.
constexpr TextView EagerPose = "stand_eager", BoredPose = "stand_bored";

static bool IsWalk(TextView action) {
    return action == AvatarActionConst::C_Walk || action == AvatarActionConst::C_HappyWalk ||
           action == AvatarActionConst::C_AngryWalk;
}

static TextView StandingAction(TextView emotion) {
    if (emotion == EmotionConst::C_Angry) return AvatarActionConst::C_Angry;
    // An emotion that isn't named here gets the plain stand.
    if (emotion == EmotionConst::C_Upset) return AvatarActionConst::C_Upset;
    return emotion == EmotionConst::C_Happy ? AvatarActionConst::C_Happy : AvatarActionConst::C_Stand;
}

static TextView WalkingAction(TextView emotion) {
    if (emotion == EmotionConst::C_Angry) return AvatarActionConst::C_AngryWalk;
    // An upset customer has no walk of its own and takes the plain one.
    return emotion == EmotionConst::C_Happy ? AvatarActionConst::C_HappyWalk : AvatarActionConst::C_Walk;
}

Avatar::Avatar(Ref<Node> seatNode, Ref<Node> leftEntranceNode, Ref<Node> rightEntranceNode, const Text& avatarName,
               float speed, TextView actionName, bool isMergeGame)
    : AvatarName(avatarName), AvatarJsonData(AvatarConfig::GetConfig(avatarName)), speed(speed) {
    bool comesFromLeft = SharedRandom().Unit() < 0.5f;
    Vec3 walkInPos = PlaceOf(comesFromLeft ? leftEntranceNode : rightEntranceNode);
    // It leaves by the side it didn't come from, so it crosses the whole scene.
    walkOutPos = PlaceOf(comesFromLeft ? rightEntranceNode : leftEntranceNode);
    standPos = PlaceOf(seatNode);
    // True for one that comes from the left: an entrance at x -600 and a seat at 100 give true.
    // TryFlipX uses it later; the walk itself begins unmirrored.
    needFlipXWhenStand = walkInPos.x < standPos.x;

    Ref<Node> body = isMergeGame ? PreloadAvatarClone(avatarName, MergeNpcPlace())
                                 : GameItemPool::Instance().GetAvatarClone(avatarName);
    body->SetActive(true);
    // SetPosition, Turn and PlayAction all work through the character, so it has to be found
    // before them.
    character = body->Get<SkeletonAnimationController>();
    SetPosition(walkInPos, true);
    // A figure from the pool may still be mirrored from its last use.
    Turn(false);
    PlayAction(actionName);
}

Ref<Node> Avatar::PreloadAvatarClone(const Text& avatarName, Ref<Node> root) {
    Ref<Template> figure = ResourcesManager::Instance().LoadResource<Template>("Skeletons/Character/" + avatarName);
    Ref<Node> body = figure->Create(root);
    // The clone is dressed only once it exists, as Dress works on the created node.
    SkeletonAnimationController::Dress(body, avatarName);
    return body;
}

// --- actions ---------------------------------------------------------------------------------------------------------

void Avatar::PlayAction(TextView actionName, Callback endCallback, float duration) {
    if (actionName.empty()) actionName = AvatarActionConst::C_Stand;
    // The callback isn't called in this case. Appear and TryDisappear therefore compare the name
    // themselves and call back on their own.
    if (CurrentActionName == actionName) return;
    const ActionConfig* row = GetAnimationConfig(actionName);
    // Without a row the former name stays, because the figure still shows that action.
    if (row) CurrentActionName = actionName;
    if (IsWalk(actionName)) return Walk(actionName, row, std::move(endCallback));

    // A new action sets the pose back, so that ShowPatience chooses it afresh at the next stand.
    if (row) standingPose = AvatarActionConst::C_Stand;
    // A given duration makes the clip loop, so that a short one fills the time. If there is no row
    // or the clip can't be played, the callback comes at once and whoever waits for it isn't
    // stuck.
    if (row && character->PlayAni(row->Animation, row->Loop || duration > 0))
        character->CallWhenOver(std::move(endCallback), duration);
    else
        endCallback();
}

// To the seat, or from there to the exit. One that has no action for it is there at once.
void Avatar::Walk(TextView actionName, const ActionConfig* row, Callback arrived) {
    if (IsWalking) return;
    // The place decides the direction, not the caller: with the seat at x 100, a figure at 96 is
    // at the seat and leaves, while one at 90 still walks to it.
    bool leaves = std::abs(GetPosition(true).x - standPos.x) < AtTheSeatWithin;
    Vec3 goal = leaves ? walkOutPos : standPos;
    if (!row) {
        SetPosition(goal, true);
        return arrived();
    }
    character->Play(row->Animation, row->Loop);
    IsWalking = true;
    // Only a plain walk with somebody waiting for its end goes on to the appear clip, and from
    // there to the stand.
    bool appears = arrived && actionName == AvatarActionConst::C_Walk && HasClipFor(AvatarActionConst::C_Appear);
    auto onArrival = [self = Ref(this), arrived, appears] {
        if (!self) return;
        // Cleared before the callback, which may already ask for the next walk; Walk would ignore
        // it otherwise.
        self->IsWalking = false;
        arrived();
        // Tested again because the callback may have ended or hidden the avatar.
        if (!appears || !self || self->isHidden) return;
        self->PlayAction(AvatarActionConst::C_Appear, [self] { self->PlayAction(AvatarActionConst::C_Stand); });
    };
    // Only x is walked; the height stays as SetPosition left it. It gathers speed on leaving and
    // slows down towards the seat.
    character->WalkTo(goal.x, speed, onArrival, leaves ? Ease::QuadIn : Ease::QuadOut);
}

bool Avatar::HasClipFor(TextView actionName) const {
    const ActionConfig* row = GetAnimationConfig(actionName);
    // A row that names no clip counts as no action.
    return row && !row->Animation.IsEmpty();
}

void Avatar::StandWithEmotion(TextView emotion, bool foodFinish, Callback cb) {
    bool isHappy = emotion == EmotionConst::C_Happy;
    // The first call plays the appearance in place of the emotion, if the figure has a clip for
    // it; the emotion shows from the next call on.
    if (!playAppear && HasClipFor(AvatarActionConst::C_Appear))
        Appear(std::move(cb));
    else
        PlayAction(StandingAction(emotion), std::move(cb), isHappy ? GameCommonConst::C_CustomerHappyDuration : 0);
    // The callback may have run already and hidden the figure, which then must not play anything
    // more.
    if (foodFinish && isHappy && !isHidden) TryDisappear(AvatarActionConst::C_HappyDisappear, {});
}

void Avatar::Appear(Callback cb) {
    playAppear = true;
    playDisAppear = false;
    PlayAppearFx();
    if (CurrentActionName == AvatarActionConst::C_Appear)
        cb();
    else
        PlayAction(AvatarActionConst::C_Appear, std::move(cb));
}

// The row of a disappearance names another action, which is the one that is played.
bool Avatar::TryDisappear(TextView actionName, Callback cb) {
    // False tells the caller that nothing was played and the callback is still owed.
    if (playDisAppear || !HasClipFor(actionName)) return false;
    playDisAppear = true;
    playAppear = false;
    PlayDisAppearFx();
    const Text& shown = GetAnimationConfig(actionName)->Animation;
    if (CurrentActionName == shown)
        cb();
    else
        PlayAction(shown, std::move(cb));
    return true;
}

void Avatar::WalkInWithEmotion(TextView emotion, Callback cb) { PlayAction(WalkingAction(emotion), std::move(cb)); }

void Avatar::WalkOutWithEmotion(TextView emotion, Callback cb) {
    // The callback is copied, not moved, because the walk below needs it if there is no
    // disappearance. All but the angry leave by the happy one.
    if (TryDisappear(
            emotion == EmotionConst::C_Angry ? AvatarActionConst::C_AngryDisppear : AvatarActionConst::C_HappyDisappear,
            cb))
        return;
    CurrentActionName = {};  // it may have had no other action since it walked in
    PlayAction(WalkingAction(emotion), std::move(cb));
}

void Avatar::RunStandAction() {
    // Figures with an appear clip come to their stand through that clip instead.
    if (!HasClipFor(AvatarActionConst::C_Appear)) PlayAction(AvatarActionConst::C_Stand);
}

void Avatar::ShowPatience(float ratio) {
    // A ratio of exactly EagerAbove gives the plain stand, and one of exactly BoredFrom the bored
    // pose.
    TextView pose = ratio > EagerAbove ? EagerPose : ratio > BoredFrom ? AvatarActionConst::C_Stand : BoredPose;
    if (pose == standingPose || CurrentActionName != AvatarActionConst::C_Stand) return;
    // Noted even if the figure has no row for the pose, so that it isn't looked up again at each
    // call.
    standingPose = pose;
    // Played past PlayAction, so that CurrentActionName stays C_Stand; otherwise the check above
    // would turn away the next change.
    if (const ActionConfig* row = GetAnimationConfig(pose)) character->PlayAni(row->Animation, row->Loop);
}

// --- its place -------------------------------------------------------------------------------------------------------

Vec3 Avatar::PlaceOf(Ref<Node> node) const {
    Vec3 place = node->LocalPosition();
    // The node's own height is ignored: a HeadMarginHeight of 40 puts the figure at y -40 wherever
    // the node lies.
    return {place.x, -AvatarJsonData.HeadMarginHeight, place.z};
}

void Avatar::Turn(bool isMirrored) { character->SetMirrored(isMirrored); }

void Avatar::TryFlipX() {
    if (needFlipXWhenStand) Turn(true);
}

void Avatar::TryRevertFlipX() { Turn(false); }

void Avatar::SetPosition(Vec3 pos, bool bLocal) {
    Node& body = *character->node;
    if (bLocal)
        body.SetLocalPosition(pos);
    else
        body.SetPosition(pos);
    // Each placement also undoes any scaling of the body.
    body.SetLocalScale(1);
}

Vec3 Avatar::GetPosition(bool bLocal) const {
    return bLocal ? character->node->LocalPosition() : character->node->Position();
}

// --- effects ---------------------------------------------------------------------------------------------------------

static void PlayAvatarEffect(Ref<Node> root) {
    // A figure without a child of that name has no effect. Otherwise the child is switched off
    // again after AvatarEffectSeconds.
    if (!root) return;
    root->SetActive(true);
    PlayParticles(root);
    KillTweens(root);
    CallAfter(root, AvatarEffectSeconds, [root] { root->SetActive(false); });
}

void Avatar::PlayAppearFx() const { PlayAvatarEffect(character->node->Find("Appear")); }

void Avatar::PlayDisAppearFx() const { PlayAvatarEffect(character->node->Find("Disappear")); }

void Avatar::Stop() { character->Stop(); }

void Avatar::Resume() { character->Resume(); }

// Only once: after that the figure may be another customer's.
void Avatar::Hide() {
    // The flag stays set, and StandWithEmotion and the arrival in Walk read it before they start
    // another clip.
    if (std::exchange(isHidden, true)) return;
    IsWalking = false;
    character->node->SetActive(false);
}

}  // namespace cooking
