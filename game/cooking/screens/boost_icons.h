// The row of the boosts that the player has taken into a level, and of an event's buff, which explains itself when it
// is tapped.
#pragma once

#include "engine/assets/view.h"
#include "engine/base/map.h"
#include "engine/scene/routine.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "game/config/cooking/boost_type.h"
#include "game/config/texts/localize_text_mesh_ui.h"

namespace cooking {

class BuffInLevel;
class LevelCollection;

class BoostIcons : public Component {
    COMPONENT(BoostIcons)
public:
    Map<BoostTypeEnum, Ref<Node>> BuffMap;  // from left to right

    void Init(Ref<LevelCollection> levelCollection);
    void Refresh();

    void Created() override;

private:
    struct Parts : View {
        VIEW(Parts, "level_screen/boost_icons")
        Bound<Node> supperCook{this, "Buff1"};
        Bound<Node> doubleProfit{this, "Buff2"};
        Bound<Node> instantCook{this, "Buff3"};
        Bound<Node> autoServe{this, "Buff4"};
        Bound<Button> buff{this, "Buff5"};
        Bound<Image> buffImage{this, "Buff5/BUffImage"};
        Bound<Node> tip{this, "Buff5/TipBox"};
        Bound<LocalizeTextMeshUi> tipText{tip, "Input/Image/Text2"};
    };

    bool IsCoveredBy(const BuffInLevel& buff, BoostTypeEnum boost) const;
    void OnClickSpringDay();
    Routine ShowTip();

    Parts view;
    Ref<LevelCollection> level;
};

}  // namespace cooking
