// The guests and their orders, and the plates that fly to them. The rules give a slot its next order at once; its view
// holds the old one until the plate has landed. A locked slot is for sale.
#pragma once

#include "game/sorting_puzzle/display/tessart_hud.h"

namespace sorting_puzzle {

class OrderColumn : public Component {
    COMPONENT(OrderColumn)
public:
    void Bind(Ref<TessartHud> display);
    void RefreshOrders();

private:
    // A delivery that is being shown. It is over when the slot has had another, or an undo has taken it back.
    struct Hold {
        Text color;
        int delivered = 0;
    };
    struct Place {
        OrderView* view = nullptr;
        bool isShown = false;
        std::optional<Hold> hold;
        RunningRoutine flight;
        Ref<Node> flying;
        Text flyFrom;  // the bay, until its plate has landed
        Text foodColor;
    };

    const OrderSlot* SlotOf(int index) const;
    void Stack();
    void Fill(int index);
    void SetFood(Image& image, const Text& color, float alpha) const;

    void OnBoardEvent(const BoardEvent& event);
    void ReleaseHold(Place& place);
    Routine FlyToOrder(int index);
    Routine Fly(int index, Vec2 from);
    Routine ShowNextOrder(int index);

    bool CanUnlockOrder(int index) const;
    void OnLockedOrderClick(int index);

    Ref<TessartHud> hud;
    List<Place> places;  // by their slots; never resized, since routines look into it
};

}  // namespace sorting_puzzle
