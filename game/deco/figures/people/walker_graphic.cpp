/*
 * Looks up the shadow whenever a graphic is loaded, and tolerates a figure that has none.
 */
#include "game/deco/figures/people/walker_graphic.h"

namespace deco {

void WalkerGraphic::OnLoad() {
    DecoMovableGraphic::OnLoad();
    shadow = sceneObject ? sceneObject->Find("Shadow") : nullptr;
}

void WalkerGraphic::ShowShadow(bool show) const {
    if (sceneObject && shadow) shadow->SetActive(show);
}

}  // namespace deco
