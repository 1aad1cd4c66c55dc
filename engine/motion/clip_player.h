// Plays one clip at a time on a tree of nodes. Whoever owns it gives it the time and hands on its events:
//
//     player.Advance(seconds);
//     player.Show(*node);
//     while (std::optional<ClipEvent> event = player.NextEvent()) ...
//
// What a clip changed goes back to rest when the next one doesn't change it. What anybody else changes meanwhile, as a
// layout does, is the new rest.
#pragma once

#include "engine/motion/clip.h"
#include "engine/scene/node.h"

namespace engine {

class ClipPlayer {
public:
    // Starts anew, also the clip that is playing; null plays nothing. Events up to a start after 0 are left out.
    void Play(std::shared_ptr<const Clip> clip, double fromSeconds = 0);
    const Clip* Playing() const { return clip.get(); }
    // Seconds since the clip's start: they run on past its end and through its loops.
    double Time() const { return time; }

    void Advance(float seconds);
    // The next event that time has reached, once for each pass. None between Play and Advance.
    std::optional<ClipEvent> NextEvent();
    // Poses the tree. Costs nothing when the time stands or the clip is over.
    void Show(Node& root);
    // It has shown its end, and has no event left: until the next Play nothing comes of it.
    bool IsOver() const {
        return isBound && (!clip || (!Loops() && shownAt == lastKeyAt && nextEvent >= clip->events.size()));
    }
    // Stops, and puts everything back to rest.
    void Rest();

private:
    // One value of one node or component that clips have changed.
    struct Channel {
        Ref<Object> object;
        ClipTrack::Kind kind;
        const Field* field;
        ClipValue rest{}, shown{};
        bool isUsed = false;  // by the present clip

        ClipValue Read() const;
        void Write(const ClipValue& value) const;
        void NoticeChanges();
        ClipValue FromRest(const ClipValue& key) const;
        void Show(const ClipValue& value);
    };
    struct Binding {
        const ClipTrack* track;
        size_t channel;
        float delay;
        bool waitsForItsTurn;  // an earlier track has the channel until this one's first key
    };

    void Bind(Node& root);
    void Bind(const ClipTrack& track, Node& node, float delay);
    void RestUnused();
    bool Loops() const { return clip->loops && clip->seconds > 0; }
    bool IsEventReached() const;
    void PassEvent();

    std::shared_ptr<const Clip> clip;
    std::vector<Channel> channels;
    std::vector<Binding> bindings;
    double time = 0;
    float lastKeyAt = 0, shownAt = -1;
    int64_t eventPass = 0;
    size_t nextEvent = 0;
    bool isBound = true, hasAdvanced = false;
};

}  // namespace engine
