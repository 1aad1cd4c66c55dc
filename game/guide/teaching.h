// What all tutorials, the stories and the intro have in common: one switch, and one way to ask what they wait for.
//
//     while (std::optional<TapWish> wish = WantedTap()) game.Tap(wish->pixel);
#pragma once

#include <optional>

#include "engine/base/list.h"
#include "engine/scene/node.h"
#include "game/core/singletons.h"

namespace guide {

class Teaching : public Singleton<Teaching> {
public:
    // None of them begins or counts as seen, and no rating is asked for: for a developer's level, the tour, most tests.
    bool IsOff = false;

    List<Ref<Node>> Spots;  // of the live TapHere components, the latest last
};

// In a template, on the node whose middle the player is to tap while that node is shown.
class TapHere : public Component {
    COMPONENT(TapHere)
public:
    void Enabled() override;
    void Disabled() override;
};

struct TapWish {
    Ref<Node> node;  // in a guide's hole, not the guided element itself: a mask may take the tap in its place
    Vec2 pixel;
};

// For whoever plays by machine. None while nothing leads the player. A tap that comes too early does no harm.
std::optional<TapWish> WantedTap();

}  // namespace guide
