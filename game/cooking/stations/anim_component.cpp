/*
 * Lets a prop follow the cooks that are registered with it. Cooks join through TryInit, whose
 * first call sets up the look; after that their start and end events reach the subclass as
 * WorkStarted and WorkEnded. These do not learn which cook changed and look at the left work time
 * of all cooks instead. The static prop just switches its clip, while the travelling one picks the
 * next cook and remembers where it has been.
 */
#include "game/cooking/stations/anim_component.h"

#include <algorithm>

#include "engine/base/error.h"
#include "engine/motion/animator.h"
#include "game/cooking/level/level_collection.h"
#include "game/cooking/stations/bottle_anim_component.h"
#include "game/cooking/stations/cook_component.h"
#include "game/cooking/stations/spoon_anim_component.h"

namespace cooking {
namespace {

bool HasWorkLeft(Ref<CookComponent> cook) { return cook->GetLeftWorkTime() > 0; }

[[noreturn]] void RefuseFood(const Node& prop) {
    throw Error(Format("Not implemented: {0} holds no food", prop.Path()));
}

}  // namespace

Ref<AnimComponent> AnimComponent::AddTo(Ref<Node> node, int animType) {
    switch (static_cast<PropKind>(animType)) {
        case PropKind::Bottle:
            return node->Add<BottleAnimComponent>();
        case PropKind::Spoon:
            return node->Add<SpoonAnimComponent>();
        case PropKind::BottleAndCup:
            return node->Add<BottleAndCupAnimComponent>();
        case PropKind::Sandwich:
            return node->Add<SandwichAnimComponent>();
        default:
            return node->Add<StaticAnimComponent>();
    }
}

void AnimComponent::TryInit(Ref<CookComponent> cook, Ref<LevelCollection> levelCollection, int level) {
    // A cook that runs its Init again, as in SwitchToSuperCookHalfway, joins a second time;
    // without the test by name it would count twice in the workload.
    auto hasItsName = [&](Ref<CookComponent> other) { return other->node->Name() == cook->node->Name(); };
    if (std::ranges::none_of(Cooks, hasItsName)) Cooks.push_back(cook);
    // A set collection doubles as the mark that the set-up is done; IsFollowingWork and Reset rely
    // on it too.
    if (collection) return;
    collection = levelCollection;
    SetUp(ChooseStationLook(node, collection->LevelResult.UseSupperCookBoost(), level), level);
}

bool AnimComponent::IsFollowingWork() const { return collection && !collection->LevelResult.UseInstantBoost(); }

void AnimComponent::CookStartWorkEvent() {
    if (IsFollowingWork()) WorkStarted();
}

void AnimComponent::CookEndWorkEvent() {
    if (IsFollowingWork()) WorkEnded();
}

void AnimComponent::Reset() {
    // Rest may play a clip, and ClipName needs the collection, which is none before the first cook
    // joins.
    if (collection) Rest();
}

Ref<Node> AnimComponent::GetFlyTransform() { RefuseFood(*node); }
Ref<Node> AnimComponent::GetAnchorNode() { RefuseFood(*node); }

Text AnimComponent::ClipName(TextView map, TextView action) const {
    return Format("{0}{1}_drink_{2}", map, collection->GetRemoteMapId(), action);
}

void AnimComponent::PlayClip(Ref<Animator> animator, TextView action, TextView map) const {
    if (animator) animator->Play(ClipName(map, action));
}

// --- static ----------------------------------------------------------------------------------------------------------

void StaticAnimComponent::SetUp(Ref<Node>, int) { animator = node->Get<Animator>(); }

// A cook that is done reports so in every tick until it is emptied, which must not begin the clip anew.
void StaticAnimComponent::CheckAnim() const {
    // Clip names end with their action, so "Map1_drink_work" is left running while any cook has
    // work left, and is replaced by the idle clip when none has.
    TextView action = std::ranges::any_of(Cooks, HasWorkLeft) ? "work" : "idle";
    if (animator && !animator->State().View().ends_with(action)) PlayClip(animator, action);
}

// --- travelling ------------------------------------------------------------------------------------------------------

void TravellingAnimComponent::WorkEnded() {
    // Forgets the cooks that are done, so that their next work earns a new visit; those still busy
    // stay in the list and are not visited twice.
    visited.RemoveIf([](Ref<CookComponent> cook) { return !HasWorkLeft(cook); });
}

void TravellingAnimComponent::Rest() {
    visited.clear();
    node->SetLocalPosition(defaultPos);
}

// Cooks with 6, 4 and 0 seconds left give 2 cooks and a longest time of 6.
TravellingAnimComponent::Workload TravellingAnimComponent::CurrentWorkload() const {
    Workload load;
    for (Ref<CookComponent> cook : Cooks) {
        if (HasWorkLeft(cook)) ++load.cooks;
        load.longestSeconds = std::max(load.longestSeconds, cook->GetLeftWorkTime());
    }
    return load;
}

Ref<CookComponent> TravellingAnimComponent::TakeNextCook() {
    Ref<CookComponent> next;
    for (Ref<CookComponent> cook : Cooks) {
        if (!HasWorkLeft(cook) || visited.Contains(cook)) continue;
        // The comparison is strict, so on a tie the cook that joined first wins: of 5, 3 and 3
        // seconds, the second is taken.
        if (!next || cook->GetLeftWorkTime() < next->GetLeftWorkTime()) next = cook;
    }
    if (next) visited.push_back(next);
    return next;
}

}  // namespace cooking
