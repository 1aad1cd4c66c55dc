// The panel that shows how far a run of wins is from its mystery box. The event is never open yet.
#pragma once

#include "engine/scene/node.h"
#include "game/rooms.h"

namespace cooking {
class LevelCollection;
}

namespace events {

enum class MysteryBoxPosition { None, LevelTarget, LevelWin };

class MysteryBoxScheduleUIController {
public:
    // None while the event is closed.
    static Ref<Node> Create(Ref<Node> /*parent*/, Ref<cooking::LevelCollection>, MysteryBoxPosition) { return nullptr; }
};

}  // namespace events
