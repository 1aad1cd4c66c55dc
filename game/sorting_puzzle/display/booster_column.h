// The four boosters, in the colour of the level's difficulty. A tap uses one, or offers it for sale and then uses it.
#pragma once

#include "game/sorting_puzzle/display/tessart_hud.h"

namespace sorting_puzzle {

class BoosterColumn : public Component {
    COMPONENT(BoosterColumn)
public:
    static Tone ThemeOf(int level);

    void Bind(Ref<TessartHud> display);
    void RefreshBoosters();

private:
    BoosterView& ViewOf(BoosterKind kind) const;
    void RefreshBooster(BoosterKind kind);
    void OnBoosterClick(BoosterKind kind);
    void OfferForSale(BoosterKind kind);

    Ref<TessartHud> hud;
    std::optional<int> themedLevel, shownCounts[std::size(BoosterKinds)];
};

}  // namespace sorting_puzzle
