// The children of the puzzle's display.
#pragma once

#include "engine/assets/view.h"
#include "engine/ui/button.h"
#include "engine/ui/group.h"
#include "engine/ui/hit_area.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "engine/ui/surface.h"
#include "game/rooms.h"

namespace sorting_puzzle {

// OrderColumn::Fill shows either the ticket or the lock with its plus; the ad mark joins the lock
// only while an advert can open the slot.
struct OrderView : View {
    Bound<Node> ticket{this, "Ticket"};
    Bound<Button> bubble{this, "Bubble"};
    Bound<Image> food{this, "Food"};
    Bound<Node> lock{this, "Lock"};
    Bound<Node> ad{this, "Ad"};
    Bound<Node> plus{this, "Plus"};
};

// Four boosters share this shape, so a child that is renamed or moved in one of them has to change
// in all four.
struct BoosterView : View {
    Bound<Button, Surface> button{this, ""};
    Bound<Image> icon{this, "Icon"};
    Bound<Node> countBadge{this, "Count"};
    Bound<Label> count{this, "Count/Num"};
    Bound<Node> plus{this, "Plus"};
    Bound<Node> ad{this, "Ad"};
    Bound<Node> locked{this, "Locked"};
    Bound<Label> lockLevel{this, "Locked/Lv"};
};

// Members are initialised in the order they stand in, so each parent has to stay above whatever is
// bound below it.
struct TessartHudView : View {
    VIEW(TessartHudView, "Tessart/UI/TessartHud")
    Bound<Node> safe{this, "Safe"};
    Bound<Button> coin{safe, "Coin"};
    Bound<Label> coins{coin, "Num"};
    Bound<Node> counters{safe, "Counters"};
    Bound<Node> counterTop{safe, "Counters/Top"};
    Bound<Node> orders{safe, "Orders"};
    // OrderColumn::Bind takes these in turn as slots 0, 1 and 2.
    Nested<OrderView> order0{orders, "Order0"}, order1{orders, "Order1"}, order2{orders, "Order2"};
    Bound<Node> belt{safe, "Belt"};
    Bound<Label> beltText{safe, "BeltNum"};
    Bound<Label> hint{safe, "Hint"};

    // The settings button and the level are bound below this node, so they move and shrink with
    // the boosters in FitRightColumn.
    Bound<Node> boosters{safe, "Boosters"};
    Bound<Button, Surface> setting{boosters, "Setting"};
    Bound<Label> level{boosters, "Level"};
    Nested<BoosterView> undo{boosters, "Undo"}, shuffle{boosters, "Shuffle"}, beltCapacity{boosters, "BeltCapacity"},
        addPlate{boosters, "AddPlate"};

    Bound<Node> needSpace{safe, "NeedSpace"};
    Bound<Button, Surface> useSpace{needSpace, "Bar/Use"};
    Bound<Label> spaceCount{useSpace, "Count/Num"};
    Bound<Button> skipSpace{needSpace, "Bar/Close"};

    Bound<Node> guide{this, "Guide"};
    Bound<HitArea> blocker{guide, "Blocker"};
    Bound<Node> hand{guide, "Hand"};
    Bound<Node> guideBubble{this, "GuideText"};
    Bound<Label> guideText{guideBubble, "Text"};

    // Patterns for effects: OrderColumn::Fly and TessartHud::PlayAddPlate animate a copy and
    // destroy it, which leaves these as they were drawn.
    Bound<Image> deliverFly{this, "Models/DeliverFly"};
    Bound<Group> addPlateFx{this, "Models/AddPlateFx"};
};

}  // namespace sorting_puzzle
