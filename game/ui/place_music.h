// The music of a window that is a place of its own, on the window's root:
//
//     <PlaceMusic music="places/merge_fair"/>
//
// When the window goes, that of the present state returns, unless other music has begun meanwhile.
#pragma once

#include "game/core/audio/audio_manager.h"

namespace ui {

class PlaceMusic : public Component {
    COMPONENT(PlaceMusic)
public:
    void Fields(FieldList& f) override { f("music", music); }
    void Enabled() override;
    void Disabled() override;

    Text music;

private:
    int channel = NoChannel;
};

}  // namespace ui
