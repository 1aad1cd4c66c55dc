/*
 * Turns a clip's keys into poses by way of channels, which hold a value of an object together with
 * its rest and what was last shown. Play only sets the clock and the place in the events; the
 * first Show after it binds the tracks to channels and lets unused channels go back to rest. Later
 * calls of Show write values when the clip's time has moved, while NextEvent hands out what that
 * time has reached. Channels outlive the clip, so the next one still knows the rest.
 */
#include "engine/motion/clip_player.h"

#include "engine/base/format.h"
#include "engine/base/log.h"
#include "engine/ui/group.h"

namespace engine {

namespace {

ClipValue ToClipValue(Vec3 vector) { return {vector.x, vector.y, vector.z}; }
Vec3 ToVector(const ClipValue& value) { return {value[0], value[1], value[2]}; }

// Whatever isn't Float, Vec2 or Vec3 counts as four floats, so callers must deal with Bool and Int
// first.
size_t BytesOfFloats(FieldKind kind) {
    if (kind == FieldKind::Float) return sizeof(float);
    return kind == FieldKind::Vec2 ? sizeof(Vec2) : kind == FieldKind::Vec3 ? sizeof(Vec3) : sizeof(Vec4);
}

ClipValue ReadField(const Object& component, const Field& field) {
    // The offset counts from the Component base, hence the cast before any bytes are addressed.
    const char* place = reinterpret_cast<const char*>(static_cast<const Component*>(&component)) + field.offset;
    if (field.kind == FieldKind::Bool) return {*reinterpret_cast<const bool*>(place) ? 1.0f : 0.0f};
    if (field.kind == FieldKind::Int) return {static_cast<float>(*reinterpret_cast<const int*>(place))};
    ClipValue value{};
    std::memcpy(value.data(), place, BytesOfFloats(field.kind));
    return value;
}

void WriteField(Object& component, const Field& field, const ClipValue& value) {
    char* place = reinterpret_cast<char*>(static_cast<Component*>(&component)) + field.offset;
    if (field.kind == FieldKind::Bool) {
        *reinterpret_cast<bool*>(place) = value[0] != 0;
    } else if (field.kind == FieldKind::Int) {
        *reinterpret_cast<int*>(place) = static_cast<int>(std::lrint(value[0]));
    } else {
        std::memcpy(place, value.data(), BytesOfFloats(field.kind));
    }
    PictureChanged();
}

Ref<Object> ChangedBy(const ClipTrack& track, Node& node) {
    if (track.kind == ClipTrack::Kind::Fade) return node.GetOrAdd<Group>();
    if (track.kind != ClipTrack::Kind::Set) return &node;
    for (Component* component : node.Components())
        if (&component->Type() == track.component) return component;
    LogOnce(LogLevel::Warning, Format("a clip finds no {0} on \"{1}\"", track.component->name, node.Path()));
    return nullptr;
}

}  // namespace

// --- channels --------------------------------------------------------------------------------------------------------

ClipValue ClipPlayer::Channel::Read() const {
    switch (kind) {
        case ClipTrack::Kind::Move:
            return ToClipValue(static_cast<Node&>(*object).AnchoredPosition3D());
        case ClipTrack::Kind::Scale:
            return ToClipValue(static_cast<Node&>(*object).LocalScale());
        case ClipTrack::Kind::Turn:
            return std::bit_cast<ClipValue>(static_cast<Node&>(*object).LocalRotation());
        case ClipTrack::Kind::Fade:
            return {static_cast<Group&>(*object).alpha};
        case ClipTrack::Kind::Switch:
            return {static_cast<Node&>(*object).IsActive() ? 1.0f : 0.0f};
        case ClipTrack::Kind::Set:
            return ReadField(*object, *field);
    }
    return {};
}

void ClipPlayer::Channel::Write(const ClipValue& value) const {
    switch (kind) {
        case ClipTrack::Kind::Move:
            return static_cast<Node&>(*object).SetAnchoredPosition3D(ToVector(value));
        case ClipTrack::Kind::Scale:
            return static_cast<Node&>(*object).SetLocalScale(ToVector(value));
        case ClipTrack::Kind::Turn:
            return static_cast<Node&>(*object).SetLocalRotation(std::bit_cast<Quat>(value));
        case ClipTrack::Kind::Fade:
            static_cast<Group&>(*object).alpha = Clamp01(value[0]);
            return;
        case ClipTrack::Kind::Switch:
            return static_cast<Node&>(*object).SetActive(value[0] != 0);
        case ClipTrack::Kind::Set:
            return WriteField(*object, *field, value);
    }
}

// Axis by axis: code may walk a node to the right while a clip lets it hop.
void ClipPlayer::Channel::NoticeChanges() {
    // What differs from the value last shown was set by somebody else, and becomes the rest. If a
    // hop shows y 40 over a rest of 0 and code moves x from 10 to 15, only the rest of x becomes
    // 15.
    ClipValue now = Read();
    // The four numbers of a rotation have a meaning only together, so one that changed takes all
    // of them along.
    bool isWhole = kind == ClipTrack::Kind::Turn && now != shown;
    for (size_t i = 0; i < now.size(); ++i)
        if (isWhole || now[i] != shown[i]) rest[i] = now[i];
    shown = now;
}

// Fade, switch and set take the key as it is. The others build on the rest: with a rest scale of
// 2, a key of 1.15 gives 2.3.
ClipValue ClipPlayer::Channel::FromRest(const ClipValue& key) const {
    if (kind == ClipTrack::Kind::Move) return ToClipValue(ToVector(rest) + ToVector(key));
    if (kind == ClipTrack::Kind::Scale) return ToClipValue(ToVector(rest) * ToVector(key));
    if (kind != ClipTrack::Kind::Turn) return key;
    return std::bit_cast<ClipValue>(std::bit_cast<Quat>(rest) * Quat::Euler(ToVector(key)));
}

// A switch runs other components' code, which may start another clip: nothing of the channel is touched after it.
void ClipPlayer::Channel::Show(const ClipValue& value) {
    if (value == shown) return;
    if (kind == ClipTrack::Kind::Switch) {
        shown = {value[0]};
        return Write(shown);
    }
    Write(value);
    // Read back, since the object may keep something else than was written, as a fade is clamped
    // and an Int rounded. Otherwise NoticeChanges would take the difference for a change from
    // outside.
    shown = Read();
}

// --- the pose --------------------------------------------------------------------------------------------------------

void ClipPlayer::Play(std::shared_ptr<const Clip> newClip, double fromSeconds) {
    clip = std::move(newClip);
    time = std::max(fromSeconds, 0.0);
    bindings.clear();
    isBound = hasAdvanced = false;
    // No clip time is negative, so the first Show can't be taken for a repeated one.
    shownAt = -1;
    // A start at 0 keeps an event at 0. A later start passes whole loops: with a length of 1 and
    // an event at 0.3, a start at 2.5 passes 0.3, 1.3 and 2.3 and leaves eventPass at 3.
    eventPass = 0;
    nextEvent = 0;
    while (time > 0 && IsEventReached()) PassEvent();
}

void ClipPlayer::Rest() {
    Play(nullptr);
    for (Channel& channel : channels) channel.isUsed = false;
    RestUnused();
}

// Not before the first pose, so that the clip finds the rows that code has made since the call of Play.
void ClipPlayer::Bind(Node& root) {
    isBound = true;
    lastKeyAt = 0;
    // Bindings hold indexes into channels, so channels may be removed only here, while there are
    // no bindings.
    std::erase_if(channels, [](const Channel& channel) { return !channel.object; });
    for (Channel& channel : channels) channel.isUsed = false;
    if (!clip) return;
    for (const ClipTrack& track : clip->tracks) {
        Ref<Node> node = root.Find(track.path);
        if (!node) {
            LogOnce(LogLevel::Warning, Format("a clip finds no \"{0}\" below \"{1}\"", track.path, root.Path()));
        } else if (!track.eachChild) {
            Bind(track, *node, 0);
        } else {
            // Only the children taken are counted, so an inactive row leaves no gap: at 0.05 each,
            // three active rows wait 0, 0.05 and 0.1. A switch takes inactive children too, as it
            // may be what turns them on.
            float place = 0;
            for (const Ref<Node>& child : node->Children())
                if (child->IsActive() || track.kind == ClipTrack::Kind::Switch)
                    Bind(track, *child, place++ * *track.eachChild);
        }
    }
}

void ClipPlayer::Bind(const ClipTrack& track, Node& node, float delay) {
    Ref<Object> object = ChangedBy(track, node);
    if (!object) return;
    auto channel = std::ranges::find_if(channels, [&](const Channel& known) {
        return known.object == object && known.kind == track.kind && known.field == track.field;
    });
    // Only a new channel takes the present value as its rest. A known one may be halfway through
    // an earlier clip's motion and keeps the rest it has.
    if (channel == channels.end()) {
        channel = channels.insert(channel, {object, track.kind, track.field});
        channel->rest = channel->shown = channel->Read();
    }
    // The first track on a channel finds this false; a later one finds it true and waits for its
    // own first key.
    bool isTaken = std::exchange(channel->isUsed, true);
    bindings.push_back({&track, static_cast<size_t>(channel - channels.begin()), delay, isTaken});
    lastKeyAt = std::max(lastKeyAt, delay + track.keys.back().time);
}

void ClipPlayer::RestUnused() {
    for (size_t i = 0; i < channels.size(); ++i) {
        if (channels[i].isUsed || !channels[i].object) continue;
        // Before the rest is shown, so that a change from outside is kept and not overwritten.
        channels[i].NoticeChanges();
        // A copy, since a switch may run code that moves the channels while Show still holds its
        // argument.
        channels[i].Show(ClipValue(channels[i].rest));
    }
}

void ClipPlayer::Show(Node& root) {
    if (!isBound) {
        Bind(root);
        RestUnused();
    }
    if (!clip) return;
    // With a length of 1.2, a time of 2.7 shows 0.3 of a loop. Without loops the time stops at
    // exactly lastKeyAt, which IsOver compares with.
    auto now = static_cast<float>(Loops() ? std::fmod(time, clip->seconds) : std::min<double>(time, lastKeyAt));
    if (now == std::exchange(shownAt, now)) return;
    // By index and with the size asked anew, because a switch may call Play, which empties the
    // bindings.
    for (size_t i = 0; i < bindings.size(); ++i) {
        const Binding& binding = bindings[i];
        Channel& channel = channels[binding.channel];
        float local = now - binding.delay;
        // In a loop of 1.2 with a delay of 0.2, the time 0.1 of the second pass gives -0.1 and so
        // 1.1. In the first pass it stays negative and shows the first key.
        if (local < 0 && Loops() && time >= clip->seconds) local += clip->seconds;  // still in its last pass
        if (!channel.object || (binding.waitsForItsTurn && local < binding.track->keys.front().time)) continue;
        channel.NoticeChanges();
        // At the end infinity stands for the time, since now less the delay may round to just
        // below the last key and miss a final jump.
        channel.Show(channel.FromRest(binding.track->At(now >= lastKeyAt && !Loops() ? INFINITY : local)));
    }
}

// --- time and events -------------------------------------------------------------------------------------------------

void ClipPlayer::Advance(float seconds) {
    time += std::max(seconds, 0.0f);
    hasAdvanced = true;
}

bool ClipPlayer::IsEventReached() const {
    if (!clip || nextEvent >= clip->events.size()) return false;
    // Counted from the start of the clip: an event at 0.3 in a loop of 1.2 is due at 2.7 in its
    // third pass.
    return time >= static_cast<double>(eventPass) * clip->seconds + clip->events[nextEvent].time;
}

void ClipPlayer::PassEvent() {
    // Without loops nextEvent stays at the number of events, by which IsOver knows that none is
    // left.
    if (++nextEvent < clip->events.size() || !Loops()) return;
    nextEvent = 0;
    ++eventPass;
}

std::optional<ClipEvent> ClipPlayer::NextEvent() {
    if (!hasAdvanced || !IsEventReached()) return std::nullopt;
    // Copied and passed before it is handed out, so whoever receives it may start another clip at
    // once.
    ClipEvent event = clip->events[nextEvent];
    PassEvent();
    return event;
}

}  // namespace engine
