// Tells on food that is lost how many taps throw it away: as many as the player has chosen.
#pragma once

#include "game/core/events/event_dispatcher.h"
#include "game/rooms.h"

namespace cooking {

class DiscardSign : public Component {
    COMPONENT(DiscardSign)
public:
    void Created() override;
    void Enabled() override { Refresh(); }

private:
    void Refresh();
};

}  // namespace cooking
