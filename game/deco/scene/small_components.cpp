/*
 * Plays tap and building animations on the animator found at creation, puts a reward sign below
 * the UI root, and hands the sea's material a running time.
 */
#include "game/deco/scene/small_components.h"

#include "engine/assets/template.h"
#include "engine/draw/material.h"
#include "engine/motion/animator.h"
#include "engine/scene/engine.h"
#include "game/assets/resources_manager.h"
#include "game/config/town_defines.h"
#include "game/core/scene/hierarchy.h"
#include "game/ui/ui_root.h"

namespace deco {

void AnimationComponentBase::Created() { feedbackAnimator = node->Get<Animator>(); }

void AnimationComponentBase::DoTapAni() {
    if (feedbackAnimator) feedbackAnimator->Play(BuildingAnimationDefine::ON_TAP_ANIMATION);
}

// The id is not used; every building gets the same animation.
void AnimationComponentBase::DoBuildingPreviewAni(int /*buildingId*/) {
    if (feedbackAnimator) feedbackAnimator->Play(BuildingAnimationDefine::BUILD_BUILDING_SUCCESS_ANIMATION);
}

// Each call creates another sign, and no reference to it is kept here.
void RewardPointComponent::Init() {
    if (Ref<Template> sign = ResourcesManager::Instance().LoadResource<Template>("UI/UIVisit/UIVisitRewardPoint"))
        TransformExtension::Reset(sign->Create(UIRoot::Instance().mWorldUIRoot));
}

void Sea::Fields(FieldList& f) { f("Material", Material); }

void Sea::Frame() {
    // Without a material the time stands still as well.
    if (!Material) return;
    dt += Engine::Current().clock.frameTime;
    Material->SetFloat("_Dt", dt);
}

}  // namespace deco
