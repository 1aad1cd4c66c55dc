// On a map's root. The first levels need only some of its stations: there they move into the middle, and are larger.
//
//     <FewStations upTo="1012" with="Grill DrinksMachine" gapAt="-300" gap="230" centre="-5" scale="1.12"/>
#pragma once

#include "engine/scene/node.h"
#include "game/rooms.h"

namespace cooking {

class FewStations : public Component {
    COMPONENT(FewStations)
public:
    int upTo = 0;                    // the last such level
    Text with;                       // what stands there beside the places of ResponseArea
    float gapAt = 0, gap = 0;        // what stands left of this comes nearer by so much
    float centre = 0, floor = -366;  // x and y around which all grows
    float scale = 1;

    void Fields(FieldList& f) override;
    void Created() override;

private:
    void Place(Ref<Node> station) const;
};

}  // namespace cooking
