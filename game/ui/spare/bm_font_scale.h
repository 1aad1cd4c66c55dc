// Beside a label: translates its text, and for the first three seconds fits its size to the height of its node. It
// never grows beyond the size that the template gave it.
#pragma once

#include "engine/scene/node.h"
#include "game/rooms.h"

namespace ui {

class BMFontScale : public Component {
    COMPONENT(BMFontScale)
public:
    int min_size = 10, max_size = 40;

    void ScaleBMFont();

    void Fields(FieldList& f) override;
    void FirstFrame() override;
    void FixedFrame() override;

private:
    Routine WaitToStopUpdate();

    bool needUpdate = true;
    int fontOriginSize = 0;
};

}  // namespace ui
