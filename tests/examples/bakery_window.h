// An example to copy: a window. It holds a scene and no rules: taps go to the model, and the model's events come back.
// Its template is content/Prefabs/UI/Examples/Bakery.xml.
#pragma once

#include "engine/assets/view.h"
#include "engine/scene/routine.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "game/ui/ui_window.h"
#include "tests/examples/bakery.h"

namespace examples {

struct BakeryView : View {
    VIEW(BakeryView, "Prefabs/UI/Examples/Bakery")
    Bound<Label> coins{this, "Root/Coins/Text"};
    Bound<Label> stock{this, "Root/Stock"};
    Bound<Label> earned{this, "Root/Earned"};
    Bound<Button> sell{this, "Root/Sell"};
    Bound<Button> close{this, "Root/CloseButton"};
};

class BakeryWindow : public ui::UIWindow {
    COMPONENT(BakeryWindow)
public:
    static void Open(Ref<Bakery> bakery);

private:
    struct Data {
        Ref<Bakery> bakery;
    };

    void PrivateAwake() override;
    void OnOpenWindow(const ui::UIWindowData& data) override;
    void Refresh();
    void OnSell();
    Routine SellAndCheer();

    BakeryView view;
    Ref<Bakery> bakery;
};

}  // namespace examples
