// The music of a window that is a place of its own:
//
//     <PlaceMusic music="places/merge_fair"/>
//
// It goes on while the window steps aside for another one, and into a window with the same music. When the place is
// left, that of the present state returns, unless other music has begun meanwhile.
#pragma once

#include "game/core/audio/audio_manager.h"

namespace ui {

class PlaceMusic : public Component {
    COMPONENT(PlaceMusic)
public:
    void Fields(FieldList& f) override { f("music", music); }
    void Enabled() override;
    void Disabled() override;
    void Destroyed() override { Leave(); }

    Text music;

private:
    void Leave();

    int channel = NoChannel;
};

}  // namespace ui
