// An example to copy: a window. It holds a scene and no rules: taps go to the model, and the model's events come back.
// Its template is content/examples/bakery_window.xml.
#pragma once

#include "engine/assets/view.h"
#include "engine/motion/animator.h"
#include "engine/scene/routine.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "tests/examples/bakery.h"

namespace examples {

struct BakeryView : View {
    VIEW(BakeryView, "examples/bakery_window")
    Bound<Animator> motion{this, ""};
    Bound<Label> coins{this, "Root/Coins/Text"};
    Bound<Label> stock{this, "Root/Stock"};
    Bound<Label> earned{this, "Root/Earned"};
    Bound<Button> sell{this, "Root/Sell"};
    Bound<Button> close{this, "Root/CloseButton"};
};

class BakeryWindow : public Component {
    COMPONENT(BakeryWindow)
public:
    static void Open(Ref<Bakery> bakery, Ref<Node> parent);

    void Created() override;

private:
    void Watch(Ref<Bakery> watched);
    void Refresh();
    void OnSell();
    Routine SellAndCheer();
    void OnClose();

    BakeryView view;
    Ref<Bakery> bakery;
};

}  // namespace examples
