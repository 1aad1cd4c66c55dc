// The running combo on a top bar: its count, and the time that is left for the next dish. There are five bars that
// differ in their looks, and the combo's row says which one shows.
#pragma once

#include "engine/base/list.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "game/rooms.h"

namespace cooking {

class LevelCollection;

class ComboBars : public Component {
    COMPONENT(ComboBars)
public:
    struct ComboUI {
        Ref<Slider> ComboProgressSlider;
        Ref<Label> ComboCountText;
    };
    List<ComboUI> ComboUIs;

    void Init(Ref<LevelCollection> levelCollection);
    void SetCount(int count);
    void SetProgress(float share);

    void Created() override;

private:
    Ref<LevelCollection> level;
};

}  // namespace cooking
