// Beside a label that shows a price for money. The platform's store may start when the window is open already, and only
// then tells what the player really pays:
//
//     PriceLabel::Show(view.price, shopId);
#pragma once

#include "engine/ui/label.h"
#include "game/rooms.h"

namespace store {

class PriceLabel : public Component {
    COMPONENT(PriceLabel)
public:
    // In place of an earlier price.
    static void Show(Ref<Label> label, int shopId);
    static void Show(Ref<Label> label, Function<Text()> price);

private:
    void Created() override;
    void Refresh();

    Function<Text()> price;
};

}  // namespace store
