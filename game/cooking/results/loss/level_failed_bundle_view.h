// The panel beside the failed window that sells the bundle which its model has chosen.
#pragma once

#include "engine/assets/view.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/config/texts/localize_text_mesh_ui.h"

namespace cooking {

struct LevelFailedBundleCell : View {
    VIEW(LevelFailedBundleCell, "Prefabs/UI/Cooking/LevelFinish/LevelFailedUICell")
    Bound<Image> icon{this, "Icon"};
    Bound<LocalizeTextMeshUi> count{this, "Text"};
};

struct LevelFailedBundleView : View {
    Nested<LevelFailedBundleCell> first{this, "TopGroup"};
    Bound<Node> others{this, "MiddleGroup"};
    Bound<Button> buy{this, "BuyButton"};
    Bound<Label> price{buy, "Label"};
    Bound<LocalizeTextMeshUi> discount{buy, "BuddleGroup/Text"};

    // False, and it is hidden, while there is none on offer.
    bool Refresh() const;
};

}  // namespace cooking
