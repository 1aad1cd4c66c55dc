// The guided taps of the first two levels: a hand on a bay, and a line of text. A forced step lets no other tap
// through. Levels that are played again have none.
#pragma once

#include "engine/ui/pointer.h"
#include "game/sorting_puzzle/display/tessart_hud.h"

namespace sorting_puzzle {

class HudGuide : public Component {
    COMPONENT(HudGuide)
public:
    void Bind(Ref<TessartHud> display);
    void UpdateGuide();
    void Destroyed() override;

    // The share of the screen's height that its text needs, for the whole of such a level.
    float GuideInsetBottom() const;
    bool IsInGuideHole(Vec2 pixel) const;

private:
    void OnGuideLevelLoaded();
    void OnGuideTapped(const Text& bayId);
    void OnGuideBoardEvent(const BoardEvent& event);
    void BeginGuideStep();
    void Say();
    void EndGuideStep();
    Text PickGuideBay(bool isHighest) const;
    void ReportGuide(bool start) const;

    Ref<TessartHud> hud;
    int shownStep = -1, nextStep = -1;
    Text bay;
    float handTime = 0;
    bool reservesText = false;
};

// Lets touches through the guide's blocker around the guided bay.
class GuideHole : public Component, public HitFilter {
    COMPONENT(GuideHole)
public:
    Ref<HudGuide> Owner;
    bool TakesHit(Vec2 screenPoint) override { return !Owner || !Owner->IsInGuideHole(screenPoint); }
};

}  // namespace sorting_puzzle
