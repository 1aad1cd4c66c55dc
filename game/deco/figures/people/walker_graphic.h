// What the graphics of all who go on foot share: a child "Shadow".
#pragma once

#include "game/deco/figures/deco_movable_graphic.h"

namespace deco {

class WalkerGraphic : public DecoMovableGraphic {
protected:
    WalkerGraphic() : DecoMovableGraphic(50, 150) {}

    void OnLoad() override;
    void OnShowGraphic(bool show) override { ShowShadow(show); }
    void ShowShadow(bool show) const;

private:
    Ref<Node> shadow;
};

}  // namespace deco
