// The summer event's own currency bars.
#pragma once

#include "game/ui/bindings/binding.h"

namespace ui {

// The bar of the event's coins.
struct SummerDayBananaCurrencyNumView : CodeGenView {
    PLANNED_VIEW(SummerDayBananaCurrencyNumView, "Prefabs/UI/*/SummerDayBananaCurrencyNum")
    Bound<Image> icon{this, "BgImage/IconImage"};
    Bound<Label> number{this, "BgImage/__QuantityText"};
};

// A currency bar with an add button.
struct SummerDayCoconutNumView : CodeGenView {
    PLANNED_VIEW(SummerDayCoconutNumView, "Prefabs/UI/*/SummerDayCoconutNum")
    Bound<Button> self{this, ""};
    Bound<Image> icon{this, "BgImage/__Image"};
    BoundText number{this, "BgImage/__NumberText"};
    Bound<Button> add{this, "BgImage/__AddButton"};
};

}  // namespace ui
