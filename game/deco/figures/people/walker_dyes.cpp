/*
 * Dyes a figure's slots by the prefix of their names, one colour for all slots that share a
 * prefix.
 */
#include "game/deco/figures/people/walker_dyes.h"

#include "engine/base/colour.h"
#include "engine/motion/figure.h"

namespace deco {

void WalkerDyes::Fields(FieldList& f) {
    f("hair", hair);
    f("body", body);
    f("mouth", mouth);
}

// Needs a Figure with its skeleton in place on the node, as both are used untested. Whoever
// changes a text later must call this again.
void WalkerDyes::Apply() const {
    Ref<Figure> figure = node->Get<Figure>();
    for (const auto& [prefix, text] : {std::pair{"CH_", hair}, {"CS_", body}, {"CM_", mouth}}) {
        std::optional<Colour> colour = ParseColour(text);
        for (const Skeleton::Slot& slot : (*figure->skeleton)->slots)
            if (colour && slot.name.View().starts_with(prefix)) figure->SetSlotColour(slot.name, *colour);
    }
}

}  // namespace deco
