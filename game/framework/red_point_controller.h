// Shows its node while a red point's value is above 0. With a key that the tree lacks, it leaves the node alone.
//
//     <badge><RedPointController key="menu.dailybonus" numText="Text"/></badge>
#pragma once

#include "engine/scene/component.h"
#include "game/core/events/app_events.h"

namespace engine {
class Label;
}

namespace framework {

struct RedPointConfig;

class RedPointController : public Component {
    COMPONENT(RedPointController)
public:
    Text RedPointKey;
    Ref<Label> NumText;  // gets the value whenever that changes; may be none

    // Before its first frame.
    void SetData(const Text& redPointKey, Ref<Label> numText = {});

    void Fields(FieldList& f) override;
    void FirstFrame() override;

private:
    void OnValueChange(const RedPointEvent& event);

    const RedPointConfig* point = nullptr;
};

}  // namespace framework
