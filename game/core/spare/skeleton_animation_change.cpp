/*
 * Compares the chosen index with the one played last in each frame, and starts the animation when
 * they differ.
 */
#include "game/core/spare/skeleton_animation_change.h"

#include "engine/motion/figure.h"

namespace core {

void SkeletonAnimationChange::Fields(FieldList& f) {
    f("AnimationIndex_Int", AnimationIndex_Int);
    f("AnimationLoop_Bool", AnimationLoop_Bool);
}

void SkeletonAnimationChange::Frame() {
    // A change of the loop flag alone starts nothing.
    if (AnimationIndex_Int != playedIndex) PlayChosen();
}

void SkeletonAnimationChange::PlayChosen() {
    Ref<Figure> figure = node->Get<Figure>();
    Ref<Skeleton> skeleton = figure ? *figure->skeleton : nullptr;
    // `playedIndex` stays as it was, so the next frame tries again, for instance until the figure
    // has its skeleton.
    if (!skeleton || AnimationIndex_Int < 0 || AnimationIndex_Int >= std::ssize(skeleton->animations)) return;
    PlayName = skeleton->animations[AnimationIndex_Int].name;
    figure->Play(PlayName, AnimationLoop_Bool);
    playedIndex = AnimationIndex_Int;
}

}  // namespace core
