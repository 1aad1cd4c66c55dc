/*
 * Drives the Figure on its own node. Created collects the animation names, hooks up the figure's
 * callbacks and starts what was asked for earlier; until then Play only keeps the request. The
 * other ways of playing go through Play(name, loop) and then adjust the running entry or the
 * figure's speed. That speed is shared by them: pausing sets it to 0, and Play does not set it
 * back.
 */
#include "game/second_game/spare/skeleton_anim_player.h"

#include "engine/motion/figure_drawing.h"
#include "game/core/debug_util.h"

namespace second_game {

void SkeletonAnimPlayer::Created() {
    figure = node->Get<Figure>();
    if (!figure) return;
    if (Ref<Skeleton> data = figure->skeleton)
        for (const Skeleton::Animation& animation : data->animations) names.push_back(animation.name);
    if (names.empty()) DebugUtil::LogWarning("The skeleton of {0} has no animation", node->Name());
    current = names.Contains(figure->startingAnimation) ? figure->startingAnimation : NameAt(0);
    DefaultTimeScale = figure->speed;
    figure->completed.Add(this, &SkeletonAnimPlayer::OnCompleted);
    figure->happened.Add(this, &SkeletonAnimPlayer::OnEvent);
    // Loop still holds the value from the early Play, so the delayed start repeats or not as it
    // was asked to.
    if (!awaited.IsNone()) Play(Text(awaited), Loop);
}

float SkeletonAnimPlayer::GetAnimationDurationByStr(TextView aniName) const {
    return figure && names.Contains(Text(aniName)) ? (*figure->skeleton)->FindAnimation(aniName)->seconds : 0;
}

void SkeletonAnimPlayer::Play(TextView aniName, bool loop) {
    Loop = loop;
    // Only a known name changes current, so an unknown one restarts the present animation with the
    // new loop setting.
    if (names.Contains(Text(aniName))) current = aniName;
    if (!figure) {
        awaited = aniName;
        return;
    }
    figure->ClearTracks();
    figure->Play(current, loop);
}

void SkeletonAnimPlayer::Play(TextView aniName, Function<void()> complete, bool loop) {
    SetComleteAct(std::move(complete));
    Play(aniName, loop);
}

void SkeletonAnimPlayer::PlayAnimationSegement(TextView aniStr, float startT, Function<void()> onFinished) {
    if (!names.Contains(Text(aniStr))) return onFinished();
    Play(aniStr, std::move(onFinished), false);
    Narrow(startT, 0);
}

void SkeletonAnimPlayer::SetToTime(TextView aniName, float startTime, float endTime) {
    Play(aniName, false);
    Pause();
    // This must follow Play, for it changes the entry that Play has just started.
    Narrow(startTime, endTime);
}

void SkeletonAnimPlayer::Narrow(float start, float end) {
    FigureEntry* entry = figure ? figure->Current() : nullptr;
    if (!entry) return;
    entry->start = entry->time = start;
    // With an end of 0 the entry keeps the end it had.
    if (end > 0) entry->end = end;
}

void SkeletonAnimPlayer::Stop() {
    Play(Text(current), Loop);
    Pause();
}

void SkeletonAnimPlayer::SetTimeScale(float timeScale) {
    if (figure) figure->speed = timeScale;
}

void SkeletonAnimPlayer::SetColor(Colour color) {
    if (Ref<FigureGraphic> graphic = node->Get<FigureGraphic>()) graphic->colour = color;
}

void SkeletonAnimPlayer::SetOrderInLayer(int index) {
    if (Ref<FigureRenderer> renderer = node->Get<FigureRenderer>()) renderer->order = index;
}

void SkeletonAnimPlayer::OnEvent(const Text& name) {
    for (const Function<void()>& listener : listeners.Get(name)) listener();
}

}  // namespace second_game
