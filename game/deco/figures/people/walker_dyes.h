// Gives the Figure on its node the colours of a person. A text that is no colour changes nothing.
#pragma once

#include "engine/scene/node.h"
#include "game/rooms.h"

namespace deco {

class WalkerDyes : public Component {
    COMPONENT(WalkerDyes)
public:
    Text hair, body, mouth;  // for the slots "CH_…", "CS_…" and "CM_…"

    void Apply() const;

    void Fields(FieldList& f) override;
    void Enabled() override { Apply(); }
};

}  // namespace deco
