// Beside a Figure: plays one animation at a time, and tells of its end and its events. A name or an index that the
// skeleton lacks leaves the present animation chosen. Without a figure it does nothing; on a node that was never shown
// it begins when that is.
#pragma once

#include "engine/base/map.h"
#include "engine/motion/figure.h"
#include "game/rooms.h"

namespace second_game {

class SkeletonAnimPlayer : public Component {
    COMPONENT(SkeletonAnimPlayer)
public:
    bool Loop = false;
    float DefaultTimeScale = 1;

    const List<Text>& AnimationNameList() const { return names; }
    const Text& CurAniName() const { return current; }
    // Seconds; 0 for one that it lacks.
    float GetAnimationDurationByStr(TextView aniName) const;
    float GetAnimationDurationByIndex(int index) const { return GetAnimationDurationByStr(NameAt(index)); }

    void Play(TextView aniName, bool loop);
    void Play(int index, bool loop) { Play(NameAt(index), loop); }
    // `complete` runs once, at the end of the first pass.
    void Play(TextView aniName, Function<void()> complete, bool loop);
    // One pass, from that time. Of an unknown name only `onFinished` runs.
    void PlayAnimationSegement(TextView aniStr, float startT, Function<void()> onFinished);
    // Frozen at `startTime`, until Resume plays it to `endTime`, or to its end for 0.
    void SetToTime(TextView aniName, float startTime, float endTime);
    // Frozen at its first frame.
    void Stop();
    void Pause() { SetTimeScale(0); }
    void Resume() { SetTimeScale(DefaultTimeScale); }
    void SetTimeScale(float timeScale);
    void SetColor(Colour color);
    void SetOrderInLayer(int index);

    void SetComleteAct(Function<void()> complete) { onComplete = std::move(complete); }
    void ClearCompleteAct() { onComplete = {}; }
    void AddEventListener(const Text& eventName, Function<void()> callBack) {
        listeners[eventName].push_back(callBack);
    }
    void RemoveEventListener(const Text& eventName) { listeners.erase(eventName); }
    void RemoveAllEventListener() { listeners.clear(); }

    void Created() override;
    void Disabled() override { ClearCompleteAct(); }

private:
    Text NameAt(int index) const { return index >= 0 && index < names.size() ? names[index] : ""; }
    void Narrow(float start, float end);
    void OnCompleted(const Text&) { std::exchange(onComplete, {})(); }
    void OnEvent(const Text& name);

    Ref<Figure> figure;
    List<Text> names;
    Text current = "", awaited{};  // the second was asked for before the node was first shown
    Function<void()> onComplete;
    Map<Text, List<Function<void()>>> listeners;
};

}  // namespace second_game
